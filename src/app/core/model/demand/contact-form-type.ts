/**
 * Tells a complaint from a question; each value equals its name.
 */
export enum ContactFormType {
  COMPLAINT = 'COMPLAINT',
  QUESTION = 'QUESTION',
}

/**
 * Tells keeping a form as a draft from sending it.
 */
export enum EFormSaveAction {
  Draft = 'saveDraft',
  Submit = 'submit',
}

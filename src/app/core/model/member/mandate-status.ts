/**
 * Numbers the states of a mandate; `Opened` is 0, hence falsy.
 */
export enum MandateStatus {
  Opened = 0,
  CreationPending = 1,
  Closed = 2,
}

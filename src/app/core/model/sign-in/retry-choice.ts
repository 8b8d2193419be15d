/** The member's answer when a request took too long. */
export enum RetryChoice {
  RETRY = 'retry',
  CANCEL = 'cancel',
}

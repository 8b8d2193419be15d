/** The member's answer when a request took too long. */
export enum RetryChoice {
  RETRY = 'retry',
  /** No answer, because another page has closed the question: only what changes nothing at the fund is sent again. */
  RETRY_READS = 'retry-reads',
  CANCEL = 'cancel',
}

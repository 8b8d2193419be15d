export interface CardRefundData {
  title: string;
  description: string;
  /** How many refunds are in progress; the card shows no number for 0 and null. */
  numberInQueue: number | null;
  queueDescription: string;
  redirectionUrl: string;
}

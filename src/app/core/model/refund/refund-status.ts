import { enumOf, requiredText } from '../readers';

/** Each enum member's name is the last part of a translation key `SHARED.REFUNDS.STATUS.…`. */
export enum RefundStatus {
  Payed = 0,
  New = 1,
  Create = 2,
  Running = 3,
  Accepted = 4,
  WaitProb = 5,
  WaitRefu = 6,
  WaitAssu = 7,
  WaitGuic = 8,
  Refused = 9,
  Unknown = 10,
}

const STATUS_BY_TEXT: Readonly<Record<string, RefundStatus>> = {
  NEW: RefundStatus.New,
  PAYED: RefundStatus.Payed,
  CREATE: RefundStatus.Create,
  RUNNING: RefundStatus.Running,
  ACCEPTED: RefundStatus.Accepted,
  WAITPROB: RefundStatus.WaitProb,
  WAITREFU: RefundStatus.WaitRefu,
  WAITASSU: RefundStatus.WaitAssu,
  WAITGUIC: RefundStatus.WaitGuic,
  REFUSED: RefundStatus.Refused,
};

/** The gateway sends the same status in upper, lower or mixed case. */
export function getRefundStatus(text: unknown): RefundStatus {
  return enumOf(STATUS_BY_TEXT, requiredText(text).toUpperCase(), RefundStatus.Unknown);
}

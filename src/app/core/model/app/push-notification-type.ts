/**
 * The gateway's push preferences carry the numbers. The name of a number is the key of the encrypted store under which
 * the member's choice for that type is kept.
 */
export enum PushNotificationType {
  RefundPayed = 1,
  EAttest = 2,
  EAttestPending = 4,
}

/**
 * The gateway's push preferences use the numeric values. The name of each enum member is the key under which the
 * encrypted store keeps the member's choice for that type.
 */
export enum PushNotificationType {
  RefundPayed = 1,
  EAttest = 2,
  EAttestPending = 4,
}

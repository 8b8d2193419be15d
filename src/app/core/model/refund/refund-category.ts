/** The kind of refunds that is asked of the gateway, by the member's name. */
export enum RefundCategory {
  Benefits = 0,
  FrontOffice = 1,
  HealthCare = 2,
  SupplementaryInsurance = 3,
  EAttest = 4,
  All = 5,
  EAttestOngoing = 6,
  WAIT = 7,
}

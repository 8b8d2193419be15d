/** The kind of refunds to request. The gateway receives the name of the enum member. */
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

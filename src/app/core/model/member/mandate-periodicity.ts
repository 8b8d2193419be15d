/**
 * Numbers the payment rhythms of a mandate, not by length.
 */
export enum MandatePeriodicity {
  Monthly = 0,
  Annual = 1,
  HalfYearly = 2,
  Quarterly = 3,
}

import type { Dto } from '../readers';

/**
 * What was refunded. Each enum member's name is the last part of a translation key `SHARED.REFUNDS.PRESTATION-TYPES.…`.
 */
export enum PrestationType {
  Benefit = 0,
  Consult = 1,
  HealthCare = 2,
  Refund = 3,
  SupplementaryInsurance = 4,
  Other = 5,
  Unknown = 6,
}

/** A refund may carry several of these; the first one in this order counts. */
const TYPE_BY_INFO_KEY: readonly [string, PrestationType][] = [
  ['benefit', PrestationType.Benefit],
  ['consult', PrestationType.Consult],
  ['healthcare', PrestationType.HealthCare],
  ['refund', PrestationType.Refund],
  ['supplementaryInsurance', PrestationType.SupplementaryInsurance],
  ['other', PrestationType.Other],
];

export function getPrestationType(info?: Dto | null): PrestationType {
  return TYPE_BY_INFO_KEY.find(([key]) => info?.[key] != null)?.[1] ?? PrestationType.Unknown;
}

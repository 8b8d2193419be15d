import { enumOf } from '../readers';

/** Each enum member's name is the last part of a translation key `SHARED.REFUNDS.TYPES.…`. */
export enum RefundType {
  FrontOfficeBank = 0,
  FrontOfficeCash = 1,
  BenefitsCash = 2,
  HealthCare = 3,
  SupplementaryInsuranceDu = 4,
  EAttest = 5,
  EAttestPayed = 6,
  Unknown = 7,
}

const TYPE_BY_TEXT: Readonly<Record<string, RefundType>> = {
  FrontOfficeBank: RefundType.FrontOfficeBank,
  FrontOfficeCash: RefundType.FrontOfficeCash,
  BenefitsCash: RefundType.BenefitsCash,
  HealthCare: RefundType.HealthCare,
  SupplementaryInsuranceDu: RefundType.SupplementaryInsuranceDu,
  EAttest: RefundType.EAttest,
  EAttestPayed: RefundType.EAttestPayed,
};

export function getRefundType(text: unknown): RefundType {
  return enumOf(TYPE_BY_TEXT, text, RefundType.Unknown);
}

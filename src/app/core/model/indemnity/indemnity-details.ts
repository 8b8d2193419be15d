/*
 * Describes an incapacity file in detail: an `Indemnity` extended with its refusal, payment dates,
 * rules and refunds. These are types only, so nothing here checks the data at run time.
 */
import type { RefundIndemnityDetails } from '../refund/refund-indemnity-details';
import type { CitRefusalReason } from './cit-refusal-reason';
import type { Indemnity } from './indemnity';
import type { IndemnityRuleType } from './indemnity-rule-type';

export interface IndemnityDetails extends Indemnity {
  citRefusalReason: CitRefusalReason | null;
  citVisualReject: number | null;
  /** During a mediation the payments aren't shown. */
  mediationFlag: boolean;
  paymentDates: PaymentDate[];
  isCalc: boolean;
  IsFirstPaymentDone: boolean;
  nextPaymentDate: Date | null;
  rules: IndemnityRule[];
  refunds: RefundIndemnityDetails[];
}

/**
 * Either date can be null independently of the other, so check the one you use.
 */
export interface PaymentDate {
  date: Date | null;
  /** Only the month counts. */
  correspondingMonth: Date | null;
}

/**
 * A rule may lack its type or either end of its period.
 */
export interface IndemnityRule {
  type: IndemnityRuleType | null;
  startDate: Date | null;
  endDate: Date | null;
}

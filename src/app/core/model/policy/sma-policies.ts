import { memberOf } from '../readers';
import type { FinancialStatement } from './financial-statement';
import type { PaymentType } from './payment-type';
import type { PolicyholderType } from './policyholder-type';
import type { SmaCoverageType } from './sma-coverage-type';

export enum PolicyStatus {
  open = 'open',
  closed = 'closed',
  closedInProgress = 'closedInProgress',
}

enum PolicyPeriodicity {
  monthly = 'monthly',
  quarterly = 'quarterly',
  halfYearly = 'half-yearly',
  annual = 'annual',
}

export enum SmaOptionName {
  base = 'base',
  plena100 = 'plena100',
  plena150 = 'plena150',
  plena200 = 'plena200',
  indemnity1 = 'indemnity1',
  indemnity2 = 'indemnity2',
}

/** The contracts of a member with the complementary insurance (SMA). */
export interface SmaPolicies {
  /** The household's contract that runs now. Contract numbers have seven characters. */
  activePolicyNum: string | null;
  niss: string;
  policies?: SmaPolicy[];
}

export interface SmaPolicy {
  coverages?: SmaCoverage[];
  financialStatement?: FinancialStatement;
  periodicity?: PolicyPeriodicity;
  policyNum: string | null;
  policyholderType?: PolicyholderType;
  resiliation?: SmaResiliation;
  status?: PolicyStatus;
  /** Tells the policies of one contract apart. */
  suffix: string;
  typeOfPayment?: PaymentType;
}

/** The end of a contract, or the end of its notice period. */
export interface SmaResiliation {
  endDate?: Date;
  /** A French label, ready to be shown. */
  reason?: string;
}

export interface SmaCoverage {
  /** The latest option is the last one. */
  options?: SmaCoverageOption[];
  type?: SmaCoverageType;
}

export interface SmaCoverageOption {
  contractStartDate?: Date;
  covered: boolean;
  name?: SmaOptionName;
  subscriptionDate?: Date;
  /** Not-a-number when the gateway sends none. */
  waitingPeriod: number;
}

export function getPolicyStatus(text: unknown): PolicyStatus | undefined {
  return memberOf(PolicyStatus, text);
}

export function getPeriodicityStatusStatus(text: unknown): PolicyPeriodicity | undefined {
  return memberOf(PolicyPeriodicity, text);
}

export function getOptionNameEnum(text: unknown): SmaOptionName | undefined {
  return memberOf(SmaOptionName, text);
}

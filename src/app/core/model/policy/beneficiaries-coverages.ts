import type { FinancialStatement } from './financial-statement';
import type { PolicyholderType } from './policyholder-type';
import type { SmaCoverageType } from './sma-coverage-type';

/** Which insurances each person of the household has, and their payment status. */
export interface BeneficiariesCoverages {
  beneficiariesCoverageAssociation?: BeneficiariesCoverageAssociation[];
  policyNum: string | null;
  waitingAmount?: number;
  worstFinancialStatement?: FinancialStatement;
}

/** People who share the same insurances. */
export interface BeneficiariesCoverageAssociation {
  beneficiaries: SmaBeneficiary[];
  coveragesType: SmaCoverageType[];
}

/** The same for one contract, with the suffix of each insurance. */
export interface BeneficiariesCoveragesByContract {
  beneficiariesCoveragesAssociation?: BeneficiariesCoveragesAssociation[];
  policyNum: string | null;
  waitingAmount?: number;
  deadline?: Date;
}

export interface BeneficiariesCoveragesAssociation {
  beneficiaries: SmaBeneficiary[];
  coverageSuffix: CoverageSuffix[];
}

export interface CoverageSuffix {
  suffix?: string;
  coverage?: SmaCoverageType;
}

export interface SmaBeneficiary {
  niss?: string;
  nsi?: string;
  policyholderType?: PolicyholderType;
}

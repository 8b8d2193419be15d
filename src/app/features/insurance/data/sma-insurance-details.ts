import type { CoverageStatus } from '@core/model/policy/coverage-status';
import type { SmaCoverageType } from '@core/model/policy/sma-coverage-type';
import type { SmaInvoices } from '@core/model/policy/sma-invoices';
import type { SmaCoverage, SmaCoverageOption, SmaPolicy } from '@core/model/policy/sma-policies';

/** One kind of insurance. The placeholder for an insurance that the member lacks has no policy and no status. */
export interface CoverageCard {
  policy?: SmaPolicy;
  currentCoverage: SmaCoverage;
  status?: CoverageStatus;
}

/** The card of each kind of insurance that the member has or had. */
export interface CoverageSlots {
  hospitalizationCoverageCard?: CoverageCard;
  dentalCoverageCard?: CoverageCard;
  seriousIllnessCoverageCard?: CoverageCard;
  complementaryCoverageCard?: CoverageCard;
}

/** What an insurance pays for: one document of the cloud collection "SMA-COVER". */
export interface SmaAdvantage {
  benefitId: string;
  category: SmaCoverageType[];
  title: string;
  subtitle?: string;
  general_message?: string;
  general_submessage?: string;
  /** The smallest comes first. */
  position?: number;
}

/** What the insurance screens hand to each other. */
export interface SmaInsuranceDetails extends CoverageSlots {
  coverageCards: CoverageCard[];
  selectedCoverageCard?: CoverageCard;
  /** The option in force while a higher one is in its waiting period. */
  actualOption?: SmaCoverageOption;
  invoices?: SmaInvoices;

  titleHospitalAdvantages?: SmaAdvantage;
  titleComplementaryAdvantages?: SmaAdvantage;
  titleStageHospitalAdvantages?: SmaAdvantage;
  titleDentalAdvantages?: SmaAdvantage;
  titleSeriousIllnessAdvantages?: SmaAdvantage;

  stackBasicAndPlenaAdvantages: SmaAdvantage[];
  stackComplementaryAdvantages: SmaAdvantage[];
  stackStageBasicAndPlenaAdvantages: SmaAdvantage[];
  stackDentalAdvantages: SmaAdvantage[];
  stackSeriousIllnessAdvantages: SmaAdvantage[];
}

export function emptyInsuranceDetails(): SmaInsuranceDetails {
  return {
    coverageCards: [],
    stackBasicAndPlenaAdvantages: [],
    stackComplementaryAdvantages: [],
    stackStageBasicAndPlenaAdvantages: [],
    stackDentalAdvantages: [],
    stackSeriousIllnessAdvantages: [],
  };
}

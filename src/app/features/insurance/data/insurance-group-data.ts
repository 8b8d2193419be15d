/*
 * Prepares the screen that shows which people share one insurance, and what they have or stand to
 * lose depending on the state of the payments. It works in two stages from the same group: first
 * the whole screen with a skeleton in place of the advantages, then the blocks that replace the
 * skeleton once the stacks are filled. Titles are handed over as translation keys, while the
 * header of the advantages is translated here because it is composed of two parts.
 */
import type { BeneficiariesCoveragesByContract } from '@core/model/policy/beneficiaries-coverages';
import { FinancialStatement } from '@core/model/policy/financial-statement';
import type { SmaCoverageType } from '@core/model/policy/sma-coverage-type';
import type { SmaInvoices } from '@core/model/policy/sma-invoices';
import type { CoverBlockData } from '@ui/components/cover-block/cover-block-data';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import type { ScrollDownButtonData } from '@ui/components/scroll-down-button/scroll-down-button-data';
import type { Translate } from '@ui/translate';
import { isTitleAdvantage, stackOfType } from './advantage-stacks';
import { isHospitalization, kindOf } from './insurance-kinds';
import type { HubStatus } from './payment-hub-data';
import type { SmaInsuranceDetails } from './sma-insurance-details';

/** What the payment hub hands to the screen of one insurance. */
export interface InsuranceForPeopleToShow {
  userNames: string[];
  insuranceType: SmaCoverageType;
  financialStatus: HubStatus;
  beneficiariesCoveragesByContract: BeneficiariesCoveragesByContract;
  invoices?: SmaInvoices;
}

export interface HubPeopleGroupeForInsuranceData {
  navBarDetailsData: NavBarDetailsData;
  /** Translation keys that form one sentence. */
  titles: string[];
  subtitle?: string;
  peopleListHeader: string;
  peopleList: string[];
  coverBlocks: CoverBlockData[];
  scrollDownButtonData?: ScrollDownButtonData | null;
}

/**
 * Each pair is read by position: index 0 for one person, index 1 for several. Swapping them would
 * compile and give the wrong grammar.
 */
const HEADERS: Readonly<Record<HubStatus, [one: string, several: string]>> = {
  [FinancialStatement.inOrder]: [
    'HUB-PEOPLE-GROUPE-FOR-INSURANCE.ONE_GOT',
    'HUB-PEOPLE-GROUPE-FOR-INSURANCE.MULTI_GOT',
  ],
  [FinancialStatement.reminder]: [
    'HUB-PEOPLE-GROUPE-FOR-INSURANCE.ONE_WILL_LOSE',
    'HUB-PEOPLE-GROUPE-FOR-INSURANCE.MULTI_WILL_LOSE',
  ],
  [FinancialStatement.formalNotice]: [
    'HUB-PEOPLE-GROUPE-FOR-INSURANCE.ONE_RISK_TO_LOSE',
    'HUB-PEOPLE-GROUPE-FOR-INSURANCE.MULTI_RISK_TO_LOSE',
  ],
};

/** The screen as it stands while the advantages are read. */
export function buildInsuranceGroup(group: InsuranceForPeopleToShow): HubPeopleGroupeForInsuranceData {
  // Needs no stacks, so it can be shown at once. The single block with showSkeleton is a
  // placeholder and has to be replaced, even when no advantages turn up.
  const { userNames, insuranceType } = group;
  return {
    navBarDetailsData: { title: getNavTitle(insuranceType), defaultBackUrl: '/home' },
    titles: getTitles(group),
    peopleListHeader:
      userNames.length > 1
        ? 'HUB-PEOPLE-GROUPE-FOR-INSURANCE.UNDER_PEOPLE'
        : 'HUB-PEOPLE-GROUPE-FOR-INSURANCE.UNDER_ONE_PEOPLE',
    peopleList: userNames,
    coverBlocks: [{ showSkeleton: true, covers: [], header: '' }],
  };
}

/** One block, or none when the insurance has no known advantage. */
export function groupAdvantageBlocks(
  group: InsuranceForPeopleToShow,
  stacks: SmaInsuranceDetails,
  translate: Translate,
): CoverBlockData[] {
  const { insuranceType, financialStatus } = group;
  const isInOrder = financialStatus === FinancialStatement.inOrder;
  const pictogram = isInOrder ? './assets/icons/icon_check_accent.svg' : './assets/icons/icon_hour_primary.svg';
  // The insurance's own advantages come first. Those of the complement follow for a
  // hospitalisation formula only, and are included without checking whether the people have that
  // complement.
  const advantages = [
    ...stackOfType(stacks, insuranceType),
    ...(isHospitalization(insuranceType) ? stacks.stackComplementaryAdvantages : []),
  ];
  const covers = advantages.map(advantage => ({
    text: advantage.title,
    description: advantage.subtitle || advantage.general_message,
    pictogram: isTitleAdvantage(advantage) ? undefined : pictogram,
  }));
  return covers.length > 0 ? [{ header: getCoverTitle(group, translate), covers, showAllButton: 'always' }] : [];
}

function getNavTitle(insuranceType: SmaCoverageType, inLowerCase = false): string {
  // A type outside the known kinds gives an empty text, so callers have to cope with a missing
  // name.
  return kindOf(insuranceType)?.[inLowerCase ? 'lowerCase' : 'title'] ?? '';
}

function getTitles({ insuranceType, financialStatus }: InsuranceForPeopleToShow): string[] {
  const opening =
    financialStatus === FinancialStatement.inOrder
      ? 'HUB-PEOPLE-GROUPE-FOR-INSURANCE.TITLE_IN_ORDER'
      : 'HUB-PEOPLE-GROUPE-FOR-INSURANCE.TITLE_NOT_IN_ORDER';
  // The second key is the lower-case form because it continues the sentence begun by the first.
  return [opening, getNavTitle(insuranceType, true)];
}

function getCoverTitle(
  { userNames, insuranceType, financialStatus }: InsuranceForPeopleToShow,
  translate: Translate,
): string {
  // Two names select index 1, the plural; one name, or an empty list, selects index 0.
  const verb = translate(HEADERS[financialStatus][userNames.length > 1 ? 1 : 0]);
  const name = getNavTitle(insuranceType, true);
  // In order, the verb stands alone as the header. Otherwise the insurance is named after it,
  // unless it has no name, in which case no trailing space is left behind.
  return financialStatus === FinancialStatement.inOrder || !name ? verb : `${verb} ${translate(name)}`;
}

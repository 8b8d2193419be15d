/*
 * Turns coverage cards into the data of the contract page, one list for each card. A card first
 * becomes a small record of header, footer and four values, and the entries of that record then
 * become the rows. The keys of the record are also the endings of the row labels, so renaming one
 * changes the text key that is looked up.
 */
import type { SmaCoverageType } from '@core/model/policy/sma-coverage-type';
import { DateUtils } from '@core/rules/date-utils';
import type { RowRegularData } from '@ui/components/row-regular/row-regular-data';
import type { MultiListsRegularData } from '@ui/templates/multi-lists-regular/multi-lists-regular-data';
import { stackOfType } from './advantage-stacks';
import { formulaLabel } from './insurance-kinds';
import type { CoverageCard, SmaInsuranceDetails } from './sma-insurance-details';

interface ContractInformationCard {
  header: string;
  footer: string;
  /** One row for each entry, in this order. */
  data: Record<'coveredSinceDate' | 'contractDate' | 'policyNum' | 'type', string | null | undefined>;
}

export function buildContractInformation(cards: CoverageCard[], stacks: SmaInsuranceDetails): MultiListsRegularData {
  const cardsToShow = cards.map(card => smaServiceCardToPageCard(card, stacks));
  return {
    navBarDetailsData: { title: 'CONTRACT-INFORMATION.HEADER', defaultBackUrl: '/home' },
    lists: cardsToShow.map(({ header, footer, data }) => ({
      header,
      lines: Object.entries(data).map(([key, value]) => cardToRowLargeComponentData(key, value)),
      footer,
    })),
  };
}

function smaServiceCardToPageCard(
  { currentCoverage, policy }: CoverageCard,
  stacks: SmaInsuranceDetails,
): ContractInformationCard {
  const { type, options } = currentCoverage;
  // Both dates come from the last option in the list, so those of earlier options do not show. A
  // placeholder card has no options and leaves this undefined.
  const option = options?.at(-1);
  return {
    header: type ? `${formulaLabel(type)}CardHeader` : '',
    footer: getFooterBasedOnTypeOfCoverage(type, stacks),
    data: {
      coveredSinceDate: DateUtils.toNumericDate(option?.contractStartDate),
      contractDate: DateUtils.toNumericDate(option?.subscriptionDate),
      policyNum: policy?.policyNum,
      type: type && formulaLabel(type),
    },
  };
}

function getFooterBasedOnTypeOfCoverage(type: SmaCoverageType | undefined, stacks: SmaInsuranceDetails): string {
  // The first stack found for the type gives the footer, and an empty text stands in when there is
  // none.
  return stackOfType(stacks, type).at(0)?.title ?? '';
}

function cardToRowLargeComponentData(key: string, value: string | null | undefined): RowRegularData {
  // With `||`, an empty text becomes '-' just as null and undefined do.
  return { text: `CONTRACT-INFORMATION.CARD.${key}`, rightInfo: value || '-' };
}

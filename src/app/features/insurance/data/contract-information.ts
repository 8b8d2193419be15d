import { DateUtils } from '@core/rules/date-utils';
import type { MultiListsRegularData, RegularList } from '@ui/templates/multi-lists-regular/multi-lists-regular-data';
import { stackOfType } from './advantage-stacks';
import { formulaLabel } from './insurance-kinds';
import type { CoverageCard, SmaInsuranceDetails } from './sma-insurance-details';

export function buildContractInformation(cards: CoverageCard[], stacks: SmaInsuranceDetails): MultiListsRegularData {
  return {
    navBarDetailsData: { title: 'CONTRACT-INFORMATION.HEADER', defaultBackUrl: '/home' },
    lists: cards.map(card => contractOf(card, stacks)),
  };
}

function contractOf({ currentCoverage, policy }: CoverageCard, stacks: SmaInsuranceDetails): RegularList {
  const { type, options } = currentCoverage;
  const option = options?.at(-1);
  const values = {
    coveredSinceDate: DateUtils.toNumericDate(option?.contractStartDate),
    contractDate: DateUtils.toNumericDate(option?.subscriptionDate),
    policyNum: policy?.policyNum,
    type: type && formulaLabel(type),
  };
  return {
    header: type ? `${formulaLabel(type)}CardHeader` : '',
    lines: Object.entries(values).map(([key, value]) => ({
      text: `CONTRACT-INFORMATION.CARD.${key}`,
      rightInfo: value || '-',
    })),
    footer: stackOfType(stacks, type).at(0)?.title ?? '',
  };
}

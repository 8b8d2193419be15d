/*
 * Prepares what the two tabs of the refunds screen show. buildLoadingTab gives the frame before
 * the data arrive. For the first tab, toListedRefunds turns the entries of a load into rows, and
 * buildRefundGroups then picks among these rows whenever it is given a filter. The second tab
 * mixes claims with statements in one group. The rows themselves come from the RowMaker that the
 * caller hands in.
 */
import { ButtonAction } from '@core/model/app/button-action';
import type { GroupedRefundData } from '@core/model/refund/grouped-refund-data';
import type { MyMutInvoice } from '@core/model/refund/my-mut-invoice';
import { RefundType } from '@core/model/refund/refund-type';
import { RefundsTab } from '@core/model/refund/refunds-tab';
import type { RowAmountData } from '@ui/components/row-amount/row-amount-data';
import type { ListRegularData, ListRegularGroup } from '@ui/templates/list-regular/list-regular-data';
import { FilterType } from './collapsable-filters-data';
import { type Filterable, type ListFilter, filterList } from './list-filter';
import type { MobileRefundsService } from './mobile-refunds-service';
import { getDoneRefunds, getInProgressRefunds, sinisterIsPaidForYou } from './refund-rules';
import { isKnownDate, newestFirst } from './values';

/**
 * Naming just three methods lets a caller pass a plain object in place of the whole service.
 */
type RowMaker = Pick<MobileRefundsService, 'formatRefundsToAmount' | 'formatSiniserToRowAmount' | 'myMutToRowAmount'>;

/** The rows are made once for each load, so that a filter has only to pick among them. */
export interface ListedRefund extends Filterable {
  inProgress: boolean;
  row: RowAmountData;
}

/**
 * The buttons stand in this order, and each passes its tab as the argument of its action.
 */
const TABS = [
  { tab: RefundsTab.REFUNDS, text: 'REFUNDS.REFUNDED' },
  { tab: RefundsTab.MY_MUT, text: 'SHARED.PAID-FOR-YOU' },
];

/** The screen of a tab while it loads. */
export function buildLoadingTab(shownTab: RefundsTab): ListRegularData {
  return {
    navBarDetailsData: {
      title: 'REFUNDS.TITLE',
      defaultBackUrl: '/home',
      rightBtnPicto: './assets/icons/icon_menu_primary.svg',
      rightBtnLabel: 'REFUNDS.FILTER',
      rightBtnIsDisabled: true,
    },
    listRegularGroups: [{ dividerTitle: 'SHARED.LOADING', dataAreLoading: true }],
    emptyListPicto: './assets/icons/icon_remboursements_dark.svg',
    switchButtons: TABS.map(({ tab, text }) => ({
      text,
      isActive: tab === shownTab,
      isDisabled: true,
      buttonAction: { action: ButtonAction.OTHER, args: tab },
    })),
    ...(shownTab === RefundsTab.MY_MUT
      ? { description: 'MY-MUT.DESCRIPTION' }
      : {
          emptyListMsg: 'REFUNDS.NO-REFUNDS-FOUND-TITLE',
          emptyListDescription: 'REFUNDS.NO-REFUNDS-FOUND-SUBTITLE',
          primaryBottomBtnContent: 'REFUNDS.ASK-REFUND-BUTTON',
        }),
  };
}

/** Entries without a date are not listed. */
export function toListedRefunds(entries: readonly GroupedRefundData[], rows: RowMaker): ListedRefund[] {
  // Gives a list of one or of none, so that flatMap drops an entry without a row or a known date.
  const toListed = (entry: GroupedRefundData, inProgress: boolean): ListedRefund[] => {
    const { niss, groupedDate: date } = entry;
    // A refund goes before a claim. The claim gets its turn when the first call returns nothing,
    // as it must for an entry without a refund.
    const row =
      rows.formatRefundsToAmount(entry.mutualityRefund, inProgress) ??
      rows.formatSiniserToRowAmount(entry.sinisterRefund, inProgress);
    return row && isKnownDate(date) ? [{ niss, date, type: filterTypeOf(entry), inProgress, row }] : [];
  };
  // The second list is the exact complement of the first, so an entry is never listed twice.
  // Within each part the order of the entries is kept.
  return [
    ...getInProgressRefunds(entries).flatMap(entry => toListed(entry, true)),
    ...getDoneRefunds(entries).flatMap(entry => toListed(entry, false)),
  ];
}

export function buildRefundGroups(refunds: readonly ListedRefund[], filter: ListFilter): ListRegularGroup[] {
  const kept = filterList(refunds, filter);
  const rowsOf = (inProgress: boolean) => kept.filter(refund => refund.inProgress === inProgress).map(({ row }) => row);
  // A group that the filter has emptied disappears together with its title.
  return [
    { dividerTitle: 'REFUNDS.ONGOING-REFUNDS-TITLE', rowsAmountData: rowsOf(true) },
    { dividerTitle: 'REFUNDS.REFUNDS-TITLE', dividerDescription: 'REFUNDS.REFUSED', rowsAmountData: rowsOf(false) },
  ].filter(({ rowsAmountData }) => rowsAmountData.length > 0);
}

/** What the screen says when a filter leaves nothing. */
export function buildFilteredEmptyTexts(types: readonly FilterType[]): ListRegularData {
  // Several ticked types, or none, share the general text about refunds.
  const onlyType = types.length === 1 ? types[0] : FilterType.REFUNDS;
  // The undefined values are written out so that, spread over the record of buildLoadingTab, they
  // clear the subtitle that it sets.
  return {
    emptyListMsg: {
      [FilterType.INSURANCES]: 'REFUNDS.NO-INSURANCES-FOUND-TITLE',
      [FilterType.INDEMNITIES]: 'REFUNDS.NO-INDEMNITIES-FOUND-TITLE',
      [FilterType.REFUNDS]: 'REFUNDS.NO-REFUNDS-FOUND-TITLE',
    }[onlyType],
    emptyListDescription: undefined,
    emptyListDescriptionBis: onlyType === FilterType.INSURANCES ? 'REFUNDS.NO-INSURANCES-SUB-SUBTITLE' : undefined,
  };
}

/** The statements, and among them the claims that the insurance paid to the provider. The group may be empty. */
export function buildPaidForYouGroup(
  entries: readonly GroupedRefundData[],
  statements: readonly MyMutInvoice[],
  rows: RowMaker,
): ListRegularGroup {
  // The filter also drops entries without a claim. What remains is formatted as not in progress
  // and as paid for the member, so the row prefers the amount that went to the provider.
  const claims = entries.map(({ sinisterRefund }) => sinisterRefund).filter(sinisterIsPaidForYou);
  const allRows = [
    ...claims.flatMap(claim => rows.formatSiniserToRowAmount(claim, false, true) ?? []),
    ...statements.flatMap(statement => rows.myMutToRowAmount(statement) ?? []),
  ];
  // Sorting happens after the two kinds are joined, so that claims fall between the statements by
  // date. With no rows the group has no title either.
  return allRows.length > 0
    ? { dividerTitle: 'REFUNDS.REFUNDS-TITLE', rowsAmountData: newestFirst(allRows, ({ date }) => date) }
    : {};
}

function filterTypeOf({ mutualityRefund }: GroupedRefundData): FilterType {
  // An entry without a refund counts as an insurance claim, whatever else it holds.
  if (!mutualityRefund) {
    return FilterType.INSURANCES;
  }
  return mutualityRefund.refundType === RefundType.BenefitsCash ? FilterType.INDEMNITIES : FilterType.REFUNDS;
}

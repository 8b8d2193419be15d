import type { TranslateService } from '@ngx-translate/core';
import { endOfDay, isWithinInterval, startOfDay } from 'date-fns';
import { DateUtils } from '@core/rules/date-utils';
import { normaliseForSearch } from '@core/rules/normalise-for-search';
import type { GtmValues } from '@shell/analytics/gtm-analytics-item';
import { GtmToolStepName } from '@shell/analytics/gtm-tracker';
import type { DateBounds } from '@ui/components/select-length-period/select-length-period-data';
import type { CollapsableFiltersData, FilterCheckbox, FilterType } from './collapsable-filters-data';

/** What analytics records for a section that narrows nothing. */
export const ALL = 'All';

/** What a list is narrowed by. An empty part lets everything through. */
export interface ListFilter {
  members: readonly string[];
  periods: readonly DateBounds[];
  types: readonly FilterType[];
  text?: string;
}

/** What a filter looks at in an entry of a list. */
export interface Filterable {
  niss: string | null;
  date: Date;
  type?: FilterType;
  title?: string;
}

export const NO_FILTER: ListFilter = { members: [], periods: [], types: [] };

/** A copy of the ticks. The sheet goes on writing into its record, also when the member then swipes it away. */
export function toListFilter({
  membersCheckboxes,
  yearsCheckboxes,
  typesCheckboxes,
}: CollapsableFiltersData): ListFilter {
  return {
    members: ticked(membersCheckboxes).map(({ value }) => value.userId),
    periods: ticked(yearsCheckboxes).map(({ value }) => ({ ...value })),
    types: ticked(typesCheckboxes).map(({ value }) => value),
  };
}

/** Keeps the order of the list. */
export function filterList<T extends Filterable>(
  list: readonly T[],
  { members, periods, types, text }: ListFilter,
): T[] {
  const searched = normaliseForSearch(text);
  return list.filter(
    ({ niss, date, type, title }) =>
      passes(members, member => member === niss) &&
      passes(types, wanted => wanted === type) &&
      passes(periods, period => isInPeriod(date, period)) &&
      (!searched || normaliseForSearch(title).includes(searched)),
  );
}

/** Whole days, the first and the last one included: a refund made this afternoon belongs to a period that ends today. */
function isInPeriod(date: Date, { minDate, maxDate }: DateBounds): boolean {
  return !!minDate && !!maxDate && isWithinInterval(date, { start: startOfDay(minDate), end: endOfDay(maxDate) });
}

/** The analytics step for the section that the sheet showed last. On an empty list, ticks count as "All". */
export function toFilterStep(data: CollapsableFiltersData, isListEmpty: boolean, texts: TranslateService): GtmValues {
  const describe = <T>(boxes: FilterCheckbox<T>[], toText: (labels: string[]) => string) => {
    const labels = ticked(boxes).map(({ text }) => text);
    return isListEmpty || labels.length === 0 || labels.length === boxes.length ? ALL : toText(labels);
  };
  if (data.showMembers) {
    const count = describe(data.membersCheckboxes, ({ length }) => `${length}`);
    return { ToolStepName: GtmToolStepName.PERSON, ToolSubstepName: count };
  }
  if (data.showTypes) {
    const names = describe(data.typesCheckboxes, keys => keys.map(key => texts.instant(key)).join(', '));
    return { ToolStepName: GtmToolStepName.TYPE, ToolSubstepName: names };
  }
  const period = ticked(data.yearsCheckboxes).find(({ customPeriod }) => customPeriod)?.customPeriod;
  const years = data.yearsCheckboxes.filter(({ customPeriod }) => !customPeriod);
  return {
    ToolStepName: GtmToolStepName.DATE,
    ToolSubstepName: period
      ? [period.beginningDate, period.endDate].map(DateUtils.toNumericDate).join(' - ')
      : describe(years, labels => labels.join(', ')),
  };
}

function ticked<T>(boxes: readonly FilterCheckbox<T>[]): FilterCheckbox<T>[] {
  return boxes.filter(({ isChecked }) => isChecked);
}

function passes<T>(choices: readonly T[], fits: (choice: T) => boolean): boolean {
  return choices.length === 0 || choices.some(fits);
}

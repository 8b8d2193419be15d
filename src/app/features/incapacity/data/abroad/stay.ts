import type { TranslateService } from '@ngx-translate/core';
import { addDays, differenceInCalendarDays } from 'date-fns';
import { DocumentOrderType } from '@core/model/demand/document-order-type';
import type { Country } from '@core/model/member/country';
import { DateUtils } from '@core/rules/date-utils';
import type { CurrentUser } from '@core/store/current-user';
import type { AddressSelectionData } from '@core/store/demands-service';
import type { DateBounds, PeriodDateChange } from '@ui/components/select-length-period/select-length-period-data';
import { escapedLines } from '@features/appointments/data/escaped-lines';
import type { StayPeriod } from '../countries-service';

export enum TravelReason {
  HOLIDAY = 'HOLIDAY',
  WORK = 'WORK',
}

/** The two days of the form, with what their pickers offer. */
export interface StayDays {
  startDate: DateBounds;
  endDate: DateBounds;
}

export interface StayNotice {
  niss: string;
  country: Country;
  period: StayPeriod;
  /** A translation key. */
  reason: string | undefined;
}

/** A stay begins today at the earliest, and ends on a later day. */
export function initialStayDays(): StayDays {
  const today = DateUtils.getNewDateWithoutHoursAndMinutes();
  const unchosen = { ...latest(new Date(2099, 11, 31)), selectedValueString: null };
  return { startDate: { ...earliest(today), ...unchosen }, endDate: { ...earliest(addDays(today, 1)), ...unchosen } };
}

/** Each chosen day narrows the other's bounds, so that the end is after the start whichever is chosen first. */
export function withChosenDay({ startDate, endDate }: StayDays, { date, isStartDate }: PeriodDateChange): StayDays {
  const selectedValueString = DateUtils.toNumericDate(date);
  return isStartDate
    ? { startDate: { ...startDate, selectedValueString }, endDate: { ...endDate, ...earliest(addDays(date, 1)) } }
    : { startDate: { ...startDate, ...latest(addDays(date, -1)) }, endDate: { ...endDate, selectedValueString } };
}

/** Null until both days are chosen. They are local midnights, which read as the same days in any time zone. */
export function periodOf(days: StayDays): StayPeriod | null {
  const [startDate, endDate] = [days.startDate, days.endDate].map(
    ({ selectedValueString }) => selectedValueString && DateUtils.fromNumericDate(selectedValueString),
  );
  return startDate && endDate ? { startDate, endDate } : null;
}

/** 15 January to 15 April is not. Three months from 30 November end on 2 March. */
export function checkPeriodIsOver3Months({ startDate, endDate }: StayPeriod): boolean {
  return differenceInCalendarDays(endDate, DateUtils.addOrRemoveMonthsToADate(startDate, 3)) > 0;
}

/** What the fund's staff reads, as markup. */
export function stayNoticeText(
  translateService: TranslateService,
  { niss, country, period, reason }: StayNotice,
): string {
  const text = (key: string): string => translateService.instant(key);
  return escapedLines([
    text('FORM-VACATION.WEBREQUEST.MESSAGE'),
    `${text('SHARED.NISS')}: ${niss}`,
    `${text('SHARED.COUNTRY')}: ${country.name}`,
    `${text('SHARED.BEGINNING-DATE')}: ${DateUtils.toNumericDate(period.startDate)}`,
    `${text('SHARED.END-DATE')}: ${DateUtils.toNumericDate(period.endDate)}`,
    `${text('FORM-VACATION.REASON-VACATION')}: ${reason ? text(reason) : '/'}`,
  ]);
}

/** A member with dependants chooses the travellers on the next page. */
export function travelDocumentsOrder(
  country: Country,
  period: StayPeriod | null,
  user: CurrentUser | null,
): AddressSelectionData {
  return {
    documentTag: country.coveredByEuropeanCard ? DocumentOrderType.CEAM : DocumentOrderType.BilateralConvention,
    selectedMembers: user && !user.dependentMembers?.length ? [user] : [],
    selectedCountry: country,
    beginningDate: period?.startDate,
    endDate: period?.endDate,
  };
}

function earliest(minDate: Date): DateBounds {
  return { minDate, minString: DateUtils.changeDateForISO8601DatetimeFormat(minDate) };
}

function latest(maxDate: Date): DateBounds {
  return { maxDate, maxString: DateUtils.changeDateForISO8601DatetimeFormat(maxDate) };
}

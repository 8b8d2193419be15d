import { addHours, differenceInHours, formatISO, getISOWeek, isValid, startOfDay } from 'date-fns';
import { belgianNow, inBelgium, momentOf, readBelgianDate } from './belgian-time';

/** The short date styles of `Intl` differ between browsers, so the width of each part is given explicitly. */
const NUMERIC_DATE = formatterOf({ day: '2-digit', month: '2-digit', year: 'numeric' });
const LONG_DATE = formatterOf({ day: 'numeric', month: 'long', year: 'numeric' });
const PADDED_LONG_DATE = formatterOf({ day: '2-digit', month: 'long', year: 'numeric' });
const WEEKDAY_DATE = formatterOf({ weekday: 'long', day: 'numeric', month: 'long', year: 'numeric' });
const WEEKDAY_AND_DAY = formatterOf({ weekday: 'long', day: 'numeric', month: 'long' });
const WEEKDAY_NUMERIC_DATE = formatterOf({ weekday: 'long', day: '2-digit', month: '2-digit', year: 'numeric' });
const TIME = formatterOf({ hour: '2-digit', minute: '2-digit' });
const MONTH_NAME = formatterOf({ month: 'long' });

type MaybeDate = Date | null | undefined;

/** A formatter keeps its time zone, but a `Date` follows the phone on a journey. So `format` hands it the local time as UTC. */
function formatterOf(parts: Intl.DateTimeFormatOptions): Intl.DateTimeFormat {
  return new Intl.DateTimeFormat('fr-BE', { ...parts, timeZone: 'UTC' });
}

/** Gateway dates may be missing or unreadable; a screen then shows nothing in their place. */
function format(formatter: Intl.DateTimeFormat, date: MaybeDate): string {
  return date && isValid(date) ? formatter.format(+date - date.getTimezoneOffset() * 60_000) : '';
}

/**
 * Every way in which the app writes, reads and moves dates, which are on the clock of Belgium (see `belgian-time.ts`).
 *
 * | text                    | operation                             |
 * | 05/03/2024              | `toNumericDate`                       |
 * | 5 mars 2024             | `toLongDate`                          |
 * | 05 mars 2024            | `toPaddedLongDate`                    |
 * | mardi 5 mars 2024       | `formatDateToLongString`              |
 * | mardi 5 mars            | `toWeekdayAndDay`                     |
 * | mardi 05/03/2024        | `toWeekdayNumericDate`                |
 * | 09:05                   | `toTime`                              |
 * | mars                    | `toMonthName`                         |
 * | 2024-03-05, for gateway | `changeDateForISO8601DatetimeFormat`  |
 *
 * Two dates on the same day: `isSameDay` of date-fns.
 */
export class DateUtils {
  static toNumericDate(date: MaybeDate): string {
    return format(NUMERIC_DATE, date);
  }

  static toLongDate(date: MaybeDate): string {
    return format(LONG_DATE, date);
  }

  static toPaddedLongDate(date: MaybeDate): string {
    return format(PADDED_LONG_DATE, date);
  }

  static formatDateToLongString(date: MaybeDate): string {
    return format(WEEKDAY_DATE, date);
  }

  static toWeekdayAndDay(date: MaybeDate): string {
    return format(WEEKDAY_AND_DAY, date);
  }

  static toWeekdayNumericDate(date: MaybeDate): string {
    return format(WEEKDAY_NUMERIC_DATE, date);
  }

  static toTime(date: MaybeDate): string {
    return format(TIME, date);
  }

  static toMonthName(date: MaybeDate): string {
    return format(MONTH_NAME, date);
  }

  /** Formats the local day, whatever the hour. An invalid date throws, because it must not reach the gateway. */
  static changeDateForISO8601DatetimeFormat(date: Date): string {
    return formatISO(date, { representation: 'date' });
  }

  /** Reads 05/03/2024 or 05-03-2024 as the start of that day in UTC; null without three parts. */
  static transformFrenchDateFormatToDate(text: string | null | undefined): Date | null {
    const parts = ['/', '-'].map(separator => (text ?? '').split(separator)).find(({ length }) => length > 2);
    if (!parts) {
      return null;
    }
    const [day, month, year] = parts;
    return readBelgianDate(`${year}-${month}-${day}`);
  }

  /** Reads 05/03/2024 as the start of that day on the device, so that a member abroad sees the day that they chose. */
  static fromNumericDate(text: string): Date {
    const [day, month, year] = text.split('/').map(Number);
    return new Date(year, month - 1, day);
  }

  static getNewDateWithoutHoursAndMinutes(): Date {
    return startOfDay(belgianNow());
  }

  static getDateWithoutHoursAndMinutes(date: Date): Date {
    return startOfDay(date);
  }

  /** A day that the target month lacks rolls over: 31 January and one month give 3 March (date-fns would give 28 February). */
  static addOrRemoveMonthsToADate(date: Date, months: number): Date {
    const moved = new Date(date);
    moved.setMonth(moved.getMonth() + months);
    return moved;
  }

  /** Whole steps of 24 hours: across a clock change the time of day moves by one hour. */
  static addOrRemoveDaysToADate(date: Date, days: number): Date {
    return inBelgium(addHours(momentOf(date), days * 24));
  }

  /** Whole periods of 24 hours. */
  static daysBetween(start: Date, end: Date): number {
    return Math.trunc(differenceInHours(momentOf(end), momentOf(start)) / 24);
  }

  /** The same local day and month, at the start of that day in UTC. */
  static addOrRemoveYearsToADate(date: Date, years: number): Date {
    return inBelgium(new Date(Date.UTC(date.getFullYear() + years, date.getMonth(), date.getDate())));
  }

  static getWeekNumber(date: Date): number {
    return getISOWeek(date);
  }
}

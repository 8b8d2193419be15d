import { TZDateMini, tzOffset } from '@date-fns/tz';
import { transpose } from 'date-fns';

/**
 * The fund's days and hours are those of Belgium, wherever the member's phone is. So every date in the app's records
 * shows them on the phone's own clock: an appointment at 14:15 is a `Date` whose local hour is 14:15, in New York too.
 * The time that has passed since such a date is counted from `belgianNow()`, never from `new Date()`.
 */
const BELGIUM = 'Europe/Brussels';

/** A day alone is midnight UTC, and a time with an offset is exact. JavaScript reads any other text as a local time. */
const MOMENT = /^\d{4}(-\d\d){0,2}$|:\d\d(\.\d+)?(Z|[+-]\d\d:?\d\d)$/;

type Moment = Date | number | string;
const onBelgianClock = (moment: Moment) => new TZDateMini(+moment, BELGIUM);
const onPhoneClock = (moment: Moment) => new Date(+moment);

/** Gives the date whose local day and hour are those of Belgium at this moment. */
export function inBelgium(moment: Date): Date {
  // Most phones have Belgium's clock, and a list can hold thousands of dates.
  const isSame = tzOffset(BELGIUM, moment) === -moment.getTimezoneOffset();
  return isSame ? moment : transpose(onBelgianClock(moment), onPhoneClock);
}

export function belgianNow(): Date {
  return inBelgium(new Date());
}

/** The reverse of `inBelgium`, for a date that the gateway expects as a moment. */
export function momentOf(date: Date): Date {
  return onPhoneClock(transpose(date, onBelgianClock));
}

/** Gives a date in place the day and the hour again that it showed when the phone was still in `zone`. */
export function moveToPhoneClock(date: Date, zone: string): void {
  date.setTime(+transpose(new TZDateMini(+date, zone), onPhoneClock));
}

/** Reads a date as the fund writes it: a text without an offset is Belgian time. Anything unreadable gives an invalid date. */
export function readBelgianDate(value: unknown): Date {
  const date = new Date(value as string);
  return typeof value === 'string' && !MOMENT.test(value) ? date : inBelgium(date);
}

import { tzOffset } from '@date-fns/tz';
import { addMinutes, subMinutes } from 'date-fns';

/**
 * The fund's days and hours are those of Belgium, wherever the member's phone is. So every date in the app's records
 * shows them on the phone's own clock: an appointment at 14:15 is a `Date` whose local hour is 14:15, in New York too.
 * The time that has passed since such a date is counted from `belgianNow()`, never from `new Date()`.
 */
const BELGIUM = 'Europe/Brussels';

/** A day alone is midnight UTC, and a time with an offset is exact. JavaScript reads any other text as a local time. */
const MOMENT = /^\d{4}(-\d\d){0,2}$|:\d\d(\.\d+)?(Z|[+-]\d\d:?\d\d)$/;

/** Gives the date whose local day and hour are those of Belgium at this moment. On a Belgian clock nothing changes. */
export function inBelgium(moment: Date): Date {
  const difference = tzOffset(BELGIUM, moment) + moment.getTimezoneOffset();
  if (!difference) return moment;
  const date = addMinutes(moment, difference);
  // The phone's own summer time may begin or end in between.
  return addMinutes(date, date.getTimezoneOffset() - moment.getTimezoneOffset());
}

export function belgianNow(): Date {
  return inBelgium(new Date());
}

/** The reverse of `inBelgium`, for a date that the gateway expects as a moment. */
export function momentOf(date: Date): Date {
  const clock = subMinutes(date, date.getTimezoneOffset());
  const nearby = subMinutes(clock, tzOffset(BELGIUM, clock));
  return subMinutes(clock, tzOffset(BELGIUM, nearby));
}

/** Reads a date as the fund writes it: a text without an offset is Belgian time. Anything unreadable gives an invalid date. */
export function readBelgianDate(value: unknown): Date {
  const date = new Date(value as string);
  return typeof value === 'string' && !MOMENT.test(value) ? date : inBelgium(date);
}

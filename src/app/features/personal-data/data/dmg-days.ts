import { differenceInHours, isValid } from 'date-fns';
import { belgianNow } from '@core/rules/belgian-time';

/** Whole periods of 24 hours. */
export function daysBetween(start: Date, end: Date): number {
  return Math.trunc(differenceInHours(end, start) / 24);
}

/** 0 once the date has passed, and nothing without a readable date. */
export function daysLeft(endDate: Date | undefined, now = belgianNow()): number | undefined {
  return endDate && isValid(endDate) ? Math.max(0, daysBetween(now, endDate)) : undefined;
}

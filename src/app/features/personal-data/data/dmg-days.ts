import { endOfDay, isValid } from 'date-fns';
import { belgianNow } from '@core/rules/belgian-time';
import { DateUtils } from '@core/rules/date-utils';

/** A file ends with its last day, which for most is 31 December. Without a readable date it has not ended. */
export function hasEnded(endDate: Date | undefined, now = belgianNow()): boolean {
  return !!endDate && endOfDay(endDate) < now;
}

/** 0 on the last day and once the date has passed, and nothing without a readable date. */
export function daysLeft(endDate: Date | undefined, now = belgianNow()): number | undefined {
  return endDate && isValid(endDate) ? Math.max(0, DateUtils.daysBetween(now, endDate)) : undefined;
}

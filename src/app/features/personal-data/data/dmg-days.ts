import { isValid } from 'date-fns';
import { belgianNow } from '@core/rules/belgian-time';
import { DateUtils } from '@core/rules/date-utils';

/** 0 once the date has passed, and nothing without a readable date. */
export function daysLeft(endDate: Date | undefined, now = belgianNow()): number | undefined {
  return endDate && isValid(endDate) ? Math.max(0, DateUtils.daysBetween(now, endDate)) : undefined;
}

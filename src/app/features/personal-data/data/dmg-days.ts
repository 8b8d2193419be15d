import { endOfDay, isValid } from 'date-fns';
import type { MemberData } from '@core/model/member/member-data';
import { belgianNow } from '@core/rules/belgian-time';
import { DateUtils } from '@core/rules/date-utils';

/** A prolonged or a new file runs for a year or more. */
const MOST_DAYS_OF_WARNING = 180;

/** A file ends with its last day, which for most is 31 December. Without a readable date it has not ended. */
export function hasEnded(endDate: Date | undefined, now = belgianNow()): boolean {
  return !!endDate && endOfDay(endDate) < now;
}

/** 0 on the last day and once the date has passed, and nothing without a readable date. */
export function daysLeft(endDate: Date | undefined, now = belgianNow()): number | undefined {
  return endDate && isValid(endDate) ? Math.max(0, DateUtils.daysBetween(now, endDate)) : undefined;
}

/**
 * Cards and notifications about the end of a file are out of date once a file of the member runs on. The member's record
 * may be older than the end that was just read.
 */
export function hasFileThatRunsOn({ dmg }: MemberData, lastEndDate?: Date): boolean {
  return [lastEndDate, ...dmg.map(({ endDate }) => endDate)].some(
    endDate => (daysLeft(endDate) ?? 0) > MOST_DAYS_OF_WARNING,
  );
}

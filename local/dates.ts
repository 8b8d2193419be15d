import { add, format } from 'date-fns';

const UNITS = { d: 'days', w: 'weeks', m: 'months', y: 'years' } as const;
const RELATIVE_DATE = /^today(?:([+-]\d+)([dwmy]))?(?: (\d{2}:\d{2}))?(?:\|(.+))?$/;

/**
 * The data files write dates relative to today, so that the app shows something sensible on any day. "today-3d" gives
 * the date, "today+2w 10:15" date and time, and "today-1m|MM-yyyy" the date in that format.
 */
export function resolveDates<Content>(content: Content): Content {
  return JSON.parse(JSON.stringify(content), (_key, value) => (typeof value === 'string' ? resolveDate(value) : value));
}

function resolveDate(text: string): string {
  const match = RELATIVE_DATE.exec(text);
  if (!match) {
    return text;
  }
  const [, amount = '0', unit = 'd', time, pattern = 'yyyy-MM-dd'] = match;
  const day = add(new Date(), { [UNITS[unit as keyof typeof UNITS]]: Number(amount) });
  return format(day, pattern) + (time ? `T${time}:00` : '');
}

import { format } from 'date-fns';

/** The prefix in the build that `npm start` serves; production has its own. */
export const LOCAL_ACCESS_CODE_PREFIX = 'VEL';

/**
 * What the password screen asks for besides the password: a prefix and the day, such as "VEL-2026-03-05". It keeps
 * passers-by off that screen and protects nothing; the gateway alone decides who gets in.
 */
export function accessCodeOf(day: Date, prefix: string): string {
  return `${prefix}-${format(day, 'yyyy-MM-dd')}`;
}

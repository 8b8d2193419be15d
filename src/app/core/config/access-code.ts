import { format } from 'date-fns';

/** The prefix used by the local build (`npm start`). Production has a different one. */
export const LOCAL_ACCESS_CODE_PREFIX = 'VEL';

/**
 * The code that the password screen asks for besides the password: a prefix and today's date, such as "VEL-2026-03-05".
 * It only keeps casual users off that screen and is not a security measure: the gateway decides who may sign in.
 */
export function accessCodeOf(day: Date, prefix: string): string {
  return `${prefix}-${format(day, 'yyyy-MM-dd')}`;
}

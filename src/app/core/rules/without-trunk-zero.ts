/** Belgium and its neighbours, but Luxembourg, where no number begins with a 0. */
const COUNTRIES_WITH_TRUNK_ZERO = /^((?:\+|00)(?:3[123]|49))0/;

/**
 * People write "+32 (0)479 12 34 56", but the 0 is dialled only within the country: no number has it after the country's
 * code. Remove the blanks first.
 */
export function withoutTrunkZero(phoneNumber: string): string {
  return phoneNumber.replace(COUNTRIES_WITH_TRUNK_ZERO, '$1');
}

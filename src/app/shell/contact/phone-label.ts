import { splitInGroups, withoutBlanks } from '@core/rules/split-in-groups';

const FEDERATION_WITH_PAIRS = 323;

/** A number of the fund as members read it: "081 550 317". The last group takes all remaining digits. */
export function phoneLabel(phone: string, federation?: number | null): string {
  const sizes = federation === FEDERATION_WITH_PAIRS ? [3, 2, 2, Infinity] : [3, 3, Infinity];
  return splitInGroups(withoutBlanks(phone).replace(/^0032/, '0'), sizes);
}

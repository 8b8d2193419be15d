import { Logger } from '../logging/logger';
import { toJson } from '../logging/to-json';

/**
 * Small readers for the mappers that turn gateway answers into records of ours. A gateway record is JSON of which
 * nothing is certain: a key may be missing, null or of another type, and no reader fails on that.
 *
 * "Absent" is `undefined`: the key is not written when the record is stored as JSON.
 */
// eslint-disable-next-line @typescript-eslint/no-explicit-any -- the gateway's shape is known to the mappers alone
export type Dto = Record<string, any>;

/** Missing, null, false, 0 or the empty text. */
export function isEmpty(value: unknown): boolean {
  return !value;
}

export function textOrNull(value: unknown): string | null {
  return isEmpty(value) ? null : String(value);
}

/** A bare date is midnight UTC, a date-time without offset local time. An unreadable text gives an invalid date. */
export function dateOrNull(value: unknown): Date | null {
  return isEmpty(value) ? null : new Date(value as string);
}

export function dateOrAbsent(value: unknown): Date | undefined {
  return dateOrNull(value) ?? undefined;
}

/** The eight-digit dates of insurance answers (yyyymmdd). */
export function compactDate(value: unknown): Date | undefined {
  return typeof value === 'string' && value.length === 8
    ? new Date(`${value.slice(0, 4)}-${value.slice(4, 6)}-${value.slice(6)}`)
    : undefined;
}

/** The leading whole number; null when empty, so the text "0" gives 0 and the number 0 gives null. */
export function intOf(value: unknown): number | null {
  return isEmpty(value) ? null : parseInt(String(value), 10);
}

/** The leading decimal number; absent when empty. */
export function decimalOf(value: unknown): number | undefined {
  return isEmpty(value) ? undefined : parseFloat(String(value));
}

/** An amount sent as text with a decimal comma. */
export function commaDecimal(value: unknown): number | null {
  return isEmpty(value) ? null : parseFloat(String(value).replace(',', '.'));
}

/** The value itself when it is not empty or is the number 0. */
export function keptNumber(value: unknown): number | null {
  return value === 0 || !isEmpty(value) ? (value as number) : null;
}

/** Flags of members and accounts: true only for the text "true". */
export function flagText(value: unknown): boolean {
  return value === 'true';
}

/** Flags written as a letter: true for any text but "N" and the empty one. */
export function flagLetter(value: unknown): boolean {
  return !isEmpty(value) && value !== 'N';
}

/** The entry of `map` for exactly this text. */
export function enumOf<T, F>(map: Readonly<Record<string, T>>, value: unknown, fallback: F): T | F {
  return typeof value === 'string' && Object.hasOwn(map, value) ? map[value] : fallback;
}

/** Follows `keys` into the answer: `unwrap(body, 'homeTiles', 'homeTile')`. A missing or other value gives an empty list. */
export function unwrap(body: unknown, ...keys: string[]): Dto[] {
  const found = keys.reduce<unknown>((value, key) => (value as Dto | null | undefined)?.[key], body);
  return Array.isArray(found) ? found : [];
}

/** Maps each element; one that cannot be mapped is logged and left out, and the others stay. */
export function mapEach<T>(list: readonly Dto[], mapper: (dto: Dto) => T, name: string): T[] {
  return list.flatMap(dto => {
    try {
      return [mapper(dto)];
    } catch (failure) {
      Logger.error(`${name} - an entry of the answer could not be read`, toJson(failure));
      return [];
    }
  });
}

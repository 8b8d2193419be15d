import { Logger } from '../logging/logger';
import { readBelgianDate } from '../rules/belgian-time';

/**
 * Small readers for the mappers that turn gateway answers into the app's records. Nothing in the gateway's JSON is
 * certain: a key may be missing, null or of another type. Only `requiredText` throws in that case.
 *
 * "Absent" is `undefined`: the key is not written when the record is stored as JSON.
 */
// eslint-disable-next-line @typescript-eslint/no-explicit-any -- the gateway's shape is known to the mappers alone
export type Dto = Record<string, any>;

/** Missing, null, false, 0 or the empty text. */
export function isEmpty(value: unknown): boolean {
  return !value;
}

/** A number is read as text. An object or an array gives null, so that no screen shows "[object Object]". */
export function textOrNull(value: unknown): string | null {
  return isEmpty(value) || typeof value === 'object' ? null : String(value);
}

export function textOrAbsent(value: unknown): string | undefined {
  return textOrNull(value) ?? undefined;
}

/** Returns the strings of a list and drops its other entries. A value that is not a list gives an empty list. */
export function textsOf(value: unknown): string[] {
  return Array.isArray(value) ? value.filter(entry => typeof entry === 'string') : [];
}

/** Null for a blank text too. */
export function trimmedOrNull(value: unknown): string | null {
  return textOrNull(textOrNull(value)?.trim());
}

/** The eleven digits. Sent as a number, they have lost the zeros that those born from 2000 to 2009 begin with. */
export function nationalNumberOrNull(value: unknown): string | null {
  const text = textOrNull(value);
  return typeof value === 'number' ? (text?.padStart(11, '0') ?? null) : text;
}

/**
 * For fields that the gateway always sends. It throws when the field is missing, and `mapEach` then leaves the record
 * out.
 */
export function requiredText(value: unknown): string {
  if (typeof value !== 'string') {
    throw new TypeError('A text that the gateway always sends is missing');
  }
  return value.trim();
}

/** On the clock of Belgium (see `belgian-time.ts`). An unreadable text gives an invalid date. */
export function dateOrNull(value: unknown): Date | null {
  return isEmpty(value) ? null : readBelgianDate(value);
}

export function dateOrAbsent(value: unknown): Date | undefined {
  return dateOrNull(value) ?? undefined;
}

/** For fields that must hold a `Date`. A missing value gives an invalid date, for which every comparison is false. */
export function dateOrInvalid(value: unknown): Date {
  return readBelgianDate(value ?? NaN);
}

/** The eight-digit dates of insurance answers (yyyymmdd). */
export function compactDate(value: unknown): Date | undefined {
  return typeof value === 'string' && value.length === 8
    ? readBelgianDate(`${value.slice(0, 4)}-${value.slice(4, 6)}-${value.slice(6)}`)
    : undefined;
}

/** The leading whole number; null when empty, so the text "0" gives 0 and the number 0 gives null. */
export function intOf(value: unknown): number | null {
  return isEmpty(value) ? null : parseInt(String(value), 10);
}

/** The leading decimal number, also 0; absent when empty. */
export function decimalOf(value: unknown): number | undefined {
  return isEmpty(value) && value !== 0 ? undefined : parseFloat(String(value));
}

/** An amount sent as text with a decimal comma. */
export function commaDecimal(value: unknown): number | null {
  return isEmpty(value) ? null : parseFloat(String(value).replace(',', '.'));
}

/** The value itself when it is not empty or is the number 0. */
export function keptNumber(value: unknown): number | null {
  return value === 0 || !isEmpty(value) ? (value as number) : null;
}

/** A number, also when it was sent as text; null when empty. */
export function numberOrNull(value: unknown): number | null {
  const kept = keptNumber(value);
  return kept === null ? null : Number(kept);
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

/** The member of a text enum with exactly this value; any other value is absent. */
export function memberOf<T extends string>(members: Readonly<Record<string, T>>, value: unknown): T | undefined {
  return Object.values(members).find(member => member === value);
}

/** Follows `keys` into the answer: `unwrap(body, 'homeTiles', 'homeTile')`. A missing or other value gives an empty list. */
export function unwrap(body: unknown, ...keys: string[]): Dto[] {
  const found = keys.reduce<unknown>((value, key) => (value as Dto | null | undefined)?.[key], body);
  return Array.isArray(found) ? found : [];
}

/**
 * Maps each element of a list. An element whose mapper throws is logged and left out, and so is, silently, one that
 * maps to null or undefined. A value that is not a list gives an empty list.
 */
export function mapEach<T>(list: unknown, mapper: (dto: Dto) => T | null | undefined, name: string): T[] {
  return unwrap(list).flatMap(dto => {
    try {
      const record = mapper(dto);
      return record == null ? [] : [record];
    } catch (failure) {
      Logger.failure(`${name} - an entry of the answer could not be read`, failure);
      return [];
    }
  });
}

/** Maps one record. A null or undefined input gives `Missing`. */
export interface RecordMapper<T, Missing> {
  (dto: Dto): T;
  (dto: Dto | null | undefined): T | Missing;
}

/** Wraps a mapping so that it need not check for a missing record. A string or a number also counts as missing. */
export function recordMapper<T>(map: (dto: Dto) => T): RecordMapper<T, undefined> {
  return ((dto: unknown) => (typeof dto === 'object' && dto ? map(dto) : undefined)) as RecordMapper<T, undefined>;
}

/** Like `recordMapper`, but gives null for a missing record. */
export function nullableRecordMapper<T>(map: (dto: Dto) => T): RecordMapper<T, null> {
  const mapper = recordMapper(map);
  return ((dto: Dto) => mapper(dto) ?? null) as RecordMapper<T, null>;
}

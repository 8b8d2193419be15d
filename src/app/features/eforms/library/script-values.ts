/*
 * The conversions of the language, by name. Scripts count on them exactly, so the library uses these and never the
 * helpers of core/ that have like names.
 */
import { isObject, read, stringify, toKey } from './interpreter/guard';

export type Row = Record<string, unknown>;

export const toNumber = (value: unknown): number => Number(value);
export const toText = (value: unknown): string => String(value);
export const isEmpty = (value: unknown): value is null | undefined => value == null;
export const isFalsy = (value: unknown): boolean => !value;
/** Absent, null or the empty text. */
export const isVoid = (value: unknown): boolean => isEmpty(value) || value === '';
// eslint-disable-next-line eqeqeq -- The authors of the scripts count on loose equality.
export const isLooselyEqual = (left: unknown, right: unknown): boolean => left == right;
/** Absent, null, the empty text, 0, false or an empty list. */
export const isBlank = (value: unknown): boolean => isEmpty(value) || isLooselyEqual(value, '');

export function isRecord(value: unknown): value is Row {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** The function, made to answer with `fallback` in place of any error. */
export function safe<Args extends unknown[], Result, Fallback>(
  fallback: Fallback,
  run: (...args: Args) => Result,
): (...args: Args) => Result | Fallback {
  return (...args) => {
    try {
      return run(...args);
    } catch {
      return copyOf(fallback);
    }
  };
}

/** A copy by way of JSON: functions disappear and dates become texts. */
export function copyOf<T>(value: T): T {
  return isObject(value) ? JSON.parse(stringify(value) ?? 'null') : value;
}

/** A member whose name a script has chosen. The library must not read for a script what is hidden from it. */
export function memberOf(record: unknown, name: unknown): unknown {
  return read(record, toKey(name));
}

/** For the functions that fail on anything but a text. */
export function requireText(value: unknown): string {
  if (typeof value !== 'string' && !(value instanceof String)) {
    throw new TypeError('A text is expected.');
  }
  return toText(value);
}

export function requireList(value: unknown): unknown[] {
  if (!Array.isArray(value)) {
    throw new TypeError('A list is expected.');
  }
  return value;
}

export function digitsOf(text: string): string {
  return text.replace(/\D/g, '');
}

/** Puts the digits in place of the "#" of a layout. Too few or too many digits give "". */
export function layOut(digits: string, layout: string): string {
  let next = 0;
  const text = layout.replace(/#/g, () => digits[next++]);
  return next === digits.length ? text : '';
}

/** Orders texts by their code units, so accented letters come after "z". */
export function comparerBy(keyOf: (row: Row) => unknown): (first: Row, second: Row) => number {
  return (first, second) => {
    const [left, right] = [keyOf(first), keyOf(second)] as string[];
    return left < right ? -1 : left > right ? 1 : 0;
  };
}

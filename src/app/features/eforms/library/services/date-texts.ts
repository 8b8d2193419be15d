import { isFalsy, toNumber, toText } from '../script-values';

/** The fields of a date text, as they stand in it. */
export interface DateFields {
  year: string;
  month: string;
  day: string;
}

/** A form is its own pattern: the letters give the positions of the fields, and its length is the least one. */
export type DateForm = 'yyyymmdd' | 'yymmdd' | 'yyyy-mm-dd' | 'dd/mm/yyyy' | 'ddmmyyyy';

export const FIRST_YEAR = 1800;

/** Neither the separators, nor what follows the form, nor the length of the month are checked. */
export function readFields(value: unknown, form: DateForm): DateFields | null {
  const text = toText(value);
  if (isFalsy(value) || text.length < form.length) {
    return null;
  }
  const [year, month, day] = [...'ymd'].map(letter => text.slice(form.indexOf(letter), form.lastIndexOf(letter) + 1));
  const isValid =
    isBetween(year, form === 'yymmdd' ? -Infinity : FIRST_YEAR, Infinity) &&
    isBetween(month, 1, 12) &&
    isBetween(day, 1, 31);
  return isValid ? { year, month, day } : null;
}

export function writeFields(fields: DateFields | null, form: DateForm, separator?: string): string {
  if (!fields) {
    return '';
  }
  const pieces: Record<string, string> = { yyyy: fields.year, mm: fields.month, dd: fields.day };
  return form.replace(/yyyy|mm|dd|./g, piece => pieces[piece] ?? separator ?? piece);
}

/** Local midnight. A day past the end of its month runs over into the next one. */
export function readDate(value: unknown, form: DateForm): Date | null {
  const fields = readFields(value, form);
  if (!fields) {
    return null;
  }
  const year = form === 'yymmdd' ? withCentury(toNumber(fields.year)) : toNumber(fields.year);
  return new Date(year, toNumber(fields.month) - 1, toNumber(fields.day));
}

export function fieldsOf(date: Date): DateFields {
  return { year: toText(date.getFullYear()), month: twoDigits(date.getMonth() + 1), day: twoDigits(date.getDate()) };
}

/** The number yyyymmdd, or 0. */
export function toDateNumber(fields: DateFields | null): number {
  return fields ? toNumber(fields.day) + 100 * toNumber(fields.month) + 10_000 * toNumber(fields.year) : 0;
}

export function twoDigits(value: number): string {
  return toText(value).padStart(2, '0');
}

export function isBetween(value: unknown, lowest: number, highest: number): boolean {
  return toNumber(value) >= lowest && toNumber(value) <= highest;
}

/** A year of two digits never lies in the future. */
function withCentury(year: number): number {
  return year + (year > new Date().getFullYear() % 100 ? 1900 : 2000);
}

import { textOrNull } from '@core/model/readers';
import { DateUtils } from '@core/rules/date-utils';
import { NumberUtils } from '@core/rules/number-utils';
import { titleCase } from '@core/rules/title-case';

// The mappers pass several values on as the gateway typed them. These readers keep "NaN" and "undefined" off the screens.

type MaybeDate = Date | null | undefined;

/** The gateway writes "no date" as the year 1, and an unreadable text becomes an invalid date. */
export function isKnownDate(date: MaybeDate): date is Date {
  return date instanceof Date && date.getFullYear() > 1970;
}

/** "05/03/2024", or the empty text. */
export function dayText(date: MaybeDate): string {
  return isKnownDate(date) ? DateUtils.toNumericDate(date) : '';
}

/** Entries of the same instant keep their order, and those without a date come last. */
export function newestFirst<T>(list: readonly T[], dateOf: (entry: T) => MaybeDate): T[] {
  const timeOf = (entry: T) => {
    const date = dateOf(entry);
    return isKnownDate(date) ? date.getTime() : 0;
  };
  return [...list].sort((one, other) => timeOf(other) - timeOf(one));
}

export function amountOf(value: unknown): number | null {
  const amount = NumberUtils.toNumber(value);
  return Number.isFinite(amount) ? amount : null;
}

export function isAboveZero(value: unknown): boolean {
  return (amountOf(value) ?? 0) > 0;
}

/** The amount as a row takes it, "12.5", or the empty text. */
export function amountText(value: unknown): string {
  return amountOf(value)?.toString() ?? '';
}

/** A name or a label as a row shows it, "Jean Dupont", or the empty text. */
export function nameText(text: unknown): string {
  return titleCase(textOrNull(text)).trim();
}

/** Joins the parts that are not empty with " - ". */
export function dashed(...parts: unknown[]): string {
  return parts.map(textOrNull).filter(Boolean).join(' - ');
}

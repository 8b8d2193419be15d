import { inBelgium } from './belgian-time';

/** Year, month and day, then optionally "T" or a blank and a time, then optionally an offset. */
const DATE_TEXT =
  /^(\d{4})([-/])(\d{2})[-/](\d{2})(?:[T ](\d{2}):(\d{2})(?::(\d{2})(?:\.(\d+))?)?(Z|[+-]\d{2}:?\d{2})?)?$/;

/** Reads stored JSON; texts that are dates come back as dates. */
export class JsonDateParser {
  /** Returns null for a missing text and for invalid JSON. */
  static parse<T = unknown>(text: string | null | undefined): T | null {
    try {
      return this.ensureDates(JSON.parse(text ?? 'null')) as T | null;
    } catch {
      return null;
    }
  }

  static ensureDates(value: unknown): unknown {
    if (typeof value === 'string') {
      return this.toDate(value) ?? value;
    }
    if (Array.isArray(value)) {
      return value.map(entry => this.ensureDates(entry));
    }
    if (typeof value === 'object' && value !== null && !(value instanceof Date)) {
      const record = value as Record<string, unknown>;
      for (const key of Object.keys(record)) {
        record[key] = this.ensureDates(record[key]);
      }
    }
    return value;
  }

  // `Date.parse` accepts far more, such as "2024/03/05 (x)", so the date is parsed by hand.
  private static toDate(text: string): Date | null {
    const match = DATE_TEXT.exec(text);
    if (!match) {
      return null;
    }
    const [, year, separator, month, day, hours, minutes, seconds = '00', fraction = '', offset = ''] = match;
    const isBareDate = hours === undefined;
    const time = isBareDate ? 'T00:00:00' : `T${hours}:${minutes}:${seconds}.${fraction.slice(0, 3).padEnd(3, '0')}`;
    // The app's own dates are stored with their time, so a day alone was written by the fund.
    const isDayOfFund = isBareDate && separator === '-';
    const date = new Date(`${year}-${month}-${day}${time}${isDayOfFund ? 'Z' : offset}`);
    if (Number.isNaN(date.getTime())) {
      return null;
    }
    return isDayOfFund ? inBelgium(date) : date;
  }
}

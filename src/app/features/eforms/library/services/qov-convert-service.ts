/*
 * Converts between text typed by people, numbers and formatted amounts, and turns script arrays
 * into plain objects. Whole values and amounts share one parser that ignores the sign, which the
 * callers put back. The functions for the integer and decimal parts use parseFloat instead, so for
 * them a comma ends the number.
 */
import { Injectable, inject } from '@angular/core';
import { ownKeys } from '../interpreter/guard';
import { digitsOf, isEmpty, memberOf, safe, toText } from '../script-values';
import { twoDigits } from './date-texts';
import { QovTextService } from './qov-text-service';

@Injectable({ providedIn: 'root' })
export class QovConvertService {
  constructor(private readonly texts: QovTextService = inject(QovTextService)) {}

  /**
   * Text without digits or separator gives null. The sign is read from the text because the parser
   * drops it: "-1.250,50" gives -1250.5.
   */
  readonly toNumber = (value: unknown) => {
    const text = this.texts.trim(value);
    const size = unsignedNumberIn(text);
    return size !== null && text.startsWith('-') ? -size : size;
  };

  /** Rounds down, so -1.25 gives "-2". */
  readonly integerPart = (value: unknown) => {
    const text = this.texts.trim(value);
    return text && toText(Math.floor(parseFloat(text)));
  };

  readonly decimalPart = (value: unknown) => {
    const text = this.texts.trim(value);
    // Going through a number drops trailing zeros: "3.50" gives "5", and "3" gives "0".
    return text && (toText(parseFloat(text)).split('.')[1] ?? '0');
  };

  /** 1234.5 gives "1.234,50". */
  readonly formatAmount = safe('', (value: unknown) => {
    const text = this.texts.trim(value);
    const size = unsignedNumberIn(text);
    if (size === null) {
      return '';
    }
    // Rounding whole cents before splitting lets a carry reach the euros: 1.999 becomes 200 cents,
    // so "2,00".
    const cents = Math.round(size * 100);
    // BigInt writes out every digit, where a very large number would turn to exponent notation and
    // break the grouping.
    const euros = toText(BigInt(Math.floor(cents / 100))).replace(/\B(?=(\d{3})+$)/g, '.');
    return `${text.startsWith('-') ? '-' : ''}${euros},${twoDigits(cents % 100)}`;
  });

  readonly associativeArrayToObject = safe(null, (value: unknown) =>
    isEmpty(value) ? null : Object.fromEntries(ownKeys(value).map(key => [key, memberOf(value, key)])),
  );

  readonly arrayOfAssociativeArraysToArrayOfObjects = safe(null, (list: unknown) => {
    const { length } = list as unknown[];
    const records = Array.from({ length }, (_, index) => this.associativeArrayToObject(memberOf(list, index)));
    // One empty element makes the whole result null, while an empty list gives an empty list.
    return records.includes(null) ? null : records;
  });
}

/** The last "," or "." is the decimal separator, so "1.250" is 1.25. Whatever else is no digit is dropped. */
function unsignedNumberIn(text: string): number | null {
  const separator = Math.max(text.lastIndexOf(','), text.lastIndexOf('.'));
  if (separator < 0) {
    return digitsOf(text) ? Number(digitsOf(text)) : null;
  }
  // The added zeros keep the text a number when one side is empty: ",5" is read as "0.50". A
  // separator without digits gives 0, not null.
  return Number(`0${digitsOf(text.slice(0, separator))}.${digitsOf(text.slice(separator))}0`);
}

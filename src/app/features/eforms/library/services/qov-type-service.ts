/*
 * Loose type tests, two number tests and an identifier maker, offered as function-valued fields,
 * so each can be passed around without losing `this`.
 */
import { Injectable } from '@angular/core';
import { safe, toNumber } from '../script-values';

@Injectable({ providedIn: 'root' })
export class QovTypeService {
  readonly isFunction = (value: unknown) => typeof value === 'function';
  readonly typeOf = (value: unknown) => typeof value;
  readonly isString = (value: unknown) => typeof value === 'string' || value instanceof String;
  readonly isDate = (value: unknown): value is Date => value instanceof Date;

  /**
   * Zero passes, as the bound is `>= 0`. A Date is refused before any conversion to a number.
   */
  readonly isPositiveDecimal = safe(false, (value: unknown) => !this.isDate(value) && toNumber(value) >= 0);
  readonly isPositiveInteger = safe(
    false,
    (value: unknown) => this.isPositiveDecimal(value) && Number.isInteger(toNumber(value)),
  );

  /** `crypto.randomUUID` is missing outside a secure context. */
  readonly uuidv4 = safe('', () =>
    'xxxxxxxx-xxxx-4xxx-vxxx-xxxxxxxxxxxx'.replace(/[xv]/g, place => {
      const [byte] = crypto.getRandomValues(new Uint8Array(1));
      // Byte 183 gives 183 % 16 = 7, "7", for an x, and 8 + 183 % 4 = 11, "b", for a v.
      return (place === 'x' ? byte % 16 : 8 + (byte % 4)).toString(16);
    }),
  );
}

import { Pipe, type PipeTransform } from '@angular/core';

/**
 * An amount of the gateway as a row shows it, euros large and cents small. The digits are cut as text, never rounded.
 *
 * | "12.5"     | "12," and "50 €"       |
 * | "-3.456"   | "-3," and "456 €"      |
 * | "12"       | "12 €"                 |
 * | "no.price" | nothing                |
 */
@Pipe({ name: 'amountParts' })
export class AmountPartsPipe implements PipeTransform {
  transform(amount: string): { euros: string; cents: string } {
    if (!amount.includes('.')) {
      return { euros: `${amount} €`, cents: '' };
    }
    const [, euros, cents] = /^[-+]?(\d*)\.(\d*)$/.exec(amount.trim()) ?? [];
    if (!euros && !cents) {
      return { euros: '', cents: '' };
    }
    return { euros: `${Number(amount) < 0 ? '-' : ''}${euros},`, cents: `${cents.padEnd(2, '0')} €` };
  }
}

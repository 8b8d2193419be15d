import { Injectable, Pipe, type PipeTransform } from '@angular/core';
import { splitInGroups } from '../split-in-groups';

/**
 * | stored       | shown            |
 * | 003242201111 | +32 4 220 11 11  |
 * | +32479123456 | +32 479 12 34 56 |
 * | another form | as it is         |
 */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'phoneNumber' })
export class PhoneNumberPipe implements PipeTransform {
  transform(phoneNumber: string | null | undefined): string {
    const text = (phoneNumber ?? '').replace(/^0032/, '+32');
    const digits = text.replace(/\D/g, '');
    if (text.length === 11) {
      return splitInGroups(text, [3, 1, 3, 2]);
    }
    // With blanks in it, a shorter number has twelve characters too.
    return text.length === 12 && digits.length >= 11 ? `+${splitInGroups(digits, [2, 3, 2, 2, Infinity])}` : text;
  }
}

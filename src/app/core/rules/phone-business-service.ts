import { Injectable } from '@angular/core';
import { splitInGroups, withoutBlanks } from './split-in-groups';

/** The sizes of the digit groups of a Belgian number, for each prefix. */
const BELGIAN_GROUPS: readonly (readonly [prefix: string, sizes: readonly number[]])[] = [
  ['0032', [4, 3, 2]],
  ['+32', [3, 3, 2]],
  ['04', [4, 2]],
];
/** A longer number is not Belgian, whatever its prefix. */
const MAX_BELGIAN_LENGTH = 13;

/** Groups the digits of phone numbers. The text goes back into the field, so it keeps every character but the blanks. */
@Injectable({ providedIn: 'root' })
export class PhoneBusinessService {
  slicePhoneNumber(phoneNumber: string): string {
    const compact = withoutBlanks(phoneNumber);
    const belgian = BELGIAN_GROUPS.find(([prefix]) => phoneNumber.startsWith(prefix));
    return belgian && compact.length <= MAX_BELGIAN_LENGTH
      ? splitInGroups(compact, belgian[1])
      : this.defaultPhoneMask(phoneNumber);
  }

  /** For landlines and foreign numbers. */
  defaultPhoneMask(phoneNumber: string): string {
    return splitInGroups(withoutBlanks(phoneNumber), [3, 2]);
  }
}

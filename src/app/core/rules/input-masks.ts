import type { Mask } from './mask';

const LETTER = /[a-zA-Z]/;
const DIGIT = /\d/;
const WORD_CHARACTER = /\w/;
const WORD_CHARACTER_OR_BLANK = /[\w\s]/;

/** What can be typed into the fields that several screens share. */
export class InputMasks {
  static readonly PHONE_MASK: Mask = [/[+\d]/, DIGIT, ...repeat(/[\d\s]/, 23)];
  static readonly BANK_ACCOUNT_MASK: Mask = bankAccountMask(WORD_CHARACTER_OR_BLANK);
  static readonly BANK_ACCOUNT_MASK_NO_SPACES: Mask = bankAccountMask(WORD_CHARACTER);
  static readonly DATE_MASK: Mask = [DIGIT, DIGIT, '/', DIGIT, DIGIT, '/', ...repeat(DIGIT, 4)];
  static readonly BIC_SWIFT_MASK: Mask = [...repeat(LETTER, 4), ...repeat(WORD_CHARACTER_OR_BLANK, 11)];
}

/** Lets the word "IBAN" through, which may stand before the number. `BankAccountBusinessService` leaves it out. */
function bankAccountMask(rest: RegExp): Mask {
  return [LETTER, LETTER, /[\da]/i, /[\dn]/i, ...repeat(rest, 39)];
}

function repeat(pattern: RegExp, times: number): RegExp[] {
  return Array<RegExp>(times).fill(pattern);
}

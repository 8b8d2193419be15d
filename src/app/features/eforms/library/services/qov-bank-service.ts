/*
 * Formats, validates and normalises bank account numbers and BICs. Input is brought to upper case
 * and stripped to letters and digits; the formatters do so unconditionally, while the `toValid`
 * functions give "" for text that does not match a pattern. The full validation combines the
 * country's structure with the check digits.
 */
import { Injectable, inject } from '@angular/core';
import { requireText, safe } from '../script-values';
import { IBAN_STRUCTURES, fitsStructure } from './iban-structures';
import { QovTextService } from './qov-text-service';

const BELGIAN_IBAN = /^BE\d\d( ?\d{4}){3}$/;
/**
 * The lookahead limits what follows the first four characters to 9 to 30 letters and digits,
 * separators not counted. The groups alone would admit up to 7 * 5 + 3 = 38.
 */
const ANY_IBAN = /^[A-Z]{2}\d\d(?=([ -]?[A-Z\d]){9,30}$)([ -]?[A-Z\d]{3,5}){2,7}([ -]?[A-Z\d]{1,3})?$/;
const SHORT_BIC = /^[A-Z]{6}[A-Z2-9][A-NP-Z\d]$/;

const compact = (value: unknown) =>
  requireText(value)
    .replace(/[^a-z\d]/gi, '')
    .toUpperCase();
const tidy = (value: unknown) => requireText(value).trim().toUpperCase();
/**
 * The pattern sees the text before it is compacted, so a stray character leads to "" instead of
 * being dropped.
 */
const compactIf = (pattern: RegExp, text: string) => (pattern.test(text) ? compact(text) : '');

/** Only `isIbanValid` tests the check digits. */
@Injectable({ providedIn: 'root' })
export class QovBankService {
  constructor(private readonly texts: QovTextService = inject(QovTextService)) {}

  /**
   * The lookahead keeps a space from following the last group: "ABCDEFGH" gives "ABCD EFGH".
   */
  readonly formatIban = safe('', (value: unknown) => compact(value).replace(/.{4}(?=.)/g, '$& '));
  readonly formatBic = safe('', compact);

  readonly formatBelgianIban = (value: unknown) => {
    const grouped = this.formatIban(value);
    // Sixteen characters and three spaces make 19. Neither the country nor the digits are tested.
    return grouped.length === 19 ? grouped : '';
  };

  /** The empty text passes, since a missing account is another validator's concern. */
  readonly isIbanValid = safe(false, (value: unknown) => {
    const iban = compact(tidy(value));
    const country = IBAN_STRUCTURES.get(iban.slice(0, 2));
    return value === '' || (!!country && fitsStructure(iban, country) && remainderOf(iban) === 1);
  });

  readonly toValidBelgianIban = safe('', (value: unknown) =>
    compactIf(BELGIAN_IBAN, this.texts.replace(tidy(value), '-', ' ')),
  );
  readonly toValidIban = safe('', (value: unknown) => compactIf(ANY_IBAN, tidy(value)));
  readonly toValidBelgianBic = safe('', (value: unknown) => compactIf(SHORT_BIC, compact(tidy(value))));
}

/** ISO 7064 MOD 97-10, one character at a time. A letter counts as the two digits from 10 to 35. */
function remainderOf(iban: string): number {
  // The first four characters move to the end before the division. A letter takes up two decimal
  // places, hence the factor 100: a remainder of 5 followed by "A" gives 510 % 97 = 25. Reducing
  // at each step keeps the numbers small enough to stay exact.
  return [...iban.slice(4), ...iban.slice(0, 4)]
    .map(character => parseInt(character, 36))
    .reduce((remainder, number) => (remainder * (number < 10 ? 10 : 100) + number) % 97, 0);
}

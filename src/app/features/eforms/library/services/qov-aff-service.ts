/*
 * Reads the details of a member out of a row that the caller passes in, and finds such a row by
 * its number. Most readers are built from small factories that take the names of the columns, so
 * they hold no state and work on whatever row they get. A script therefore first fetches a row
 * with the look-up and then hands it to the readers. Three further look-ups only report a fixed
 * text through a callback.
 */
import { Injectable, inject } from '@angular/core';
import { EFormsGlobalDataService } from '../eforms-global-data-service';
import { type Row, copyOf, isLooselyEqual, requireText, safe, toNumber, toText } from '../script-values';
import { QovDtService } from './qov-dt-service';
import { QovTextService } from './qov-text-service';

const NOT_AVAILABLE = 'PAS ENCORE IMPLÉMENTÉ';

const ofAffiliate = (read: (row: Row) => string) => safe('', (row: unknown) => read(row as Row));
const trimmed = (key: string) => ofAffiliate(row => requireText(row[key]).trim());
/**
 * A row that lacks one of the keys gives "", even if the others are filled. A null value joins as
 * an empty piece, so a missing box number at the end leaves only a space, which the trim removes.
 */
const joined = (...keys: string[]) =>
  ofAffiliate(row =>
    keys.every(key => key in row)
      ? keys
          .map(key => row[key])
          .join(' ')
          .trim()
      : '',
  );

/** The rows of the table `aff`: the members whom a form may concern. */
@Injectable({ providedIn: 'root' })
export class QovAffService {
  constructor(
    private readonly globalData: EFormsGlobalDataService = inject(EFormsGlobalDataService),
    private readonly dates: QovDtService = inject(QovDtService),
    private readonly texts: QovTextService = inject(QovTextService),
  ) {}

  /**
   * The length is tested on the number as given, spaces included, before the table is searched.
   * Another length and an unknown number both give null.
   */
  readonly getAffilieByNiss = safe(null, (niss: unknown) =>
    requireText(niss).length === 11 ? copyOf(this.globalData.tables.find('aff', 'NNat', niss) ?? null) : null,
  );

  readonly getNomFromAffilie = trimmed('Nom');
  readonly getPrenomFromAffilie = trimmed('Prenom');
  readonly getCSexFromAffilie = trimmed('CSex');
  readonly getFedeFromAffilie = trimmed('Fede');
  readonly getTerrFromAffilie = trimmed('Terr');
  readonly getAdrRueFromAffilie = trimmed('MainAdrStreet');
  readonly getAdrNumFromAffilie = trimmed('MainAdrHouseNumber');
  readonly getAdrBteFromAffilie = trimmed('MainAdrNumberBox');
  readonly getAdrCPosFromAffilie = trimmed('MainAdrZipCode');
  readonly getAdrCommFromAffilie = trimmed('MainAdrLocalityFr');
  readonly getAdrPaysFromAffilie = trimmed('MainAdrLand');
  readonly getNatFromAffilie = trimmed('Nat');
  readonly getEmailFromAffilie = trimmed('Email');
  readonly getDeskPhoneFromAffilie = trimmed('Phone');
  readonly getMobilePhoneFromAffilie = trimmed('Mobile');
  readonly getFaxFromAffilie = trimmed('Fax');
  readonly getAdr1FromAffilie = joined('MainAdrStreet', 'MainAdrHouseNumber', 'MainAdrNumberBox');
  readonly getAdr2FromAffilie = joined('MainAdrZipCode', 'MainAdrLocalityFr');

  readonly getDateNaissanceFromAffilie = ofAffiliate(row =>
    this.dates.yyyymmddToDdmmyyyy10Slash(row['DateNaissYYYYMMDD']),
  );

  readonly getSexeFromAffilie = ofAffiliate(({ CSex }) => {
    if (Number.isNaN(toNumber(CSex))) {
      return '';
    }
    // Odd gives "M" and even gives "F": 3 % 2 is 1, 4 % 2 is 0. Text that is no number has already
    // left with "".
    return parseInt(toText(CSex), 10) % 2 === 1 ? 'M' : 'F';
  });

  readonly getNuFeFromAffilie = ofAffiliate(({ NuFe }) => {
    const text = requireText(NuFe).trim();
    // Up to seven characters count only if they form a number other than zero, so "0000000" and
    // "ABC" give "". A longer text passes whatever it holds and is cut to seven characters.
    return text.length > 7 || toNumber(text) ? this.texts.right(text, 7) : '';
  });

  /**
   * The test with `in` is needed because undefined is not loosely equal to "": without it a row
   * that lacks Phone would never fall back to the mobile number.
   */
  readonly getAnyPhoneFromAffilie = ofAffiliate(row =>
    'Phone' in row && !isLooselyEqual(row['Phone'], '')
      ? this.getDeskPhoneFromAffilie(row)
      : this.getMobilePhoneFromAffilie(row),
  );

  // The app cannot make these three look-ups, and says so to the callback.

  readonly getFederationEntity = (niss: unknown, date: unknown, _ignored: unknown, callback?: unknown) =>
    answer(callback, niss && date ? NOT_AVAILABLE : 'nsoc or/and date are undefined');

  /**
   * The callback is the third argument here, but the fourth in the two federation look-ups.
   */
  readonly getLastTerritory = (niss: unknown, _ignored: unknown, callback?: unknown) =>
    answer(callback, niss ? NOT_AVAILABLE : 'nsoc is undefined');

  readonly getFederationEntityViaZipCode = (fede: unknown, zipCode: unknown, _ignored: unknown, callback?: unknown) =>
    answer(callback, fede && zipCode ? NOT_AVAILABLE : 'fed or/and cpos are undefined');
}

/**
 * The callback runs before the look-up returns. Without one the text is dropped, and the look-up
 * itself returns nothing either way.
 */
function answer(callback: unknown, text: string): void {
  if (callback) {
    (callback as (text: string) => void)(text);
  }
}

/*
 * Translates between country names and codes with the tables "paysInsCode" and "paysIsoCode", and
 * gives the country lists in several orders. The two directions treat a miss differently: an
 * unknown code gives an empty name, while an unknown name gives the code of Belgium.
 */
import { Injectable, inject } from '@angular/core';
import { EFormsGlobalDataService } from '../eforms-global-data-service';
import { type Row, comparerBy, copyOf, isEmpty, requireText, toNumber } from '../script-values';

/** What an unknown name gives. */
const BELGIUM = { insCode: 150, alpha2: 'BE' };

@Injectable({ providedIn: 'root' })
export class QovPaysService {
  constructor(private readonly globalData: EFormsGlobalDataService = inject(EFormsGlobalDataService)) {}

  readonly getPaysINSCodeList = () => this.globalData.getCountryInsCodes();
  /**
   * The codes are turned into numbers so that 9 comes before 10. sort works in place on the array
   * it is handed.
   */
  readonly getPaysINSCodeListByCode = () => this.getPaysINSCodeList().sort(comparerBy(row => toNumber(row['code'])));
  readonly getPaysINSCodeListByFr = () => this.getPaysINSCodeList().sort(comparerBy(row => row['fr']));
  readonly getPaysFrFromINSCode = this.nameByCode('paysInsCode', 'code', 'fr');

  readonly getPaysINSCodeFromFr = (name: unknown) => {
    const code = this.#findByName('paysInsCode', 'fr', name)?.['code'];
    // A row whose code is empty or not numeric counts as a miss too and gives 150.
    return isEmpty(code) || Number.isNaN(toNumber(code)) ? BELGIUM.insCode : toNumber(code);
  };

  readonly getPaysISOCodeList = () => this.globalData.getCountryIsoCodes();
  readonly getPaysISOCodeListByAlpha2 = () => this.getPaysISOCodeList().sort(comparerBy(row => row['alpha2']));
  readonly getPaysISOCodeListByFr = () => this.getPaysISOCodeList().sort(comparerBy(row => row['fr']));
  readonly getPaysISOCodeListByDe = () => this.getPaysISOCodeList().sort(comparerBy(row => row['de']));
  readonly getPaysFrFromISOAlpha2 = this.nameByCode('paysIsoCode', 'alpha2', 'fr');
  readonly getPaysDeFromISOAlpha2 = this.nameByCode('paysIsoCode', 'alpha2', 'de');
  readonly getPaysISOCodeFromFr = this.isoCodeByName('fr');
  readonly getPaysISOCodeFromDe = this.isoCodeByName('de');

  /**
   * The column to search and the column to return are fixed once; the table is read at each call.
   */
  private nameByCode(table: string, by: string, language: string) {
    return (code: unknown) => copyOf(this.globalData.tables.find(table, by, code)?.[language] ?? '');
  }

  private isoCodeByName(language: string) {
    return (name: unknown) => copyOf(this.#findByName('paysIsoCode', language, name)?.['alpha2'] ?? BELGIUM.alpha2);
  }

  /** A name that is no text is an error for the script, unless the table is empty. */
  #findByName(table: string, language: string, name: unknown): Row | undefined {
    const rows = this.globalData.tables.rows(table);
    // With an empty table wanted is false, which equals no text, so the callers use their default.
    const wanted = rows.length > 0 && requireText(name).toLowerCase();
    // Case is ignored on both sides, and rows without a text in this language are passed over.
    return rows.find(row => typeof row?.[language] === 'string' && row[language].toLowerCase() === wanted);
  }
}

/*
 * Keeps a private copy of the last loaded model and answers questions about its tables and
 * prefilled values. Loading a definition replaces the tables as a whole, so nothing of the former
 * form remains. The accessors are fields that hold functions bound to this instance; they look up
 * the tables at each call and so follow a replacement.
 */
import { Injectable } from '@angular/core';
import { ReferenceTables } from './reference-tables';
import { copyOf, isFalsy, safe, toNumber, toText } from './script-values';

/** The model of the last definition as it was loaded. Each accessor gives a copy, which a script may change. */
@Injectable({ providedIn: 'root' })
export class EFormsGlobalDataService {
  tables = new ReferenceTables(undefined);

  setGlobalDataFromConfiguration(config: { model?: unknown }): void {
    // Copied on the way in as well, because the page goes on changing the same model object while
    // the form is filled in.
    this.tables = new ReferenceTables(this.deepClone(config.model));
  }

  readonly deepClone = copyOf;

  readonly getMembersList = this.copier('aff');
  readonly getPlafondDhPac = this.copier('_plafondsDhPac');
  readonly getMod225 = this.copier('_mod225');
  readonly getMod225Isole = this.copier('_mod225Isole');
  readonly getCitGenList = this.copier('citGen');
  readonly getCitAllList = this.copier('citAll');
  readonly getCitFrList = this.copier('citFr');
  readonly getRentsFrList = this.copier('rentsFr');
  readonly getServices = this.copier('services');
  readonly getServicesForSigning = this.copier('servicesForSigning');
  readonly getCountryInsCodes = this.copier('paysInsCode');
  readonly getCountryIsoCodes = this.copier('paysIsoCode');
  readonly getOaRepository = this.copier('oa');
  readonly getTerritoryRepository = this.copier('territoires');
  readonly getCsssCareRepository = this.copier('csssSoins');
  readonly getCsssAgencyRepository = this.copier('csssAgences');

  readonly getFamilyMembers = safe([], () => copyOf(this.tables.prefilledRows('_titFamily')));
  readonly getMembers = safe([], () => copyOf(this.tables.prefilledRows('_titMembers')));
  readonly as366Codes = safe([], (name: unknown) => copyOf(this.tables.codes(toText(name))));
  readonly getLastTerritory = () => copyOf(this.tables.prefilled('_lastTerritory')) || '';
  readonly getFederationEntityViaZipCode = () => copyOf(this.tables.prefilled('_federationEntityViaZipCode')) || '';

  /** The birth date as the number yyyymmdd. The century digit 0 counts only as a text, since the number is falsy. */
  readonly getPopBirthDateAsInt = safe(null, () => {
    const parts = [this.tables.prefilled('_popMill'), this.tables.prefilled('_popDnai')];
    const [digit, yymmdd] = parts.map(toNumber);
    // The falsy test looks at the raw values, so the text '0' passes and the number 0 does not.
    // The sum is NaN as soon as one part is.
    if (parts.some(isFalsy) || Number.isNaN(digit + yymmdd)) {
      return null;
    }
    // Digits 6 to 9 give the years 16xx to 19xx, and 0 to 5 give 20xx to 25xx.
    return ((digit > 5 ? 10 : 20) + digit) * 1_000_000 + yymmdd;
  });

  /**
   * A method rather than a field, so it already exists when the field initializers above call it.
   */
  private copier(table: string) {
    return safe([], () => copyOf(this.tables.rows(table)));
  }
}

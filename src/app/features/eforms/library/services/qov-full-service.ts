/*
 * Gathers the operations of the separate services into one object whose members all carry the
 * prefix f_. The constructor copies the functions named in the forwarded lists and adds a few
 * under names of their own. The fields below it answer from the global data: people, ceilings by
 * period, territories and rents. Field initialisers run before the constructor's body, so a
 * forwarded function would replace a field of the same name.
 */
import { Injectable, inject } from '@angular/core';
import { EFormsConfigurationService } from '../eforms-configuration-service';
import { EFormsFormlyService } from '../eforms-formly-service';
import { EFormsGlobalDataService } from '../eforms-global-data-service';
import { copyOf, isBlank, memberOf, requireList, safe, toNumber, toText } from '../script-values';
import * as forwarded from './forwarded-names';
import { QovAffService } from './qov-aff-service';
import { QovArrayService } from './qov-array-service';
import { QovBankService } from './qov-bank-service';
import { QovCitService } from './qov-cit-service';
import { QovConvertService } from './qov-convert-service';
import { QovCsssService } from './qov-csss-service';
import { QovDtService } from './qov-dt-service';
import { QovMutationService } from './qov-mutation-service';
import { QovOaService } from './qov-oa-service';
import { QovPaysService } from './qov-pays-service';
import { QovServiceService } from './qov-service-service';
import { QovSignService } from './qov-sign-service';
import { QovTelecomService } from './qov-telecom-service';
import { QovTextService } from './qov-text-service';
import { QovTypeService } from './qov-type-service';

/** The vocabulary of the scripts. Its names and the order of their arguments are a contract with the server's forms. */
@Injectable({ providedIn: 'root' })
export class QovFullService {
  /**
   * The copied functions are not declared one by one, so this signature is what lets typed code
   * call them. It also means that a misspelt f_ name still compiles.
   */
  [name: `f_${string}`]: (...args: unknown[]) => unknown;

  constructor(
    private readonly globalData: EFormsGlobalDataService = inject(EFormsGlobalDataService),
    _configuration: EFormsConfigurationService = inject(EFormsConfigurationService),
    _validation: EFormsFormlyService = inject(EFormsFormlyService),
    aff: QovAffService = inject(QovAffService),
    arrays: QovArrayService = inject(QovArrayService),
    bank: QovBankService = inject(QovBankService),
    convert: QovConvertService = inject(QovConvertService),
    csss: QovCsssService = inject(QovCsssService),
    private readonly dates: QovDtService = inject(QovDtService),
    mutation: QovMutationService = inject(QovMutationService),
    oa: QovOaService = inject(QovOaService),
    countries: QovPaysService = inject(QovPaysService),
    services: QovServiceService = inject(QovServiceService),
    _sign: QovSignService = inject(QovSignService),
    telecom: QovTelecomService = inject(QovTelecomService),
    texts: QovTextService = inject(QovTextService),
    types: QovTypeService = inject(QovTypeService),
    private readonly certificates: QovCitService = inject(QovCitService),
  ) {
    // When two sources give the same name, the later one wins, and the object at the end has the
    // last word. It holds functions whose public name differs from the method's, such as f_length
    // for length2, and static ones, which forward cannot find on an instance.
    Object.assign(
      this,
      forward(types, forwarded.TYPE_FUNCTIONS),
      forward(arrays, forwarded.ARRAY_FUNCTIONS),
      forward(convert, forwarded.CONVERT_FUNCTIONS),
      forward(dates, forwarded.DT_FUNCTIONS),
      forward(texts, forwarded.TEXT_FUNCTIONS),
      forward(telecom, forwarded.TELECOM_FUNCTIONS),
      forward(bank, forwarded.BANK_FUNCTIONS),
      forward(certificates, forwarded.CIT_FUNCTIONS),
      forward(aff, forwarded.AFF_FUNCTIONS),
      forward(oa, forwarded.OA_FUNCTIONS),
      forward(services, forwarded.SERVICE_FUNCTIONS),
      forward(countries, forwarded.PAYS_FUNCTIONS),
      forward(csss, forwarded.CSSS_FUNCTIONS),
      forward(mutation, forwarded.MUTATION_FUNCTIONS),
      {
        f_length: texts.length2,
        f_getCsssOBAgenceNom: csss.getAgenceNom,
        f_getCsssOBAgenceTel: csss.getAgenceTel,
        f_getCsssOBAgenceFax: csss.getAgenceFax,
        f_getCsssOBAgenceWeb: csss.getAgenceWeb,
        f_formatNiss: QovSignService.formatNiss,
        f_formatNeid: QovSignService.formatNeid,
        f_getTerrLib: QovOaService.getTerrLib,
      },
    );
  }

  readonly f_pac = this.personReader('_titFamily');
  readonly f_pac2 = this.personReader('_titMembers');

  /**
   * The column is fixed here, while the two readers below build its name from a key.
   */
  readonly f_plafondDhPac = safe(0, (date: unknown) => this.valueOn(date, '_plafondsDhPac', 'PPLAF'));
  /**
   * The key completes the column name: "3" reads the column "PM3".
   */
  readonly f_mod225 = this.columnReader('_mod225', 'PM');
  readonly f_mod225Isole = this.columnReader('_mod225Isole', 'PMNT');

  /**
   * The arrow looks up globalData at the time of the call, because the field may not be set yet
   * while fields are being initialised.
   */
  readonly f_getLastTerritory = () => this.globalData.getLastTerritory();
  readonly f_getFederationEntityViaZipCode = () => this.globalData.getFederationEntityViaZipCode();
  /**
   * A blank key gives an empty list without a lookup.
   */
  readonly f_as366Codes = safe([], (key: unknown) => (isBlank(key) ? [] : this.globalData.as366Codes(key)));
  readonly f_getPopBirthDateAsInt = () => this.globalData.getPopBirthDateAsInt();

  /**
   * Without a number the answer is ""; with one it is a Date, or null when the number cannot be
   * read as yyyymmdd.
   */
  readonly f_getPopBirthDate = () => {
    const number = this.f_getPopBirthDateAsInt();
    return number ? this.dates.yyyymmddToDate(number) : '';
  };

  /**
   * There is no safe around this one, so the error for a value that is no list reaches the script.
   */
  readonly f_toOptions = (list: unknown, valueName: unknown, labelName: unknown) =>
    requireList(list).map(item => ({ value: memberOf(item, valueName), label: memberOf(item, labelName) }));

  /**
   * The callback runs synchronously, and not at all when there are no active rents; nothing is
   * returned either way.
   */
  readonly f_getActiveRents = (callback: unknown) => {
    const rents = this.certificates.getActiveRents();
    if (rents.length > 0 && callback) {
      (callback as (rents: unknown) => void)(rents);
    }
  };

  /** The position counts from 1. */
  private personReader(listKey: string) {
    // Position 1 reads index 0. A member that is null or undefined gives "".
    return safe('', (position: unknown, member: unknown) =>
      toText(memberOf(this.globalData.tables.prefilledRows(listKey)[toNumber(position) - 1], member) ?? ''),
    );
  }

  private columnReader(table: string, prefix: string) {
    // A blank key would leave the bare prefix as column name, so it gives 0 before the lookup.
    return safe(0, (date: unknown, key: unknown) =>
      isBlank(key) ? 0 : this.valueOn(date, table, prefix + toText(key)),
    );
  }

  /** The column of the first period that holds the day's local midnight, or 0 without such a period. */
  private valueOn(date: unknown, table: string, column: string): unknown {
    // An unreadable date becomes NaN. Every comparison with NaN is false, so no period matches and
    // the result is 0.
    const day = this.dates.ddmmyyyy10ToDate(date)?.getTime() ?? NaN;
    // The bounds are compared with milliseconds since 1970 and both belong to the period. Where
    // periods overlap, the order of the rows decides.
    const period = this.globalData.tables
      .rows(table)
      .find(({ PDDEB, PDFIN }) => toNumber(PDDEB) <= day && day <= toNumber(PDFIN));
    return period ? copyOf(memberOf(period, column)) : 0;
  }
}

/** The operations of the services are arrow functions, so they need no receiver. */
function forward<Service>(service: Service, names: (keyof Service & string)[]) {
  // The key type leaves out private members and rejects names the service lacks. The functions are
  // read once, here, so replacing one on a service later does not change the copy.
  return Object.fromEntries(names.map(name => [`f_${name}`, service[name]]));
}

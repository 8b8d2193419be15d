/*
 * Reads certificates and rents by position and turns certificates into lists of choices. The
 * public functions are made by a few private factories, each given a table and, where needed, a
 * column. A script typically shows the choices, finds the position of the chosen certificate
 * number, and passes that position to the readers. The readers all go through one attribute
 * function, which picks the row, reads the member and formats dates. Each call must get the same
 * list, or the positions no longer match.
 */
import { Injectable, inject } from '@angular/core';
import { EFormsGlobalDataService } from '../eforms-global-data-service';
import { has, toKey } from '../interpreter/guard';
import { type Row, copyOf, isLooselyEqual, memberOf, requireText, safe, toNumber } from '../script-values';
import { QovDtService } from './qov-dt-service';

/**
 * One entry of a list of choices: the number identifies the certificate, and Details is the line
 * to show.
 */
export interface CertificateRow {
  BeginDateDdmmyyyy: string;
  CertificateNumber: unknown;
  Details: string;
}

/** The tables of the three kinds of certificate, by the letter in the names of the functions, and of the rents. */
const V = 'citGen';
const A = 'citAll';
const C = 'citFr';
const RENTS = 'rentsFr';

/**
 * The keys are values of Periodicity. Some letters occur on both sides with different meanings,
 * "A" giving "J" and "J" giving "D", so a result must not be looked up again.
 */
const FREQUENCIES = new Map<unknown, string>(Object.entries({ A: 'J', T: 'K', M: 'M', S: 'W', J: 'D' }));

/**
 * Certificates of incapacity (CIT) and rents. The first argument is a list; without one, or with an empty one, the
 * definition's own table counts. Positions count from 1. Scripts reach this service through the facade only.
 */
@Injectable({ providedIn: 'root' })
export class QovCitService {
  constructor(
    private readonly globalData: EFormsGlobalDataService = inject(EFormsGlobalDataService),
    private readonly dates: QovDtService = inject(QovDtService),
  ) {}

  readonly getCurrentCertificatesFromIged = () => this.globalData.getCitGenList();
  readonly getAllCertificatesFromIged = () => this.globalData.getCitAllList();
  readonly getCurrentCertificates = () => this.globalData.getCitFrList();
  readonly getActiveRents = () => this.globalData.getRentsFrList();

  /**
   * The three tables name their columns differently, and only C has a separator: there the line
   * reads "dd/mm/yyyy - label", while for V and A the label follows the date directly.
   */
  readonly getArrayFromVCertificates = this.choices(V, 'BeginDate', '', 'IncapacityLabel2');
  readonly getArrayFromACertificates = this.choices(A, 'IncapacityBeginDate', '', 'Incapacity');
  readonly getArrayFromCCertificates = this.choices(C, 'BeginDate', ' - ', 'IncapacityLabel2');

  readonly getVCertificateIndex = this.position(V);
  readonly getACertificateIndex = this.position(A);
  readonly getCCertificateIndex = this.position(C);

  /**
   * These take the name of the member as third argument and a flag for dates as fourth. The
   * readers below fix both.
   */
  readonly getAttributeValueFromVCertificate = this.attribute(V);
  readonly getAttributeValueFromACertificate = this.attribute(A);
  readonly getAttributeValueFromCCertificate = this.attribute(C);
  readonly getAttributeValueFromRent = this.attribute(RENTS);

  readonly getBeginDateFromVCertificate = this.date(V, 'BeginDate');
  readonly getFormatedCertificateFromVCertificate = this.member(V, 'FormatedCertificate');
  readonly getSectionNumberFromVCertificate = this.member(V, 'SectionNumber');

  readonly getBirthDateFromACertificate = this.date(A, 'BirthDate');
  readonly getBreastFeedingEndDateFromACertificate = this.date(A, 'BreastFeedingEndDate');
  readonly getCertificateEndMotiveFromACertificate = this.member(A, 'CertificateEndMotive', '');
  /**
   * The third argument replaces null only. A row without the member still gives "", not "0".
   */
  readonly getCertificateNumberFromACertificate = this.member(A, 'CertificateNumber', '0');
  readonly getCertificateReceptionDateFromACertificate = this.date(A, 'CertificateReceptionDate');
  readonly getDecisionFromACertificate = this.member(A, 'Decision', '');
  readonly getDeliveryLimitDateFromACertificate = this.date(A, 'DeliveryLimitDate');
  readonly getDeliverySupposedlyDateFromACertificate = this.date(A, 'DeliverySupposedlyDate');
  readonly getDiagnoseFromACertificate = this.member(A, 'Diagnose', '');
  readonly getDiagnoseCodeFromACertificate = this.member(A, 'DiagnoseCode', '');
  readonly getIncapacityFromACertificate = this.member(A, 'Incapacity', '');
  readonly getIncapacityBeginDateFromACertificate = this.date(A, 'IncapacityBeginDate');
  readonly getIncapacityEndDateFromACertificate = this.date(A, 'IncapacityEndDate');
  readonly getIncapacityTypeFromACertificate = this.member(A, 'IncapacityType', '');
  readonly getInvalidityDateFromACertificate = this.date(A, 'InvalidityDate');
  /**
   * Null gives "Non", while a row that lacks the member gives "".
   */
  readonly getMultipleBirthFromACertificate = this.member(A, 'MultipleBirth', 'Non');
  readonly getProfessionFromACertificate = this.member(A, 'Profession', '');
  readonly getReposeDateFromACertificate = this.date(A, 'ReposeDate');
  readonly getDb2CertificateNumberFromACertificate = this.member(A, 'Db2CertificateNumber', '');
  readonly getSectionNumberFromACertificate = this.member(A, 'SectionNumber', '');
  readonly getIncapacityLabelFromACertificate = this.member(A, 'IncapacityLabel', '');

  readonly getBeginDateFromCCertificate = this.date(C, 'BeginDate');
  readonly getCertificateNumberFromCCertificate = this.member(C, 'CertificateNumber');
  readonly getDateHospitalizationFromCCertificate = this.date(C, 'DateHospitalization');
  readonly getFormatedCertificateFromCCertificate = this.member(C, 'FormatedCertificate');
  readonly getIdentificationAdvisingPhysicianFromCCertificate = this.member(C, 'IdentificationAdvisingPhysician');
  readonly getIdentificationTreatingPhysicianFromCCertificate = this.member(C, 'IdentificationTreatingPhysician');
  readonly getIncapacityTypeFromCCertificate = this.member(C, 'IncapacityType');
  readonly getProfessionalActivityFromCCertificate = this.member(C, 'ProfessionalActivity');
  readonly getReceptionDateAttestFromCCertificate = this.date(C, 'ReceptionDateAttest');
  readonly getSectionNumberFromCCertificate = this.member(C, 'SectionNumber');
  readonly getTimespanDisabilityBeginDateFromCCertificate = this.date(C, 'TimespanDisabilityBeginDate');
  readonly getTimespanDisabilityEndDateFromCCertificate = this.date(C, 'TimespanDisabilityEndDate');

  readonly getAmountFromRent = this.member(RENTS, 'Amount');
  readonly getBeginDateFromRent = this.date(RENTS, 'BeginDate');
  readonly getInstitutionFromRent = this.member(RENTS, 'Institution');
  readonly getPercentageFromRent = this.member(RENTS, 'Percentage');
  readonly getRentLabelFromRent = this.member(RENTS, 'RentLabel');
  readonly getSequenceNumberFromRent = this.member(RENTS, 'SequenceNumber');

  /**
   * A periodicity that is not among the keys gives "", as does a missing one.
   */
  readonly getFrqFromPeriodicity = (list: unknown, position: unknown) =>
    FREQUENCIES.get(this.getAttributeValueFromRent(list, position, 'Periodicity')) ?? '';
  /**
   * The code is not trimmed before its first character is taken, whereas the next function trims
   * and keeps the whole code: "B12 " gives "B" here and "B12" there.
   */
  readonly getTypeFromRentCode = this.ofRentCode(code => code.charAt(0));
  readonly getSousTypeFromRentCode = this.ofRentCode(code => code.trim());

  private rows(table: string, list: unknown): Row[] {
    // The caller's list is returned itself, not a copy, and the attribute function relies on that
    // identity to tell it from the table. Anything that is no list counts as absent.
    return Array.isArray(list) && list.length > 0 ? list : this.globalData.tables.rows(table);
  }

  private choices(table: string, beginDate: string, separator: string, label: string) {
    return safe([], (list: unknown, withEmpty?: unknown): CertificateRow[] => {
      const rows = this.rows(table, list).map(row => {
        const date = this.dates.yyyymmdd10ToDdmmyyyy10Slash(row[beginDate]);
        // A label that is null or missing becomes "", so that the words "null" and "undefined" do
        // not show up in the line.
        const Details = `${date}${separator}${row[label] ?? ''}`;
        return { BeginDateDdmmyyyy: date, CertificateNumber: copyOf(row['CertificateNumber']), Details };
      });
      const emptyRow = { BeginDateDdmmyyyy: '', CertificateNumber: '', Details: '' };
      // Only true and the text "true" add the empty row. With it in front, the index of a
      // certificate in the result equals its position counted from 1; without it, the index is one
      // lower.
      return withEmpty === true || withEmpty === 'true' ? [emptyRow, ...rows] : rows;
    });
  }

  /** For V and A, a value that is neither falsy nor a list does not stand for the table: it holds no certificate. */
  private position(table: string) {
    return safe(0, (list: unknown, number: unknown) => {
      const rows = table !== C && list && !Array.isArray(list) ? [] : this.rows(table, list);
      // When nothing matches, findIndex gives -1 and the result is 0, which is no valid position.
      // A match in the third row gives 2 + 1 = 3. Among duplicates the first one wins.
      return rows.findIndex(row => isLooselyEqual(row['CertificateNumber'], number)) + 1;
    });
  }

  /** A member that is missing gives "", one that is null gives null. */
  private attribute(table: string) {
    // The factory runs while the fields are initialised, but the table is read anew at each call.
    return safe('', (list: unknown, position: unknown, member: unknown, isDate?: unknown) => {
      const rows = this.rows(table, list);
      // Position 1 is index 0.
      const row = rows[toNumber(position) - 1];
      // The name can come from the caller, so the row is asked whether it has the member before
      // the value is read.
      const value = has(row, toKey(member)) ? memberOf(row, member) : '';
      // Any truthy flag selects the date format. A missing member reaches the conversion as "".
      if (isDate) {
        return this.dates.yyyymmdd10ToDdmmyyyy10Slash(value);
      }
      // A value from the caller's own list goes back as it is, one from the table goes through
      // copyOf. The comparison holds only if the list was used, not if it was empty.
      return rows === list ? value : copyOf(value);
    });
  }

  private member(table: string, name: string, whenNull: string | null = null) {
    const attribute = this.attribute(table);
    // `??` lets "", 0 and false through, so only null and undefined are replaced.
    return (list: unknown, position: unknown) => attribute(list, position, name) ?? whenNull;
  }

  private date(table: string, name: string) {
    const attribute = this.attribute(table);
    return (list: unknown, position: unknown) => attribute(list, position, name, true);
  }

  /**
   * The rent code must be text before `take` gets it, so `take` needs no check of its own.
   */
  private ofRentCode(take: (code: string) => string) {
    return safe('', (list: unknown, position: unknown) =>
      take(requireText(this.getAttributeValueFromRent(list, position, 'RentCode'))),
    );
  }
}

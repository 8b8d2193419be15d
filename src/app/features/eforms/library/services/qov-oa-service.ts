/*
 * Answers questions about insurance bodies and territories from two sources: the fixed names in
 * FEDERATIONS, and the tables "oa" and "territoires" of the global data. Two private factories
 * make a reader per column, which looks the row up again on every call and gives a fallback when
 * the row or the value is absent. The readers add no safe of their own, so errors from below pass
 * through.
 */
import { Injectable, inject } from '@angular/core';
import { EFormsGlobalDataService } from '../eforms-global-data-service';
import { type Row, copyOf, requireText, toText } from '../script-values';

/** By code: the name of the regional entity and, for a federation, its own. */
const FEDERATIONS = new Map<string, { territory: string; federation?: string }>([
  ['305', { territory: 'Velora Brabant wallon' }],
  ['306', { territory: 'Tandu', federation: 'Tandu' }],
  ['315', { territory: 'Velora Hainaut' }],
  ['317', { territory: 'Velora Namur' }],
  ['319', { territory: 'Velora Bruxelles', federation: 'Velora' }],
  ['323', { territory: 'Velora Luxembourg', federation: 'Velora Luxembourg' }],
  ['325', { territory: 'Velora Liège' }],
]);

/**
 * Converts and trims the code first, so " 305 " is found here; the table lookups pass the code on
 * as it came.
 */
const namesOf = (code: unknown) => FEDERATIONS.get(toText(code).trim());
/**
 * Goes by the first character: "319" belongs, "509" does not. A row whose code is no text raises
 * an error and so fails the whole list.
 */
const is300 = (row: Row) => requireText(row['FEDE']).startsWith('3');

/** Insurance bodies (OA) and territories. Their codes are texts and are compared strictly. */
@Injectable({ providedIn: 'root' })
export class QovOaService {
  /**
   * Static, so QovFullService can forward it without an instance. It takes the code of a
   * federation, unlike getTerrLib2.
   */
  static readonly getTerrLib = (code: unknown) => namesOf(code)?.territory ?? '';

  constructor(private readonly globalData: EFormsGlobalDataService = inject(EFormsGlobalDataService)) {}

  /**
   * Entries without a federation name, such as "305", give "" just like unknown codes.
   */
  readonly getFedeLib = (code: unknown) => namesOf(code)?.federation ?? '';

  readonly getOAList = () => this.globalData.getOaRepository();
  readonly getOA300List = () => this.getOAList().filter(is300);
  /**
   * The exact complement of getOA300List, so every row falls into one of the two lists.
   */
  readonly getOANon300List = () => this.getOAList().filter(row => !is300(row));
  readonly findOA = (code: unknown) => copyOf(this.globalData.tables.find('oa', 'FEDE', code));
  readonly getOALib = this.ofInsurer('FLIB');
  readonly getOAFedeLib = this.ofInsurer('FEDE_FLIB');
  readonly getOARue = this.ofInsurer('RUE');
  readonly getOANum = this.ofInsurer('NUM');
  readonly getOARueNum = this.ofInsurer('RUEN');
  readonly getOACp = this.ofInsurer('CP');
  readonly getOALoc = this.ofInsurer('LOC');
  readonly getOACpLoc = this.ofInsurer('COMM');
  readonly getOATel = this.ofInsurer('TEL');
  readonly getOAFax = this.ofInsurer('FAX');
  readonly getOAEmail = this.ofInsurer('EMAIL');

  /**
   * Filters by the federation's code, while findTerr and the readers below look for the
   * territory's own code.
   */
  readonly getTerrList = (fede: unknown) => copyOf(this.globalData.tables.rowsFor('territoires', 'FEDE', fede));
  readonly findTerr = (terr: unknown) => copyOf(this.globalData.tables.find('territoires', 'TERR', terr));
  readonly getTerrLib2 = this.ofTerritory('TLIB');
  readonly getTerrTerrLib = this.ofTerritory('TERR_TLIB');
  readonly getTerrRue = this.ofTerritory('RUE');
  readonly getTerrNum = this.ofTerritory('NUM');
  readonly getTerrRueNum = this.ofTerritory('RUEN');
  readonly getTerrCp = this.ofTerritory('CP');
  readonly getTerrLoc = this.ofTerritory('LOC');
  readonly getTerrLocDe = this.ofTerritory('LOC_DE');
  readonly getTerrCpLoc = this.ofTerritory('COMM');
  readonly getTerrCpLocDe = this.ofTerritory('COMM_DE');
  readonly getTerrTel = this.ofTerritory('TEL');
  readonly getTerrFax = this.ofTerritory('FAX');
  readonly getTerrEmail = this.ofTerritory('EMAIL');
  readonly getTerrSGNom = this.ofTerritory('SG_NOM');
  readonly getTerrSGPrenom = this.ofTerritory('SG_PRENOM');
  readonly getTerrSGSexe = this.ofTerritory('SG_CSEX');
  readonly getTerrSGSignature = this.ofTerritory('SG_SIGNATURE');
  /**
   * Falls back to false instead of "", so an absent summary can be told from an empty text.
   */
  readonly getTerrAnnexSummary = this.ofTerritory('ANNEX_SUMMARY', false);

  /**
   * The outer trim removes the space that is left when one of the two names is empty.
   */
  readonly getTerrSGPrenomNom = (terr: unknown) =>
    `${requireText(this.getTerrSGPrenom(terr)).trim()} ${requireText(this.getTerrSGNom(terr)).trim()}`.trim();

  /**
   * Because of ?? the fallback replaces null and undefined alone; a stored 0 or false is kept.
   */
  private ofInsurer(member: string) {
    return (code: unknown) => copyOf(this.globalData.tables.find('oa', 'FEDE', code)?.[member] ?? '');
  }

  private ofTerritory(member: string, fallback: unknown = '') {
    return (terr: unknown) => copyOf(this.globalData.tables.find('territoires', 'TERR', terr)?.[member] ?? fallback);
  }
}

/*
 * Offers the care types and agencies as lists, sorted or not, and translates single values between
 * columns. The lists come from the global data service, while the look-ups search the tables
 * directly, and both do so at each call.
 */
import { Injectable, inject } from '@angular/core';
import { EFormsGlobalDataService } from '../eforms-global-data-service';
import { comparerBy, copyOf } from '../script-values';

/** Care types and agencies. Nothing is caught here: a row that is null is an error for the script. */
@Injectable({ providedIn: 'root' })
export class QovCsssService {
  static readonly compareFr = comparerBy(row => row['fr']);
  static readonly compareDe = comparerBy(row => row['de']);
  static readonly compareNom = comparerBy(row => row['nom']);

  constructor(private readonly globalData: EFormsGlobalDataService = inject(EFormsGlobalDataService)) {}

  readonly getCsssSoinsListByCode = () => this.globalData.getCsssCareRepository();
  /**
   * sort reorders the very array that the getter returned and passes it on.
   */
  readonly getCsssSoinsListByFr = () => this.getCsssSoinsListByCode().sort(QovCsssService.compareFr);
  readonly getCsssSoinsListByDe = () => this.getCsssSoinsListByCode().sort(QovCsssService.compareDe);
  /**
   * Care types are looked up in both directions, from name to code and back; agencies only by id.
   */
  readonly getCsssSoinCodeFromFr = this.lookUp('csssSoins', 'fr', 'code');
  readonly getCsssSoinCodeFromDe = this.lookUp('csssSoins', 'de', 'code');
  readonly getCsssSoinFrFromCode = this.lookUp('csssSoins', 'code', 'fr');
  readonly getCsssSoinDeFromCode = this.lookUp('csssSoins', 'code', 'de');

  readonly getCsssOBAgencesList = () => this.globalData.getCsssAgencyRepository();
  readonly getCsssOBAgencesByNom = () => this.getCsssOBAgencesList().sort(QovCsssService.compareNom);
  readonly getAgenceNom = this.lookUp('csssAgences', 'id', 'nom');
  readonly getAgenceTel = this.lookUp('csssAgences', 'id', 'tel');
  readonly getAgenceFax = this.lookUp('csssAgences', 'id', 'fax');
  readonly getAgenceWeb = this.lookUp('csssAgences', 'id', 'web');

  private lookUp(table: string, by: string, member: string) {
    // The comparison is strict, so the number 5 does not find the code "5". The first match
    // counts, and both a value without a row and a member that is null or missing give "".
    return (value: unknown) =>
      copyOf(this.globalData.tables.rows(table).find(row => row[by] === value)?.[member] ?? '');
  }
}

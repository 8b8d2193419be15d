/*
 * Looks up the services of a territory in the global data and hands out copies of rows, lists or
 * single values. The column readers made by ofService all go through #find, which needs both the
 * territory and the service's id.
 */
import { Injectable, inject } from '@angular/core';
import { EFormsGlobalDataService } from '../eforms-global-data-service';
import { type Row, copyOf } from '../script-values';

/** The services of a territory. Without a territory, those of all territories count. */
@Injectable({ providedIn: 'root' })
export class QovServiceService {
  constructor(private readonly globalData: EFormsGlobalDataService = inject(EFormsGlobalDataService)) {}

  readonly getServList = (terr: unknown) => copyOf(this.globalData.tables.rowsFor('services', 'TERR', terr));
  /**
   * Reads a table of its own, so its rows need not match those of getServList.
   */
  readonly getServListForSigning = (terr: unknown) =>
    copyOf(this.globalData.tables.rowsFor('servicesForSigning', 'TERR', terr));

  readonly getServ = (terr: unknown, sid: unknown) => copyOf(this.#find(terr, sid));
  readonly getServLib = this.ofService('SLIB');
  readonly getServTel = this.ofService('STEL');
  readonly getServEmail = this.ofService('SEML');
  readonly getServRespPrenom = this.ofService('RPNM');
  readonly getServRespNom = this.ofService('RNOM');
  readonly getServRespSexe = this.ofService('RCSX');
  readonly getServRespPrenomNom = this.ofService('PRENOMNOM');
  readonly getServRespTitre = this.ofService('TITRE');
  readonly getServRespSignature = this.ofService('FICS');

  private ofService(member: string) {
    // A missing service and an empty column both give "".
    return (terr: unknown, sid: unknown) => copyOf(this.#find(terr, sid)?.[member] ?? '');
  }

  /** Truly private, because it gives the stored row and scripts can call any other method. */
  #find(terr: unknown, sid: unknown): Row | undefined {
    // Strict equality: an id of 5 does not find "5". The first match wins.
    return this.globalData.tables.rowsFor('services', 'TERR', terr).find(row => row?.['SID'] === sid);
  }
}

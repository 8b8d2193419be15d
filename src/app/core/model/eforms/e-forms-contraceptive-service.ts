import { Injectable } from '@angular/core';
import { type Contraceptive, ContraceptiveType } from './contraceptive';

/** What a form keeps of the chosen contraceptive. */
export interface EFormsContraceptive extends Contraceptive {
  method: number;
}

/** The numbers that the refund rules use; several kinds share one. They differ from the numbers used in the search. */
const METHODS: Readonly<Record<ContraceptiveType, number>> = {
  [ContraceptiveType.PILULE]: 1,
  [ContraceptiveType.CONTRACEPTION_URG]: 1,
  [ContraceptiveType.PATCH]: 2,
  [ContraceptiveType.ANNEAU]: 3,
  [ContraceptiveType.INJECTION_TRIM]: 4,
  [ContraceptiveType.CAPE_CERVIVALE]: 5,
  [ContraceptiveType.DIAPHRAGME]: 6,
  [ContraceptiveType.STERILET]: 7,
  [ContraceptiveType.IMPLANT]: 7,
  [ContraceptiveType.PRESERVATIFS]: 8,
};

@Injectable({ providedIn: 'root' })
export class EFormsContraceptiveService {
  getContraceptiveMethod(type: ContraceptiveType): number {
    return METHODS[type];
  }

  mapToContraceptive(item: Contraceptive | null | undefined): Contraceptive | undefined {
    if (!item) {
      return undefined;
    }
    const { id, name, packing, type, aggregationNumber } = item;
    return { id, name, packing, type, aggregationNumber };
  }

  mapToEformsContraceptive(item: Contraceptive | null | undefined): EFormsContraceptive | undefined {
    const contraceptive = this.mapToContraceptive(item);
    return contraceptive && { ...contraceptive, method: this.getContraceptiveMethod(contraceptive.type) };
  }
}

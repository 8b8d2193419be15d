import { type Dto } from '../readers';

/**
 * The values are the French texts that the form shows and the gateway sends. The search asks for a kind by its place in
 * this list, counted from 1: keep the order.
 */
export enum ContraceptiveType {
  PILULE = 'Pilule',
  STERILET = 'Stérilet',
  ANNEAU = 'Anneau',
  IMPLANT = 'Implant',
  INJECTION_TRIM = 'Injection trimestrielle',
  PATCH = 'Patch',
  CONTRACEPTION_URG = "Contraception d'urgence",
  PRESERVATIFS = 'Préservatifs',
  DIAPHRAGME = 'Diaphragme',
  CAPE_CERVIVALE = 'Cape cervicale',
}

export interface Contraceptive {
  id: number;
  name: string;
  packing: string;
  type: ContraceptiveType;
  aggregationNumber: number;
}

const TYPES = Object.values(ContraceptiveType);

export function contraceptiveTypeToSearchType(type: unknown): number | undefined {
  return TYPES.indexOf(type as ContraceptiveType) + 1 || undefined;
}

/**
 * An unknown kind makes the whole page of results throw, because the form could not say how that product is refunded.
 */
export function mapContraceptives(items: Dto[]): Contraceptive[] {
  return items.map(({ id, name, packing, type, aggregationNumber }) => {
    if (!TYPES.includes(type)) {
      throw new Error(`Invalid Contraceptive Type: ${type}`);
    }
    return { id, name, packing, type, aggregationNumber };
  });
}

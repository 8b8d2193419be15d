import { AlternativeTherapistType } from '@core/model/eforms/alternative-therapist-type';
import type { Dto } from '@core/model/readers';
import type { VeloraWebApiService, WebApiSearchCriteria } from '../../data/velora-web-api-service';

/** What tells one search field from another. */
export interface SearchList {
  operation: keyof VeloraWebApiService;
  criteria?: WebApiSearchCriteria;
  /** What the box shows of the chosen item. */
  label: (item: Dto) => string;
  row: 'practitioner' | 'medicine';
  /** The inputs of the row's component. */
  rowInputs: (item: Dto) => Dto;
  comparedBy: 'id' | 'aggregationNumber';
}

const joined = (separator: string, ...parts: unknown[]) => parts.filter(Boolean).join(separator);
const nameWithCode = ({ name, aggregationNumber }: Dto) =>
  joined(' ', name, aggregationNumber && `(CNK: ${aggregationNumber})`);

function practitioners(operation: SearchList['operation'], placeOf: (item: Dto) => Dto): SearchList {
  return {
    operation,
    label: ({ lastName, firstName }) => joined(' ', lastName, firstName),
    row: 'practitioner',
    rowInputs: item => ({ ...item, ...placeOf(item) }),
    comparedBy: 'aggregationNumber',
  };
}

function therapists(type: AlternativeTherapistType): SearchList {
  return {
    ...practitioners('getAlternativeTherapists', ({ zipCode }) => ({ zipcode: zipCode })),
    criteria: { alternativeTherapistTypes: [type] },
  };
}

function medicines(operation: SearchList['operation'], detailsOf: (item: Dto) => Dto): SearchList {
  return {
    operation,
    label: ({ name }) => name,
    row: 'medicine',
    rowInputs: item => ({ name: item['name'], cnk: item['aggregationNumber'], ...detailsOf(item) }),
    comparedBy: 'aggregationNumber',
  };
}

function vaccines(isDesensitizing: boolean): SearchList {
  return {
    ...medicines('getVaccins', ({ laboratory }) => ({ laboratory })),
    criteria: { isDesensitizing },
    comparedBy: 'id',
  };
}

/** By the type name that form definitions use. */
export const SEARCH_LISTS = {
  acupuncturist: therapists(AlternativeTherapistType.acupuncturist),
  chiropractor: therapists(AlternativeTherapistType.chiropractor),
  mms: therapists(AlternativeTherapistType.mms),
  osteopath: therapists(AlternativeTherapistType.osteopath),
  psychologist: practitioners('getPsychologists', ({ zipcode }) => ({ zipcode })),
  diet: practitioners('getDiets', ({ street, streetNumber, zip, city }) => ({
    address: joined(' ', street, streetNumber),
    zipcode: zip,
    locality: city,
  })),
  vaccin: vaccines(false),
  allergy: { ...vaccines(true), label: nameWithCode },
  homeo: medicines('getHomeopathicMedicine', ({ laboratory }) => ({ laboratory })),
  diabete: medicines('getDiabeteMedicine', ({ type }) => ({ type })),
  smoking: { ...medicines('getSmokingCessationMedicine', ({ packing }) => ({ packing })), label: nameWithCode },
  contraceptive: {
    ...medicines('getContraceptives', ({ type, packing }) => ({ type: joined(' - ', type, packing) })),
    comparedBy: 'id',
  },
} satisfies Record<string, SearchList>;

/** Only a text that is a number as a whole is searched as one: "gardasil 9" is a name. */
export function criteriaOf(typed: string): WebApiSearchCriteria {
  const text = typed.trim();
  return /\d/.test(text) && Number(text) ? { aggregationNumber: Number(text) } : { text };
}

export function compareItems(key: string, one: Dto | undefined, other: Dto | undefined): number {
  return one && other ? String(one[key]).localeCompare(String(other[key])) : Number(!!one) - Number(!!other);
}

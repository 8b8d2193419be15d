import { type Dto } from '../readers';

/** One page of the care providers or medicines that a search field of a form offers. */
export interface PagedSearchResult<T = Dto> {
  /** Matches on the server, on all pages. */
  searchTotalCount: number;
  moreData: boolean;
  mappedData: T[];
}

/** Throws when the page has no list, because an empty list would wrongly tell the member that nothing was found. */
export function toPagedResult<T>(page: Dto, listKey: string, mapItems: (items: Dto[]) => T[]): PagedSearchResult<T> {
  return {
    searchTotalCount: page.searchTotalCount,
    moreData: page.moreData,
    mappedData: mapItems(page[listKey]),
  };
}

export function mapPsychologists(items: Dto[]): Dto[] {
  return items.map(item => ({ ...item, aggregationNumber: String(item.aggregationNumber ?? '').replace(/\D/g, '') }));
}

function copyEach(items: Dto[]): Dto[] {
  return items.map(item => ({ ...item }));
}

export const mapDiabetesMedicines = copyEach;
export const mapDiets = copyEach;
export const mapHomeopathicMedicines = copyEach;
export const mapVaccines = copyEach;
export const mapAlternativeTherapists = copyEach;

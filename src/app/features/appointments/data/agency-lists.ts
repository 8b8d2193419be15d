import { normaliseForSearch } from '@core/rules/normalise-for-search';
import type { RowLargeData } from '@ui/components/row-large/row-large-data';
import type { ListLargeData } from '@ui/templates/list-large/list-large-data';

export const ROW_ARROW = './assets/icons/icon_arrow-right_light.svg';

interface Located {
  address?: string | null;
  zipcode?: string | number | null;
  locality?: string | null;
}

export function skeletonRowLargeData(): RowLargeData[] {
  return Array.from({ length: 15 }, () => ({ label: '' }));
}

/** The part of a list's record that holds its rows, or says that there are none. */
export function rowsOrNoResult(dividerTitle: string, rowsLargeData: RowLargeData[]): ListLargeData {
  return {
    isUnavailable: false,
    listLargeGroupItem: rowsLargeData.length > 0 ? [{ dividerTitle, rowsLargeData }] : [],
    noListPictogram: './assets/icons/icon_pin_accent.svg',
    noListTitle: 'VELORA-AGENCIES.NO-RESULT',
    noListTitleIsCentered: true,
  };
}

/**
 * Gives a search through streets, postal codes and localities that ignores accents and case. The texts are prepared
 * here once, not for every typed letter.
 */
export function addressSearch<Place extends Located>(places: readonly Place[]): (text: string | undefined) => Place[] {
  const entries = places.map(place => ({
    place,
    texts: [place.address, place.zipcode, place.locality].map(text => normaliseForSearch(String(text || ''))),
  }));
  return text => {
    const term = normaliseForSearch(text).trim();
    return entries.filter(({ texts }) => texts.some(known => known.includes(term))).map(({ place }) => place);
  };
}

/** In French alphabetical order. Entries with the same text keep their order. */
export function sortedBy<Entry>(entries: readonly Entry[], textOf: (entry: Entry) => string | undefined): Entry[] {
  const { compare } = new Intl.Collator('fr-BE');
  return [...entries].sort((a, b) => compare(textOf(a) ?? '', textOf(b) ?? ''));
}

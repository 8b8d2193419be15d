/*
 * Turns the documents of an affiliate into the data of the library's list. Each document first
 * becomes a row kept together with the fields that a filter looks at; a second step filters these
 * entries and cuts them into months. Another filter can thus be applied to the same entries
 * without making the rows again. The loading state and the number of years on offer depend on the
 * current year alone, which the caller passes in.
 */
import type { TranslateService } from '@ngx-translate/core';
import type { AffiliateDocument } from '@core/model/document/affiliate-document';
import { textOrNull } from '@core/model/readers';
import { DateUtils } from '@core/rules/date-utils';
import { escapeMarkup } from '@core/rules/escape-markup';
import type { RowRegularData } from '@ui/components/row-regular/row-regular-data';
import type { ListRegularData, ListRegularGroup } from '@ui/templates/list-regular/list-regular-data';
import { type Filterable, type ListFilter, filterList } from './list-filter';
import { isKnownDate, nameText } from './values';

/** The library holds documents from December of this year on. */
const FIRST_YEAR = 2023;
const MOST_YEARS_TO_GO_BACK = 2;

export interface ListedDocument extends Filterable {
  /** "mars 2024" */
  month: string;
  row: RowRegularData;
}

export function libraryYearsToGoBack(year: number): number {
  // Kept between 0 and 2: 2022 gives 0, 2024 gives 1 and 2030 gives 2.
  return Math.min(Math.max(year - FIRST_YEAR, 0), MOST_YEARS_TO_GO_BACK);
}

/** The library while it loads. */
export function buildLoadingLibrary(year: number, texts: TranslateService): ListRegularData {
  // Up to 2025 the reach of two years still touches 2023, so the empty list names the fixed
  // starting date. From 2026 on it names a number of years instead, 2 + 1 = 3 with the current
  // one.
  const reachesItsBeginning = year <= FIRST_YEAR + MOST_YEARS_TO_GO_BACK;
  return {
    navBarDetailsData: {
      title: 'DOCUMENTS-LIBRARY.HEADER',
      defaultBackUrl: '/demands/order-documents',
      rightBtnLabel: 'DOCUMENTS-LIBRARY.FILTER',
    },
    listRegularGroups: [{ dividerTitle: 'SHARED.LOADING', dataAreLoading: true }],
    emptyListPicto: './assets/icons/icon_document_dark.svg',
    emptyListMsg: 'DOCUMENTS-LIBRARY.NO-AVAILABLE-DOCUMENT',
    emptyListDescription: reachesItsBeginning
      ? 'DOCUMENTS-LIBRARY.1-ST-DECEMBER-2023'
      : texts.instant('DOCUMENTS-LIBRARY.NO-DOCUMENT-INFORMATION-YEARS', {
          yearsToGoBackPlusOne: libraryYearsToGoBack(year) + 1,
        }),
    searchBarText: 'DOCUMENTS-LIBRARY.SEARCH',
    showSearchBarText: false,
  };
}

/** Documents without a date are not listed. `nameOf` gives "moi", the name of a dependant, or nothing for others. */
export function toListedDocuments(
  documents: readonly AffiliateDocument[],
  nameOf: (niss: string) => string,
  texts: TranslateService,
): ListedDocument[] {
  // The same word for every row, so it is translated once, before the loop.
  const forText = nameText(texts.instant('SHARED.FOR'));
  return documents
    .filter(({ creationDate }) => isKnownDate(creationDate))
    .map(({ id, niss, title: rawTitle, creationDate: date }) => {
      const title = textOrNull(rawTitle) ?? '';
      // When this is empty the description is empty too, so the word "for" never stands without a
      // name.
      const name = escapeMarkup(nameOf(niss));
      const description = name && `${forText} ${name}`;
      const row = { rowId: id, label: DateUtils.toNumericDate(date), boldText: title, description };
      return { niss, date, title, month: `${DateUtils.toMonthName(date)} ${date.getFullYear()}`, row };
    });
}

/** One group for each month, in the order of the gateway's list. */
export function buildMonthGroups(documents: readonly ListedDocument[], filter: ListFilter): ListRegularGroup[] {
  // A Map keeps its keys in the order in which they first came, which gives the order of the
  // groups without sorting. Entries of March, February and March again give two groups: March with
  // two rows, then February with one.
  const rowsByMonth = new Map<string, RowRegularData[]>();
  for (const { month, row } of filterList(documents, filter)) {
    rowsByMonth.set(month, [...(rowsByMonth.get(month) ?? []), row]);
  }
  return [...rowsByMonth].map(([dividerTitle, rowsRegularData]) => ({ dividerTitle, rowsRegularData }));
}

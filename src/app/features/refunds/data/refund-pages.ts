import { EMPTY, type Observable, concat, defer, mergeMap, of } from 'rxjs';
import { Logger } from '@core/logging/logger';
import { type Dto, textOrAbsent } from '@core/model/readers';

/** The gateway gives no total: a page of exactly this many refunds is followed by another. */
const FULL_PAGE = 101;

/**
 * Emits the pages of a refund list one after the other. The next page is asked for only while somebody still listens.
 * `entriesOf` gives the refunds of a page before mapping, because an entry that cannot be mapped still counts.
 */
export function readRefundPages<Page>(
  operation: string,
  readPage: (offset?: string) => Observable<Page>,
  entriesOf: (page: Page) => Dto[],
): Observable<Page> {
  const readFrom = (offsets: readonly string[]): Observable<Page> =>
    readPage(offsets.at(-1)).pipe(
      mergeMap(page =>
        concat(
          of(page),
          defer(() => readAfter(page, offsets)),
        ),
      ),
    );

  const readAfter = (page: Page, offsets: readonly string[]): Observable<Page> => {
    const entries = entriesOf(page);
    const lastId = textOrAbsent(entries.at(-1)?.refundId);
    if (entries.length !== FULL_PAGE || !lastId) {
      return EMPTY;
    }
    if (offsets.includes(lastId)) {
      Logger.log(
        `RefundsService - ${operation}() - Same lastRefundId detected, breaking loop to avoid infinite recursion`,
      );
      return EMPTY;
    }
    return readFrom([...offsets, lastId]);
  };

  return readFrom([]);
}

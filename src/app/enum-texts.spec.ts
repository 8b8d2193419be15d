import { DocumentOrderType } from '@core/model/demand/document-order-type';
import { ClaimInvoiceType } from '@core/model/policy/claim-invoice';
import { SmaCoverageType } from '@core/model/policy/sma-coverage-type';
import { RoomType } from '@core/model/policy/sma-hospitalisation-declaration';
import { PrestationType } from '@core/model/refund/prestation-type';
import { RefundStatus } from '@core/model/refund/refund-status';
import { RefundType } from '@core/model/refund/refund-type';
import { roomLabel } from '@features/insurance/data/declaration-steps';
import { combinationLabel, formulaLabel } from '@features/insurance/data/insurance-kinds';
import { MUTUALITY_MANDATE, SMA_MANDATE } from '@features/personal-data/data/bank-mandates';
import { PREFERENCE_CATEGORIES, categoryText } from '@features/personal-data/data/preference-categories';
import { textOrGroup } from '@testing/french-texts';

/** A numeric enum also lists its numbers as keys. */
const namesOf = (members: object) => Object.keys(members).filter(key => Number.isNaN(Number(key)));
const upTo = (last: number) => Array.from({ length: last }, (_, index) => index + 1);
const under = (group: string, names: unknown[]) => names.map(name => `${group}.${name}`);

function combinationsOf<T>(members: T[]): T[][] {
  return members.reduce<T[][]>((found, member) => found.flatMap(others => [others, [...others, member]]), [[]]);
}

const COVERAGES = Object.values(SmaCoverageType);

/** `texts.spec.ts` sees only the beginning of a key that the code completes. These are all the ends that it can get. */
const COMPOSED_KEYS: Record<string, string[]> = {
  RefundStatus: under('SHARED.REFUNDS.STATUS', namesOf(RefundStatus)),
  RefundType: under('SHARED.REFUNDS.TYPES', namesOf(RefundType)),
  PrestationType: under('SHARED.REFUNDS.PRESTATION-TYPES', namesOf(PrestationType)),
  DocumentOrderType: under('ORDER_DOCUMENTS.DOCUMENT-TYPE', [...Object.values(DocumentOrderType), 'INDEPENDENT-CIT']),
  ClaimInvoiceType: under('SINISTER-SMA', Object.values(ClaimInvoiceType)),
  RoomType: Object.values(RoomType).map(roomLabel),
  SmaCoverageType: COVERAGES.map(formulaLabel).flatMap(key => [key, `${key}CardHeader`]),
  'combination of coverages': combinationsOf(COVERAGES).map(combinationLabel),
  'category of preferences': PREFERENCE_CATEGORIES.flatMap(category =>
    (['TITLE', 'SUBTITLE', 'COMMENT'] as const).map(part => categoryText(category, part)),
  ),
  'kind of mandate': [MUTUALITY_MANDATE, SMA_MANDATE].flatMap(({ name }) =>
    under('BANK-ACCOUNTS.MANDATES', [
      ...['CREATE', 'TYPES', 'DETAILS.TITLE'].map(group => `${group}.${name}`),
      ...under(`UNAVAILABLE.${name}`, ['TITLE', 'DESCRIPTION', 'DESCRIPTION-LITE']),
    ]),
  ),
  month: under(
    'SHARED.MONTHS',
    upTo(12).map(month => String(month).padStart(2, '0')),
  ),
  'day of the week': under('SHARED.DAYS', upTo(7)),
};

it.each(Object.entries(COMPOSED_KEYS))('has a French text for each %s', (_, keys) => {
  expect(keys.length).toBeGreaterThan(1);
  expect(keys.filter(key => typeof textOrGroup(key) !== 'string')).toEqual([]);
});

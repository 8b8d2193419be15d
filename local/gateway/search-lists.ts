/*
 * Serves the search lists from one table, `LISTS`, in which an entry gives the address, the key of
 * the items and a function that makes them from the query. A loop turns the entries into routes,
 * so a new list of this form needs an entry and no further code. The shared `search` then filters
 * by text and number and cuts out the page. The `cst` route uses the same search, but shapes its
 * answer itself.
 */
import type { FastifyInstance } from 'fastify';
import { MAIN, WAL } from '../bases';
import { CONTRACEPTIVES, articles, providers } from '../data/eforms/search-lists';

type Query = Record<string, string | undefined>;

/**
 * An item has either a `name` or a last and first name; `search` looks in whichever is there.
 */
interface Item {
  aggregationNumber: string;
  name?: string;
  lastName?: string;
  firstName?: string;
}

interface Search {
  Params: Query;
  Querystring: Query;
}

/** Each kind of therapist has its own range of numbers. */
const THERAPISTS = { wantTacupuncteurs: 41000, wantOsteos: 42000, wantMms: 43000, wantChiros: 44000 };
/** In the order of the numbers by which a search names them. */
const CONTRACEPTIVE_TYPES = ['Pilule', 'Stérilet', 'Anneau', 'Implant', 'Injection trimestrielle', 'Patch'];
const DILUTIONS = ['5 CH', '7 CH', '9 CH', '12 CH', '15 CH', '30 CH', '200 K'];

const withLaboratory = (laboratory: string) => (item: Item) => ({ ...item, laboratory });

/** By address: the key under which the answer holds its items, and all items that the fixed criteria leave. */
const LISTS: Record<string, [string, (query: Query) => Item[]]> = {
  'approvedproviders/alternativetherapists': [
    'therapist',
    query =>
      Object.entries(THERAPISTS)
        .filter(([flag]) => query[flag] || query['wantAllTypes'])
        .flatMap(([, firstNumber]) => providers(firstNumber))
        .map(({ street, streetNumber, zip, city, ...person }) => ({
          ...person,
          address: `${street} ${streetNumber}`,
          zipCode: zip,
          locality: city,
        })),
  ],
  'approvedproviders/psychologists/:page/:size': [
    'psychologists',
    ({ zipText = '' }) =>
      providers(71000)
        .filter(({ zip }) => zip.startsWith(zipText))
        .map(({ street, streetNumber, zip, city, aggregationNumber, ...person }) => ({
          ...person,
          address: `${street} ${streetNumber}`,
          zipcode: zip,
          locality: city,
          aggregationNumber: aggregationNumber.replace(/^../, '$&-'),
        })),
  ],
  'approvedproviders/diets/:page/:size': ['diets', () => providers(56000)],
  'medicalarticles/contraceptives/:page/:size': [
    'contraceptive',
    ({ types }) => CONTRACEPTIVES.filter(({ type }) => !types || type === CONTRACEPTIVE_TYPES[Number(types) - 1]),
  ],
  'medicalarticles/vaccins/:page/:size': [
    'vaccins',
    ({ isDesensitizing }) =>
      (isDesensitizing === 'true'
        ? articles(3200100, ['Pollenor bouleau', 'Pollenor graminées', 'Acarex'])
        : articles(3100100, ['Grippavax', 'Papillovax 9', 'Hépavax A', 'Hépavax B', 'Tétavax'])
      ).map(withLaboratory('Laboratoires Mosans')),
  ],
  'medicalarticles/diabetemedicines/:page/:size': [
    'diabete',
    () =>
      articles(1500100, ['Metformine'], ['500 mg', '850 mg', '1000 mg']).map(item => ({ ...item, type: 'Comprimés' })),
  ],
  'medicalarticles/homeopathicmedicines/:page/:size': [
    'homeopathic',
    () =>
      articles(4100100, ['Arnica montana', 'Belladonna', 'Chamomilla', 'Nux vomica'], DILUTIONS).map(
        withLaboratory('Herbalis'),
      ),
  ],
};

/** The lists of approved care providers and of medicines that the search fields of the forms read. */
export async function searchLists(app: FastifyInstance): Promise<void> {
  // Criteria of a single list are applied by its `itemsOf`, before the shared search. For
  // contraceptives, `types` counts from 1, so "2" takes index 1, "Stérilet".
  for (const [path, [key, itemsOf]] of Object.entries(LISTS)) {
    app.get<Search>(`${MAIN}v1/${path}`, async ({ params, query }) => {
      // The address parameters are spread last, so their page and size win over those in the
      // query. The therapists' address has neither and takes both from the query.
      const { items, first, total } = search(itemsOf(query), { ...query, ...params });
      // With 25 matches and a size of 10, page 0 gives 0 + 10 < 25, so there is more; page 2 gives
      // 20 + 5, which is not below 25.
      return { searchTotalCount: total, moreData: first + items.length < total, [key]: items };
    });
  }

  // This list has no envelope, and pads its texts.
  app.get<Search>(`${WAL}v1/cst/:page/:size`, async ({ params, query }) => {
    const all = articles(2800100, ['Nicotine gomme', 'Nicotine patch'], ['2 mg', '4 mg', '14 mg']);
    const { items, first, total } = search(all, { ...query, ...params });
    // The total is repeated in each row, as there is no other place for it. Rows are numbered from
    // 1 across the pages: page 1 with a size of 4 begins at row 5.
    return items.map(({ aggregationNumber, name }, index) => ({
      cnk: `${aggregationNumber} `,
      denomination: `${name}  `,
      conditionnement: '28 pièces ',
      totalCount: total,
      rowNum: String(first + index + 1),
    }));
  });
}

/**
 * The order of the names matters: a default can use just what stands before it, so `nbrPerPage`
 * must precede `size`, and `cnk` must precede `aggregationNumber`.
 */
function search(
  all: Item[],
  { page, nbrPerPage, size = nbrPerPage, searchText = '', cnk, aggregationNumber = cnk }: Query,
) {
  // NFD splits an accented letter into the letter and its mark, and the mark is then removed, so
  // "hepa" finds "Hépavax".
  const plain = (text: string) =>
    text
      .normalize('NFD')
      .replace(/\p{Mark}/gu, '')
      .toLowerCase();
  // An item's number is stripped to its digits, because psychologists have a hyphen in theirs; the
  // number searched for must be digits alone. An empty text or a missing number lets everything
  // through.
  const matches = all.filter(
    item =>
      plain(item.name ?? `${item.lastName} ${item.firstName}`).includes(plain(searchText)) &&
      item.aggregationNumber.replace(/\D/g, '').startsWith(aggregationNumber ?? ''),
  );
  // Pages count from 0, so page 2 with a size of 10 begins at index 20. If the page or the size is
  // missing, this is NaN and the slice is empty.
  const first = Number(page) * Number(size);
  return { items: matches.slice(first, first + Number(size)), first, total: matches.length };
}

/*
 * Checks how pages of search results are converted, when a bad page throws, and which number
 * stands for a kind of contraceptive.
 */
import { ContraceptiveType, contraceptiveTypeToSearchType, mapContraceptives } from './contraceptive';
import { mapDiets, mapPsychologists, toPagedResult } from './search-results';

describe('search results of the forms', () => {
  it.each([
    ['1-23456-78-901', '12345678901'],
    [12345678901, '12345678901'],
    [null, ''],
  ])('keeps the digits of the agreement number %j', (aggregationNumber, expected) => {
    const page = { searchTotalCount: 40, moreData: true, psychologists: [{ lastName: 'Peeters', aggregationNumber }] };

    expect(toPagedResult(page, 'psychologists', mapPsychologists)).toEqual({
      searchTotalCount: 40,
      moreData: true,
      mappedData: [{ lastName: 'Peeters', aggregationNumber: expected }],
    });
  });

  // Without the list, `mapDiets` gets undefined and its `map` call throws.
  it('fails on a page without its list', () => {
    expect(() => toPagedResult({ searchTotalCount: 1, moreData: false }, 'diets', mapDiets)).toThrow();
  });

  // The trailing space makes the second kind unknown, and that one item fails the whole list.
  // `toEqual` ignores undefined fields, so the copied but absent `id` and `name` don't matter.
  it('refuses a page that holds an unknown kind of contraceptive', () => {
    const items = [{ type: 'Pilule' }, { type: 'Pilule ' }];

    expect(mapContraceptives(items.slice(0, 1))).toEqual([{ type: 'Pilule' }]);
    expect(() => mapContraceptives(items)).toThrow('Invalid Contraceptive Type: Pilule ');
  });

  // 'Patch' is sixth in the enum, so index 5 gives 6. 'PATCH' is a member's name, not its value:
  // index -1 gives 0, which becomes undefined.
  it.each([
    [ContraceptiveType.PILULE, 1],
    [ContraceptiveType.PATCH, 6],
    [ContraceptiveType.CAPE_CERVIVALE, 10],
    ['PATCH', undefined],
    [undefined, undefined],
  ])('searches %s as kind %s', (type, searchType) => {
    expect(contraceptiveTypeToSearchType(type)).toBe(searchType);
  });
});

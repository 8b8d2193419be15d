/*
 * Checks the MAF timeline and lists from raw answers to the French texts on screen. Persons are
 * written as the gateway sends them, with amounts such as "450,00", and go through the real mapper
 * first, so a change in the mapper can fail these tests too. The tables cover the borders between
 * cases: exactly reached, just below, zero, empty and unreadable.
 */
import { useFrench } from '@testing/test-texts';
import { MafMapper } from '@core/model/maf/maf-mapper';
import type { Dto } from '@core/model/readers';
import { mafDetailsList, mafDistributionList } from './maf-lists';
import { spendingLimitTimeline } from './maf-timeline';

const YEAR = new Date().getFullYear();

describe('The screens of the MAF', () => {
  const translate = useFrench();
  // The selected year is set after the mapping, so each case can choose the current year or a past
  // one.
  const yearOf = (persons: Dto[], selectedYear = YEAR) => ({
    ...MafMapper.MafDetailsDtoToMafDetails({ persons }),
    selectedYear,
  });
  // Leaving out the year passes undefined on, which makes yearOf fall back to the current one. The
  // first group holds the figures, and the household comes after it.
  const rowsOf = (person: Dto, year?: number) => {
    const details = yearOf([person], year);
    return mafDetailsList(details, details.persons[0], undefined, translate).listLargeGroupItem![0]!.rowsLargeData!;
  };

  it.each([
    [{ access: true }, /^Vous bénéficiez/, ['0 €', undefined]],
    [{ ceiling: '450,00', actualSubtotal: '450,00' }, /^Vous allez bénéficier/, ['450 €', undefined]],
    [{ ceiling: '450,50' }, /^Léa ne rencontre .* financière$/, ['450.5 €', '0 €', '0 €']],
    [{ ceiling: 'n/a', actualSubtotal: 600 }, /^Léa .* en 2026$/, [undefined, '600 €', '0 €']],
  ])('tell where a member with %o stands', (person, title, amounts) => {
    // A fixed year will do here, because the timeline takes its year from the view and not from
    // the clock.
    const view = { isSelf: false, firstName: 'Léa', year: 2026, translate };
    const { mainTitle, timelinesData } = spendingLimitTimeline(MafMapper.MafPersonDtoToMafPerson(person), view);
    // The title is a bare key when the ceiling is passed and a finished sentence otherwise, so
    // this relies on translate leaving a finished sentence as it is.
    expect(translate(mainTitle)).toMatch(title);
    expect(timelinesData?.map(step => step.title)).toEqual(amounts);
  });

  // 130,50 of 450 guards against floating point giving 28, and 449,99 against rounding up to 100.
  // An empty counter removes the bar but keeps the line, while a subtotal or ceiling that is 0 or
  // empty removes both.
  it.each([
    ['225', '450', '0', 50, '225 € / 450 €', false],
    ['130,50', '450', '1', 29, '130.5 € / 450 €', false],
    ['449,99', '450', '1', 99, '449.99 € / 450 €', false],
    ['600', '450', '1', 100, '600 € / 450 €', true],
    ['20', '0', '1', undefined, undefined, false],
    ['225', '450', '', undefined, '225 € / 450 €', false],
    ['225', '', '1', undefined, undefined, false],
    ['0', '450', '1', undefined, undefined, false],
  ])('show %s of %s with the counter "%s"', (actualSubtotal, ceiling, counter, percent, line, isComputing) => {
    const [total] = rowsOf({ actualSubtotal, ceiling, counter });
    // Without a bar the share stands in `text`, so the check looks there when the second line is
    // absent.
    expect([total.progressBar, total.secondRowRightSmallText ?? total.text]).toEqual([percent, line]);
    expect(!!total.smallDescriptionProgressBar).toBe(isComputing);
  });

  // The same missing ceiling is explained differently by year: still to come in the current one,
  // not reached in a past one.
  it.each([
    [{}, YEAR, 'Plafond à atteindre', "Le plafond éventuel sera calculé plus tard dans l'année"],
    [{ ceiling: '450' }, YEAR, 'Plafond à atteindre', ''],
    [{ ceiling: '450', actualSubtotal: '449' }, YEAR - 1, 'Plafond à atteindre', "Le plafond n'a pas été atteint"],
    [{ ceiling: '450', actualSubtotal: '450' }, YEAR - 1, 'Plafond', ''],
    [{ access: true }, YEAR - 1, 'Plafond', ''],
  ])('explain the ceiling of %o in %s', (person, year, ...expected) => {
    // The ceiling row is second, directly after the total.
    const { label, description } = rowsOf(person, year)[1];
    expect([label, description].map(text => translate(text))).toEqual(expected);
  });

  it('name the type of ceiling, unless there is none', () => {
    // The total and four figures fill places 0 to 4, so the type is at 5. For 0 the row itself is
    // missing, while a person without a type has the row with an empty text.
    expect([3, undefined, 0].map(typeOfCeiling => rowsOf({ typeOfCeiling }).at(5)?.rightText)).toEqual([
      'Chronique',
      '',
      undefined,
    ]);
  });

  it('list titulars first, and hide what belongs to other files', () => {
    // The person of type 1 keeps the amount, while type 2 and a missing type have theirs hidden
    // although a counter was sent.
    const details = yearOf([
      { name: 'autre membre famille', typeOfMafMember: 2, counter: '9' },
      { name: 'UN', titular: true, typeOfMafMember: 1, counter: '1,50' },
      { name: 'DEUX', titular: true, counter: '9' },
    ]);
    const rows = mafDistributionList(details, true, translate).listLargeGroupItem![0]!.rowsLargeData!;
    // Deux comes before Un because titulars are reversed, and the other member goes last despite
    // being first in the answer.
    expect(rows.map(row => [row.label, row.description, row.rightSmallText].map(text => translate(text)))).toEqual([
      ['Deux', 'Non affilié chez Velora', 'Montant masqué'],
      ['Un', '', '1.5 €'],
      ['Autre membre du ménage', 'Affilié chez Velora', 'Montant masqué'],
    ]);
  });
});

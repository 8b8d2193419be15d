/*
 * Checks the texts and buttons of bimContent with French translations, for a person other than the
 * user, so the titles carry the first name.
 */
import { useFrench } from '@testing/test-texts';
import { bimContent } from './bim-content';

describe('bimContent', () => {
  const translate = useFrench();
  const person = { isSelf: false, firstName: 'Léa' };

  // The far year keeps the first case in the future. The text "soon" gives an invalid date, which
  // compares as false and so falls back to the description without an end.
  it.each([
    ['2999-03-05T12:00:00', /<br>Jusqu'au 05\/03\/2999$/],
    ['2020-03-05', /BIM Revenus/],
    ['soon', /BIM Revenus/],
  ])('names the end %s only if it is still to come', (endDate, expected) => {
    const { mainTitle, subtitle } = bimContent(
      { hasBIM: true, periods: [{ endDate: new Date(endDate) }] },
      person,
      translate,
    );
    expect([mainTitle, translate(subtitle)]).toEqual([
      expect.stringMatching(/^Léa dispose/),
      expect.stringMatching(expected),
    ]);
  });

  // Periods bring both a button and the help, while hadBIM alone brings only the button.
  it.each([
    [{}, false, false],
    [{ hadBIM: true }, true, false],
    [{ periods: [{}] }, true, true],
  ])('without the status, for %o, offers old certificates: %s, and help: %s', (status, hasButton, hasHelp) => {
    const { primaryBottomButton, navBarDetailsData } = bimContent(status, person, translate);
    expect([!!primaryBottomButton, !!navBarDetailsData?.rightBtnPicto]).toEqual([hasButton, hasHelp]);
  });
});

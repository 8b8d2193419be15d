import { escapeMarkup } from './escape-markup';
import { normaliseForSearch } from './normalise-for-search';
import { NumberUtils } from './number-utils';

describe('plain texts', () => {
  it.each([
    ['Hôpital des ÉRABLES, Liège', 'hopital des erables, liege'],
    ['Curac\u0327ao', 'curacao'],
    ['Prime d’adoption', "prime d'adoption"],
    ['Pays-Bas - Saint\u2011Martin\u00a0', 'pays bas saint martin '],
    [null, ''],
  ])('searches %s as "%s"', (text, expected) => expect(normaliseForSearch(text)).toBe(expected));

  it.each([
    ['<b>poids <70 & &lt;</b>', '&lt;b&gt;poids &lt;70 &amp; &amp;lt;&lt;/b&gt;'],
    [`D'Hondt "Léa"`, `D'Hondt "Léa"`],
    [0, '0'],
    [undefined, ''],
  ])('escapes %s as "%s"', (value, expected) => expect(escapeMarkup(value)).toBe(expected));

  it.each([
    [45.5, '45.5 €'],
    [1200, '1200 €'],
    [0, '0 €'],
    [null, ''],
  ])('writes the amount %s as "%s"', (amount, expected) => expect(NumberUtils.toPlainAmount(amount)).toBe(expected));
});

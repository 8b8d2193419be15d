/*
 * Checks two conditions of the cover block template: the uncovered button needs its block, and the
 * zone title needs a list, though that list may be empty.
 */
import { TestTemplate } from '@testing/test-template';
import { CoverBlockTemplateComponent } from './cover-block-template-component';
import type { CoveredData } from './covered-data';

it.each<[what: string, data: CoveredData, texts: string[]]>([
  ['a button without its block', { uncoveredButton: 'Afficher tout' }, []],
  [
    'a button under its block',
    { uncoveredButton: 'Afficher tout', unCovered: { header: 'Perdu' } },
    ['Perdu', 'Afficher tout'],
  ],
  ['a zone without a list', { ceamZoneTitle: 'Zone' }, []],
  ['a zone whose list is empty', { ceamZoneTitle: 'Zone', countryList: [] }, ['Zone']],
])('CoverBlockTemplateComponent with %s', (_what, coveredData, texts) => {
  const page = new TestTemplate(CoverBlockTemplateComponent, { coveredData });
  // Leaves out the main title by its class C05AA, and elements without content, so that texts
  // which are not set add no entries.
  const shown = page.find('ion-content :is(h2:not(.C05AA), ion-button):not(:empty)');
  expect(shown.map(({ textContent }) => textContent.trim())).toEqual(texts);
});

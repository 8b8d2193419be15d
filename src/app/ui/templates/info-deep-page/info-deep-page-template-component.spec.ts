/*
 * Checks that the buttons depend on `buttonEnumType`, while the information box stands in the
 * footer in each case.
 */
import { TestTemplate } from '@testing/test-template';
import { InfoDeepPageButtonEnum } from './info-deep-page-data';
import { InfoDeepPageTemplateComponent } from './info-deep-page-template-component';

// All three labels are always set, so an empty list comes from the type alone. DEFAULT is 0, and a
// truthiness test would confuse it with undefined.
it.each([
  [undefined, []],
  [InfoDeepPageButtonEnum.ITSME, []],
  [InfoDeepPageButtonEnum.DEFAULT, ['C', 'B', 'A']],
])('InfoDeepPageTemplateComponent with the footer %s has the buttons %j', (buttonEnumType, buttons) => {
  const infoDeepPageData = {
    buttonEnumType,
    information: { text: 'Réponse en deux jours' },
    firstButtonContent: 'A',
    secondButtonContent: 'B',
    thirdButtonContent: 'C',
  };
  const page = new TestTemplate(InfoDeepPageTemplateComponent, { infoDeepPageData });
  expect(page.enabledButtons()).toEqual(buttons);
  expect(page.find('ion-footer app-information')).toHaveLength(1);
});

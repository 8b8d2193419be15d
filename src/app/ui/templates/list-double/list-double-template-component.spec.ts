/*
 * Draws the page once with the loading flag set, taps its three buttons in the order they are
 * drawn, and compares what comes out of the single button output with the actions in the record.
 */
import { ButtonAction } from '@core/model/app/button-action';
import { TestTemplate } from '@testing/test-template';
import { ListDoubleTemplateComponent } from './list-double-template-component';

it('ListDoubleTemplateComponent keeps its buttons usable while loading, and its blocks read-only', () => {
  const [share, stop] = [{ action: ButtonAction.OTHER }, { action: ButtonAction.GO_BACK }];
  const listDoubleData = {
    isLoading: true,
    firstBlock: { covers: [{ text: 'Vos coordonnées' }] },
    secondaryBottomBtnContent: 'C',
    firstPrimaryBottomBtnContent: 'B',
    firstPrimaryBottombtnActionData: stop,
    secondPrimaryBottomBtnContent: 'A',
    secondPrimaryBottombtnActionData: share,
  };
  const page = new TestTemplate(ListDoubleTemplateComponent, { listDoubleData });
  const taps: unknown[] = [];
  page.component.buttonTappedEvent.subscribe(value => taps.push(value));
  const buttons = page.find('ion-button');
  buttons.forEach(button => button.click());
  expect(page.find('ion-content ion-spinner')).toHaveLength(1);
  expect(buttons.map(({ textContent }) => textContent.trim())).toEqual(['C', 'B', 'A']);
  // The secondary button comes first and has no action in the record, so its tap is reported as
  // `undefined` rather than dropped. The two others pass on their own action, in drawing order.
  expect(taps).toEqual([undefined, stop, share]);
  expect(page.find('app-cover-block [role="button"]')).toEqual([]);
});

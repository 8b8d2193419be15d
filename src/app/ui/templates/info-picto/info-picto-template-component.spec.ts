/*
 * Checks that taps on the info-picto template emit the action the record holds at that moment, and
 * that a loading record disables the footer but not the cards or the link. Both tests spread the
 * shared `data` into a record of their own, so a change made in one does not reach the other.
 */
import { ButtonAction } from '@core/model/app/button-action';
import { TestTemplate } from '@testing/test-template';
import { InfoPictoTemplateComponent } from './info-picto-template-component';
import type { InfoPictoTextData } from './info-picto-text-data';

describe('InfoPictoTemplateComponent', () => {
  const action = { action: ButtonAction.OTHER };
  const data: InfoPictoTextData = {
    contacts: [{ button: 'Appeler', buttonAction: action }],
    link: 'Lire',
    tertiaryBottomBtnContent: 'D',
    secondaryBisBottomBtnContent: 'C',
    secondaryBottomBtnContent: 'B',
    primaryBottomBtnContent: 'A',
    primaryBottombtnActionData: action,
  };

  it('emits the action that is in the record at the moment of the tap', () => {
    const record = { ...data };
    const page = new TestTemplate(InfoPictoTemplateComponent, { infoPictoTextData: record });
    const taps: unknown[] = [];
    page.component.primaryBottomBtnClickedEvent.subscribe(value => taps.push(value));
    page.component.secondaryBottomBtnClickedEvent.subscribe(value => taps.push(value));
    expect(page.enabledButtons()).toEqual(['D', 'C', 'B', 'A']);

    // The footer order is D, C, B, A, so skipping two leaves the secondary and the primary button.
    const [, , secondary, primary] = page.find('ion-footer ion-button');
    // Changed in place, without a refresh or a new input value: the tap can emit GO_BACK only if
    // the action is read at the tap and not at render time.
    record.primaryBottombtnActionData = { action: ButtonAction.GO_BACK };
    primary.click();
    secondary.click();
    // The record has no `secondaryBottombtnActionData`, yet the tap still emits, with undefined as
    // its value.
    expect(taps).toEqual([{ action: ButtonAction.GO_BACK }, undefined]);
  });

  it('keeps its cards and its link usable while its buttons are disabled', () => {
    const page = new TestTemplate(InfoPictoTemplateComponent, { infoPictoTextData: { ...data, isLoading: true } });
    const taps: unknown[] = [];
    page.component.contactBtnClickedEvent.subscribe(value => taps.push(value));
    page.component.linkTappedEvent.subscribe(() => taps.push('link'));
    expect(page.enabledButtons()).toEqual([]);
    // Clicks the card button and the link inside the message; the footer lies outside this
    // selector.
    page.find('app-message :is(ion-button, button)').forEach(button => button.click());
    expect(taps).toEqual([action, 'link']);
  });
});

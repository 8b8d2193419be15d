/*
 * Checks how the form handles typing, the Enter key, its buttons and the parts it shows. Each test
 * hands the template a record, acts on the real input elements, then looks at the page or at that
 * same record. The record is shared: the template writes into it, the test's listeners change it
 * as a page would, and the template reads it again.
 */
import { InputMasks } from '@core/rules/input-masks';
import { splitInGroups, withoutBlanks } from '@core/rules/split-in-groups';
import { TestTemplate } from '@testing/test-template';
import type { PersonalDataModifyData } from './personal-data-modify-data';
import { PersonalDataModifyTemplateComponent } from './personal-data-modify-template-component';

describe('PersonalDataModifyTemplateComponent', () => {
  const show = (data: PersonalDataModifyData | undefined) =>
    new TestTemplate(PersonalDataModifyTemplateComponent, { data, templateClass: 'ion-page' });

  // The promise must be awaited before the native input can be used. Index 0 is the main field, 1
  // the optional one.
  const field = (page: TestTemplate<unknown>, index = 0) =>
    page.find<HTMLIonInputElement>('ion-input')[index].getInputElement();

  /** Types or deletes as a browser reports it; "|" stands for the caret. */
  function type(input: HTMLInputElement, text: string): string {
    // Setting the value moves the caret, so the selection has to follow it, and both must be in
    // place before the event, because the field reads them in its handler.
    input.value = text.replace('|', '');
    input.setSelectionRange(text.indexOf('|'), text.indexOf('|'));
    // A plain Event has no isComposing, so the field treats the text as finished and writes the
    // page's form back at once.
    input.dispatchEvent(new Event('input', { bubbles: true }));
    // This key is not Enter, so it must not validate the form.
    input.dispatchEvent(new KeyboardEvent('keyup', { key: 'a', bubbles: true }));
    return `${input.value.slice(0, input.selectionStart!)}|${input.value.slice(input.selectionStart!)}`;
  }

  // In 'BE685|390 07' five characters stand before the caret. Once regrouped as 'BE68 5390 07',
  // the fifth character that is not a space ends at position 6, which gives 'BE68 5|390 07'. A
  // refused character before the caret is not counted, so 'BE6!|8' returns to position 3.
  it.each([
    ['groups what is typed', 'BE6853|', 'BE68 53|'],
    ['drops what the mask refuses', 'BE68 53!|', 'BE68 53|'],
    ['leaves the caret where the member corrects', 'BE6|8 5390 07', 'BE6|8 5390 07'],
    ['leaves it there when the mask refuses a character', 'BE6!|8 5390', 'BE6|8 5390'],
    ['moves the caret along with the groups', 'BE685|390 07', 'BE68 5|390 07'],
    ['shows the page’s form also when it is the same as before', 'BE68 |', 'BE68|'],
  ])('%s', async (_what, typed, shown) => {
    const data: PersonalDataModifyData = { info: 'BE68', mask: InputMasks.BANK_ACCOUNT_MASK };
    const page = show(data);
    // Plays the page. It must regroup the text before it returns, because the field reads the
    // record again straight after emitting. For 'BE68 ' the result equals the starting value, so a
    // binding alone would see no change and leave the space in the box.
    page.component.infoInputOnChangeEvent.subscribe(() => {
      data.info = splitInGroups(withoutBlanks(data.info!), [4]);
    });
    expect(type(await field(page), typed)).toBe(shown);
    expect(data.info).toBe(shown.replace('|', ''));
  });

  it('has a separate event for the second field, and one event for Enter in either field, unless the button is disabled', async () => {
    const data: PersonalDataModifyData = { info: '1', optional: { info: '2' } };
    const page = show(data);
    const pressEnter = async (index: number) =>
      (await field(page, index)).dispatchEvent(new KeyboardEvent('keyup', { key: 'Enter', bubbles: true }));
    const reported: string[] = [];
    page.component.infoInputOnChangeEvent.subscribe(() => reported.push('main'));
    // Reads the record instead of the emitted value, which shows that the text is written before
    // the event goes out.
    page.component.optionalInputOnChangeEvent.subscribe(() => reported.push(`second: ${data.optional?.info}`));
    page.component.validateEvent.subscribe(() => reported.push('validate'));
    type(await field(page, 1), '23|');
    await pressEnter(0);
    await pressEnter(1);
    // No refresh is needed: the state of the button is worked out from the record at the moment
    // Enter is released.
    data.submitIsDisabled = true;
    await pressEnter(0);
    expect(reported).toEqual(['second: 23', 'validate', 'validate']);
  });

  // C is the tertiary button, B the secondary and A the main one. Sending or a wrong second field
  // blocks only A.
  it.each<[what: string, data: PersonalDataModifyData, enabled: string[]]>([
    ['nothing is wrong', {}, ['C', 'B', 'A']],
    ['the second field is wrong', { optional: { submitIsDisabled: true } }, ['C', 'B']],
    ['the page sends', { serviceIsLoading: true }, ['C', 'B']],
    ['another button only shows its spinner', { secondaryBottomBtnContentIsLoading: true }, ['C', 'B', 'A']],
  ])('enables the right buttons when %s', (_what, data, enabled) => {
    const labels = { tertiaryBottomBtnContent: 'C', secondaryBottomBtnContent: 'B', footerBtnContent: 'A' };
    expect(show({ ...labels, ...data }).enabledButtons()).toEqual(enabled);
  });

  it.each<[what: string, data: PersonalDataModifyData | undefined, shown: string[]]>([
    ['nothing at all without a record', undefined, []],
    ['no pictogram without a text', { pictogram: 'a.svg' }, ['ion-content', 'ion-input']],
    ['no error that the page has not declared', { errorMessage: 'Faux' }, ['ion-content', 'ion-input']],
    ['a declared error', { error: true, errorMessage: 'Faux' }, ['ion-content', 'ion-input', '.C05AO']],
    ['a placeholder while the page sends', { serviceIsLoading: true }, ['ion-content', 'ion-skeleton-text']],
    ['a block without scrolling inside another page', { isNotAFullPage: true }, ['ion-input']],
  ])('shows %s', (_what, data, shown) => {
    // The filter keeps this order, so the expected lists must follow it. No case has navigation
    // bar data, hence no 'ion-header' in any of them.
    const parts = ['ion-header', 'ion-content', 'img', 'ion-input', 'ion-skeleton-text', '.C05AO'];
    const page = show(data);
    expect(parts.filter(part => page.find(part).length > 0)).toEqual(shown);
  });
});

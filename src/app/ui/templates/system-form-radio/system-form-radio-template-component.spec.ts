/*
 * Checks when the primary button becomes available and which answers it hands over. The tests
 * build questions with known rows, tap them by their text, and read the enabled buttons or the
 * emitted values.
 */
import { TestTemplate } from '@testing/test-template';
import type { RadioGroupChoices, SystemFormRadioData } from './system-form-radio-data';
import { SystemFormRadioTemplateComponent } from './system-form-radio-template-component';

describe('SystemFormRadioTemplateComponent', () => {
  // The first row is ticked by the record, to show that this alone is no answer. The last has the
  // value false, which can be tapped but does not complete the form.
  const question = (name: string) => ({
    selectItemsData: [
      { value: `${name}1`, text: `${name}1`, isChecked: true },
      { value: `${name}2`, text: `${name}2` },
      { value: false, text: `${name}-` },
    ],
  });
  const show = (data: SystemFormRadioData) =>
    new TestTemplate(SystemFormRadioTemplateComponent, {
      systemFormRadioData: { primaryButtonText: 'Continuer', ...data },
    });
  // Taps in the order given, then refreshes once. A text that matches no row makes the test fail
  // with an error.
  const choose = (page: TestTemplate<unknown>, ...texts: string[]) => {
    const rows = page.find('label');
    texts.forEach(text => rows.find(row => row.textContent.trim() === text)!.click());
    page.refresh();
  };

  // With two questions, 'b2' alone leaves the first open; 'b2' and then 'a1' completes the form,
  // so the order of answers is free.
  it.each<[what: string, data: SystemFormRadioData, taps: string[], goesOn: boolean]>([
    ['an answer ticked by the page does not count', { firstRadioData: question('a') }, [], false],
    ['the ticked answer counts once tapped', { firstRadioData: question('a') }, ['a1'], true],
    ['an answer that stands for nothing does not count', { firstRadioData: question('a') }, ['a-'], false],
    ['one of two answers', { firstRadioData: question('a'), secondRadioData: question('b') }, ['b2'], false],
    ['both answers', { firstRadioData: question('a'), secondRadioData: question('b') }, ['b2', 'a1'], true],
    ['without a first question the form is never complete', { thirdRadioData: question('c') }, ['c1'], false],
  ])('%s', (_what, data, taps, goesOn) => {
    const page = show(data);
    choose(page, ...taps);
    expect(page.enabledButtons()).toEqual(goesOn ? ['Continuer'] : []);
  });

  it('emits the latest answers, and stays complete when the record gains a question', () => {
    const page = show({ firstRadioData: question('a'), thirdRadioData: question('c') });
    const handedOver: RadioGroupChoices[] = [];
    page.component.primaryBtnClickedEvent.subscribe(choices => handedOver.push(choices));
    const changes: unknown[] = [];
    page.component.thirdRadioGroupChangeEvent.subscribe(value => changes.push(value));

    choose(page, 'a1', 'c1', 'c2');
    // This record has no first question and an unanswered second one, so a new check would fail.
    // The button stays enabled because completeness, once reached, is kept.
    page.set({ systemFormRadioData: { secondRadioData: question('b'), primaryButtonText: 'Suivant' } });
    expect(page.enabledButtons()).toEqual(['Suivant']);
    page.find('ion-footer ion-button')[0].click();
    // The later 'c2' has replaced 'c1' here, while the change event has reported both.
    expect(handedOver).toEqual([{ firstChoiceRadioGroup: 'a1', thirdChoiceRadioGroup: 'c2' }]);
    expect(changes).toEqual(['c1', 'c2']);
  });
});

import { TestTemplate } from '@testing/test-template';
import { TextAreaFormTemplateComponent } from './text-area-form-template-component';

describe('TextAreaFormTemplateComponent', () => {
  it('emits the text when the field loses the focus and when the header’s button is tapped', async () => {
    const page = new TestTemplate(TextAreaFormTemplateComponent, {
      textAreaFormData: { navbarDetailsData: { rightBtnText: 'Suivant' }, divider: 'Résumé' },
    });
    const reported: string[] = [];
    page.component.textAreaChangedEvent.subscribe(text => reported.push(`field: ${text}`));
    page.component.navRightBtnEvent.subscribe(text => reported.push(`header: ${text}`));
    const next = page.find('ion-buttons[slot=end] ion-button')[0];
    const field = await page.find<HTMLIonTextareaElement>('ion-textarea')[0].getInputElement();

    next.click();
    field.focus();
    field.value = 'Ma grossesse';
    field.dispatchEvent(new Event('input', { bubbles: true }));
    expect(reported).toEqual(['header: ']);
    field.dispatchEvent(new Event('change', { bubbles: true }));
    field.blur();
    next.click();
    expect(reported).toEqual(['header: ', 'field: Ma grossesse', 'header: Ma grossesse']);
    expect([field.rows, field.maxLength]).toEqual([15, 5000]);
  });
});

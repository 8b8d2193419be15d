/*
 * Checks the help template in three respects: item texts appear literally and unknown types are
 * dropped, the class of a section joins the one its pictogram already has, and a blank footer
 * label falls back to a default.
 */
import { TestTemplate } from '@testing/test-template';
import { HelpTemplateComponent } from './help-template-component';

describe('HelpTemplateComponent', () => {
  it('shows the texts of a form as they were written, and leaves out what it does not know', () => {
    // The key and the tags in these texts would change if they were translated or parsed as
    // markup. 'Video' matches no case and must leave nothing behind.
    const items = [
      { type: 'Text', value: 'SHARED.OK <b>1</b>' },
      { type: 'Video', value: 'film' },
      { type: 'Section', value: { label: 'Où ?', required: true, description: ['Ici', 'Là'], content: '<i>2</i>' } },
    ];
    const page = new TestTemplate(HelpTemplateComponent, { data: { items } });
    const texts = page.find('.items :is(h2, p)').map(({ textContent }) => textContent.trim());
    expect(texts).toEqual(['SHARED.OK <b>1</b>', 'Où ? *', 'Ici', 'Là', '<i>2</i>']);
  });

  it('adds the class of a section to its pictogram, which keeps the class that sizes it', () => {
    const items = [{ type: 'Section', value: { pictogram: 'tooth.svg', pictoClass: 'icon-blue' } }];
    const [picto] = new TestTemplate(HelpTemplateComponent, { data: { items } }).find('app-content-section app-picto');
    expect([...picto.classList].sort()).toEqual(['C04C', 'icon-blue']);
  });

  // The rows cover each path of `buttonText`: no label, a label of blanks only, and a label that
  // needs trimming.
  it.each([
    [undefined, []],
    ['', []],
    ['   ', ['SHARED.UNDERSTOOD']],
    [' SHARED.OK ', ['SHARED.OK']],
  ])('with the label "%s" has the buttons %j', (primaryFooterBtnText, buttons) => {
    const page = new TestTemplate(HelpTemplateComponent, { data: { items: [], primaryFooterBtnText } });
    expect(page.enabledButtons()).toEqual(buttons);
  });
});

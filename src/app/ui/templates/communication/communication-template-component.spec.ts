/*
 * Renders the communication template with no page, one page and two pages, and checks whether
 * button labels land in the sections or among the enabled buttons, and whether a spinner shows.
 */
import { TestTemplate } from '@testing/test-template';
import { CommunicationTemplateComponent } from './communication-template-component';

/**
 * The second button has a null label, so `page('A')` must add only 'A1' to the expected lists.
 */
const page = (name: string) => ({ title: name, buttons: [{ contentText: `${name}1` }, { contentText: null }] });

it.each([
  ['no page yet', [], [], ['OK'], 1],
  ['one page', [page('A')], [], ['A1', 'OK'], 0],
  ['two pages', [page('A'), page('B')], ['A1', 'B1'], ['OK'], 0],
])('CommunicationTemplateComponent with %s', (_what, pages, besideTexts, inFooter, spinners) => {
  const communicationData = { pages, primaryBottomBtnContent: 'OK' };
  const template = new TestTemplate(CommunicationTemplateComponent, { communicationData });
  expect(template.find('section ion-button').map(({ textContent }) => textContent.trim())).toEqual(besideTexts);
  expect(template.enabledButtons()).toEqual(inFooter);
  expect(template.find('ion-spinner')).toHaveLength(spinners);
});

/*
 * Checks that fields which format their value while it is typed cope with a keyboard that replaces
 * the whole word at each key. `compose` plays that keyboard, and the tests compare the finished
 * field with the grouped value.
 */
import type { Locator, Page } from '@playwright/test';
import { field } from '../../local/data/eforms/definition';
import { openDefinition } from '../eforms/steps';
import { expect, test } from '../support/app';
import { openRoute } from '../support/open-route';
import { tap } from '../support/screen';

/** Types like a phone keyboard that keeps the word open: with each key it inserts the whole word anew. */
async function compose(page: Page, box: Locator, word: string): Promise<void> {
  // Such a session speaks the Chrome DevTools protocol, so these tests need a Chromium browser.
  const keyboard = await page.context().newCDPSession(page);
  await box.fill('');
  await box.focus();
  // For "bce" the field receives "b", then "bc", then "bce", each in place of the one before.
  for (let end = 1; end <= word.length; end++) {
    const text = word.slice(0, end);
    await keyboard.send('Input.imeSetComposition', { text, selectionStart: end, selectionEnd: end });
    // The event does not tell which key it was, so a field that relies on key names learns nothing
    // here and must read its own value.
    await keyboard.send('Input.dispatchKeyEvent', { type: 'keyUp', key: 'Unidentified', windowsVirtualKeyCode: 229 });
  }
  // This commits the word and ends the composition.
  await keyboard.send('Input.insertText', { text: word });
}

const box = (page: Page, name: string) => page.getByRole('textbox', { name });

test('A keyboard that composes words writes an account number, its bank code and a phone number', async ({
  page,
  world,
}) => {
  await openRoute(page, world, '/personal-data/bank-accounts-details');
  await tap(page, /^BE68/);
  await compose(page, box(page, 'IBAN'), 'FR7630006000011234567890189');
  await expect(box(page, 'IBAN')).toHaveValue('FR76 3000 6000 0112 3456 7890 189');
  // Small letters go in, and capitals in groups of four, two and two come out.
  await compose(page, box(page, 'BIC'), 'bceelull');
  await expect(box(page, 'BIC')).toHaveValue('BCEE LU LL');

  await page.goto('/personal-data/details');
  await tap(page, /^Téléphone fixe/);
  await compose(page, box(page, 'Fixe'), '022345678');
  await expect(box(page, 'Fixe')).toHaveValue('022 34 56 78');
});

test('It writes a day in a form, and a national number', async ({ page, world }) => {
  await openDefinition(page, world, field('datetime', 'day', 'Jour'));
  await compose(page, box(page, 'Jour'), '15052024');
  await expect(box(page, 'Jour')).toHaveValue('15/05/2024');

  await page.goto('/password-login');
  await compose(page, box(page, 'Numéro national'), '85031500293');
  await expect(box(page, 'Numéro national')).toHaveValue('85.03.15-002.93');
});

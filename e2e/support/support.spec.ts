/*
 * Tries out the test helpers themselves: signing in with and without a phone, holding back an
 * answer, and noticing faults and unreadable text. The last two tests spoil a running page on
 * purpose by adding markup to its content, then expect the helpers to name each spoiled part.
 */
import type { Page } from '@playwright/test';
import { JEAN } from '../../local/national-numbers';
import { expectFitsWithLargeText } from './accessibility';
import { expect, test } from './app';
import { openRoute } from './open-route';

const append = (page: Page, html: string) =>
  page.locator('ion-content').evaluate((content, markup) => content.insertAdjacentHTML('beforeend', markup), html);

test.describe('openRoute signs a member in', () => {
  test('in a browser', async ({ page, world }) => {
    await openRoute(page, world, '/home', { niss: JEAN });
    await expect(page.getByText('Jean Lambert')).toBeVisible();
    await expect(page.getByText('Contacter Velora')).toBeVisible();
  });

  test('on a phone', async ({ page, phone, world }) => {
    await openRoute(page, world, '/home', { phone });
    await expect(page.getByText("Léa n'est plus en ordre")).toBeVisible();
  });
});

test('a held request is answered only when the test releases it', async ({ page, world }) => {
  // The hold comes before the page opens, or the answer could arrive before the test has seen the
  // waiting state.
  const tiles = await world.hold({ match: 'hometiles' });
  await openRoute(page, world, '/home');
  await tiles.arrived();
  await expect(page.getByText('En cours de traitement...')).toBeVisible();
  await expect(page.getByText("Léa n'est plus en ordre")).toBeHidden();
  await tiles.release();
  await expect(page.getByText("Léa n'est plus en ordre")).toBeVisible();
});

test('uncaught errors, blocked scripts and translation keys are noticed', async ({ page, faults }) => {
  // The router calls this inside Angular's zone, so the root screen catches the error and only logs it.
  await page.addInitScript(() => {
    const replaceState = history.replaceState.bind(history);
    history.replaceState = (...values) => {
      // Nothing handles this rejection, so it surfaces as an uncaught error, while the navigation
      // itself has already gone through.
      replaceState(...values);
      void Promise.reject(new Error('inside Angular'));
    };
  });
  await page.goto('/password-login');
  await append(page, '<p>ANNE.DUPONT@VELORA.EXAMPLE</p><p>Pour SHARED.NO-SUCH-TEXT</p><img src="" onerror="alert()">');
  // Thrown from a timer, the error belongs to the page. Thrown directly, it would reject
  // `evaluate` and end the test.
  await page.evaluate(() => void setTimeout(() => JSON.parse('outside Angular')));

  // Faults can come in any order, hence the sorting. The e-mail address in capitals is missing
  // from the list because it must not pass for a translation key.
  await expect
    .poll(async () => (await faults.unexpected()).sort())
    .toEqual([
      'Content security policy: script-src-attr blocked inline',
      'Translation key shown as text: SHARED.NO-SUCH-TEXT',
      expect.stringMatching(/^Uncaught error: AppComponent.*inside Angular/),
      expect.stringMatching(/^Uncaught error: SyntaxError/),
    ]);
  faults.allow(/./);
});

test('a text that cannot be read on a small screen is noticed', async ({ page, world }) => {
  await openRoute(page, world, '/app-settings/settings');
  await expect(page.getByRole('heading', { name: 'Paramètres' })).toBeVisible();
  // The page has to pass unspoiled first, so that the later failure can only come from the added
  // paragraphs.
  await expectFitsWithLargeText(page);

  await append(page, '<p style="white-space: nowrap">Une ligne longue comme le bras qui ne se replie jamais</p>');
  await append(page, '<p class="C05AA" style="width: 3rem">Remboursement</p>');
  await append(page, '<p style="color: #fff; background: #fff">Suivant</p>');
  await expect(expectFitsWithLargeText(page)).rejects.toThrow(
    /runs out: Une ligne longue comme le bras qui ne se replie jamais.*broken: Remboursement.*invisible: Suivant/s,
  );
});

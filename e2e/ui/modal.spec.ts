import type { Page } from '@playwright/test';
import { expect, test } from '../support/app';
import { expectNoModal, pathOf, press } from '../support/screen';

/** The page of the gallery that opens steps and shows their answers; each step can do all that a step can do. */
const STEPS = '/gallery/modal-steps';

const title = (page: Page, name: string) => page.getByRole('heading', { name, exact: true });
const answer = (page: Page) => page.getByRole('status');

async function open(page: Page, button = 'Ouvrir une étape'): Promise<void> {
  await page.goto(STEPS);
  await press(page, button);
  await expect(title(page, 'Étape A')).toBeVisible();
}

test.describe('Modal steps', () => {
  test('stack up, and each goes back to the one below', async ({ page }) => {
    await open(page);
    await press(page, 'Étape suivante');
    await expect(title(page, 'Étape A+')).toBeFocused();
    // The keyboard stays in the upper step, and comes round to its first button again.
    for (let stops = 0; stops < 12; stops++) {
      await page.keyboard.press('Tab');
      await expect(page.locator('ion-modal:focus-within')).toBeVisible();
    }
    await press(page, 'Répondre');
    await expect(title(page, 'Étape A')).toBeVisible();
    await press(page, 'Répondre');
    await expect(answer(page)).toHaveText('réponse de A');
    await expectNoModal(page);
  });

  test('close all at once', async ({ page }) => {
    await open(page);
    await press(page, 'Étape suivante');
    await press(page, 'Tout fermer');
    await expect(answer(page)).toHaveText('tout fermé');
  });

  test('open while the earlier ones close', async ({ page }) => {
    await open(page);
    await press(page, 'Étape suivante');
    await press(page, 'Tout fermer, puis une autre étape');
    await expect(title(page, 'Étape autre')).toBeVisible();
    await press(page, 'Répondre');
    await expect(answer(page)).toHaveText('pas de réponse');
    await expectNoModal(page);
  });

  test('can be pages with a route of their own', async ({ page }) => {
    await open(page);
    // A double tap opens the step only once.
    await page.getByRole('button', { name: 'Une page comme étape' }).dblclick();
    await expect(title(page, 'Étape page')).toBeVisible();
    expect(pathOf(page)).toBe(STEPS);
    await press(page, 'Répondre');
    await press(page, 'Répondre');
    await expect(answer(page)).toHaveText('réponse de A');
  });

  test('close without an answer when the page changes', async ({ page }) => {
    await open(page);
    await press(page, 'Changer de page');
    await expect(page).toHaveURL(/modal-steps\/page$/);
    await expectNoModal(page);
    await page.goBack();
    await expect(answer(page)).toHaveText('pas de réponse');
  });

  test("go back one by one with the phone's own back button", async ({ page, phone }) => {
    await open(page);
    await press(page, 'Étape suivante');
    await expect(title(page, 'Étape A+')).toBeVisible();
    await phone.pressBack();
    await expect(title(page, 'Étape A')).toBeVisible();
    await phone.pressBack();
    await expect(answer(page)).toHaveText('pas de réponse');
    await expect(page).toHaveURL(STEPS);
  });

  test('in a sheet keep their buttons visible, and close when it is dragged down', async ({ page }) => {
    await open(page, 'Ouvrir une feuille');
    await expect(page.getByRole('button', { name: 'Répondre', exact: true })).toBeInViewport({ ratio: 1 });
    const { x, y, width } = (await title(page, 'Étape A').boundingBox())!;
    await page.mouse.move(x + width / 2, y);
    await page.mouse.down();
    await page.mouse.move(x + width / 2, y + 550, { steps: 10 });
    await page.mouse.up();
    await expect(answer(page)).toHaveText('pas de réponse');
  });
});

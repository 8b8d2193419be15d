import type { Locator } from '@playwright/test';
import { PORTAL } from '../support/absence';
import { expectFitsWithLargeText } from '../support/accessibility';
import { expect, test } from '../support/app';
import { openRoute } from '../support/open-route';
import { expectRoute, modal, screen } from '../support/screen';

const INSETS = { top: 47, bottom: 34 };

test('a page and a modal step keep clear of the notch, by its height and no more', async ({ page, phone, world }) => {
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setSafeAreaInsetsOverride', { insets: INSETS });
  const topOfHeader = async (within: Locator) => (await within.locator('.toolbar-container').boundingBox())?.y;

  await openRoute(page, world, '/refunds/refunds-list', { phone });
  const list = screen(page, 'refunds-list');
  await expect.poll(() => topOfHeader(list)).toBe(INSETS.top);
  const { y, height } = (await list.boundingBox())!;
  expect(y + height).toBe(page.viewportSize()!.height - INSETS.bottom);

  await phone.openLink(`${PORTAL}error`);
  await expect.poll(() => topOfHeader(modal(page))).toBe(INSETS.top);
});

test('a phone on its side keeps a page clear of the notch and of the buttons', async ({ page, world }) => {
  await page.setViewportSize({ width: 844, height: 390 });
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setSafeAreaInsetsOverride', { insets: { left: 47, right: 48 } });

  await openRoute(page, world, '/refunds/refunds-list');
  await expect.poll(() => screen(page, 'refunds-list').boundingBox()).toMatchObject({ x: 47, width: 844 - 47 - 48 });
});

test.describe('An iPhone', () => {
  // Ionic recognises the phone by this, and then draws in its style.
  test.use({ userAgent: 'Mozilla/5.0 (iPhone)' });

  test('shows the buttons of a date sheet whole, also the smallest one', async ({ page }) => {
    await page.setViewportSize({ width: 320, height: 568 });
    const session = await page.context().newCDPSession(page);
    await session.send('Emulation.setSafeAreaInsetsOverride', { insets: INSETS });
    await page.goto('/gallery/choices');
    await page.getByRole('button', { name: /^Date de début/ }).click();
    await expect(page.getByRole('button', { name: 'Confirmer' })).toBeInViewport({ ratio: 1 });
  });

  test('shows the button of a list of choices whole, also the smallest one', async ({ page, world }) => {
    await page.setViewportSize({ width: 320, height: 568 });
    await openRoute(page, world, '/i-cas/velora-agencies');
    await page.getByRole('button', { name: 'Agences Velora' }).click();
    await expect(page.getByRole('button', { name: 'Appliquer les filtres' })).toBeInViewport({ ratio: 1 });
  });

  test('has room for a title beside the main action, also with very large text', async ({ page, world }) => {
    await openRoute(page, world, '/contact-information');
    await expect(page.getByRole('button', { name: 'Valider' })).toBeVisible();
    await expectFitsWithLargeText(page);
  });

  test('shows the ground of a page behind its clock and its home bar, and darkens it under a layer', async ({
    page,
    world,
  }) => {
    const session = await page.context().newCDPSession(page);
    await session.send('Emulation.setSafeAreaInsetsOverride', { insets: INSETS });
    const colourAt = async (y: number) =>
      (await page.screenshot({ clip: { x: 2, y, width: 1, height: 1 } })).toString('base64');
    const expectNoSeam = (y: number) =>
      expect.poll(async () => (await colourAt(y - 2)) === (await colourAt(y + 2)), `no seam at ${y}`).toBe(true);
    const bottom = page.viewportSize()!.height - INSETS.bottom;

    await openRoute(page, world, '/home');
    await expect(page.getByText('Mes documents')).toBeVisible();
    await expectNoSeam(INSETS.top);
    await page.goto('/i-cas/velora-agencies');
    await expect(page.getByText('Agence Namur')).toBeVisible();
    await expectNoSeam(bottom);

    const expectDarkenedBy = async (button: string) => {
      const brightColour = await colourAt(2);
      await page.getByRole('button', { name: button }).click();
      await expect.poll(() => colourAt(2)).not.toBe(brightColour);
      await expectNoSeam(INSETS.top);
      await expectNoSeam(bottom);
    };
    await expectDarkenedBy('Agences Velora');
    await page.goto('/gallery/notices');
    await expectDarkenedBy('Ouvrir une alerte');
  });

  test('keeps its clock readable while a modal step is open', async ({ page, iphone, world }) => {
    await openRoute(page, world, '/refunds/refunds-list', { phone: iphone });
    await expectRoute(page, '/refunds/refunds-list', /Mes remboursements/);
    await iphone.openLink(`${PORTAL}error`);
    await expect(modal(page).getByRole('button', { name: 'OK' })).toBeInViewport();
    await expect(page.locator('body')).toHaveCSS('background-color', 'rgb(230, 224, 219)');
  });
});

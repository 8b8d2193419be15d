import type { Locator } from '@playwright/test';
import { PORTAL } from '../support/absence';
import { expect, test } from '../support/app';
import { openRoute } from '../support/open-route';
import { modal, screen } from '../support/screen';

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

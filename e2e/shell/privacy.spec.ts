import type { Page } from '@playwright/test';
import { expect, test } from '../support/app';
import type { Phone } from '../support/phone';
import { rememberMember, signIn, typePin } from '../support/sign-in';

/** A container that acts on its own, as real ones do: it sets a cookie and keeps a timer running. */
const CONTAINER = `
  document.cookie = 'visitor=1; path=/';
  setInterval(() => (top.beats = (top.beats ?? 0) + 1), 10);`;

test('neither the tag manager nor a cookie outlives the sign-off', async ({ page, phone, world }) => {
  await page.route('**/gtm.js?id=GTM-LOCAL', route =>
    route.fulfill({ contentType: 'text/javascript', body: CONTAINER }),
  );
  await rememberMember(phone, world, { entries: { analytics: 'SEND_ANALYTICS' } });
  await page.goto('/unlock');
  await typePin(page);
  await expect(page).toHaveURL(/\/home$/);
  await page.waitForFunction('window.beats > 0');
  expect(await page.evaluate('document.cookie')).toBe('visitor=1');

  await phone.openLink(`velora://portal.velora.example/fr/qrlogin/${btoa('{"niss":"1","password":"wrong"}')}`);
  await expect(page).toHaveURL(/its-me-login$/);
  await expect.poll(() => page.evaluate('document.cookie')).toBe('');
  // Timers fire in order, so a container that still ran would beat before this one ends.
  const beats = 'new Promise(done => { window.beats = 0; setTimeout(() => done(window.beats), 50); })';
  expect(await page.evaluate(beats)).toBe(0);
});

/** Signs off with these files on the phone, beside one that is none of the member's. */
async function expectRemovedAtSignOff(page: Page, phone: Phone, copies: string[]): Promise<void> {
  const other = 'TEMPORARY/WebView/index';
  for (const path of [...copies, other]) {
    phone.files.set(path, Buffer.from('content'));
  }
  await page.getByRole('button', { name: 'Paramètres' }).click();
  await page.getByRole('button', { name: 'Se déconnecter' }).click();
  await page.getByRole('button', { name: 'Oui' }).click();
  await expect.poll(() => [...phone.files.keys()]).toEqual([other]);
}

test("signing off removes the camera plugin's copies of photographed documents", async ({ page, phone, world }) => {
  await signIn(page, phone, world);
  await expectRemovedAtSignOff(page, phone, ['EXTERNAL/Pictures/JPEG_1.jpg', 'TEMPORARY/1000042.1767.jpeg']);
});

test("on an iPhone it also removes the file chooser's copies", async ({ page, iphone, world }) => {
  await signIn(page, iphone, world);
  await expectRemovedAtSignOff(page, iphone, ['TEMPORARY/photo-1.jpg', 'TEMPORARY/velora-Inbox/1/Facture.PDF']);
});

import type { Page } from '@playwright/test';
import { MARC, SOPHIE } from '../../local/national-numbers';
import { tapNotification } from '../support/absence';
import { expectUsableByAll } from '../support/accessibility';
import { expect, test } from '../support/app';
import type { Phone } from '../support/phone';
import { expectNoModal, expectRoute, press } from '../support/screen';
import { goWithoutReload, rememberMember, signIn, storedOn, typePin } from '../support/sign-in';

const row = (page: Page, name: string) => page.getByRole('button', { name: new RegExp(`^${name}`) });
const isDark = (page: Page) => expect(page.locator('body')).toHaveClass(/\bdark\b/);

async function openSettings(page: Page): Promise<void> {
  await press(page, 'Paramètres');
  await expect(page).toHaveURL(/\/app-settings\/settings$/);
}

test('an appearance is kept after a restart', async ({ page, phone, world }) => {
  await signIn(page, phone, world);
  await openSettings(page);
  await expect(row(page, 'Apparence')).toContainText('Clair');
  await row(page, 'Apparence').click();
  await page.getByText('Toujours sombre').click();
  await isDark(page);
  await page.goBack();
  await expect(row(page, 'Apparence')).toContainText('Sombre');
  await expectUsableByAll(page);

  await phone.restart();
  await isDark(page);
  await page.goto('/unlock');
  await typePin(page);
  await expect(page).toHaveURL(/\/home$/);
  await goWithoutReload(page, '/app-settings/appearance');
  await expect(page.getByRole('radio', { name: 'Toujours sombre' })).toBeChecked();
  await expectUsableByAll(page);
});

for (const [what, device, styles] of [
  ['an iPhone', { platform: 'ios' }, ['DARK']],
  ['an Android phone', { platform: 'android', androidSDKVersion: 29, webViewVersion: '140.0.1' }, ['DARK']],
  ['an older web view', { platform: 'android', androidSDKVersion: 35, webViewVersion: '139.0.1' }, ['DEFAULT']],
] as const) {
  test(`the system bars follow a dark appearance only where they lie on the page: ${what}`, async ({
    page,
    phone,
    world,
  }) => {
    phone.on('Device', 'getInfo', () => device);
    await rememberMember(phone, world, { entries: { darkMode: 'DARK' } });
    await page.goto('/unlock');
    await typePin(page);
    await expect(page).toHaveURL(/\/home$/);
    expect([...new Set(phone.callsOf('SystemBars', 'setStyle').map(({ style }) => style))]).toEqual(styles);
  });
}

test("push switched off in the phone's settings is seen in the app", async ({ page, phone, world }) => {
  phone.pushPermission = 'granted';
  await signIn(page, phone, world);
  await openSettings(page);
  await row(page, 'Notifications').click();
  const permission = row(page, 'Recevoir les notifications push');
  await expect(permission).toContainText('Activé');
  await expectUsableByAll(page);

  await permission.click();
  await expect.poll(() => phone.callsOf('NativeSettings', 'open')).toHaveLength(1);
  await phone.pause();
  phone.pushPermission = 'denied';
  await phone.resume();
  await expect(permission).toContainText('Désactivé');
});

test('the notification settings leave a flow that is opened above them alone', async ({ page, phone, world }) => {
  await signIn(page, phone, world, SOPHIE);
  await openSettings(page);
  await row(page, 'Notifications').click();
  await expectRoute(page, '/app-settings/notifications');
  await tapNotification(phone, 'redirect/hospitalization-declaration/in-case-of-illness-or-accident');
  await row(page, 'Déclarer une hospitalisation').click();
  await page.getByRole('button', { name: 'Paul Vasseur' }).click();
  await expectRoute(page, '/contact-information');
  await phone.pause();
  await phone.resume();
  await press(page, 'Valider');
  await expectRoute(page, '/hospitalization-declaration/hospitalization-informations');
});

test('signing off asks for confirmation, and succeeds even if the gateway fails', async ({ page, phone, world }) => {
  await signIn(page, phone, world);
  await openSettings(page);
  await press(page, 'Se déconnecter');
  await expect(page.getByRole('heading', { name: 'Se déconnecter' })).toBeVisible();
  await expectUsableByAll(page);
  await press(page, 'Non');
  await expectNoModal(page);
  await expect(page).toHaveURL(/\/app-settings\/settings$/);
  expect(storedOn(phone, 'pinCode')).toBeTruthy();

  await world.answer({ match: 'DELETE', status: 500 });
  await press(page, 'Se déconnecter');
  await press(page, 'Oui');
  await expect(page).toHaveURL(/\/its-me-login$/);
  expect([...phone.keyStore.keys()]).toEqual([]);
});

test.describe('The technical page', () => {
  const version = (page: Page) => page.getByRole('button', { name: 'ACC version - 7.2.0' });
  const copied = (phone: Phone) => phone.callsOf('Clipboard', 'write').map(({ string }) => string);

  test.beforeEach(async ({ page, phone, world }) => {
    await page.clock.install();
    phone.pushAnswer = 'denied';
    await signIn(page, phone, world);
    await openSettings(page);
    await version(page).click({ clickCount: 9 });
    await expect(page).toHaveURL(/\/settings$/);
    await version(page).click();
    await expect(page).toHaveURL(/\/technical$/);
  });

  test('copies what identifies the phone, once the member agrees', async ({ page, phone }) => {
    await press(page, 'Identifiant du smartphone');
    await press(page, 'Annuler');
    await expect(page.locator('ion-alert')).toHaveCount(0);
    for (const name of ['Identifiant du smartphone', 'Jeton des notifications push']) {
      await press(page, name);
      await press(page, 'Confirmer');
      await expect(page.locator('ion-alert')).toHaveCount(0);
    }
    expect(copied(phone)).toEqual(['phone-1', 'NO_TOKEN_SAVED']);
    await expectUsableByAll(page);
  });

  test('has a hidden animation, which ends on a tap or by itself', async ({ page }) => {
    const start = page.getByRole('button', { name: 'SW Mode' });
    const animation = page.locator('app-sw-mode');
    await start.click();
    await animation.click();
    await expect(animation).toHaveCount(0);
    await start.click();
    await expect(start).toHaveCount(0);
    await page.clock.fastForward(71_500);
    await expect(start).toBeVisible();
  });
});

test('an adult dependant decides whether the titular sees their data', async ({ page, phone, world }) => {
  await signIn(page, phone, world, MARC);
  await goWithoutReload(page, '/consent');
  await expect(page.getByRole('heading', { name: 'Vous partagez vos données de santé avec Anne' })).toBeVisible();
  await expectUsableByAll(page);
  await page.clock.setFixedTime(new Date('2026-01-31T10:00'));
  await press(page, 'Ne plus partager mes données');
  await expect(page.getByRole('heading', { name: 'Vous ne partagez plus vos données santé avec Anne' })).toBeVisible();
  await expect(page.getByText('Dès le 01/02/2026')).toBeVisible();
  await expectUsableByAll(page);

  await press(page, "J'ai changé d'avis");
  await press(page, 'Continuer à partager mes données');
  await expect(page.getByRole('heading', { name: 'Vous partagez vos données santé avec Anne' })).toBeVisible();
  await press(page, "C'est compris !");
  await expect(page).toHaveURL(/\/home$/);
});

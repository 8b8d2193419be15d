import type { Page } from '@playwright/test';
import { ANNE, JEAN, SOPHIE } from '../../local/national-numbers';
import { PORTAL, lock, tapNotification } from '../support/absence';
import { expect, test } from '../support/app';
import type { Phone } from '../support/phone';
import { expectNoModal, expectRoute, modal, pathOf, press, tap } from '../support/screen';
import { signIn, typePin } from '../support/sign-in';

test('a link that this version does not know offers to update the app', async ({ page, phone, world }) => {
  await signIn(page, phone, world);
  for (const link of ['holiday-offers', 'redirect/unlock', 'redirect/nowhere']) {
    await tapNotification(phone, link);
    await expect(page.getByRole('heading', { name: 'Information inaccessible' })).toBeVisible();
    await page.getByRole('button', { name: 'Plus tard' }).click();
    await expect(page.getByRole('heading', { name: 'Information inaccessible' })).toBeHidden();
  }
  expect(pathOf(page)).toBe('/home');
});

test('a notification opens neither somebody else’s file nor a locked app', async ({ page, phone, world }) => {
  await signIn(page, phone, world, SOPHIE);
  await tapNotification(phone, `PaymentsStatus/Refund/MTIzIGE=/${JEAN}`);
  await tapNotification(phone, 'urgentCommunication');
  await expect.poll(() => pathOf(page)).toBe('/urgent-communication');

  await phone.restart();
  await page.goto('/unlock');
  await tapNotification(phone, 'urgentCommunication');
  // The pad still takes a code, so the link has not replaced it. It has waited for the right one.
  await typePin(page, '0000');
  await expect(page.getByText('Mauvais code.')).toBeVisible();
  expect(pathOf(page)).toBe('/unlock');
  await press(page, 'OK');
  await typePin(page);
  await expectRoute(page, '/urgent-communication');
});

test('a notification tapped in the open app shows its page at once, as an iPhone reports no return then', async ({
  page,
  phone,
  world,
}) => {
  await page.clock.install();
  await signIn(page, phone, world);
  await expect(page.getByText("Léa n'est plus en ordre")).toBeVisible();
  await phone.tapNotification(`${PORTAL}redirect/home`);
  await tap(page, 'Paramètres');
  await phone.tapNotification(`${PORTAL}redirect/refunds/refunds-list`);
  await expectRoute(page, '/refunds/refunds-list');
  // Home was open already, and has not loaded its cards again.
  expect(await world.requests(/hometiles/)).toHaveLength(1);

  await lock(page, phone);
  await typePin(page);
  await expectRoute(page, '/refunds/refunds-list');
  await phone.tapNotification(`${PORTAL}redirect/home`);
  await expectRoute(page, '/home');

  await tap(page, 'Paramètres');
  await tap(page, 'Se déconnecter');
  await expect(modal(page)).toBeVisible();
  await phone.tapNotification(`${PORTAL}medicalglobalreport-ended/${ANNE}`);
  await phone.tapNotification(`${PORTAL}medicalglobalreport-ended/${ANNE}`);
  await expectRoute(page, '/personal-data/dmg/dmg-details');
  await expectNoModal(page);
  await press(page, 'Retour');
  await expectRoute(page, '/app-settings/settings');
});

for (const [answer, pushToken, enabled] of [
  ['granted', 'push-token-1', true],
  ['denied', '', false],
] as const) {
  test(`the gateway is told that notifications are ${answer}`, async ({ page, phone, world }) => {
    phone.pushAnswer = answer;
    await signIn(page, phone, world);
    await phone.pause();
    await phone.resume();
    await expect.poll(() => world.requests(/POST .*pushnotification$/)).toHaveLength(1);
    const [{ body }] = await world.requests(/POST .*pushnotification$/);
    expect(body).toMatchObject({
      pushNotification: {
        guid: phone.identifier,
        deviceName: 'Test phone',
        pushToken,
        pushNotificationTypes: {
          pushNotificationType: [1, 2, 4].map(notificationTypeId => ({ notificationTypeId, enabled })),
        },
      },
    });
    expect(phone.callsOf('PushNotifications', 'requestPermissions')).toHaveLength(1);
  });
}

for (const [password, address] of [
  ['velora', /create-pin-code$/],
  ['wrong', /its-me-login$/],
] as const) {
  test(`a test login with the password "${password}" leaves no page of the former member`, async ({
    page,
    phone,
    world,
  }) => {
    await signIn(page, phone, world);
    await expect(page.locator('app-home')).toBeVisible();
    await phone.openLink(`velora://portal.velora.example/fr/qrlogin/${btoa(JSON.stringify({ niss: JEAN, password }))}`);
    await expect.poll(() => world.requests(/POST .*keloaccounts/)).toHaveLength(1);
    await expect(page).toHaveURL(address);
    await expect(page.locator('app-home')).toHaveCount(0);
  });
}

test.describe('While the splash screen is shown', () => {
  let visited: string[];

  test.beforeEach(async ({ page }) => {
    await page.clock.install();
    visited = [];
    page.on('framenavigated', () => visited.push(pathOf(page)));
  });

  /** Lets the splash screen's five seconds run out before the gateway answers. */
  async function outlastSplashScreen(page: Page, held: { arrived(): Promise<void> }): Promise<void> {
    await held.arrived();
    await page.clock.fastForward(6000);
  }

  /** The phone closes the app while the member is in itsme, and the return link starts it again. */
  async function returnFromItsme(page: Page, phone: Phone): Promise<void> {
    await page.goto('/its-me-login');
    await page.getByRole('button', { name: "S'identifier avec itsme" }).click();
    await expect.poll(() => phone.callsOf('AppLauncher', 'openUrl')).toHaveLength(1);
    const itsme = await (await fetch(phone.callsOf('AppLauncher', 'openUrl')[0]['url'] as string)).text();
    const link = /href="([^"]+)">Confirmer/.exec(itsme)![1].replaceAll('&#38;', '&');
    await phone.restart();
    visited = [];
    await phone.openLink(link);
  }

  test('a return from itsme leads on to the PIN by itself', async ({ page, phone, world }) => {
    const held = await world.hold({ match: 'itsmeaccounts' });
    await returnFromItsme(page, phone);
    await outlastSplashScreen(page, held);
    await held.release();
    await expect(page).toHaveURL(/create-pin-code$/);
    expect(visited).not.toContain('/its-me-login');
  });

  test('a refusal is explained over the sign-in screen', async ({ page, phone, world }) => {
    await world.answer({ match: 'itsmeaccounts', code: 'BLOCKED-KELO-ACCOUNT' });
    await returnFromItsme(page, phone);
    await expect(page).toHaveURL(/its-me-login$/);
    await page.clock.runFor(2000);
    await expect(page.getByRole('heading', { name: 'Connexion impossible' })).toBeVisible();
    await page.getByRole('button', { name: 'OK' }).click();
    await expect(page.getByRole('button', { name: "S'identifier avec itsme" })).toBeVisible();
  });

  test('after a failed test login the splash screen chooses the next page', async ({ page, phone, world }) => {
    await page.goto('/');
    const held = await world.hold({ match: 'POST .*keloaccounts', code: 'BAD_CREDENTIALS' });
    const payload = btoa(JSON.stringify({ niss: ANNE, password: 'wrong' }));
    await phone.openLink(`velora://portal.velora.example/fr/qrlogin/${payload}`);
    await outlastSplashScreen(page, held);
    expect(pathOf(page)).toBe('/splash');
    await held.release();
    await expect(page).toHaveURL(/its-me-login$/);
  });
});

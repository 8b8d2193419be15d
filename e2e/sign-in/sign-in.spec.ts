import type { Page } from '@playwright/test';
import { ANNE, EMMA } from '../../local/national-numbers';
import { expectUsableByAll } from '../support/accessibility';
import { expect, test } from '../support/app';
import type { Phone } from '../support/phone';
import { tapTwice, withoutTimePassing } from '../support/quick-taps';
import { expectNoModal, expectRoute, press } from '../support/screen';
import {
  PIN,
  accessCode,
  confirmIdentity,
  rememberMember,
  signIn,
  signInWithPassword,
  storedOn,
  typePin,
} from '../support/sign-in';

/** The screen that follows every first sign-in on a phone. */
const PRIVACY_QUESTION = /\/onboarding\/analytics$/;

/** Both logos are in the page; the theme shows one. */
const logo = (page: Page) => page.getByAltText('logo velora').filter({ visible: true });

test.describe('Signing in on a phone', () => {
  test('for the first time, with itsme, until the PIN is made', async ({ page, phone }) => {
    await page.goto('/its-me-login');
    // Before itsme opens, the app asks whether it can be reached: a member in a hurry taps again meanwhile.
    await tapTwice(page.getByRole('button', { name: "S'identifier avec itsme" }));
    await expect.poll(() => phone.callsOf('AppLauncher', 'openUrl')).not.toHaveLength(0);
    await confirmIdentity(page, phone, phone.callsOf('AppLauncher', 'openUrl')[0]['url']);

    await expect(page).toHaveURL(/\/create-pin-code$/);
    expect(phone.callsOf('AppLauncher', 'openUrl')).toHaveLength(1);
    await typePin(page);
    await expect(page.getByRole('heading', { name: 'Confirmez votre code' })).toBeVisible();
    await typePin(page);
    await expect(page).toHaveURL(PRIVACY_QUESTION);
    expect(storedOn(phone, 'refreshToken')).toBeTruthy();
  });

  test('is refused by a phone that can store nothing, before the member goes to itsme', async ({ page, phone }) => {
    phone.refuseToStore();
    await page.goto('/its-me-login');
    for (const button of ["S'identifier avec itsme", 'Se connecter']) {
      await press(page, button);
      await expect(page.getByRole('heading', { name: 'Une erreur est survenue' })).toBeVisible();
      await press(page, 'OK');
      await expectNoModal(page);
    }
    expect([...phone.callsOf('AppLauncher', 'openUrl'), ...phone.callsOf('Browser', 'open')]).toEqual([]);
  });

  test('with the federal service', async ({ page, phone }) => {
    await page.goto('/its-me-login');
    await page.getByRole('button', { name: 'Se connecter' }).click();
    await expect.poll(() => phone.callsOf('Browser', 'open')).toHaveLength(1);
    await confirmIdentity(page, phone, phone.callsOf('Browser', 'open')[0]['url']);
    await expect(page).toHaveURL(PRIVACY_QUESTION);
    expect(storedOn(phone, 'refreshToken')).toBeTruthy();
  });

  test('forgets whoever was signed in before', async ({ page, phone, world }) => {
    await signIn(page, phone, world);
    await page.goto('/its-me-login');
    await expect.poll(() => [...phone.keyStore.keys()]).toEqual([]);
    await expect.poll(() => page.evaluate(() => sessionStorage.length)).toBe(0);
  });

  test('ten quick taps on the logo, and no fewer, open the password screen', async ({ page, phone }) => {
    await page.clock.install();
    await page.goto('/its-me-login');
    await logo(page).click({ trial: true });
    await withoutTimePassing(page, async () => {
      await logo(page).click({ clickCount: 9 });
      await page.clock.runFor(600);
      await logo(page).click({ clickCount: 9 });
      await page.clock.runFor(400);
      await expect(page).toHaveURL(/\/its-me-login$/);
      await logo(page).click();
    });
    await expect(page).toHaveURL(/\/password-login$/);

    await signInWithPassword(page);
    await expect(page).toHaveURL(/\/create-pin-code$/);
    // Going back to a filled-in page would let another member sign in over this one.
    await expect(page.locator('ion-router-outlet > .ion-page')).toHaveCount(1);
    expect(storedOn(phone, 'refreshToken')).toBeUndefined();
  });
});

test.describe('Signing in with a password', () => {
  test('the browser’s back button on home does not sign the member off', async ({ page }) => {
    await page.goto('/local/telemetry');
    await signInWithPassword(page);
    await expect(page).toHaveURL(/\/home$/);
    await page.goBack();
    await expect(page).toHaveURL(/\/local\/telemetry$/);
    await page.goForward();
    await expect(page.getByRole('button', { name: /^Ma famille et moi/ })).toBeVisible();
  });

  test('opens the home page in a browser', async ({ page, world }) => {
    await signInWithPassword(page);
    await expect(page).toHaveURL(/\/home$/);
    const [{ body }] = await world.requests(/^POST .*keloaccounts\/85031500293\/token/);
    expect(body).toMatchObject({ userId: ANNE, pwd: 'velora' });
  });

  test('leads a new member from the terms to the first questions, without a PIN', async ({ page }) => {
    await signInWithPassword(page, EMMA);
    await press(page, 'Accepter');
    await expectRoute(page, '/onboarding/welcome');
  });

  test('lasts when the browser has put the tab to sleep', async ({ page, world }) => {
    await signInWithPassword(page);
    await expectRoute(page, '/home');
    await page.evaluate(() => ['resume', 'visibilitychange'].forEach(name => document.dispatchEvent(new Event(name))));
    await press(page, 'Paramètres');
    await press(page, 'Retour');
    await expectRoute(page, '/home', /Mes documents/);
    expect(await world.requests(/^DELETE/)).toEqual([]);
  });

  test('is where the itsme button leads in a browser, after a sign-off and an expired sign-in', async ({
    page,
    world,
  }) => {
    await signInWithPassword(page);
    await press(page, 'Paramètres');
    for (const openPasswordPage of [
      () => press(page, "S'identifier avec itsme"),
      () => logo(page).click({ clickCount: 10 }),
    ]) {
      await press(page, 'Se déconnecter');
      await press(page, 'Oui');
      await expectRoute(page, '/its-me-login');
      await openPasswordPage();
      await expectRoute(page, '/password-login');
      // Opening the sign-in page again would sign off whoever has signed in since.
      await page.goBack();
      await expectRoute(page, '/app-settings/settings');
    }

    await world.answer({ match: 'hometiles', code: 'INV_TOKEN' });
    await signInWithPassword(page);
    await expectRoute(page, '/its-me-login');
    await press(page, 'OK');
    await press(page, "S'identifier avec itsme");
    await expectRoute(page, '/password-login');
  });

  test('says under each field what is wrong with it, until the member comes back to it', async ({ page, world }) => {
    await page.goto('/password-login');
    const [niss, password, code] = ['Numéro national', 'Mot de passe', 'Code de sécurité'].map(label =>
      page.getByLabel(label),
    );
    const ok = page.getByRole('button', { name: 'OK' });
    const errors = page.getByRole('alert');

    await niss.pressSequentially('85031500294');
    await expect(niss).toHaveValue('85.03.15-002.94');
    await password.fill('velora');
    await expect(errors).toHaveText(['Le numéro de registre national est invalide']);
    await code.fill(accessCode().slice(0, 12));
    await expect(ok).toBeDisabled();
    await niss.focus();
    await expect(errors).toHaveText(["Le code de sécurité n'a pas la bonne longueur"]);
    await niss.fill(ANNE);

    await code.fill('VEL-2000-01-01');
    await ok.click();
    await expect(errors).toHaveText(["Le code de sécurité n'est pas bon"]);
    expect(await world.requests(/token/)).toEqual([]);
    await expectUsableByAll(page);

    await code.fill(accessCode().toLowerCase().replaceAll('-', '_'));
    await ok.click();
    await expect(page).toHaveURL(/\/home$/);
  });

  for (const refusal of [{ code: 'BAD_CREDENTIALS' }, { status: 404 }]) {
    test(`leaves the screen as it was under a card when the gateway answers ${JSON.stringify(refusal)}`, async ({
      page,
      world,
    }) => {
      await world.answer({ match: 'keloaccounts/.*/token', times: 1, ...refusal });
      await signInWithPassword(page);
      await expect(page.locator('ion-modal')).toBeVisible();
      await expect(page).toHaveURL(/\/password-login$/);
      await expect(page.locator('app-login').getByRole('button', { name: 'OK', includeHidden: true })).toBeEnabled();
    });
  }

  test('offers the demo mode after five taps on the logo', async ({ page }) => {
    await page.goto('/password-login');
    await page.getByLabel('Numéro national').fill(ANNE);
    await page.getByLabel('Mot de passe').fill('velora');
    await page.getByLabel('Code de sécurité').fill(accessCode());
    const demo = page.getByRole('button', { name: 'DEMO' });
    await logo(page).click({ clickCount: 4 });
    await expect(demo).toHaveCount(0);
    await logo(page).click();
    await demo.click();
    await expect(page).toHaveURL(/\/home$/);
    expect(await page.evaluate(() => sessionStorage.getItem('current-user'))).toContain('"lastName":"Exemple"');
  });
});

test.describe('The terms', () => {
  const accept = (page: Page) => page.getByRole('button', { name: 'Accepter', exact: true });
  const down = (page: Page) => page.getByRole('button', { name: 'Descendre' });

  test.beforeEach(async ({ page, phone, world }) => {
    await rememberMember(phone, world, { niss: EMMA });
    await page.goto('/unlock');
    await typePin(page);
    await expect(page.getByRole('heading', { name: '1. À quoi sert l’application' })).toBeVisible();
  });

  test('are read to their end, accepted, and the first visit begins', async ({ page, phone, world }) => {
    await expectUsableByAll(page);
    await expect(accept(page)).not.toBeInViewport();
    await down(page).click();
    await expect(accept(page)).toBeInViewport();
    await expect(down(page)).toHaveCount(0);

    const token = storedOn(phone, 'accessToken');
    await accept(page).dblclick();
    await expect(page).toHaveURL(/\/onboarding\/welcome$/);
    expect(await world.requests(/agreement-date/)).toHaveLength(1);
    expect(storedOn(phone, 'accessToken')).not.toBe(token);
    const [account] = (await world.requests(/^GET .*keloaccounts/)).slice(-1);
    expect(account.headers['authorization']).toBe(`Bearer ${storedOn(phone, 'accessToken')}`);
  });

  for (const [how, refuse] of [
    ['refused', (page: Page) => page.getByRole('button', { name: 'Refuser' }).click()],
    ['left by the arrow', (page: Page) => page.getByRole('button', { name: 'Retour' }).click()],
    ['left by the back button of the phone', (_page: Page, phone: Phone) => phone.pressBack()],
  ] as const) {
    test(`${how}, they sign the member off`, async ({ page, phone }) => {
      await refuse(page, phone);
      await expect(page).toHaveURL(/\/its-me-login$/);
      expect([...phone.keyStore.keys()]).toEqual([]);
    });
  }

  test('stay open when the connection is lost, and can be accepted afterwards', async ({ page, phone, world }) => {
    await phone.setOffline(true);
    await accept(page).click();
    await expect(page.getByRole('heading', { name: 'Problème de connexion' })).toBeVisible();
    await press(page, "C'est compris !");
    await phone.setOffline(false);

    // The fund has taken the acceptance, and the member's file cannot be read afterwards.
    await world.answer({ match: 'v2/members', times: 1, status: 500 });
    await accept(page).click();
    await expect(page.getByRole('button', { name: 'Réessayer' })).toBeVisible();
    await press(page, "C'est compris !");
    await expectNoModal(page);
    await accept(page).click();
    await expect(page).toHaveURL(/\/onboarding\/welcome$/);
    expect(storedOn(phone, 'pinCode')).toBe(PIN);
  });

  test('can be accepted after the PIN when the sign-in has expired', async ({ page, world }) => {
    await world.answer({ match: 'agreement-date', times: 1, code: 'INV_TOKEN' });
    await accept(page).click();
    await expect(page).toHaveURL(/\/unlock$/);
    await press(page, 'OK');
    await typePin(page);
    await accept(page).click();
    await expect(page).toHaveURL(/\/onboarding\/welcome$/);
  });

  test('that the gateway cannot record lead back to the sign-in', async ({ page, world }) => {
    await world.answer({ match: 'agreement-date', status: 400, code: 'REFUSED' });
    await accept(page).click();
    await expect(page.getByRole('heading', { name: 'Une erreur est survenue.' })).toBeVisible();
    await page.getByRole('button', { name: 'OK' }).click();
    await expect(page).toHaveURL(/\/its-me-login$/);
  });
});

test('usage is recorded only on the phone of a member who has agreed', async ({ page, phone, world }) => {
  const dataLayer = () => page.evaluate(() => (window as { dataLayer?: { event: string }[] }).dataLayer);
  await signIn(page, phone, world);
  expect(storedOn(phone, 'analytics')).toBe('NO_ANALYTICS');
  expect(await dataLayer()).toBeUndefined();

  await rememberMember(phone, world, { entries: { analytics: 'SEND_ANALYTICS' } });
  await page.goto('/unlock');
  await expect.poll(async () => (await dataLayer())?.map(({ event }) => event)).toEqual(['gtm.js', 'gtm.load']);
});

test('the sign-in screen is accessible', async ({ page }) => {
  await page.goto('/its-me-login');
  await expect(page.getByRole('button', { name: "S'identifier avec itsme" })).toBeVisible();
  await expectUsableByAll(page);
});

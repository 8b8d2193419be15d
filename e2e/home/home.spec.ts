import type { Page } from '@playwright/test';
import warnings from '../../local/data/cloud/sample-warnings.json' with { type: 'json' };
import { EMMA, JEAN, SOPHIE } from '../../local/national-numbers';
import { PORTAL, lock, tapNotification } from '../support/absence';
import { expectUsableByAll } from '../support/accessibility';
import { expect, test } from '../support/app';
import { releaseAndWait } from '../support/outgoing';
import { expectRoute, pathOf } from '../support/screen';
import { rememberMember, signIn, typePin } from '../support/sign-in';

const home = (page: Page) => page.locator('app-home');
const card = (page: Page, text: string | RegExp) => home(page).getByText(text, { exact: true }).first();

test.beforeEach(({ world }) => world.putCollection('warnings', warnings));

test('The button of the header opens the settings, and a card opens by keyboard', async ({ page, phone, world }) => {
  await signIn(page, phone, world, SOPHIE);
  await page.getByRole('button', { name: 'Paramètres' }).click();
  await expect(page).toHaveURL(/\/app-settings\/settings$/);
  await page.goBack();
  await expectRoute(page, '/home');
  await page.getByRole('button', { name: /^Bien préparer vos vacances/ }).press('Enter');
  await expect(page).toHaveURL(/\/new-communication$/);
});

test.describe('The home page is shown', () => {
  const SOURCES = {
    hometiles: 'Agences fermées ce vendredi',
    cifws: 'Congé de maternité',
    runQuery: 'Maintenance en cours',
    'refunds/count': 'En cours de traitement...',
  };

  for (const match of [...Object.keys(SOURCES), Object.keys(SOURCES).join('|')]) {
    test(`without an answer to ${match}`, async ({ page, phone, world }) => {
      await world.answer({ match, status: 503, body: { statusCode: 503 } });
      await signIn(page, phone, world, SOPHIE);
      await expect(card(page, 'Contacter Velora')).toBeVisible();
      await expect(home(page).locator('[aria-busy]')).toHaveCount(0);
      for (const [source, text] of Object.entries(SOURCES)) {
        await expect(card(page, text)).toBeVisible({ visible: !match.split('|').includes(source) });
      }
    });
  }

  test('with tiles that it cannot read, and opens no script from a communication', async ({ page, phone, world }) => {
    const tile = (subjectKey: string, communication?: object) => ({
      subjectKey,
      message: communication && JSON.stringify({ communication }),
    });
    const target = 'javascript:document.body.replaceChildren()';
    const actions = ['LINK', 'NAVIGATE', 'MODAL'].map(callToAction => ({
      action: { title: `Bouton ${callToAction}`, callToAction, target },
    }));
    const homeTile = [
      null,
      'a text',
      tile('somethingNew'),
      tile('indemCitOkTL'),
      tile('UrgentCommunication', {
        titleTile: 'Illisible',
        pages: [{ title: 'Page', actions: [{ title: 'Sans action' }] }],
      }),
      tile('UrgentCommunication', {
        titleTile: 'Lisible',
        pages: [{ title: 'Une page', message: 'Bonjour', actions }],
      }),
      tile('smaInOrderTL'),
    ];
    await world.answer({ match: 'hometiles', body: { homeTiles: { homeTile } } });
    await signIn(page, phone, world, SOPHIE);
    await expect(card(page, "Restez en ordre d'assurance")).toBeVisible();
    await expect(card(page, 'Illisible')).toHaveCount(0);

    await card(page, 'Lisible').click();
    for (const { action } of actions) {
      await page.getByRole('button', { name: action.title }).click();
    }
    await expect(page.getByText('Bonjour')).toBeVisible();
    expect(pathOf(page)).toBe('/urgent-communication');
  });

  test('for a member without news, and is accessible', async ({ page, phone, world }) => {
    await world.putCollection('warnings', []);
    await signIn(page, phone, world, JEAN);
    await expect(card(page, 'Jean Lambert')).toBeVisible();
    await expect(home(page).locator('app-card-alert, app-card-situation, .queue')).toHaveCount(0);
    await expectUsableByAll(page);
  });

  test('with at most three cards above the menu and no error in the log for Anne', async ({ page, phone, world }) => {
    const errors: string[] = [];
    page.on('console', message => message.type() === 'error' && errors.push(message.text()));
    await world.putCollection('warnings', []);
    await signIn(page, phone, world);
    await expect(card(page, "Léa n'est plus en ordre")).toBeVisible();
    await expect(card(page, 'En cours de traitement...')).toBeVisible();
    expect(await home(page).locator('.cards > :has(~ .menu)').count()).toBeLessThanOrEqual(3);
    expect(errors).toEqual([]);
  });

  test('for a whole family, and is accessible', async ({ page, phone, world }) => {
    await signIn(page, phone, world, SOPHIE);
    await expect(card(page, 'Congé de maternité')).toBeVisible();
    const reminder = page.getByRole('group', { name: "Restez en ordre d'assurance" });
    await expect(reminder.getByRole('button', { name: 'Payer' })).toBeVisible();
    await expectUsableByAll(page);
  });
});

test.describe('A communication', () => {
  test('is read to its end', async ({ page, phone, world }) => {
    await signIn(page, phone, world, SOPHIE);
    await card(page, 'Agences fermées ce vendredi').click();
    await expect(page.getByRole('heading', { name: 'Communication urgente' })).toBeVisible();
    await expect(page.getByRole('heading', { name: 'Vos remboursements continuent' })).toBeVisible();
    await expectUsableByAll(page);

    await page.getByRole('button', { name: 'Envoyer un document' }).click();
    await expect(page).toHaveURL(/\/e-forms\/refund-forms-list$/);
    await page.goBack();
    await page.getByRole('button', { name: "C'est compris !" }).click();
    await expect(page).toHaveURL(/\/home$/);

    await card(page, 'Bien préparer vos vacances').click();
    await expect(page.getByRole('heading', { name: 'Vos vacances' })).toBeVisible();
  });

  test('opens other pages as modal steps, and says so there when it is gone', async ({ page, phone, world }) => {
    const actions = [
      { action: { title: 'Lire la suite', callToAction: 'MODAL', target: '/new-communication' } },
      { action: { title: 'Me faire rembourser', callToAction: 'MODAL', target: '/e-forms/refund-forms-list' } },
    ];
    const communication = { titleTile: 'À lire', pages: [{ title: 'Une page', message: 'Bonjour', actions }] };
    const homeTile = [{ subjectKey: 'UrgentCommunication', message: JSON.stringify({ communication }) }];
    await world.answer({ match: 'hometiles', body: { homeTiles: { homeTile } } });
    await signIn(page, phone, world, SOPHIE);
    await card(page, 'À lire').click();
    await page.getByRole('button', { name: 'Lire la suite' }).click();

    const step = page.locator('app-new-communication');
    await expect(step.getByRole('heading', { name: 'Information inaccessible' })).toBeVisible();
    await step.getByRole('button', { name: "C'est compris !" }).click();
    await expect(step).toHaveCount(0);
    await page.getByRole('button', { name: 'Me faire rembourser' }).click();
    await expect(page.getByRole('heading', { name: "Sélection de l'avantage" })).toBeVisible();
    expect(pathOf(page)).toBe('/urgent-communication');
  });

  test('opens from its notification, or the home page opens if it is gone', async ({ page, phone, world }) => {
    await signIn(page, phone, world, SOPHIE);
    await tapNotification(phone, 'urgentCommunication');
    await expect(page.getByRole('heading', { name: 'Nos agences sont fermées ce vendredi' })).toBeVisible();
    await page.getByRole('button', { name: "C'est compris !" }).click();
    await expect(page).toHaveURL(/\/home$/);

    await world.answer({ match: 'hometiles', body: {} });
    await tapNotification(phone, 'urgentCommunication');
    await expect.poll(() => world.requests(/hometiles/)).toHaveLength(3);
    await expect(page).toHaveURL(/\/home$/);
    await expect(card(page, 'Contacter Velora')).toBeVisible();
  });
});

test.describe('Before the home page opens, a member', () => {
  for (const [who, niss, entries, address] of [
    ['who has not accepted the terms reads them', EMMA, {}, '/terms-and-conditions'],
    ['who comes for the first time is welcomed', JEAN, {}, '/onboarding/welcome'],
    ['who was never asked about analytics is asked', JEAN, { analytics: '' }, '/onboarding/analytics'],
  ] as const) {
    test(who, async ({ page, phone, world }) => {
      await rememberMember(phone, world, { niss, entries });
      if (address === '/onboarding/welcome') {
        await world.answer({ match: 'GET .*/onboarding$', body: {} });
      }
      await page.goto('/unlock');
      await typePin(page);
      await expect.poll(() => pathOf(page)).toBe(address);
    });
  }

  test('who is not signed in is taken to the sign-in page', async ({ page, phone, world }) => {
    await rememberMember(phone, world, { entries: { pinCode: '' } });
    await page.goto('/home');
    await expect(page).toHaveURL(/\/its-me-login$/);
    await expect.poll(() => [...phone.keyStore.keys()]).toEqual([]);
  });
});

test.describe('After the lock', () => {
  test.beforeEach(({ page }) => page.clock.install());

  test('the page that was open opens again, once', async ({ page, phone, world }) => {
    await signIn(page, phone, world);
    await card(page, 'Mes documents').click();
    await expect(page).toHaveURL(/\/demands\/order-documents$/);
    await lock(page, phone);
    await typePin(page);
    await expect(page).toHaveURL(/\/demands\/order-documents$/);

    await page.goBack();
    await expect(card(page, 'Mes documents')).toBeVisible();
    await lock(page, phone);
    await typePin(page);
    await expect(card(page, 'Mes documents')).toBeVisible();
    await expect(page).toHaveURL(/\/home$/);
    // The home page is created again after each unlock, and loads its cards again.
    await expect.poll(() => world.requests(/hometiles/)).toHaveLength(3);
  });

  test('a question that the lock has interrupted is asked once more, and not again after its answer', async ({
    page,
    phone,
    world,
  }) => {
    await rememberMember(phone, world, { entries: { analytics: '' } });
    await page.goto('/unlock');
    await typePin(page);
    await expect(page).toHaveURL(/\/onboarding\/analytics$/);
    await lock(page, phone);
    await typePin(page);
    const tiles = await world.hold({ match: 'hometiles' });
    await page.getByRole('button', { name: 'Ne pas participer' }).click();
    await expect(card(page, 'Contacter Velora')).toBeVisible();
    // Home reopens a page together with its menu, so before these cards can come.
    await tiles.release();
    await expect(card(page, "Léa n'est plus en ordre")).toBeVisible();
    expect(pathOf(page)).toBe('/home');
  });

  test('a notification tapped meanwhile comes first', async ({ page, phone, world }) => {
    await signIn(page, phone, world);
    await card(page, 'Mes documents').click();
    await expect(page).toHaveURL(/\/demands\/order-documents$/);
    await lock(page, phone, 'sma-payment-in-order');
    await typePin(page);
    await expect(page).toHaveURL(/\/personal-data\/sma\/hub-people-suffixes$/);
    await page.goBack();
    await expect(page).toHaveURL(/\/home$/);
  });

  test('a notification that has started the app opens the page it is about', async ({ page, phone, world }) => {
    await rememberMember(phone, world);
    await page.goto('/');
    await phone.tapNotification(`${PORTAL}sma-payment-in-order`);
    await page.clock.fastForward(6000);
    await expect(page).toHaveURL(/\/unlock$/);
    await typePin(page);
    await expect(page).toHaveURL(/\/personal-data\/sma\/hub-people-suffixes$/);
  });

  test('the unlock screen stays while the home page still waits for an answer', async ({ page, phone, world }) => {
    await rememberMember(phone, world);
    const onboarding = await world.hold({ match: 'GET .*/onboarding$' });
    await page.goto('/unlock');
    await typePin(page);
    await onboarding.arrived();
    await lock(page, phone, 'sma-payment-in-order');

    await releaseAndWait(page, onboarding, /onboarding$/);
    // The late answer has neither opened the link nor used it up.
    await typePin(page);
    await expect(page).toHaveURL(/\/personal-data\/sma\/hub-people-suffixes$/);
  });
});

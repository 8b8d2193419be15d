import type { Page } from '@playwright/test';
import type { StandIns } from '../../local/stand-ins';
import { tapNotification } from '../support/absence';
import { expectUsableByAll } from '../support/accessibility';
import { expect, test } from '../support/app';
import { openRoute } from '../support/open-route';
import { goWithoutReload, rememberMember, signIn } from '../support/sign-in';

const HOUR = 3_600_000;

/** Puts these maintenance warnings into the cloud database. Passing none ends the maintenance. */
async function announce(world: StandIns, ...warnings: object[]): Promise<void> {
  const times = { startWarning: -2 * HOUR, startMaintenance: -HOUR, endMaintenance: HOUR };
  const moments = Object.entries(times).map(([name, from]) => [name, new Date(Date.now() + from).toISOString()]);
  await world.putCollection(
    'warnings',
    warnings.map(warning => ({ ...Object.fromEntries(moments), ...warning })),
  );
}

/** Home comes first: the first read also loads the database's code, and a read that takes too long closes no page. */
async function openRefundsFromHome(page: Page, world: StandIns): Promise<void> {
  await openRoute(page, world, '/home');
  await expect.poll(() => world.requests(/runQuery/), { timeout: 20_000 }).not.toHaveLength(0);
  await page.getByText('Contacter Velora', { exact: true }).first().waitFor();
  await goWithoutReload(page, '/refunds/refunds-list');
}

const title = (page: Page) => page.getByRole('heading', { name: 'Maintenance en cours' });
const back = (page: Page) => page.locator('app-warnings').getByRole('button', { name: 'Retour' });
const understood = (page: Page) => page.getByRole('button', { name: "C'est compris !" });

test.describe('While the whole app is closed for maintenance', () => {
  const closed = {
    isDisabled: true,
    description: 'De retour à 14 heures.',
    features: ['Remboursements', '', 'Rendez-vous'],
  };
  test.beforeEach(({ world }) => announce(world, closed));

  test('the member reads why, and an Android phone closes the app until it is over', async ({ page, phone, world }) => {
    await page.goto('/');
    await expect(title(page)).toBeVisible();
    await expect(page.getByText('De retour à 14 heures.')).toBeVisible();
    await expect(page.getByText(/^(Remboursements|Rendez-vous)$/)).toHaveCount(2);
    await expect(back(page)).toHaveCount(0);
    await expectUsableByAll(page);

    await understood(page).click();
    await expect.poll(() => phone.callsOf('App', 'exitApp')).toHaveLength(1);
    await expect(page).toHaveURL(/\/warnings$/);

    await announce(world);
    await understood(page).click();
    await expect(page).toHaveURL(/\/its-me-login$/);
    expect(phone.callsOf('App', 'exitApp')).toHaveLength(1);
  });

  test('an iPhone, which cannot close it, goes on when the maintenance is over', async ({ page, iphone, world }) => {
    await rememberMember(iphone, world);
    await page.goto('/');
    await understood(page).click();
    await expect.poll(async () => (await world.requests(/runQuery/)).length).toBeGreaterThan(1);
    await expect(title(page)).toBeVisible();

    await announce(world);
    await understood(page).click();
    await expect(page).toHaveURL(/\/unlock$/);
  });

  test('the splash screen asks again when the first read takes too long', async ({ page, phone, world }) => {
    await rememberMember(phone, world);
    const firstRead = await world.hold({ match: 'runQuery', times: 1 });
    await page.clock.install();
    await page.clock.pauseAt(Date.now() + 60_000);
    await page.goto('/');
    await firstRead.arrived();
    await page.getByRole('status', { name: 'Chargement' }).waitFor({ state: 'attached' });

    await page.clock.runFor(4000);
    await expect.poll(() => world.requests(/runQuery/)).toHaveLength(2);
    await page.clock.resume();
    await expect(title(page)).toBeVisible();
  });

  test('a browser can still open the app when the back door is enabled', async ({ page, world }) => {
    await announce(world, { ...closed, backDoorIsEnabled: true });
    await page.goto('/?from=mail');
    await expect(page).toHaveURL(/\/password-login$/);
  });

  test('ten taps on the pictogram, and no fewer, offer the identifier that lets this phone in', async ({
    page,
    phone,
  }) => {
    await page.goto('/');
    const pictogram = page.locator('app-warnings app-picto');
    for (let taps = 0; taps < 9; taps++) {
      await pictogram.click();
    }
    await expect(page.getByRole('alertdialog')).toHaveCount(0);
    await pictogram.click();
    await page.getByRole('button', { name: 'Confirmer' }).click();
    await expect.poll(() => phone.callsOf('Clipboard', 'write')).toEqual([{ string: 'phone-1' }]);
  });
});

test('a page closed for maintenance leads a signed-in member back home', async ({ page, phone, world }) => {
  await signIn(page, phone, world);
  await announce(world, { disabledPages: ['refunds/refunds-list'] });
  await tapNotification(phone, 'redirect/refunds/refunds-list');
  await expect(title(page)).toBeVisible();
  await expect(back(page)).toBeVisible();
  await understood(page).click();
  await expect(page).toHaveURL(/\/home$/);
});

test('closing the unlock screen for maintenance does not bypass the PIN', async ({ page, phone, world }) => {
  await signIn(page, phone, world);
  await announce(world, { disabledPages: ['unlock'] });
  await page.goto('/unlock');
  await expect(title(page)).toBeVisible();
  await expect(back(page)).toHaveCount(0);
  await announce(world);
  await understood(page).click();
  await expect(page).toHaveURL(/\/unlock$/);
});

test('reloading the warnings page keeps a member signed in in a browser', async ({ page, world }) => {
  await openRoute(page, world, '/warnings');
  await expect(page).toHaveURL(/\/home$/);
});

for (const [action, target] of [['CONTACT'], ['MODAL', 'documents-library/list']]) {
  test(`a second warning takes the place of the first, whose button is a ${action}`, async ({ page, world }) => {
    const actions = [{ contentText: 'Par ici', action, target }];
    await announce(
      world,
      { disabledPages: ['refunds/refunds-list'], customTitle: 'Remboursements fermés', actions },
      { disabledPages: [target ?? 'contact'], customTitle: 'Fermé aussi' },
    );
    await openRefundsFromHome(page, world);
    await page.getByRole('button', { name: 'Par ici' }).click();
    await expect(page.getByRole('heading', { name: 'Fermé aussi' })).toBeVisible();
    await expect(page.locator('ion-modal')).toHaveCount(0);
  });
}

test('the web view follows no link in the text of a warning', async ({ page, world }) => {
  const description = '<a href="/its-me-login">Ici</a> ou <a href="http://www.velora.example/">là</a>';
  await announce(world, { disabledPages: ['refunds/refunds-list'], description });
  await openRefundsFromHome(page, world);
  await page.evaluate('window.opened = []; window.open = address => void opened.push(address); null');
  await page.getByRole('link', { name: 'Ici' }).click();
  await page.getByRole('link', { name: 'là' }).click();
  expect(await page.evaluate('window.opened')).toEqual(['https://www.velora.example/']);
  await expect(page).toHaveURL(/\/warnings$/);
});

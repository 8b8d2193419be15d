import { expect, test } from '../support/app';
import { rememberMember, typePin } from '../support/sign-in';

for (const [what, answer] of [
  ['is missing', { status: 404 }],
  ['is a web page', { contentType: 'text/html', body: '<p>Bonjour</p>' }],
  ['is cut off', { contentType: 'application/json', body: '{"DATA_POWER_URL": "htt' }],
] as const) {
  test(`a configuration that ${what} shows a message and a button to retry`, async ({ page, world }) => {
    await world.answer({ match: 'config.json', times: 1, ...answer });
    await page.goto('/');
    await expect(page.getByRole('heading', { name: 'L’application n’a pas pu démarrer' })).toBeVisible();
    await page.getByRole('button', { name: 'Réessayer' }).click();
    await expect(page.getByRole('status', { name: 'Chargement' })).toBeVisible();
  });
}

test('the features load in the background, but not while the member types the PIN', async ({ page, phone, world }) => {
  test.slow();
  const loaded = new Set<string>();
  page.on('response', async response => {
    const code = response.url().endsWith('.js') ? await response.text().catch(() => '') : '';
    [...code.matchAll(/["'`](app-[\w-]+)["'`]/g)].forEach(([, selector]) => loaded.add(selector));
  });
  await rememberMember(phone, world);
  await page.goto('/unlock');
  // Without a connection it would be too late to load an error card.
  await expect
    .poll(() => [...loaded])
    .toEqual(expect.arrayContaining(['app-error-tags-modal', 'app-validation-modal']));
  // The features would load one by one, each in an idle moment: the member stays for as many of those.
  await page.evaluate(async () => {
    for (let turn = 0; turn < 200; turn++) {
      await new Promise(done => requestIdleCallback(done));
      await fetch('/index.html');
    }
  });
  expect(loaded).not.toContain('app-refunds-list');

  await typePin(page);
  await expect.poll(() => loaded.has('app-refunds-list'), { timeout: 120_000 }).toBe(true);
  await expect(page).toHaveURL(/\/home$/);
});

test('after a failed start the splash screen of the phone uncovers the message', async ({ page, phone, world }) => {
  await world.answer({ match: 'config.json', status: 404 });
  await page.goto('/');
  await expect.poll(() => phone.callsOf('SplashScreen', 'hide')).toHaveLength(1);
});

test('the splash screen asks about maintenance during its wait, not after it', async ({ page, phone, world }) => {
  await rememberMember(phone, world);
  await page.clock.install();
  await page.clock.pauseAt(Date.now() + 60_000);
  const firstAnswer = page.waitForResponse(/runQuery/);
  await page.goto('/');
  await (await firstAnswer).finished();

  const question = await world.hold({ match: 'runQuery' });
  await page.clock.runFor(4000);
  await question.arrived();
  await question.release();
  await expect(page).toHaveURL(/\/splash$/);

  await page.clock.resume();
  await expect(page).toHaveURL(/\/unlock$/);
});

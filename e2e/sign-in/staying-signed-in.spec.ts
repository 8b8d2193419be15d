import { moveClock } from '../support/absence';
import { expect, test } from '../support/app';
import { openRoute } from '../support/open-route';
import { expectNoModal, expectRoute, press, tap } from '../support/screen';
import { rememberMember, removeFrom, signIn, storedOn, typePin } from '../support/sign-in';

const MINUTE = 60_000;
const SIGNED_OFF = 'Pour des raisons de sécurité, nous vous avons déconnecté.';

test.describe('A member who uses the app for half an hour', () => {
  test.beforeEach(async ({ page, phone, world }) => {
    await page.clock.install();
    // The question for the permission would cover the app when the clock jumps.
    phone.pushPermission = 'granted';
    await signIn(page, phone, world);
    // A jump of the clock would run the requests of the home page into their time-out.
    await expect(page.getByText("Léa n'est plus en ordre")).toBeVisible();
    await expect(page.getByText('En cours de traitement...')).toBeVisible();
  });

  test('stays signed in with a new token, and notices nothing', async ({ page, phone, world }) => {
    const token = storedOn(phone, 'accessToken');
    await page.clock.fastForward(29 * MINUTE);
    await page.clock.fastForward(2 * MINUTE);
    await expect.poll(() => storedOn(phone, 'accessToken')).not.toBe(token);
    const renewed = storedOn(phone, 'accessToken');

    await page.getByRole('button', { name: 'Paramètres' }).click();
    await page.getByRole('button', { name: 'Se déconnecter' }).click();
    await page.getByRole('button', { name: 'Oui' }).click();
    await expect(page).toHaveURL(/\/its-me-login$/);
    const [{ headers }] = await world.requests(/^DELETE/);
    expect(headers['authorization']).toBe(renewed);
  });

  test('is not disturbed when that fails, and the app tries again', async ({ page, phone, world }) => {
    const token = storedOn(phone, 'accessToken');
    await world.answer({ match: 'PUT .*token', times: 1, code: 'INV_SESSION' });
    const refused = page.waitForResponse(/token/);
    await page.clock.fastForward(31 * MINUTE);
    await (await refused).finished();
    await page.clock.runFor(1000);
    await expect(page).toHaveURL(/\/home$/);
    await expectNoModal(page);

    await page.clock.fastForward(MINUTE);
    await expect.poll(() => storedOn(phone, 'accessToken')).not.toBe(token);
  });
});

test.describe('A sign-in that has expired is explained once', () => {
  test.beforeEach(async ({ page, phone, world }) => {
    // Home asks for several things at once, and each is refused.
    await world.answer({ match: 'hometiles|cifws|refunds/count', code: 'INV_TOKEN' });
    await rememberMember(phone, world);
    await page.goto('/unlock');
  });

  test('over the unlock screen, where the PIN opens the app again', async ({ page, world }) => {
    await typePin(page);
    await expect(page.getByRole('heading', { name: SIGNED_OFF })).toBeVisible();
    await expect(page).toHaveURL(/\/unlock$/);
    await page.getByRole('button', { name: 'OK' }).click();
    await expectNoModal(page);

    await world.answerAsUsual();
    await typePin(page);
    await expect(page).toHaveURL(/\/home$/);
    await expect(page.getByText("Léa n'est plus en ordre")).toBeVisible();
  });

  test('over the sign-in screen, for a member without a PIN', async ({ page, phone, world }) => {
    const family = await world.hold({ match: 'GET .*members' });
    await typePin(page);
    await family.arrived();
    removeFrom(phone, 'pinCode');
    await family.release();
    await expect(page).toHaveURL(/\/its-me-login$/);
    await expect(page.getByRole('heading', { name: SIGNED_OFF })).toBeVisible();
  });
});

test('A question that an expired sign-in holds up is still there after the PIN', async ({ page, phone, world }) => {
  const message = page.getByRole('textbox', { name: 'Votre message' });
  const sendInVain = async () => {
    await press(page, 'Valider');
    await expect(page.getByRole('heading', { name: SIGNED_OFF })).toBeVisible();
    await press(page, 'OK');
    await typePin(page);
  };
  await page.clock.install();
  await openRoute(page, world, '/i-rdv/contact-velora', { phone });
  await tap(page, 'Poser une question');
  await page.getByRole('textbox', { name: 'Votre sujet' }).fill('Lunettes');
  await message.fill('Sont-elles remboursées ?');
  await world.answer({ match: 'web-requests', code: 'INV_TOKEN' });
  await moveClock(page, MINUTE);
  await sendInVain();
  await expectRoute(page, '/demands/complaint-question-form');
  await expect(message).toHaveValue('Sont-elles remboursées ?');

  // The new sign-in has not expired: the member must not be led back to this page again and again.
  await sendInVain();
  await expectRoute(page, '/home');
});

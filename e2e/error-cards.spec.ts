import { expectAccessible } from './accessibility';
import { expect, test } from './app';
import { rememberMember, signIn, typePin } from './sign-in';

test('after a technical problem the same request is sent again on "Réessayer"', async ({ page, phone, world }) => {
  await rememberMember(phone, world);
  await page.goto('/unlock');
  await world.answer({ match: 'PUT .*token', times: 1, status: 500 });
  await typePin(page);
  await expect(page.getByRole('heading', { name: "Le service n'est pas disponible pour le moment." })).toBeVisible();
  await expectAccessible(page);

  await page.getByRole('button', { name: 'Réessayer' }).click();
  await expect(page).toHaveURL(/\/home$/);
  expect(await world.requests(/^PUT .*token/)).toHaveLength(2);
});

test('a card opens without a connection', async ({ page, phone, world, context }) => {
  await signIn(page, phone, world);
  await page.waitForLoadState('networkidle');
  await context.setOffline(true);
  await phone.pause();
  await phone.tapNotification('https://portal-acc.velora.example/FR/holiday-offers');
  await phone.resume();
  await expect(page.getByRole('heading', { name: 'Information inaccessible' })).toBeVisible();
});

import type { Page } from '@playwright/test';
import { expectAccessible } from '../support/accessibility';
import { expect, test } from '../support/app';

const field = (page: Page) => page.getByRole('searchbox', { name: 'Ville, rue, code postal' });
const suggestion = (page: Page, name: string) => page.locator('.pac-item', { hasText: name });

/** The places that the sample page has received, in order. A second answer to one choice would spoil the next list. */
async function expectPlaces(page: Page, ...places: string[]): Promise<void> {
  const received = async () => (await page.getByText(/Lieu\s: /).innerText()).match(/(?<=Lieu\s: ).*/g);
  await expect.poll(received).toEqual(places);
}

test('A member looks for the agencies near an address, each choice once', async ({ page }) => {
  await page.goto('/gallery/agencies/full');
  await field(page).pressSequentially('na');
  await expect(page.getByText('Texte : n')).toHaveText(/Texte\s:\sn\s*Texte\s:\sna$/);
  await expect(suggestion(page, 'Nancy, France')).toBeVisible();
  await expect(suggestion(page, 'Naples')).toBeHidden();

  // A suggestion is chosen with the Enter key, which also starts the app's own search.
  await field(page).press('ArrowDown');
  await field(page).press('Enter');
  await expect(field(page)).toHaveValue('Namur, Belgique');
  await expectPlaces(page, 'Namur');

  // A suggestion is tapped, and the Enter key then searches again.
  await field(page).fill('li');
  await suggestion(page, 'Liège').click();
  await expectPlaces(page, 'Namur', 'Liège');
  await field(page).press('Enter');
  await expectPlaces(page, 'Namur', 'Liège', 'Liège');

  // The Enter key without a chosen suggestion takes the best match, if there is one.
  await field(page).fill('mon');
  await field(page).press('Enter');
  await expect(field(page)).toHaveValue('Mons, Belgique');
  await field(page).fill('xyz');
  await field(page).press('Enter');
  await field(page).fill('nulle');
  await suggestion(page, 'Nulle-Part').click();
  await field(page).fill('na');
  await suggestion(page, 'Namur').click();
  await expectPlaces(page, 'Namur', 'Liège', 'Liège', 'Mons', 'Namur');
});

test('A member chooses an agency on the map', async ({ page }) => {
  await page.goto('/gallery/agencies/full');
  await page.getByRole('button', { name: 'Plan' }).click();
  await page.getByRole('button', { name: 'Liège, place du Marché' }).click();
  await expect(page.getByText('Sur la carte : Liège, place du Marché')).toBeVisible();
  await expectAccessible(page);
});

test('Without the maps service the list of agencies still works', async ({ page, world }) => {
  await world.answer({ match: '/maps/api/js', status: 503 });
  await page.goto('/gallery/agencies/full');
  await page.getByRole('button', { name: 'Bruxelles, boulevard Anspach' }).click();
  await expect(page.getByText('Ligne : Bruxelles, boulevard Anspach')).toBeVisible();
  await expect(field(page)).toBeHidden();
});

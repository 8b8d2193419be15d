import type { Page } from '@playwright/test';
import { ANNE, LEA } from '../../local/national-numbers';
import { expectAccessible, expectUsableByAll } from '../support/accessibility';
import { expect, test } from '../support/app';
import { openRoute } from '../support/open-route';
import { sentBodies, watchOpenedLinks } from '../support/outgoing';
import { expectNoModal, heading, modal, screen } from '../support/screen';
import { button } from './screens';

// These stories lead through many screens.
test.slow();

const list = (page: Page) => screen(page, 'velora-agencies');
const place = (page: Page) => screen(page, 'agency-info');
const rows = (page: Page) => list(page).locator('app-row-large');
const markers = (page: Page) => page.locator('google-map button');

async function chooseType(page: Page, name: string): Promise<void> {
  await button(list(page), 'Agences Velora').click();
  await modal(page).getByText(name).click();
}

test('Anne finds agencies by text and near Namur, and then the letter boxes there', async ({ page, world }) => {
  await openRoute(page, world, '/i-rdv');
  await page.getByRole('button', { name: 'Chercher une agence' }).click();
  await expect(heading(page, 'Agences Velora')).toBeFocused();
  await expect(rows(page)).toHaveCount(10);
  await expectUsableByAll(page);
  const field = list(page).getByRole('searchbox');
  await field.fill('LIEGE');
  await expect(rows(page)).toHaveText([/Place du Marché 7, 4000, Liège/]);

  await field.fill('nam');
  await page.locator('.pac-item', { hasText: 'Namur' }).click();
  const nearest = [/Namur/, /Gembloux/, /Dinant/, /Charleroi/, /Wavre/];
  await expect(rows(page)).toHaveText(nearest);
  await button(list(page), 'Plan').click();
  await expect(markers(page)).toHaveCount(5);
  await expectAccessible(page);
  await markers(page).and(page.getByTitle('Agence Namur')).click();
  await button(place(page), 'Retour').click();
  await expect(rows(page)).toHaveText(nearest);

  // A sheet that is dismissed changes nothing, and forgets what was marked in it.
  await chooseType(page, 'Relais Velora');
  await expectUsableByAll(page);
  await page.keyboard.press('Escape');
  await expectNoModal(page);
  await button(list(page), 'Agences Velora').click();
  await expect(modal(page).getByRole('radio', { name: 'Agences Velora' })).toBeChecked();
  await modal(page).getByText('Boîtes aux lettres').click();
  await button(modal(page), 'Appliquer les filtres').click();
  await expect(rows(page)).toHaveText([/Jambes/, /Ixelles/, /Verviers/]);
  await button(list(page), 'Boîte Jambes').click();
  await expect(place(page).getByText('Infos boîte aux lettres')).toBeVisible();
  await expect(place(page).locator('app-row-large')).toHaveText([/Avenue Jean Materne/, /Non renseigné/]);
  expect(await world.requests(/sites-or-services/)).toHaveLength(2);
});

test('Places of one type never stand under the title of another', async ({ page, world }) => {
  await openRoute(page, world, '/i-cas');
  await expect(rows(page)).toHaveCount(10);
  await world.answer({ match: 'assignment-types-id=3', status: 404, code: 'NOT_FOUND' });
  await chooseType(page, 'Relais Velora');
  await button(modal(page), 'Appliquer les filtres').click();
  await list(page).getByRole('searchbox').fill('rue');
  await button(list(page), 'Plan').click();
  await expect(page.getByText('Ces informations ne sont pas disponibles pour le moment.')).toBeVisible();
  await expect(page.locator('google-map svg')).toBeAttached();
  await expect(markers(page)).toHaveCount(0);
  await button(list(page), 'Liste').click();
  await expect(rows(page)).toHaveCount(0);
});

test('The list works without the maps service, and a place opens without its details', async ({ page, world }) => {
  await world.answer({ match: '/maps/api/js', status: 503 });
  await world.answer({ match: 'icas/sites/', status: 404, code: 'NOT_FOUND' });
  await openRoute(page, world, '/i-cas');
  await list(page).getByRole('searchbox').fill('7000');
  await expect(rows(page)).toHaveText([/Agence Mons/]);
  await expect(button(list(page), 'Plan')).toBeHidden();
  await button(list(page), 'Agence Mons').click();
  await expect(place(page).getByText('Rue des Tisserands 48, 7000, Mons')).toBeVisible();
});

test('An agency shows its hours, its closures and its social permanence', async ({ page, world }) => {
  const links = await watchOpenedLinks(page);
  await openRoute(page, world, '/i-cas');
  await button(list(page), 'Agence Namur').click();
  await expect(place(page).locator('app-schedule')).toContainText(/Lundi\s*09h00 - 12h00\s*13h00 - 16h30/);
  await expect(place(page).locator('app-schedule')).toContainText(/Dimanche\s*Fermé/);
  await expect(place(page).locator('app-information')).toHaveText([/Formation du personnel.*à 15:00 au .* à 17:00/]);
  await expectUsableByAll(page);
  await button(place(page), 'Fermetures').click();
  await expect(place(page).locator('app-information')).toHaveCount(3);

  await button(place(page), 'Rue des Tanneurs').click();
  await button(place(page), '081 55 03 17').click();
  await button(place(page), 'Permanence sociale').click();
  const permanence = screen(page, 'social-permanence');
  await expect(permanence.locator('app-schedule')).toContainText(/Lundi\s*Fermé\s*Mardi\s*13h00 - 16h30/);
  await button(permanence, '081 55 03 27').click();
  await expectUsableByAll(page);
  expect(links).toEqual([
    expect.stringMatching(/\/maps\/search\/Rue%20des%20Tanneurs%2018%2C%205000%20Namur$/),
    'tel:081550317',
    'tel:081550327',
  ]);
  await button(permanence, /^Fermer$/).click();
  await expect(page).toHaveURL(/contact-velora$/);
});

test('A lost connection is explained before the agency opens as it is listed', async ({ page, phone, world }) => {
  await openRoute(page, world, '/i-cas', { phone });
  await expect(button(list(page), 'Agence Namur')).toBeVisible();
  await phone.setOffline(true);
  await button(list(page), 'Agence Namur').click();
  await expect(modal(page)).toContainText('Problème de connexion');
  await button(modal(page), "C'est compris").click();
  await expect(place(page)).toContainText('Rue des Tanneurs');
});

test('"Prendre rendez-vous" at an agency books for Anne, also after a flow about Léa', async ({ page, world }) => {
  await openRoute(page, world, '/i-cas', { selected: LEA });
  await button(list(page), 'Agence Wavre').click();
  await button(place(page), 'Prendre rendez-vous').click();
  await page.getByText('Changer de compte bancaire').click();
  await button(screen(page, 'subject'), 'Suivant').click();
  await page.getByRole('radio', { name: '13:30' }).click();
  await button(screen(page, 'rendezvous'), /^Suivant$/).click();
  await page.getByText('Par sms').click();
  await button(screen(page, 'confirmation-rendezvous'), 'Suivant').click();
  await expect(modal(page).getByText('Rendez-vous validé')).toBeVisible();
  expect(await sentBodies(world, /^POST .*meetings$/)).toMatchObject([{ niss: ANNE, meetingPlacesId: 106 }]);

  await page.goto('/i-cas');
  await expect(rows(page).first()).toHaveText(/Agence Wavre.*Préférée/);
});

/*
 * Covers the list of forms and benefits: what it shows and filters, where it leads when data is
 * missing or unusable, and how drafts and a form that opens by itself behave. Tests enter directly
 * at a route, some as a chosen member, and replace server answers through patterns matched against
 * requests. An answer that concerns loading must be set before the route is opened; one for a
 * later action can be set just before that action.
 */
import type { Page } from '@playwright/test';
import { ANNE, JEAN, PIERRE, SOPHIE } from '../../local/national-numbers';
import { expectUsableByAll } from '../support/accessibility';
import { expect, test } from '../support/app';
import { openRoute } from '../support/open-route';
import { expectNoModal } from '../support/screen';
import { ALL_FORMS, REFUND_FORMS, box, button, listRow, next } from './steps';

const LOAD_ERROR = 'Un problème de chargement du formulaire est survenu!';
/**
 * Limited to the list component, so rows elsewhere on the page do not count.
 */
const rows = (page: Page) => page.locator('app-e-forms-list app-row-large');

test('Forms and benefits stand in one alphabetical list, which a search and a filter narrow', async ({
  page,
  world,
}) => {
  await openRoute(page, world, REFUND_FORMS, { niss: JEAN });
  // Given an array, this check wants the texts in this order but allows other rows in between,
  // which suits a test of sorting.
  await expect(rows(page)).toContainText(['Autres soins', 'Club de sport', 'Contraception', 'Logopédie', 'Lunettes']);
  await expectUsableByAll(page);
  await page.getByRole('searchbox').fill('BEBE');
  // Unlike the check above, this one also fixes the number of rows, so the search must leave
  // exactly one.
  await expect(rows(page)).toHaveText([/Prime de naissance/]);

  await button(page, 'Filtrer par type de demande').click();
  // Nothing clears the search first, so the filter works on the single row that is left and
  // removes that too.
  await page.getByRole('radio', { name: 'Demandes en ligne' }).check();
  await button(page, 'Appliquer le filtre').click();
  await expect(page.getByText("Nous n'avons pas trouvé ceci")).toBeVisible();
  await button(page, 'Comment?').click();
  await expect(page).toHaveURL(/\/e-forms\/refund-request$/);
});

test('A member of federation 323 has its benefits, also when the forms are out of reach', async ({ page, world }) => {
  // The pattern is a regular expression, hence the escaped question mark. The forms fail to load,
  // so the rows expected below are benefits alone, and the filter by type is hidden.
  await world.answer({ match: 'eforms\\?', status: 404, code: 'NOT_FOUND' });
  await openRoute(page, world, REFUND_FORMS, { niss: PIERRE });
  await expect(rows(page)).toHaveText([/Club de sport/, /Transport de malades/]);
  await expect(button(page, 'Filtrer par type de demande')).toBeHidden();
  await listRow(page, 'Transport').click();
  await expect(page).toHaveURL(/\/e-forms\/refund-auto$/);
});

test('An unknown address leads to the list, which says so when it is empty', async ({ page, world }) => {
  // A JSON null in place of the list has to be treated as an empty list.
  await world.answer({ match: 'eforms\\?', body: 'null' });
  await openRoute(page, world, '/e-forms/nothing');
  await expect(page).toHaveURL(/\/e-forms\/forms-list$/);
  await expect(page.getByText("Aucun formulaire n'est disponible")).toBeVisible();
});

test('The form page without a chosen form leads home', async ({ page, world }) => {
  await openRoute(page, world, '/e-forms/forms');
  await expect(page).toHaveURL(/\/home$/);
});

test('A draft that cannot be deleted opens nothing; one that is already gone counts as deleted', async ({
  page,
  world,
}) => {
  await openRoute(page, world, REFUND_FORMS, { niss: ANNE });
  // The refusal is used up after one request, which leaves the second attempt to the answer set
  // further down.
  await world.answer({ match: 'DELETE .*eformdocuments', status: 409, code: 'CONFLICT', times: 1 });
  // Two quick clicks may raise the choice only once; a second dialog would still be open after OK.
  await listRow(page, 'Lunettes').dblclick();
  await button(page, 'Nouvelle demande').click();
  await expect(page.getByText(LOAD_ERROR)).toBeVisible();
  await button(page, 'OK').click();
  await expectNoModal(page);
  await expect(listRow(page, 'Lunettes')).toContainText('Brouillon en cours');

  // Not found means that there is nothing left to delete, so the new form opens, with its first
  // field empty.
  await world.answer({ match: 'DELETE .*eformdocuments', status: 404, code: 'NOT_FOUND' });
  await listRow(page, 'Lunettes').click();
  await button(page, 'Nouvelle demande').click();
  await expect(page.getByRole('combobox', { name: 'Membre de la famille' })).toHaveValue('');
});

test('A definition that cannot be shown gives the load error, and then the list', async ({ page, world }) => {
  await openRoute(page, world, ALL_FORMS, { niss: SOPHIE });
  // Each label picks a form whose definition fails in its own way. Every round ends back at the
  // list, where the next one starts.
  for (const label of ['erreur de syntaxe', 'type de champ inconnu', 'document sans modèle']) {
    await listRow(page, label).click();
    // The label doubles as the message of the check, so a failure names the form concerned.
    await expect(page.getByText(LOAD_ERROR), label).toBeVisible();
    await button(page, 'OK').click();
    await expect(page).toHaveURL(/\/e-forms\/forms-list$/);
    // Counting elements proves that the form page was removed, not merely hidden behind the list.
    await expect(page.locator('app-e-forms')).toHaveCount(0);
  }
});

test.describe('The only form of a list that selects automatically', () => {
  // Needs no tap on a row afterwards, because the list opens its only form by itself.
  async function sendCertificate(page: Page): Promise<void> {
    await button(page, "J'ai un certificat médical").click();
  }

  test('opens at once, and the back button shows the list without opening it again', async ({ page, phone, world }) => {
    await openRoute(page, world, '/indemnity/extend-incapacity', { phone });
    await sendCertificate(page);
    await box(page, 'Premier jour').fill('10/03/2025');
    await phone.pressBack();
    await page.locator('ion-modal').getByRole('button', { name: 'Sauvegarder le brouillon' }).click();
    await expect(listRow(page, 'Certificat')).toContainText('Brouillon en cours');
    // The list is showing again with one form in it, and must not select that form a second time.
    await expectNoModal(page);
    await expect(page).toHaveURL(/\/e-forms\/forms-list$/);

    // Going back to the starting page and entering again brings up a dialog at once; closing it
    // must leave the member at the list.
    await phone.pressBack();
    await sendCertificate(page);
    await page.locator('ion-modal').getByRole('button', { name: 'Fermer' }).click();
    await expect(listRow(page, 'Certificat')).toBeVisible();
  });

  test("leads back to the caller's page when its draft is saved", async ({ page, world }) => {
    await openRoute(page, world, '/indemnity/extend-incapacity');
    await sendCertificate(page);
    await next(page, 'Joignez une photo');
    await next(page, 'Récapitulatif');
    // No file was chosen on the way here, so that page leads further on at once.
    const visited: string[] = [];
    // Listening starts before the click because the details page moves on immediately, and a look
    // at the current address could miss it. Only the first path recorded counts.
    page.on('framenavigated', frame => visited.push(new URL(frame.url()).pathname));
    await button(page, 'Sauvegarder le brouillon').click();
    // Polls until the first navigation is recorded; before that the value is undefined.
    await expect.poll(() => visited[0]).toBe('/indemnity/details');
  });
});

/*
 * Drives the pages for reimbursement accounts and direct-debit mandates in a browser, while world
 * scripts what the server answers. A test opens a route as one member, sometimes with a relative
 * selected, then clicks through the pages and checks the text, the address or the requests that
 * went out. A special answer has to be set before the step that causes its request, so the order
 * of these lines matters.
 */
import type { Route } from '@playwright/test';
import { JEAN, ODETTE, PAUL, SOPHIE } from '../../local/national-numbers';
import { expectReadable } from '../support/accessibility';
import { expect, test } from '../support/app';
import { openRoute } from '../support/open-route';
import { expectNoModal, expectRoute, text } from '../support/screen';
import { button } from './screens';

const BANK = '/personal-data/bank-accounts-details';

test('a foreign IBAN brings the BIC field, and the change takes effect tomorrow', async ({ page, world }) => {
  test.slow();
  await openRoute(page, world, '/personal-data/details');
  await button(page, 'Comptes de remboursement').click();
  await expectReadable(page, 'Domiciliation Velora Assurances');
  await button(page, 'BE68').click();
  const bic = page.getByRole('textbox', { name: 'BIC/SWIFT' });
  // Typed in lower case without spaces. The page later shows it in groups of four, and the request
  // carries it in capitals.
  await page.getByRole('textbox', { name: 'IBAN' }).fill('fr7630006000011234567890189');
  // Nine characters, while a BIC has eight or eleven, so the form itself must refuse it. The list
  // of bodies at the end proves that nothing was sent for this value.
  await bic.fill('BCEELULL8');
  await bic.press('Enter');
  await expectReadable(page, 'Entrez un BIC/SWIFT valide');

  // The refusal holds for one request only. BCEELULA is well formed and gets the 409, and the next
  // attempt with BCEELULL meets the usual answer.
  await world.answer({ match: 'bankaccounts', status: 409, code: 'INV_BIC', times: 1 });
  await bic.fill('BCEELULA');
  await button(page, 'Valider').click();
  await expect(text(page, 'Entrez un numéro de compte valide')).toBeVisible();
  await bic.fill('BCEELULL');
  // A double click must save once. A second request would add a third body to the exact list
  // below.
  await button(page, 'Valider').dblclick();
  await expectNoModal(page);
  await expectReadable(page, /actif dès demain\s: FR76 3000 6000/);
  const iban = 'FR7630006000011234567890189';
  expect((await world.requests(/bankaccounts/)).map(({ body }) => body)).toEqual([
    { bankaccount: { iban, bic: 'BCEELULA' } },
    { bankaccount: { iban, bic: 'BCEELULL' } },
  ]);
});

test('a form whose code arrives late does not open over the page that the member went back to', async ({
  page,
  world,
}) => {
  await openRoute(page, world, '/personal-data/details');
  await button(page, 'Comptes de remboursement').click();
  await expect(button(page, 'BE68')).toBeVisible();
  const held: Route[] = [];
  // The handler keeps the route without continuing it, so the script requests stay pending until
  // the test lets go.
  await page.route('**/*.js', route => held.push(route));
  await button(page, 'BE68').click();
  // Going back before a script was requested would leave nothing to arrive late, and the test
  // would pass without testing anything.
  await expect.poll(() => held.length).toBeGreaterThan(0);
  await page.goBack();
  await expect(button(page, 'Comptes de remboursement')).toBeVisible();

  // Removing the route lets the held requests through. Importing the same files waits until the app has them.
  const files = held.map(route => route.request().url());
  await page.unrouteAll();
  // The browser loads a module once per address, so these imports settle only after the held files
  // have been loaded and run. The final undefined keeps module objects from being sent back to the
  // test. Without this wait the check for a modal could pass before the late form had its chance
  // to open.
  await page.evaluate(`Promise.all(${JSON.stringify(files)}.map(file => import(file))).then(() => undefined)`);
  await expectReadable(page, 'Comptes de remboursement');
  await expectNoModal(page);
});

test('Sophie opens her open mandate, not the closed one, and her pending request', async ({ page, world }) => {
  test.slow();
  await openRoute(page, world, BANK, { niss: SOPHIE });
  await button(page, 'Domiciliation mutualité').click();
  await expect(text(page, 'AC319-2024-013206')).toBeVisible();
  await expectReadable(page, 'Active depuis le 05/01/2024');

  await page.goBack();
  await button(page, 'Créer une domiciliation pour mes primes').click();
  await expectReadable(page, /4285 tous les trimestres/);
  // Checked after the text of the pending request has appeared, because a count of zero would also
  // hold on a page that is still empty.
  await expect(text(page, 'Active depuis')).toHaveCount(0);
  await button(page, 'Modifier').click();
  await expect(page).toHaveURL(/\/e-forms\//);
});

test('during the nightly maintenance the page says when it ends', async ({ page, world }) => {
  await openRoute(page, world, BANK, { niss: SOPHIE, selected: PAUL });
  await expectReadable(page, 'rétabli automatiquement à 6h30');
  await expect(text(page, 'sur le compte de Sophie Leroy')).toBeVisible();
});

test('a maintenance that begins before a mandate is opened leads back to the accounts', async ({ page, world }) => {
  await openRoute(page, world, BANK);
  // The list must have been drawn from the usual answer first. Set any earlier, the maintenance
  // answer could hit the list itself instead of the opening of the mandate.
  await button(page, 'Domiciliation mutualité').waitFor();
  await world.answer({ match: 'bank-mandates', body: { isOngoingNightlyMaintenance: true } });
  await button(page, 'Domiciliation mutualité').click();
  await expectRoute(page, BANK, /Maintenance de nuit en cours/);
});

test("a dependant's mandate is shown, and cannot be changed", async ({ page, world }) => {
  const items = [{ scope: 'AC319', status: 0, mandate: 'DE-PAUL', iban: 'FR14' }];
  // The number in the pattern limits this answer to the relative's own mandates.
  await world.answer({ match: `${PAUL}/bank-mandates`, body: { items } });
  await openRoute(page, world, BANK, { niss: SOPHIE, selected: PAUL });
  await button(page, 'Domiciliation mutualité').click();
  await expect(text(page, 'DE-PAUL')).toBeVisible();
  // The mandate is already on screen here, so the missing button is a result and not a page that
  // is still loading.
  await expect(button(page, 'Modifier')).toHaveCount(0);
});

test('without a mandate the row leads to the forms', async ({ page, world }) => {
  await openRoute(page, world, BANK, { niss: JEAN });
  await expect(button(page, 'Créer une domiciliation')).toHaveCount(1);
  await button(page, 'Créer une domiciliation').click();
  await expect(page).toHaveURL(/\/e-forms\//);
});

test('without an account, and from the explanation, the way leads to the contact page', async ({ page, world }) => {
  await openRoute(page, world, BANK, { niss: ODETTE });
  await button(page, 'Ajouter un compte bancaire').click();
  await expect(text(page, 'Pour des raisons techniques')).toBeVisible();

  // Loads the explanation by its address, which starts the second way to the same contact page.
  await page.goto('/personal-data/inform-bank-account');
  await expectReadable(page, 'Veuillez suivre les étapes');
  await button(page, "Obtenir de l'aide").click();
  await expect(text(page, 'Pour des raisons techniques')).toBeVisible();
});

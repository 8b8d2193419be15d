/*
 * Follows a member through the personal file: choosing a relative, reading the blocks, changing
 * contact details and preferences, and meeting locks and failures. The tests script the server
 * through world and the device through phone, then compare what the page shows with the requests
 * that were sent. Several hold an answer, wait until its request has arrived, move elsewhere and
 * release it, which fixes an order of events that would otherwise depend on speed. Contact changes
 * mostly go through one shared helper that ends when the step has closed.
 */
import type { Page } from '@playwright/test';
import { ANNE, HUGO, LEA, MARC, ODETTE, SOPHIE } from '../../local/national-numbers';
import { lock } from '../support/absence';
import { expectReadable } from '../support/accessibility';
import { expect, test } from '../support/app';
import { openRoute } from '../support/open-route';
import { expectNoModal, text } from '../support/screen';
import { signIn, typePin } from '../support/sign-in';
import { button } from './screens';

const DETAILS = '/personal-data/details';
const UNAVAILABLE = 'Ces informations ne sont pas disponibles pour le moment.';

/**
 * Fills the open step and waits until it is gone, so the caller can look at the page beneath
 * straight away. It needs exactly one text box on the page, because Playwright refuses to fill
 * when a locator matches several. An empty value is allowed and is how a number gets deleted.
 */
async function save(page: Page, value: string): Promise<void> {
  await page.getByRole('textbox').fill(value);
  await button(page, 'Valider').click();
  await expectNoModal(page);
}

test('Anne comes from home, chooses Léa and reads her file, then her own', async ({ page, phone, world }) => {
  test.slow();
  // Léa has an ISI+ card until she is 14, so she is kept at 12 whenever this test runs.
  const birthdate = `${new Date().getFullYear() - 12}-01-01`;
  // Only Anne carries isTitular, and as the string 'true', not a boolean. Léa's birthdate is
  // computed: in a run in 2030 it would be 2018-01-01.
  const family = [
    { niss: ANNE, firstname: 'Anne', lastname: 'Dupont', isTitular: 'true' },
    { niss: LEA, firstname: 'Léa', lastname: 'Martin', birthdate },
  ];
  // The dollar sign limits this answer to the family list. An address that goes on with a member's
  // number does not match and keeps its usual answer.
  await world.answer({ match: 'GET .*/v2/members$', body: { members: { member: family } } });
  await signIn(page, phone, world);
  await page.getByText('Couvertures, données personnelles...').click();
  await expectReadable(page, 'Titulaire du compte');
  await button(page, 'Léa Martin').click();

  await expect(button(page, 'Adresse légale')).toContainText('Rue Des Champs 24 3BE-1040 Etterbeek');
  await expect(button(page, 'Mutualité Velora').locator('img').first()).toHaveAttribute('src', /icon_cross_primary/);
  await expect(button(page, 'Assurance Hospitalisation')).toBeVisible();
  await expect(button(page, 'Les remboursements')).toContainText('sur le compte de Anne Dupont');
  await expect(button(page, 'Carte ISI+')).toBeVisible();
  // The rows above have been waited for, so zero means that Léa's file has no such row. Anne's
  // file below is the reverse case: it has the secondary address and lacks the card.
  await expect(button(page, 'Adresse secondaire')).toHaveCount(0);
  await expectReadable(page, 'SES COUVERTURES');

  await page.goBack();
  await button(page, 'Anne Dupont').click();
  await expect(button(page, 'Adresse secondaire')).toContainText('Dinant');
  await expect(button(page, 'Assurance Hospitalisation')).toBeVisible();
  await expect(button(page, 'Carte ISI+')).toHaveCount(0);
  await expectReadable(page, 'MES COUVERTURES');
});

test('Sophie sees and hears which insurance is in danger, also with large text', async ({ page, world }) => {
  await openRoute(page, world, '/personal-data/details', { niss: SOPHIE });
  await page.addStyleTag({ content: 'html { font-size: 150% }' });
  const row = button(page, 'Assurance Hospitalisation');
  // The pattern is tied to the end of the accessible name, so a screen reader speaks the warning
  // after the name of the insurance.
  await expect(row).toHaveAccessibleName(/À payer$/);
  // The icon has to grow with the text: one that is 16 pixels wide at normal size reaches 16 × 1.5
  // = 24 here. Polling gives the new style and the image time to settle, and a missing box counts
  // as not yet.
  await expect.poll(async () => (await row.getByAltText('À payer').boundingBox())?.width).toBeGreaterThanOrEqual(24);
});

test('Marc, who is no titular, finds a row of his own', async ({ page, world }) => {
  await openRoute(page, world, '/me-and-my-family', { niss: MARC });
  // An exact name is needed, since a looser match could also accept a longer button name that
  // contains his.
  await page.getByRole('button', { name: 'Marc Martin', exact: true }).click();
  await expect(text(page, 'À charge de Anne Dupont')).toBeVisible();
});

test("Léa's late answer does not take the place of Marc, whose phone is then changed", async ({ page, world }) => {
  await openRoute(page, world, '/me-and-my-family');
  const held = await world.hold({ match: `v2/members/${LEA}$` });
  await button(page, 'Léa').click();
  // Léa's request must be under way before the member leaves. Otherwise there might be no late
  // answer to put Marc's page to the test.
  await held.arrived();
  await page.goBack();
  await button(page, 'Marc').click();
  await expect(button(page, 'Téléphone mobile')).toContainText('+32 470 65 43 21');
  // Her answer comes in only now, with Marc's file on screen. The change that follows must still
  // go to him, which the address of the PUT confirms.
  await held.release();

  await button(page, 'Téléphone mobile').click();
  await expect(button(page, "Son numéro n'est pas belge")).toBeVisible();
  await save(page, '0499 11 22 33');
  await expect(button(page, 'Téléphone mobile')).toContainText('0499 11 22 33');
  // Comparing with a list of one element also fixes the count, so a second request would fail the
  // test.
  expect(await world.requests(/contacts/)).toMatchObject([{ method: 'PUT', address: expect.stringContaining(MARC) }]);
});

test('Anne changes her e-mail and deletes her fixed phone, and stays signed in', async ({ page, world }) => {
  test.slow();
  await openRoute(page, world, DETAILS);
  // The double click must open one step. With two of them the text box locator would match twice
  // and the fill would fail.
  await button(page, 'Adresse e-mail').dblclick();
  await page.getByRole('textbox').fill('anne');
  await page.getByRole('textbox').press('Enter');
  await expectReadable(page, "Merci d'entrer un e-mail valide");
  await save(page, 'anne@exemple.be');
  await expect(button(page, 'Adresse e-mail')).toContainText('anne@exemple.be');

  await button(page, 'Téléphone fixe').click();
  // Saving an empty number removes it, which is why the second request is a DELETE and the row
  // turns into an invitation to add one.
  await save(page, '');
  await expect(button(page, 'Ajouter un numéro de fixe')).toBeVisible();
  // The refused value 'anne' leaves no trace here: only the valid e-mail and the deletion were
  // sent, in that order.
  expect((await world.requests(/contacts/)).map(({ method }) => method)).toEqual(['PUT', 'DELETE']);

  // A reload throws away what the page held in memory, so the new e-mail has to come from a fresh
  // start, and the file must open without a new sign-in.
  await page.reload();
  await expect(button(page, 'Adresse e-mail')).toContainText('anne@exemple.be');
});

test('an outage does not call the number wrong, and the same number can be sent again', async ({ page, world }) => {
  await openRoute(page, world, DETAILS, { niss: ODETTE });
  await expectReadable(page, 'Ajouter un compte bancaire');
  // Only the first POST fails. The second press of the button sends the same number and gets the
  // usual answer.
  await world.answer({ match: 'POST .*contacts', status: 503, times: 1 });
  await button(page, 'Ajouter un numéro de mobile').click();
  await page.getByRole('textbox').fill('0470112233');
  await button(page, 'Valider').click();
  await expectReadable(page, "L'enregistrement n'a pas réussi");
  // The ten digits typed above come back grouped as 0470 11 22 33. The field keeps its value after
  // the failure, so nothing has to be typed again.
  await expect(page.getByRole('textbox')).toHaveValue('0470 11 22 33');

  // Nothing was edited in between. A form that waits for a change before it allows another attempt
  // would fail here.
  await button(page, 'Valider').click();
  await expect(button(page, 'Téléphone mobile')).toContainText('0470 11 22 33');
});

test('a step can be saved after an error card has covered it', async ({ page, world }) => {
  await openRoute(page, world, DETAILS);
  await button(page, 'Adresse e-mail').click();
  await page.getByRole('textbox').fill('anne@exemple.be');
  // Aborting gives a network failure without any HTTP status, unlike the 503 in the test before.
  // It applies once, so the second save gets through.
  await page.route('**/contacts**', route => route.abort(), { times: 1 });
  await button(page, 'Valider').click();
  // Closes the error card. The step beneath must still be usable, since the helper fills its text
  // box next.
  await button(page, "C'est compris").click();
  await save(page, 'anne@exemple.be');
  await expect(button(page, 'Adresse e-mail')).toContainText('anne@exemple.be');
});

test('a change that is saved after its step was closed still shows', async ({ page, phone, world }) => {
  await openRoute(page, world, DETAILS, { phone });
  const held = await world.hold({ match: 'PUT .*contacts' });
  await button(page, 'Adresse e-mail').click();
  await page.getByRole('textbox').fill('tard@exemple.be');
  await button(page, 'Valider').click();
  // The change has to be on its way before the step is closed, or there would be nothing to finish
  // later.
  await held.arrived();
  await phone.pressBack();
  await expectNoModal(page);
  // While the answer is held, the row keeps the old address. The new one may show only after the
  // release, although the step that sent it no longer exists.
  await expect(button(page, 'Adresse e-mail')).toContainText('ANNE.DUPONT');
  await held.release();
  await expect(button(page, 'Adresse e-mail')).toContainText('tard@exemple.be');
});

test('the e-mail page opened by its route is left after a change', async ({ page, world }) => {
  await openRoute(page, world, '/me-and-my-family');
  // Waits until the family has been shown before the next line loads the e-mail page by its
  // address.
  await expect(button(page, 'Anne')).toBeVisible();
  await page.goto('/personal-data/modify-email');
  await save(page, 'anne@exemple.be');
  await expect(page).not.toHaveURL(/modify-email/);
  expect(await world.requests(/PUT .*contacts/)).toHaveLength(1);
});

test('each block comes with its own answer, and a failed one says so', async ({ page, world }) => {
  // Held and failing: nothing comes back until the release, and then it is a 404. This lets the
  // test see the other blocks while this one is still waiting.
  const policies = await world.hold({ match: 'policy/coverages', status: 404 });
  await world.answer({ match: 'globalmedicalfiles', status: 404 });
  await openRoute(page, world, DETAILS, { selected: HUGO });
  await expect(button(page, 'Carte ISI+')).toBeVisible();
  // The medical file could not be read, so the row shows a plain arrow. It must not show the cross
  // icon that appears for Léa in the first test.
  await expect(button(page, 'Mutualité Velora').locator('img')).toHaveAttribute('src', /arrow-right/);
  await policies.release();
  await expectReadable(page, UNAVAILABLE);

  await world.answerAsUsual();
  // Now the failure moves to the member's own data, while the insurances answer again. One failed
  // block must not take the others down with it.
  await world.answer({ match: `v2/members/${HUGO}$`, status: 404 });
  await page.reload();
  await expect(text(page, UNAVAILABLE)).toBeVisible();
  await expect(button(page, 'Assurance Dentaire')).toBeVisible();
  // A placeholder left behind would mean that a block is still waiting for an answer that has
  // already failed.
  await expect(page.locator('ion-skeleton-text')).toHaveCount(0);
});

test('the explanations open as steps, and the secondary address leads to the contact page', async ({ page, world }) => {
  await openRoute(page, world, DETAILS, { niss: SOPHIE });
  await expect(button(page, 'Assurance Hospitalisation')).toBeVisible();
  await expect(button(page, 'Adresse légale')).toBeVisible();
  await expectReadable(page, 'Ma prise en charge par Velora');
  await button(page, 'Adresse légale').click();
  await expectReadable(page, 'Vous avez déménagé');
  await button(page, "C'est compris").click();
  await expectNoModal(page);

  // Replaces window.open so that no tab is opened. The address and the target are written into the
  // page title, where the test can read them, and null stands for the window that was not created.
  await page.evaluate(() => (window.open = (address, target) => ((document.title = `${address} ${target}`), null)));
  await button(page, 'My Health Viewer').click();
  await button(page, 'Accéder à My Health Viewer').click();
  await expect(page).toHaveTitle('https://www.health-viewer.example/login _blank');

  await button(page, 'Adresse secondaire').click();
  await expect(text(page, 'Ajouter une adresse secondaire')).toBeVisible();
});

test('after a lock over an explanation, the member is back on the file', async ({ page, phone, world }) => {
  // The clock is replaced before sign-in, so timers that the app starts from then on follow the
  // fake time.
  await page.clock.install();
  await signIn(page, phone, world, MARC);
  await page.getByText('Mes couvertures, mes données personnelles...').click();
  await button(page, 'Affiliation à Velora').click();
  await expect(text(page, 'À quoi correspond ce numéro')).toBeVisible();
  await lock(page, phone);
  await typePin(page);
  // The row holds Marc's own number, so the file under the lock still belongs to him, and the
  // explanation that was open has gone.
  await expect(button(page, 'Affiliation à Velora')).toContainText(MARC);
  await expectNoModal(page);
});

test('a refused preference springs back, and the list waits for a change under way', async ({ page, world }) => {
  await openRoute(page, world, '/personal-data/communication-preferences', { niss: SOPHIE });
  await expectReadable(page, 'Documents légaux');
  await button(page, 'Magazine Velora').click();
  // Set after the preferences have been read and for one PATCH only. The first choice of e-mail is
  // refused, and the same choice succeeds a few lines later.
  await world.answer({ match: 'PATCH', status: 409, code: 'CONFLICT', times: 1 });
  await page.getByRole('radio', { name: 'E-mail' }).click();
  await page.locator('app-error-tags').getByRole('button').first().click();
  await expectNoModal(page);
  // The refused choice must not stay selected, because the server still has the former one.
  await expect(page.getByRole('radio', { name: 'Ne pas recevoir' })).toBeChecked();
  await page.getByRole('radio', { name: 'E-mail' }).click();
  await expect(page.getByRole('radio')).toHaveCount(2);
  await page.goBack();
  await expect(button(page, 'Magazine Velora')).toContainText('E-mail');

  await button(page, 'Documents légaux').click();
  await expectReadable(page, 'courriers officiels');
  // The member goes back while the PATCH is still unanswered. The list may not settle on the old
  // value: once the answer is released, the row has to show the new choice.
  const held = await world.hold({ match: 'PATCH' });
  await page.getByRole('radio', { name: 'Numérique' }).click();
  await held.arrived();
  await page.goBack();
  await expect(text(page, 'Préférences de réception')).toBeVisible();
  await held.release();
  await expect(button(page, 'Documents légaux')).toContainText('Numérique');
});

// Makes one test per route. The pattern names three reads with alternatives, so the same body
// serves all three pages without choosing an answer for each.
for (const route of ['communication-preferences', 'bank-accounts-details', 'isi/isi-details']) {
  test(`${route} says when it cannot be read, and goes back to the file`, async ({ page, world }) => {
    await world.answer({ match: 'contactpreferences|bank-mandates|isipluscards', status: 404 });
    await openRoute(page, world, `/personal-data/${route}`);
    await expect(text(page, UNAVAILABLE)).toBeVisible();
    await button(page, 'Retour').click();
    // The dollar sign makes sure that the address ends at the file itself and not at a page below
    // it.
    await expect(page).toHaveURL(/\/personal-data\/details$/);
  });
}

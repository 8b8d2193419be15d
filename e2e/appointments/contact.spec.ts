/*
 * Drives the question and complaint form in a browser against simulated services, and checks both
 * what the member reads and what was posted. A story opens a route, fills the form through the
 * small helpers below, waits for a visible result, and then reads the requests that `world`
 * recorded. Stubbed or held answers are set up before the step that triggers their request. The
 * last story begins at the sign-in instead, and checks the phone and mail links that the contact
 * screen opens.
 */
import type { Page } from '@playwright/test';
import { ODETTE, PIERRE } from '../../local/national-numbers';
import { lock } from '../support/absence';
import { expectUsableByAll } from '../support/accessibility';
import { expect, test } from '../support/app';
import { openRoute } from '../support/open-route';
import { sentBodies, watchOpenedLinks } from '../support/outgoing';
import { expectNoModal, modal, screen } from '../support/screen';
import { signInWithPassword, typePin } from '../support/sign-in';
import { button } from './screens';

// These stories lead through many screens.
test.slow();

/**
 * The pattern begins with the method because recorded requests are matched on method and address
 * together. Two stories also pass its `source` as the match for a stubbed answer, so the stub and
 * the check can't drift apart.
 */
const WEB_REQUESTS = /^POST .*web-requests/;
const form = (page: Page) => screen(page, 'complaint-question-form');
const field = (page: Page, name: string) => form(page).getByRole('textbox', { name });

/**
 * Leaves the e-mail field alone, so a story that needs another address fills it first. It returns
 * right after the click, without waiting for the request, so callers wait for a visible result
 * before they read what was sent.
 */
async function writeAndSend(page: Page, subject: string, message: string): Promise<void> {
  await field(page, 'Votre sujet').fill(subject);
  await field(page, 'Votre message').fill(message);
  await button(form(page), 'Valider').click();
}

test('Anne sends a question and a complaint', async ({ page, world }) => {
  await openRoute(page, world, '/i-rdv');
  await page.getByRole('button', { name: 'Poser une question' }).click();
  await expect(field(page, 'Votre e-mail')).toHaveValue('anne.dupont@velora.example');
  // The e-mail is already filled in, so only the subject and the message are missing. The array
  // below demands exactly these two alerts, in this order.
  await button(form(page), 'Valider').click();
  await expect(form(page).getByRole('alert')).toHaveText(['Veuillez entrer un sujet', 'Veuillez entrer un message']);
  await expectUsableByAll(page);
  // The tags check that markup typed by a member travels as plain text: the description posted
  // below must hold the same characters, neither stripped nor escaped.
  await writeAndSend(page, 'Lunettes', 'Sont-elles <b>remboursées</b> ?');
  await expect(modal(page).getByText('Votre question a été envoyée')).toBeVisible();
  await button(modal(page), 'Terminer').click();

  await page.getByRole('button', { name: 'Introduire une plainte' }).click();
  await expect(page.getByText('Nous mettons tout en œuvre')).toBeVisible();
  await expectUsableByAll(page);
  await page.getByRole('button', { name: 'Nous faire part de votre plainte' }).click();
  await expect(page.getByText('Comment sera traitée ma plainte')).toBeVisible();
  await expectUsableByAll(page);
  await page.getByRole('button', { name: 'Rédiger votre plainte' }).click();
  await writeAndSend(page, 'Délai', 'Trois semaines.');
  await expect(modal(page).getByText('Votre plainte a été envoyée')).toBeVisible();

  // Both confirmations have been seen by now, so both posts are recorded. The match ignores extra
  // properties but not extra entries, so a message sent twice would fail here.
  expect(await sentBodies(world, WEB_REQUESTS)).toMatchObject([
    {
      stickerRequestTag: 'kelo-quest',
      webRequest: { title: 'App mobile - Question - Lunettes', description: 'Sont-elles <b>remboursées</b> ?' },
      oa: 319,
    },
    { stickerRequestTag: 'kelo-plmut', webRequest: { title: 'App mobile - Plainte - Délai', isComplaint: true } },
  ]);
  // The e-mail was left as it was filled in, so sending must not save it again, by whatever
  // method.
  expect(await world.requests(/contacts/)).toEqual([]);
});

// The steps are the same for both members. Only the method expected for saving the address
// differs: PUT when no member is named, POST for the other one.
for (const [method, niss] of [
  ['PUT', undefined],
  ['POST', ODETTE],
]) {
  test(`A wrong address is refused, and a new one is saved once (${method})`, async ({ page, world }) => {
    await openRoute(page, world, '/demands/complaint-question-form', { niss });
    await field(page, 'Votre e-mail').fill('ecrire a jean@x.be');
    await writeAndSend(page, 'Sujet', 'Message');
    await expect(form(page).getByRole('alert')).toHaveText('Veuillez entrer une adresse e-mail valide');

    await field(page, 'Votre e-mail').fill(' Jean@x.be ');
    await field(page, 'Votre e-mail').blur();
    await expect(page.getByText('Vous avez renseigné une nouvelle adresse.')).toBeVisible();
    await page.locator('ion-alert').getByRole('button', { name: 'Fermer' }).click();
    // The subject and the message are still there from the refused attempt, so one click is
    // enough.
    await button(form(page), 'Valider').click();
    await expect(modal(page).getByText('Votre question a été envoyée')).toBeVisible();
    // A single entry proves two things: the refused address was not saved, and sending the form
    // did not save the new one a second time.
    expect(await world.requests(/contacts/)).toMatchObject([{ method, body: { contact: { value: 'Jean@x.be' } } }]);
    expect(await world.requests(WEB_REQUESTS)).toHaveLength(1);
  });
}

for (const [refusal, note] of [
  [{}, 'Vous avez renseigné une nouvelle adresse.'],
  [{ status: 409, code: 'CONFLICT' }, "Votre nouvelle adresse e-mail n'a pas pu être enregistrée."],
] as const) {
  test(`The confirmation tells how the last-minute change of address ended: ${note}`, async ({ page, world }) => {
    await openRoute(page, world, '/demands/complaint-question-form');
    // The hold comes before the address is typed, because moving on to the subject takes the focus
    // from the e-mail field and starts the save.
    const save = await world.hold({ match: 'PUT .*contacts', ...refusal });
    await field(page, 'Votre e-mail').fill('jean@x.be');
    await writeAndSend(page, 'Sujet', 'Message');
    // The question has to go out while the address is still being saved. Releasing the save only
    // afterwards makes its result arrive last, which is the case under test.
    await expect.poll(() => world.requests(WEB_REQUESTS)).toHaveLength(1);
    await save.release();
    await expect(modal(page).getByText(note)).toBeVisible();
    // The confirmation already carries the result, so a separate alert would tell it twice.
    await expect(page.locator('ion-alert')).toHaveCount(0);
  });
}

test('A question that is being written when the app locks is still there after the PIN, but not in the next form', async ({
  page,
  phone,
  world,
}) => {
  // The clock is replaced before the app loads, so that the timers it starts are under the control
  // of the test.
  await page.clock.install();
  await openRoute(page, world, '/i-rdv/contact-velora', { phone });
  await page.getByRole('button', { name: 'Poser une question' }).click();
  await field(page, 'Votre sujet').fill('Lunettes');
  await field(page, 'Votre message').fill('Sont-elles remboursées ?');
  await lock(page, phone);
  await typePin(page);
  await expect(field(page, 'Votre message')).toHaveValue('Sont-elles remboursées ?');
  await button(form(page), 'Valider').click();
  await button(modal(page), 'Terminer').click();
  expect(await sentBodies(world, WEB_REQUESTS)).toMatchObject([
    { webRequest: { description: expect.stringContaining('remboursées') } },
  ]);
  // The text that survived the lock must be dropped once it has been sent, or it would turn up in
  // the next question.
  await page.getByRole('button', { name: 'Poser une question' }).click();
  await expect(field(page, 'Votre message')).toHaveValue('');
});

test('A question that the gateway does not confirm stays in the form', async ({ page, world }) => {
  // No error status is set here: an answer without content must count as a failure too.
  await world.answer({ match: WEB_REQUESTS.source, body: '' });
  await openRoute(page, world, '/demands/complaint-question-form');
  await writeAndSend(page, 'Sujet', 'Un long message');
  await expect(modal(page).getByText('Une erreur est survenue.')).toBeVisible();
  await button(modal(page), 'OK').click();
  await expect(field(page, 'Votre message')).toHaveValue('Un long message');
  await expect(button(form(page), 'Valider')).toBeEnabled();
});

test('A member whose message is refused finds it again after a look at the other ways to reach the fund', async ({
  page,
  world,
}) => {
  await world.answer({ match: WEB_REQUESTS.source, status: 400, code: 'IMPOSSIBLE_ACTION' });
  await openRoute(page, world, '/demands', { niss: PIERRE });
  await page.getByRole('button', { name: 'Vignettes' }).click();
  await page.getByRole('button', { name: 'Me faire livrer à une autre adresse' }).click();
  await page.getByRole('button', { name: 'Envoyer un message' }).click();
  await field(page, 'Votre message').fill('Rue Neuve, 1');
  await button(form(page), 'Valider').click();
  await button(modal(page), 'Contactez Velora').click();
  // The array demands exactly three ways to reach the fund, in this order. They appear in a modal
  // over the form, so going back uncovers the form with its text.
  await expect(modal(page).locator('app-ct-contact-us')).toHaveText([/par e-mail/, /téléphoner/, /en agence/]);
  await button(modal(page), 'Retour').click();
  await expectNoModal(page);
  await expect(field(page, 'Votre message')).toHaveValue('Rue Neuve, 1');
});

test('A member whose account is blocked reaches the fund before the sign-in', async ({ page, world }) => {
  // Watching starts before the sign-in, so no link can be missed. The array keeps growing while
  // the story runs, hence the poll on its length further down.
  const links = await watchOpenedLinks(page);
  await world.answer({ match: 'POST .*token', code: 'INV_LOCKED' });
  await signInWithPassword(page);
  await button(modal(page), /réactiver/i).click();
  const contact = screen(page, 'contact');
  await expect(contact.getByText('Contactez Velora afin de réactiver votre compte')).toBeVisible();
  await expectUsableByAll(page);

  await button(contact, '078 550 100').click();
  await button(contact, 'Envoyer un e-mail').click();
  await expect.poll(() => links).toHaveLength(2);
  // The number on the button is dialled in international form: 078 550 100 loses its leading zero
  // and gets 0032 in front.
  expect(links[0]).toBe('tel:003278550100');
  // Parsing the mail link decodes the subject, so the check doesn't depend on how spaces and
  // accents were encoded.
  const mail = new URL(links[1]);
  expect([mail.pathname, mail.searchParams.get('subject')]).toEqual([
    'support@velora.example',
    'Application mobile : réactiver mon compte',
  ]);
  await button(contact, 'Retour').click();
  await expect(page).toHaveURL(/-login$/);
});

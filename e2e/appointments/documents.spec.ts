/*
 * Follows the ordering and downloading of documents from the choice of a document to the request
 * that it leads to. Depending on the document, the path goes through a choice of members or a
 * choice of form, then usually through the address screen and a confirmation. The stories share
 * locators for the address and form screens, and compare the recorded bodies at the end, because
 * members and addresses can look right on the screen and still be sent wrong. Failing, empty and
 * missing answers are stubbed before the step that asks for them.
 */
import type { Page } from '@playwright/test';
import { ANNE, CHLOE, HUGO, JEAN, LEA, LUCAS, ODETTE, PIERRE, SOPHIE } from '../../local/national-numbers';
import { expectUsableByAll } from '../support/accessibility';
import { expect, test } from '../support/app';
import { openRoute } from '../support/open-route';
import { sentBodies } from '../support/outgoing';
import { expectRoute, modal, screen } from '../support/screen';
import { button, openFromHome, recordedSteps } from './screens';

// These stories lead through many screens.
test.slow();

const addresses = (page: Page) => screen(page, 'address-selection');
const howTo = (page: Page) => screen(page, 'how-to-get-document');

/**
 * The chosen way decides what follows: printing starts a download, while the post leads to the
 * address screen. The helper therefore waits for neither, and leaves that to its caller.
 */
async function askForForm(page: Page, status: string, way: string): Promise<void> {
  await howTo(page).getByText(status).click();
  await howTo(page).getByText(way).click();
  await button(howTo(page), 'Continuer').click();
}

test('Sophie orders stickers for three members at two addresses, once', async ({ page, phone, world }) => {
  await openFromHome(page, phone, world, 'Mes documents', SOPHIE);
  await expect(page.getByText('3 cartes sont manquantes')).toBeVisible();
  await expectUsableByAll(page);
  await page.getByRole('button', { name: 'Vignettes' }).click();
  const members = screen(page, 'members-selection');
  await expect(button(members, 'Continuer')).toBeDisabled();
  // The members are tapped in another order than the one expected in the request below, where
  // Sophie comes first and Chloé last. The order of the taps must not matter.
  for (const name of ['Chloé Vasseur', 'Lucas Vasseur', 'Sophie Leroy']) {
    await members.getByText(name).click();
  }
  await expectUsableByAll(page);
  await button(members, 'Continuer').click();

  // Three members give two entries, because those who share an address are grouped. The array also
  // fixes the number of entries and their order.
  await expect(addresses(page).locator('app-ct-contact-us')).toHaveText([
    /Pour Sophie L\. et Chloé V\s*Avenue des Cerisiers, 9\s*\w+-1030 Schaerbeek/,
    /Pour Lucas V\.\s*Rue des Étudiants, 15\/12\s*\w+-4000 Liège/,
  ]);
  await expect(addresses(page).getByText('Nous allons vous les envoyer à ces adresses')).toBeVisible();
  await expectUsableByAll(page);
  // Two quick taps must place one order. The comparison of the sent bodies further down allows a
  // single request.
  await button(addresses(page), 'Commander').dblclick();
  await expect(modal(page).getByText('Nous avons reçu votre commande')).toBeVisible();
  await expectUsableByAll(page);
  // Leaving the confirmation with the back button must end the order as well. The address screen
  // has to be gone from the page, not merely hidden, so that the order can't be placed again from
  // there.
  await phone.pressBack();
  await expect(page).toHaveURL(/order-documents$/);
  await expect(addresses(page)).toHaveCount(0);

  const member = [SOPHIE, LUCAS, CHLOE].map(niss => ({ niss }));
  expect(await sentBodies(world, /pinkvignets/)).toEqual([{ vignets: { members: { member } } }]);
  // Only the first four steps are compared, so later events may follow without breaking the story.
  expect((await recordedSteps(page, 'Documents')).slice(0, 4)).toEqual([
    'Choice documents list',
    'Stickers / Start / Order pink stickers',
    'Stickers / 2 / Order pink stickers',
    'Stickers / End / Complete',
  ]);
});

test('Anne downloads the certificate form, and then has it posted to her secondary address', async ({
  page,
  world,
}) => {
  await openRoute(page, world, '/demands');
  await page.getByRole('button', { name: "Certificat d'incapacité de travail" }).click();
  // The wait starts before the click and is awaited after it, since a quick download could
  // otherwise begin before anyone listens.
  const download = page.waitForEvent('download');
  await askForForm(page, 'Ouvrier, employé ou chômeur', 'Imprimer le formulaire moi-même');
  expect((await download).suggestedFilename()).toMatch(/^Certificat-incapacité-travail-\d+\.pdf$/);
  await expectUsableByAll(page);

  await askForForm(page, 'Ouvrier, employé ou chômeur', 'Par voie postale à mon adresse');
  // No address is selected beforehand for this member, so she has to pick one before she can
  // order.
  await expect(button(addresses(page), 'Commander')).toBeDisabled();
  await addresses(page).getByText('Adresse secondaire').click();
  await expectUsableByAll(page);
  await button(addresses(page), 'Commander').click();
  await button(modal(page), 'Terminer').click();
  await expect(page).toHaveURL(/order-documents$/);
  // The two ways share one request and differ in two values: the download went out with type 1 as
  // 'pdf', the order to the secondary address with type 2 as 'post'.
  expect(await sentBodies(world, /documents\/cit$/)).toEqual([
    { cit: { niss: ANNE, addressType: 1, transferType: 'pdf' } },
    { cit: { niss: ANNE, addressType: 2, transferType: 'post' } },
  ]);
});

test('Pierre is told that his order is not confirmed, and asks for another address', async ({ page, world }) => {
  // An answer without content must not pass for a confirmed order.
  await world.answer({ match: 'cit-self-employed', body: '' });
  await openRoute(page, world, '/scan-documents/how-to-get-document', { niss: PIERRE });
  await askForForm(page, 'Indépendant', 'Par voie postale à mon adresse');
  await button(addresses(page), 'Commander').click();
  await expect(page.getByText("Votre commande n'a pas pu être confirmée. Réessayez plus tard.")).toBeVisible();
  await page.locator('ion-alert').getByRole('button', { name: 'Fermer' }).click();

  // The failed order leaves the address screen in place, so the member can still turn to another
  // way from there.
  await button(addresses(page), 'Me faire livrer à une autre adresse').click();
  await expect(screen(page, 'contact').locator('app-button:has(ion-button)')).toHaveText([
    'Envoyer un message',
    '063 55 03 23',
  ]);
  await page.getByRole('button', { name: 'Envoyer un message' }).click();
  // The subject is filled in from the document that was being ordered, so the member doesn't have
  // to explain it again.
  await expect(page.getByRole('textbox', { name: 'Votre sujet' })).toHaveValue(
    'Livraison de certificat d’incapacité de travail indépendant à une autre adresse',
  );
});

test('Anne orders a European card for Hugo', async ({ page, world }) => {
  await openRoute(page, world, '/demands');
  await page.getByRole('button', { name: 'Documents de voyage' }).click();
  await page.getByRole('button', { name: 'Espagne', exact: true }).click();
  await button(page.getByRole('listitem').filter({ hasText: 'Hugo Martin' }), 'Commander').click();
  await screen(page, 'members-selection').getByText('Hugo Martin').click();
  await button(screen(page, 'members-selection'), 'Continuer').click();
  await button(addresses(page), 'Commander').click();
  await expect(modal(page).getByText('Vous recevrez votre carte européenne')).toBeVisible();
  await button(modal(page), 'Terminer').click();
  await expect(page).toHaveURL(/order-documents$/);
  // The description is built as HTML, with the surname first and in capitals: Hugo Martin becomes
  // MARTIN HUGO, followed by his number and the country.
  const description = expect.stringContaining(`<br/>MARTIN HUGO (${HUGO})<br/><br/>Pays: Espagne<br/>`);
  expect(await sentBodies(world, /web-requests/)).toMatchObject([
    { stickerRequestTag: 'kelo-voy', webRequest: { description } },
  ]);
});

test("Anne has Léa's BIM certificate posted, and ends on the home page", async ({ page, world }) => {
  // Set before the route opens, so that the first read already gets this answer.
  await world.answer({ match: 'hadBim', body: { hasBIM: true } });
  await openRoute(page, world, '/personal-data/bim', { selected: LEA });
  await page.getByRole('button', { name: 'Voir les attestations' }).click();
  await expectRoute(page, '/personal-data/bim/certificates-download');
  await page.goto('/personal-data/bim/certificates-order');
  await page.getByRole('button', { name: 'Pour la commune' }).click();
  await expect(addresses(page).getByText('Pour Léa M.')).toBeVisible();
  await button(addresses(page), 'Commander').click();
  await button(modal(page), 'Terminer').click();
  await expect(page).toHaveURL(/\/home$/);
  // The number in the description must be that of the selected child, not that of the member who
  // signed in.
  expect(await sentBodies(world, /web-requests/)).toMatchObject([
    { stickerRequestTag: 'kelo-bim', webRequest: { description: expect.stringContaining(LEA) } },
  ]);
});

test('A certificate form that comes empty is reported', async ({ page, world }) => {
  // The `$` limits the stub to addresses that end there, so longer ones such as the self-employed
  // form keep their usual answer.
  await world.answer({ match: 'documents/cit$', body: '' });
  await openRoute(page, world, '/scan-documents/how-to-get-document');
  await askForForm(page, 'Ouvrier, employé ou chômeur', 'Imprimer le formulaire moi-même');
  await expect(page.getByText('Une erreur est survenue')).toBeVisible();
});

test('Nothing can be ordered without an address, or when the address cannot be read', async ({ page, world }) => {
  for (const [niss, title] of [
    [ODETTE, "Nous n'avons pas d'adresse pour vous"],
    [JEAN, 'Ces informations ne sont pas disponibles pour le moment.'],
  ]) {
    await openRoute(page, world, '/demands', { niss });
    // This stub names one member's number, so it changes nothing in the first round, where the
    // other member simply has no address. It comes before the tap on the stickers, so that opening
    // the address screen meets the failure.
    await world.answer({ match: `v2/members/${JEAN}$`, status: 404, code: 'NOT_FOUND' });
    await page.getByRole('button', { name: 'Vignettes' }).click();
    await expect(addresses(page).getByText(title)).toBeVisible();
    // The array allows a single button in the footer, which proves that the order button is absent
    // and not just disabled.
    await expect(addresses(page).locator('ion-footer ion-button')).toHaveText(['Me faire livrer à une autre adresse']);
  }
});

test('The screens that finish an order or a contact lead home when nothing was started', async ({ page, world }) => {
  // These screens depend on a choice made on an earlier one. Opened directly they have nothing to
  // work on, so they must send the member home.
  for (const route of ['/demands/address-selection', '/demands/members-selection', '/contact']) {
    await openRoute(page, world, route, { niss: JEAN });
    await expect(page).toHaveURL(/\/home$/);
  }
});

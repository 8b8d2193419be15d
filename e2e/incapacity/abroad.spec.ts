import { readFile } from 'node:fs/promises';
import { inflateSync } from 'node:zlib';
import type { Page } from '@playwright/test';
import { ANNE, JEAN, LEA } from '../../local/national-numbers';
import { lock, tapNotification } from '../support/absence';
import { expectUsableByAll } from '../support/accessibility';
import { expect, test } from '../support/app';
import { chooseDay, day, inMonths } from '../support/calendar';
import { openRoute } from '../support/open-route';
import { recordedEvents } from '../support/outgoing';
import { expectRoute, modal, press, shown, tap } from '../support/screen';
import { signIn, typePin } from '../support/sign-in';

// Most stories check several screens in both themes.
test.slow();

const LIST = '/abroad-vacation/list-countries';
const NOTICES = /^POST .*web-requests/;

async function chooseCountry(page: Page, name: string, typed = name): Promise<void> {
  await page.getByRole('searchbox').fill(typed);
  await page.getByRole('button', { name, exact: true }).click();
}

async function fillStayInBelgium(page: Page): Promise<void> {
  await shown(page, 'Vous partez quelques jours').click();
  await tap(page, 'Je pars pendant mon incapacité');
  await chooseCountry(page, 'Belgique');
  await expectRoute(page, '/abroad-vacation/form-vacation');
  await chooseDay(page, 'Date de début', 0, 1);
  await chooseDay(page, 'Date de fin', 1, 2);
}

/** The analytics steps about a stay abroad that were sent to the tag manager. */
async function recordedSteps(page: Page): Promise<string[]> {
  const events = await recordedEvents(page, 'Holidays');
  return events.map(event => `${event['Tool_Functionality']}: ${event['Tool_Step']}`);
}

/** The texts that a PDF draws in a standard font. */
function textsOf(pdf: Buffer): string[] {
  const streams = [...pdf.toString('latin1').matchAll(/(?<!end)stream\r?\n(.*?)\r?\nendstream/gs)];
  const content = streams
    .map(([, bytes]) => Buffer.from(bytes, 'latin1'))
    .map(bytes => (bytes[0] === 0x78 ? inflateSync(bytes) : bytes));
  return [...content.join('').matchAll(/<([0-9A-F]+)> Tj/g)].map(([, hex]) =>
    Buffer.from(hex, 'hex').toString('latin1'),
  );
}

test('Anne declares a long stay, which is confirmed only once the fund has it', async ({ page, phone, world }) => {
  await signIn(page, phone, world, ANNE);
  await shown(page, 'Vous partez quelques jours').click();
  await expectRoute(page, '/abroad-vacation/indemnity-notify-vacation');
  await expectUsableByAll(page);
  await tap(page, 'Je pars pendant mon incapacité');
  await expect(page.locator('app-list-countries app-row-large').last()).toHaveText('Belgique');
  await chooseCountry(page, 'Maroc');
  await expectRoute(page, '/abroad-vacation/form-vacation');

  const confirm = page.locator('app-form-vacation ion-footer').getByRole('button', { name: 'Confirmer' });
  await chooseDay(page, 'Date de début', 0, 1);
  await expect(confirm).toBeDisabled();
  await chooseDay(page, 'Date de fin', 1, 5);
  await expect(shown(page, 'Votre séjour dure plus de 3 mois')).toBeVisible();
  await expect(page.getByRole('link', { name: 'En savoir plus' })).toHaveAttribute('target', '_blank');
  await page.getByRole('radio', { name: 'Travail' }).check();
  await expectUsableByAll(page);

  await world.answer({ match: NOTICES.source, status: 404, code: 'NOT_FOUND', times: 1 });
  await confirm.click();
  await expect(shown(page, 'Une erreur est survenue')).toBeVisible();
  await phone.pressBack();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(shown(page, day(inMonths(5)))).toBeVisible();

  const held = await world.hold({ match: NOTICES.source });
  await confirm.dblclick();
  await held.arrived();
  await expect(confirm).toBeDisabled();
  await expectRoute(page, '/abroad-vacation/form-vacation');
  await held.release();
  await expect(shown(page, 'Nous avons bien reçu les informations')).toBeVisible();
  await expectRoute(page, '/abroad-vacation/indemnity-prepare-vacation');
  await expectUsableByAll(page);

  const notices = await world.requests(NOTICES);
  expect(notices).toHaveLength(2);
  expect(notices[1].body).toMatchObject({
    stickerRequestTag: 'kelo-sejinc',
    oa: 319,
    webRequest: {
      title: 'Séjour pendant mon incapacité',
      description:
        `Je pars en voyage pendant mon incapacité.<br/>Numéro de registre national: ${ANNE}<br/>Pays: Maroc<br/>` +
        `Date de début: ${day(inMonths(1))}<br/>Date de fin: ${day(inMonths(5))}<br/>Motif du voyage: Travail<br/>`,
    },
  });
  await tap(page, 'Commander les documents');
  await expectRoute(page, '/demands/members-selection');
});

test('A stay that is confirmed again is sent again only when it has changed', async ({ page, phone, world }) => {
  await signIn(page, phone, world, ANNE);
  await fillStayInBelgium(page);
  const confirmAndGoBack = async () => {
    await tap(page, 'Confirmer');
    await expectRoute(page, '/abroad-vacation/indemnity-prepare-vacation');
    await tap(page, 'Retour');
    await expectRoute(page, '/abroad-vacation/form-vacation');
  };
  await confirmAndGoBack();
  await confirmAndGoBack();
  expect(await world.requests(NOTICES)).toHaveLength(1);

  await page.getByRole('radio', { name: 'Travail' }).check();
  await confirmAndGoBack();
  expect(await world.requests(NOTICES)).toHaveLength(2);
});

test('Anne learns what becomes of a notice while she is elsewhere', async ({ page, phone, world }) => {
  await signIn(page, phone, world, ANNE);
  await fillStayInBelgium(page);
  const confirmAndMissTheAnswer = async (answer: { status?: number; code?: string }) => {
    const held = await world.hold({ match: NOTICES.source, ...answer });
    await tap(page, 'Confirmer');
    await held.arrived();
    await tapNotification(phone, 'redirect/abroad-vacation/advantages-ceam');
    await expectRoute(page, '/abroad-vacation/advantages-ceam');
    const answered = page.waitForEvent('requestfinished', request => request.url().endsWith('web-requests'));
    await held.release();
    await answered;
    await world.answerAsUsual();
  };

  await confirmAndMissTheAnswer({ status: 404, code: 'NOT_FOUND' });
  await expect(shown(page, 'Une erreur est survenue')).toBeVisible();
  await tap(page, 'OK');
  await expect(page.getByRole('dialog')).toBeHidden();
  await tap(page, 'Retour');
  await expectRoute(page, '/abroad-vacation/form-vacation');

  await confirmAndMissTheAnswer({});
  await expect(shown(page, 'Nous avons bien reçu les informations')).toBeVisible();
  await tap(page, "C'est compris");
  await expect(page.getByRole('dialog')).toBeHidden();
  await expectRoute(page, '/abroad-vacation/advantages-ceam');
  await tap(page, 'Retour');
  await expectRoute(page, '/abroad-vacation/form-vacation');
  await tap(page, 'Confirmer');
  await expectRoute(page, '/abroad-vacation/indemnity-prepare-vacation');
  await expect(page.getByRole('button', { name: 'Voir les documents' })).toBeHidden();
  await tap(page, 'Terminer');
  await expectRoute(page, '/home');
});

test('A stay that the lock interrupts is still filled in, and is confirmed after the way back too', async ({
  page,
  phone,
  world,
}) => {
  await page.clock.install();
  await signIn(page, phone, world, ANNE);
  await fillStayInBelgium(page);
  await page.getByRole('radio', { name: 'Travail' }).check();
  await lock(page, phone);
  await typePin(page);
  await expectRoute(
    page,
    '/abroad-vacation/form-vacation',
    new RegExp(`${day(inMonths(1))}.*${day(inMonths(2))}`, 's'),
  );
  await expect(page.getByRole('radio', { name: 'Travail' })).toBeChecked();

  const held = await world.hold({ match: NOTICES.source });
  await tap(page, 'Confirmer');
  await held.arrived();
  await phone.pressBack();
  await expectRoute(page, '/home');
  await held.release();
  await expect(modal(page)).toContainText('Nous avons bien reçu les informations');
  expect(JSON.stringify(await world.requests(NOTICES))).toContain('Motif du voyage: Travail');
});

test('A list of countries that a declaration opens again stays part of that declaration', async ({
  page,
  phone,
  world,
}) => {
  await openRoute(page, world, LIST, { phone });
  await expect(page.getByRole('button', { name: 'France' })).toBeVisible();
  await tapNotification(phone, 'redirect/abroad-vacation/indemnity-notify-vacation');
  await tap(page, 'Je pars pendant mon incapacité');
  for (const country of ['Maroc', 'Espagne']) {
    await chooseCountry(page, country);
    await expectRoute(page, '/abroad-vacation/form-vacation', new RegExp(`${country}.*Motif`, 's'));
    await press(page, 'Retour');
    await expectRoute(page, LIST);
  }
});

test('Anne finds Équateur without its accent, and changes her e-mail address on the way to declaring it', async ({
  page,
  world,
}) => {
  await openRoute(page, world, LIST);
  await expect(page.getByRole('button', { name: 'France' })).toBeVisible();
  expect(await world.requests(/^GET .*v1\/countries/)).toHaveLength(1);
  await expectUsableByAll(page);
  await page.getByRole('searchbox').fill('atlantide');
  await expect(shown(page, 'Aucun résultat')).toBeVisible();

  await chooseCountry(page, 'Équateur', 'equateur');
  await expectRoute(page, '/abroad-vacation/country-details');
  await expect(shown(page, 'Pas de couverture par Velora')).toBeVisible();
  await expectUsableByAll(page);
  await tap(page, 'Comment couvrir mon voyage');
  await expect(shown(page, 'une éventuelle assurance personnelle')).toBeVisible();
  await tap(page, "C'est compris");

  expect(await recordedSteps(page)).toEqual(['Travel documents: Start', 'Travel documents: 2', 'HALVEX: 3']);

  await tap(page, 'Prévenir de mon départ');
  await tap(page, 'anne.dupont@velora.example');
  await page.getByRole('textbox').fill('anne@exemple.be');
  await tap(page, 'Valider');
  await expect(page.getByRole('button', { name: 'anne@exemple.be' })).toBeVisible();
});

test('Jean orders the documents of a convention country with his dates', async ({ page, world }) => {
  await openRoute(page, world, LIST, { niss: JEAN });
  await page.getByRole('searchbox').fill('belg');
  await expect(shown(page, 'Aucun résultat')).toBeVisible();
  await chooseCountry(page, 'Tunisie');
  await expectRoute(page, '/abroad-vacation/country-details');
  await page.evaluate(
    () => (window.open = address => (document.body.setAttribute('data-opened', String(address)), null)),
  );
  await tap(page, 'Appeler le +32 2 555 01 12');
  await expect(page.locator('body')).toHaveAttribute('data-opened', 'tel:003225550112');
  await expect(page.getByRole('button', { name: 'Prévenir de mon départ' })).toBeHidden();
  await tap(page, 'Commander les documents');
  await expectRoute(page, '/abroad-vacation/form-vacation');
  await chooseDay(page, 'Date de début', 0, 1);
  await chooseDay(page, 'Date de fin', 1, 2);
  await expect(page.getByRole('radio')).toHaveCount(0);
  await tap(page, 'Confirmer');
  await expectRoute(page, '/demands/address-selection');

  await page.locator('app-address-selection ion-footer ion-button').last().click();
  await expect.poll(() => world.requests(NOTICES)).toHaveLength(1);
  const [{ body }] = await world.requests(NOTICES);
  expect(JSON.stringify(body)).toContain(`Pays: Tunisie<br/>Du ${day(inMonths(1))} au ${day(inMonths(2))}`);
});

test('A gateway without countries ends the placeholders, and a broken answer is explained', async ({ page, world }) => {
  await world.answer({ match: 'v1/countries', body: { countries: { country: [] } } });
  await openRoute(page, world, LIST);
  await expect(shown(page, 'Aucun résultat')).toBeVisible();

  await world.answerAsUsual();
  await world.answer({ match: 'v1/countries', body: {} });
  await page.reload();
  await expect(shown(page, 'Une erreur est survenue')).toBeVisible();
  await tap(page, 'OK');
  await expectRoute(page, '/home');
});

test("Anne shows and downloads a child's card, and orders one for the child who has none", async ({ page, world }) => {
  const card = {
    name: 'Wałęsa-Muñoz',
    instituteNumber: '0319',
    institutionName: 'VELORA',
    cardNumber: '80056031913050502169',
    endDateCard: '2031-01-05',
  };
  await world.answer({
    match: `GET .*${LEA}/europeancards`,
    body: { europeanCards: { europeanCard: [card, { name: 'Autre' }] } },
  });
  await openRoute(page, world, LIST);
  await chooseCountry(page, 'Espagne');
  await expectRoute(page, '/abroad-vacation/country-details');
  await expectUsableByAll(page);
  await tap(page, 'Léa Martin');
  await expectRoute(page, '/abroad-vacation/show-ceam-card');
  await expect(page.locator('#LASTNAME')).toHaveText('Wałęsa-Muñoz');
  await expect(page.locator('#NISS')).toHaveText(LEA);
  await expect(page.getByRole('button', { name: 'Commander la carte au format papier' })).toBeVisible();
  await expectUsableByAll(page);

  await page.route('**/ceam-vierge-v1.pdf', route => route.fulfill({ body: 'no PDF' }), { times: 1 });
  await tap(page, 'Télécharger');
  await expect(shown(page, 'Une erreur est survenue à la génération du pdf')).toBeVisible();
  await tap(page, 'OK');

  const started = page.waitForEvent('download');
  await tap(page, 'Télécharger');
  const download = await started;
  expect(download.suggestedFilename()).toMatch(/^CEAM-\d{14}\.pdf$/);
  expect(textsOf(await readFile(await download.path()))).toEqual(
    expect.arrayContaining(['Walesa-Muñoz', 'Léa', '05/05/2013', LEA, '0319 - VELORA', card.cardNumber, '05/01/2031']),
  );

  await tap(page, 'Retour');
  await expectRoute(page, '/abroad-vacation/country-details');
  await tap(page, 'Prévenir de mon départ');
  await expectRoute(page, '/abroad-vacation/form-vacation');
  await tap(page, 'Retour');
  await expectRoute(page, '/abroad-vacation/country-details');
  await page
    .getByRole('listitem')
    .filter({ hasText: 'Hugo Martin' })
    .getByRole('button', { name: 'Commander' })
    .click();
  await expectRoute(page, '/demands/members-selection');
});

test('A member without a card gets the countries above home, but a late answer moves nobody', async ({
  page,
  world,
}) => {
  await openRoute(page, world, '/abroad-vacation/members-list-ceam');
  await expect(shown(page, 'Pas de carte')).toBeVisible();
  await expectUsableByAll(page);
  const held = await world.hold({ match: 'GET .*europeancards', body: {} });
  const question = page.waitForRequest(/europeancards/);
  await tap(page, 'Anne Dupont (Moi)');
  await held.arrived();
  await expect(page.getByRole('button', { name: 'Télécharger' })).toBeHidden();
  await expect(page.getByRole('button', { name: "vacances à l'étranger" })).toBeVisible();
  await tap(page, 'Afficher tout ce qui est couvert');
  await expectRoute(page, '/abroad-vacation/advantages-ceam');
  await held.release();
  // Ends without an answer if the app has dropped the question.
  await (await question).response();
  await expectUsableByAll(page);
  await expectRoute(page, '/abroad-vacation/advantages-ceam');

  await world.answer({ match: 'GET .*europeancards', body: {} });
  await tap(page, 'Retour');
  await expectRoute(page, LIST);
  await tap(page, 'Retour');
  await expectRoute(page, '/home');
});

import type { Page } from '@playwright/test';
import { ANNE, LUCAS, PAUL, PIERRE, SOPHIE } from '../../local/national-numbers';
import { button } from '../personal-data/screens';
import { PORTAL, lock } from '../support/absence';
import { expectReadable } from '../support/accessibility';
import { expect, test } from '../support/app';
import { openRoute } from '../support/open-route';
import type { Phone } from '../support/phone';
import { expectNoModal, expectRoute, modal, press, text } from '../support/screen';
import { signIn, typePin } from '../support/sign-in';
import { swipeBack, withAndWithoutAnimations } from '../support/swipe';

const FILE = '/personal-data/details';
const REPORT = "J'ai effectué le virement";
const DETAILS = '/personal-data/sma/sma-payment-details?policyNum=0198240&communication=';

async function reportTransfer(page: Page): Promise<void> {
  await button(page, REPORT).dblclick();
  await expect(modal(page)).toContainText('Virement signalé comme effectué');
  await button(page, "C'est compris").click();
}

/** A link brings the app back to the front. */
async function followPaymentLink(phone: Phone, situation: string): Promise<void> {
  await phone.pause();
  await phone.openLink(`${PORTAL}sma-payment-${situation}`);
  await phone.resume();
}

// Most stories check the accessibility of several screens.
test.slow();

test('Sophie opens three insurances: under formal notice, waiting and ended', async ({ page, world }) => {
  await openRoute(page, world, FILE, { niss: SOPHIE });
  await button(page, 'Assurance Hospitalisation').click();
  await expect(button(page, '45.5 € à payer')).toBeVisible();
  await expectReadable(page, 'Vous allez perdre votre assurance hospitalisation');
  await expect(text(page, "Nuitée d'un parent")).toHaveCount(0);
  await button(page, 'Afficher tout').click();
  await expect(text(page, "Nuitée d'un parent")).toBeVisible();
  await button(page, 'Voir mon contrat').click();
  await expectReadable(page, '0204518');
  await press(page, 'Retour');
  await expect(button(page, 'Afficher tout')).toBeVisible();
  expect(await world.requests(/invoices/)).toHaveLength(1);

  await press(page, 'Retour');
  await button(page, 'Assurance Dentaire').click();
  await button(page, 'Pourquoi ce délai').click();
  await expectReadable(page, "Début du stage d'attente");
  await expect(text(page, /^\d\d\/\d\d\/\d{4}$/)).toHaveCount(2);
  await button(page, 'Contactez Velora').click();
  await expect(button(page, 'Envoyer un message')).toBeVisible();
  await press(page, 'Retour');
  await button(page, "C'est compris").click();
  await expect(button(page, 'Voir mon contrat')).toBeVisible();

  await press(page, 'Retour');
  await button(page, 'Assurance Maladies Graves').click();
  await expectReadable(page, "Vous n'avez pas d'assurance maladies graves");
  await button(page, 'Contactez Velora').click();
  await button(page, 'Envoyer un message').click();
  await expect(page.getByRole('textbox').nth(1)).toHaveValue('Assurance maladies graves inactive');
});

test("Paul's second formula covers him while a third one waits", async ({ page, world }) => {
  await openRoute(page, world, FILE, { niss: SOPHIE, selected: PAUL });
  await button(page, 'Assurance Hospitalisation').click();
  await expect(page.getByRole('heading', { name: / POUR$/ })).toHaveText([
    'Paul SERA BIENTÔT COUVERT POUR',
    'Paul EST COUVERT POUR',
    'AVEC LE COMPLÉMENT HOSPITALISATION, Paul EST AUSSI COUVERT POUR',
  ]);
  await expect(text(page, 'Séjour en chambre individuelle')).toHaveCount(2);
  await expectReadable(page, "(plena 200) sont en stage d'attente");
});

test("Lucas's notice period is explained although the advantages cannot be read", async ({ page, world }) => {
  await openRoute(page, world, FILE, { niss: SOPHIE, selected: LUCAS });
  await button(page, 'Assurance Hospitalisation').waitFor();
  await world.answer({ match: 'runQuery', status: 403 });
  await button(page, 'Assurance Hospitalisation').click();
  await button(page, 'Pourquoi ce délai').click();
  await expectReadable(page, 'Vous ne serez plus couvert');
});

test('each payment card and each payment link opens the hub with its own situation', async ({ page, phone, world }) => {
  await page.clock.install();
  const situations = [
    ["Restez en ordre d'assurance", 'in-order', 'Restez en ordre de paiement', '137.9 €'],
    ['Remettez-vous en ordre de paiement', 'reminder', 'Remettez-vous en ordre de paiement', '107.6 €'],
    ['Payez votre assurance', 'formal-notice', 'Vous allez perdre vos assurances', '45.5 €'],
  ];
  await signIn(page, phone, world, SOPHIE);
  for (const [card, , title, amount] of situations) {
    await page.locator('app-card-alert', { hasText: card }).getByText('Payer', { exact: true }).click();
    await expect(button(page, amount)).toBeVisible();
    await expect(page.getByRole('heading', { name: title })).toBeVisible();
    await press(page, 'Retour');
  }
  for (const [, link, title, amount] of situations) {
    await followPaymentLink(phone, link);
    await expect(button(page, amount)).toBeVisible();
    await expect(page.getByRole('heading', { name: title })).toBeVisible();
  }
  await expectReadable(page, 'Sophie L., Chloé V. et Noah V. vont perdre');
  await button(page, 'Assurance hospitalisation').click();
  await expectReadable(page, 'Risquent de perdre leur assurance hospitalisation');
  await expect(
    page.getByRole('heading', { name: 'Vous risquez de perdre votre assurance hospitalisation' }),
  ).toBeVisible();

  await lock(page, phone);
  await typePin(page);
  await expectRoute(page, '/personal-data/sma/hub-people-suffixes', /Vous allez perdre vos assurances/);
});

test("Paul's insurance leads to the payments of his own contract, and a link over it to those of the household", async ({
  page,
  phone,
  world,
}) => {
  await openRoute(page, world, FILE, { niss: SOPHIE, selected: PAUL, phone });
  await button(page, 'Assurance Hospitalisation').click();
  await button(page, '21.5 € à payer').click();
  await button(page, '33 €').click();
  await expect(page.locator('app-sma-payment app-row-amount')).toHaveText([
    /hospitalisation.*21,50/,
    /complément.*11,50/,
  ]);
  await page.getByRole('button', { name: /hospitalisation.*21/ }).click();
  await expect(text(page, '+++215/0900/10182+++')).toBeVisible();

  await followPaymentLink(phone, 'in-order');
  await button(page, '137.9 €').click();
  await expect(page.locator('app-sma-payment app-row-amount')).toHaveCount(4);
});

test('the pay bar of one insurance goes once the transfer is reported, although its money has not arrived', async ({
  page,
  world,
}) => {
  const group = { beneficiaries: [{ niss: ANNE }], coverages: [{ suffix: '01', type: 'dentalCoverage' }] };
  const contract = { policyNum: '0198240', totalWaitingAmount: '84', deadline: '20991231' };
  const body = { ...contract, beneficiariesCoveragesAssociation: [group] };
  await world.answer({ match: 'beneficiariescoveragesbycontract', body });
  await openRoute(page, world, FILE);
  await button(page, 'Assurance Dentaire').click();
  await button(page, '84 € à payer').click();
  await button(page, 'Assurance dentaire').click();
  await page.locator('app-hub-grouping-people-for-insurance').getByText('84 €').click();
  await reportTransfer(page);
  await expectRoute(page, '/personal-data/sma/hub-grouping-people-for-insurance');
  await expect(text(page, '84 €')).toHaveCount(0);
});

test('Anne copies the details and reports her transfer once, and nothing is left', async ({ page, phone, world }) => {
  await openRoute(page, world, FILE, { phone });
  await button(page, 'Assurance Hospitalisation').click();
  await button(page, '84 € à payer').click();
  await page.getByRole('button', { name: '84 €', exact: true }).click();
  await expectReadable(page, '+++198/2400/10143+++');
  await expect(page.getByRole('heading', { name: 'Assurance hospitalisation et dentaire' })).toBeVisible();
  await button(page, 'Communication').click();
  await expect(text(page, 'Copié dans le presse-papier').first()).toBeVisible();
  await button(page, 'À payer sur').click();
  await expect
    .poll(() => phone.callsOf('Clipboard', 'write'))
    .toEqual([{ string: '198240010143' }, { string: 'BE44 9990 1234 5645' }]);

  await world.answer({ match: 'waitingTransfer', status: 409, code: 'CONFLICT', times: 1 });
  await button(page, REPORT).click();
  await expect(text(page, 'Une erreur est survenue')).toBeVisible();
  await phone.pressBack();
  await expectNoModal(page);
  await reportTransfer(page);
  await expectRoute(page, '/personal-data/sma/insurance-details');
  expect(await world.requests(/waitingTransfer\/0198240\?communication=198240010143&amount=84$/)).toHaveLength(2);

  // The card on the home page stays until the money has arrived, and leads to the same hub.
  await followPaymentLink(phone, 'in-order');
  await expectRoute(page, '/personal-data/sma/sma-payment', /signalé comme effectué.*84/s);
});

test('a transfer can be paid although the names of its insurances cannot be read', async ({ page, world }) => {
  await world.answer({ match: `coverages/${ANNE}`, status: 404, code: 'NOT_FOUND' });
  await openRoute(page, world, `${DETAILS}198240010143`);
  await expect(text(page, '+++198/2400/10143+++')).toBeVisible();
  await expect(button(page, REPORT)).toBeEnabled();
});

test('Sophie chooses a transfer from the list, and the hub then shows less to pay', async ({ page, world }) => {
  await openRoute(page, world, FILE, { niss: SOPHIE });
  await button(page, 'Assurance Dentaire').click();
  await button(page, '30.3 € à payer').click();
  await button(page, '137.9 €').click();
  await expectReadable(page, 'Mise en demeure');
  await page.getByRole('button', { name: /Assurance dentaire.*10/ }).click();
  await expectRoute(page, '/personal-data/sma/sma-payment-details', /Assurance hospitalisation et dentaire.*62\.1 €/s);
  await press(page, 'Retour');
  await page.getByRole('button', { name: /Assurance dentaire.*30/ }).click();
  await reportTransfer(page);
  await expectRoute(page, '/personal-data/sma/sma-payment', /Virement signalé comme effectué/);
  await press(page, 'Retour');
  await expect(button(page, '107.6 €')).toBeVisible();
  await press(page, 'Retour');
  await button(page, '10.1 € à payer').click();
  await expect(page.getByRole('heading', { name: 'Remettez-vous en ordre de paiement' })).toBeVisible();
});

test('a list that the member has gone back to shows a transfer that the fund takes only then', async ({
  page,
  phone,
  world,
}) => {
  await openRoute(page, world, FILE, { niss: SOPHIE, phone });
  await button(page, 'Assurance Dentaire').click();
  await button(page, '30.3 € à payer').click();
  await button(page, '137.9 €').click();
  await page.getByRole('button', { name: /Assurance dentaire.*30/ }).click();
  const report = await world.hold({ match: 'waitingTransfer' });
  await button(page, REPORT).click();
  await report.arrived();
  await phone.pressBack();
  await expectRoute(page, '/personal-data/sma/sma-payment', /À payer.*30,30/s);
  await report.release();
  await button(page, "C'est compris").click();
  await expectRoute(page, '/personal-data/sma/sma-payment', /signalé comme effectué.*30,30/s);
});

withAndWithoutAnimations(() => {
  test('a swipe back to a hub where nothing is left to pay leads to the page before it', async ({
    page,
    iphone,
    world,
  }) => {
    await openRoute(page, world, FILE, { niss: SOPHIE, selected: PAUL, phone: iphone });
    await button(page, 'Assurance Hospitalisation').click();
    await button(page, '21.5 € à payer').click();
    await page.getByRole('button', { name: '33 €', exact: true }).click();
    for (const transfer of [/hospitalisation.*21/, /complément.*11/]) {
      await page.getByRole('button', { name: transfer }).click();
      await reportTransfer(page);
      await expectRoute(page, '/personal-data/sma/sma-payment');
    }
    await swipeBack(page);
    await expectRoute(page, '/personal-data/sma/insurance-details');
  });
});

test("after a reload, the list still has the payments of Paul's contract", async ({ page, world }) => {
  await openRoute(page, world, FILE, { niss: SOPHIE, selected: PAUL });
  await button(page, 'Assurance Hospitalisation').click();
  await button(page, '21.5 € à payer').click();
  await button(page, '33 €').click();
  await expectRoute(page, '/personal-data/sma/sma-payment', /21,50/);
  await page.reload();
  await expectRoute(page, '/personal-data/sma/sma-payment', /21,50.*11,50/s);
});

test('after the PIN Sophie finds the transfer that she was reading, and then opens another one', async ({
  page,
  phone,
  world,
}) => {
  const expectTransfer = (amount: RegExp) => expectRoute(page, '/personal-data/sma/sma-payment-details', amount);
  await page.clock.install();
  await signIn(page, phone, world, SOPHIE);
  await followPaymentLink(phone, 'in-order');
  await button(page, '137.9 €').click();
  await page.getByRole('button', { name: /Assurance dentaire.*30/ }).click();
  await expectTransfer(/30\.3 €/);
  await lock(page, phone);
  await typePin(page);
  await expectTransfer(/30\.3 €/);

  await followPaymentLink(phone, 'in-order');
  await button(page, '137.9 €').click();
  await page.getByRole('button', { name: /Assurance hospitalisation.*45/ }).click();
  await expectTransfer(/45\.5 €/);
  await button(page, REPORT).click();
  await expect.poll(() => world.requests(/waitingTransfer.*communication=204518010191&amount=45.5$/)).toHaveLength(1);
});

test('invoices that never arrived are asked for again when Sophie returns to her insurance', async ({
  page,
  world,
}) => {
  await openRoute(page, world, FILE, { niss: SOPHIE });
  await world.answer({ match: 'policy/invoices', status: 404, code: 'NOT_FOUND', times: 1 });
  await button(page, 'Assurance Hospitalisation').click();
  await expect(button(page, 'Voir mon contrat')).toBeVisible();
  await expect(button(page, '45.5 € à payer')).toHaveCount(0);
  await button(page, 'Voir mon contrat').click();
  await expect(text(page, '0204518')).toBeVisible();
  await press(page, 'Retour');
  await expect(button(page, '45.5 € à payer')).toBeVisible();
});

test('a list of transfers that cannot be read leads back to a hub without its old amount', async ({
  page,
  phone,
  world,
}) => {
  await signIn(page, phone, world, SOPHIE);
  await followPaymentLink(phone, 'in-order');
  await expect(button(page, '137.9 €')).toBeVisible();
  await world.answer({ match: 'policy/invoices', status: 404, code: 'NOT_FOUND' });
  await button(page, '137.9 €').click();
  await expect(text(page, 'Une erreur est survenue')).toBeVisible();
  await expect(text(page, 'Aucun paiement à effectuer')).toHaveCount(0);
  await phone.pressBack();
  await expect(page.locator('app-hub-people-suffixes app-unavailable-line')).toBeVisible();
  await expect(button(page, '137.9 €')).toHaveCount(0);
});

test('Pierre learns that his direct debit was refused', async ({ page, phone, world }) => {
  await signIn(page, phone, world, PIERRE);
  await followPaymentLink(phone, 'reminder');
  await button(page, '61.2 €').click();
  await expectReadable(page, 'Votre banque a refusé');
  await button(page, "C'est compris").click();
  await expectNoModal(page);
});

test('a payment link with nothing due leads to the contact page, and back from there leads home', async ({
  page,
  phone,
  world,
}) => {
  await signIn(page, phone, world);
  await followPaymentLink(phone, 'formal-notice');
  await expect(button(page, 'Envoyer un e-mail')).toBeVisible();
  await press(page, 'Retour');
  await expect(page).toHaveURL(/\/home$/);
});

test('a tampered or incomplete URL leads home', async ({ page, world }) => {
  await openRoute(page, world, `${DETAILS}198240010143`);
  await expect(button(page, REPORT)).toBeVisible();
  for (const url of [
    `${DETAILS}198240010143%26amount%3D1`,
    `${DETAILS}204518010191`,
    '/personal-data/sma/preavis?endDate=<a href=x>01/01/2027</a>',
    '/personal-data/sma/stage?startDate=01/01/2027&endDate=01/07/2027&coverageType=HEADER',
    '/personal-data/sma/hub-people-suffixes',
    '/personal-data/sma/hub-grouping-people-for-insurance?data=[object Object]',
    '/personal-data/sma',
  ]) {
    await page.goto(url);
    await expect(page, url).toHaveURL(/\/home$/);
  }
});

import type { Page } from '@playwright/test';
import type { StandIns } from '../../local/stand-ins';
import { PORTAL, tapNotification } from '../support/absence';
import { expectUsableByAll } from '../support/accessibility';
import { expect, test } from '../support/app';
import { openRoute } from '../support/open-route';
import type { Phone } from '../support/phone';
import { expectNoModal, expectRoute, heading, modal, press, tap } from '../support/screen';
import { rememberMember, signIn, signInWithPassword, typePin } from '../support/sign-in';

const TECHNICAL_PROBLEM = "Le service n'est pas disponible pour le moment.";

/** What the member reads when the gateway refuses a sign-in with one of these codes. */
const REFUSALS: Record<string, string[]> = {
  'Votre compte est en cours de création.': ['KELO_ACCOUNT_CREATION_PENDING'],
  'Vous êtes affilié à la fédération 306.': ['MUT_306', 'IS-306-AFFILIATE'],
  'Vous êtes affilié à une fédération néerlandophone': ['MUT_OTHER', 'IS-NDLS-AFFILIATE'],
  "Vous êtes en dessous de l'âge autorisé pour utiliser cette application.": ['ERR_AGE', 'TOO-YOUNG'],
  'Télécharger la nouvelle version': ['401'],
  [TECHNICAL_PROBLEM]: ['408'],
  'Une erreur est survenue.': ['UNAUTHORIZED', 'CONTACT_US', '404', 'A-NEW-CODE'],
  'Nous avons des difficultés pour vous connecter à itsme.': ['ITSME_ERR'],
  'Votre compte est bloqué.': ['INV_LOCKED'],
  'Vous n’avez pas l’autorisation d’effectuer cette action.': ['INV_USER'],
  'Votre affiliation couvre uniquement les avantages complémentaires.': [
    'ERR_AC_ONLY',
    'NO-OPEN-AO-CONTRACT-AFFILIATE',
  ],
  'Après plusieurs essais, votre compte sera bloqué par sécurité.': ['INV_ID_1_4'],
  'Par sécurité, votre compte sera bloqué après plusieurs tentatives.': ['INV_ID_5_9'],
  'Identifiants invalides': ['BAD_CREDENTIALS', 'WRONG-PASSWORD', 'EXPIRED-PASSWORD'],
  'Action impossible': ['IMPOSSIBLE_ACTION'],
  'Connexion impossible': [
    'UNKNOWN-AFFILIATE',
    'OTHER-FEDERATION-AFFILIATE',
    'NO-CONTRACT-AFFILIATE',
    'BLOCKED-KELO-ACCOUNT',
  ],
  'Erreur de connexion': ['UNEXPECTED-ERROR'],
  'Contactez-nous, il y a un problème dans votre dossier.': ['TERRITORIUM_HISTORY'],
  'Pas de compte': ['NO-KELO-ACCOUNT'],
};

/** Home has read everything then, so that no request of its own fails. */
async function signInAndGoOffline(page: Page, phone: Phone, world: StandIns): Promise<void> {
  await signIn(page, phone, world);
  await expect(page.getByText("Léa n'est plus en ordre")).toBeVisible();
  await expect.poll(() => world.requests(/POST .*pushnotification$/)).toHaveLength(1);
  await phone.setOffline(true);
}

test('each refusal of a sign-in shows its message, which can be closed', async ({ page, world }) => {
  test.slow();
  const closeCard = async () => {
    await page.locator('ion-modal ion-button').last().click();
    await expectNoModal(page);
  };
  await world.answer({ match: 'POST .*token', times: 1, code: 'BAD_CREDENTIALS' });
  await signInWithPassword(page);
  await closeCard();
  for (const [heading, codes] of Object.entries(REFUSALS)) {
    for (const code of codes) {
      await test.step(code, async () => {
        await world.answer({ match: 'POST .*token', times: 1, code });
        await page.getByRole('button', { name: 'OK' }).click();
        await expect(page.getByRole('heading', { name: heading })).toBeVisible();
        await closeCard();
      });
    }
  }
});

test('after a technical problem the same request is sent again on "Réessayer"', async ({ page, phone, world }) => {
  await rememberMember(phone, world);
  await page.goto('/unlock');
  await world.answer({ match: 'PUT .*token', times: 1, status: 500 });
  await typePin(page);
  await expect(heading(page, TECHNICAL_PROBLEM)).toBeVisible();
  await expectUsableByAll(page);

  await page.getByRole('button', { name: 'Réessayer' }).click();
  await expect(page).toHaveURL(/\/home$/);
  expect(await world.requests(/^PUT .*token/)).toHaveLength(2);
});

test('an error card opens while the phone is offline', async ({ page, phone, world }) => {
  await signInAndGoOffline(page, phone, world);
  await phone.openLink(`${PORTAL}error`);
  await expect(heading(page, "Erreur à l'ouverture du lien.")).toBeVisible();
});

test('a page that cannot be loaded is left once the member has read why', async ({ page, phone, world }) => {
  await signInAndGoOffline(page, phone, world);
  await tap(page, "Vacances à l'étranger");
  await expect(heading(page, 'Problème de connexion')).toBeVisible();
  await expectRoute(page, '/abroad-vacation/list-countries');
  await press(page, "C'est compris !");
  await expectRoute(page, '/home');
  await expectNoModal(page);
});

test('requests that wait under a card are sent again when the member goes on to another page', async ({
  page,
  phone,
  world,
}) => {
  await world.answer({ match: 'hometiles', times: 1, status: 500 });
  await signIn(page, phone, world);
  await expect(heading(page, TECHNICAL_PROBLEM)).toBeVisible();
  await tapNotification(phone, 'redirect/app-settings/settings');
  await expectRoute(page, '/app-settings/settings');
  await press(page, 'Retour');
  await expect(page.getByText("Léa n'est plus en ordre")).toBeVisible();
});

test('a question that waits under a card is not sent again by a notification, and the member reads that it failed', async ({
  page,
  phone,
  world,
}) => {
  await openRoute(page, world, '/i-rdv/contact-velora', { phone });
  await tap(page, 'Poser une question');
  await page.getByRole('textbox', { name: 'Votre sujet' }).fill('Lunettes');
  await page.getByRole('textbox', { name: 'Votre message' }).fill('Sont-elles remboursées ?');
  await world.answer({ match: 'web-requests', times: 1, status: 500 });
  await press(page, 'Valider');
  await expect(heading(page, TECHNICAL_PROBLEM)).toBeVisible();
  await tapNotification(phone, 'redirect/app-settings/settings');
  await expectRoute(page, '/app-settings/settings');
  await expect(heading(page, 'Une erreur est survenue')).toBeVisible();
  await press(page, 'OK');
  await press(page, 'Retour');
  expect(await world.requests(/web-requests/)).toHaveLength(1);
  await press(page, 'Valider');
  await expect.poll(() => world.requests(/web-requests/)).toHaveLength(2);
});

test('a link with news for the page under a card sends the waiting requests again too', async ({
  page,
  phone,
  world,
}) => {
  const homeTiles = await world.hold({ match: 'hometiles', times: 1, status: 500 });
  await signIn(page, phone, world);
  await homeTiles.arrived();
  await tapNotification(phone, 'sma-payment-in-order');
  await expectRoute(page, '/personal-data/sma/hub-people-suffixes');
  await homeTiles.release();
  await expect(heading(page, TECHNICAL_PROBLEM)).toBeVisible();
  await tapNotification(phone, 'sma-payment-in-order');
  await expectNoModal(page);
  await press(page, 'Retour');
  await expect(page.getByText("Léa n'est plus en ordre")).toBeVisible();
});

test('"Contactez Velora" on a card stays open when the page under it leaves', async ({ page, phone, world }) => {
  await signIn(page, phone, world);
  await world.answer({ match: 'countries', status: 403, code: 'INV_USER' });
  await tap(page, "Vacances à l'étranger");
  await expect(modal(page)).toContainText('autorisation');
  // Its code arrives late, as on a slow network.
  const isHome = page.waitForURL(/\/home$/);
  await page.route(/\.js$/, route => isHome.then(() => route.continue()));
  await press(page, 'Contactez Velora');
  await isHome;
  await expect(modal(page)).toContainText('Envoyer un e-mail');
});

import { tapNotification } from '../support/absence';
import { expectAccessible } from '../support/accessibility';
import { expect, test } from '../support/app';
import { expectNoModal } from '../support/screen';
import { rememberMember, signIn, signInWithPassword, typePin } from '../support/sign-in';

/** What the member reads when the gateway refuses a sign-in with one of these codes. */
const REFUSALS: Record<string, string[]> = {
  'Votre compte est en cours de création.': ['KELO_ACCOUNT_CREATION_PENDING'],
  'Vous êtes affilié à la fédération 306.': ['MUT_306', 'IS-306-AFFILIATE'],
  'Vous êtes affilié à une fédération néerlandophone': ['MUT_OTHER', 'IS-NDLS-AFFILIATE'],
  "Vous êtes en dessous de l'âge autorisé pour utiliser cette application.": ['ERR_AGE', 'TOO-YOUNG'],
  'Télécharger la nouvelle version': ['401'],
  "Le service n'est pas disponible pour le moment.": ['408'],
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
  await expect(page.getByRole('heading', { name: "Le service n'est pas disponible pour le moment." })).toBeVisible();
  await expectAccessible(page);

  await page.getByRole('button', { name: 'Réessayer' }).click();
  await expect(page).toHaveURL(/\/home$/);
  expect(await world.requests(/^PUT .*token/)).toHaveLength(2);
});

test('an error card opens while the phone is offline', async ({ page, phone, world }) => {
  await signIn(page, phone, world);
  await phone.setOffline(true);
  await tapNotification(phone, 'holiday-offers');
  await expect(page.getByRole('heading', { name: 'Information inaccessible' })).toBeVisible();
});

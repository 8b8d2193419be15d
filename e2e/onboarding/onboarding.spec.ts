import type { Page } from '@playwright/test';
import { EMMA, ODETTE, PIERRE } from '../../local/national-numbers';
import { expectUsableByAll } from '../support/accessibility';
import { expect, test } from '../support/app';
import { openRoute } from '../support/open-route';
import { recordedEvents } from '../support/outgoing';
import type { Phone } from '../support/phone';
import { press } from '../support/screen';
import { goWithoutReload, rememberMember, signIn, storedOn, typePin } from '../support/sign-in';
import { swipeBack } from '../support/swipe';

/** The stored values of a phone on which the analytics question has not been answered. */
const NOT_ASKED = { analytics: '' };

const expectQuestion = (page: Page, name: string) => expect(page.getByRole('heading', { name })).toBeVisible();
/** Reads that something has gone wrong, and closes the card. */
const closeFailure = async (page: Page) => {
  await expectQuestion(page, 'Une erreur est survenue.');
  await press(page, 'OK');
};
const isHome = (page: Page) => expect(page).toHaveURL(/\/home$/);

/** The analytics steps sent to the tag manager. */
async function recordedSteps(page: Page): Promise<string[]> {
  const events = await recordedEvents(page, 'Onboarding');
  return events.map(event => `${event['Tool_Step_Name']}: ${event['Tool_Validation']}`);
}

async function unlock(page: Page, phone: Phone, world: { url: string }, niss: string): Promise<void> {
  await rememberMember(phone, world, { niss, entries: NOT_ASKED });
  await page.goto('/unlock');
  await typePin(page);
}

test.describe('A first visit', () => {
  test.beforeEach(async ({ page, phone, world }) => {
    await rememberMember(phone, world, { niss: EMMA, entries: NOT_ASKED });
    await page.goto('/unlock');
    await typePin(page);
    await press(page, 'Accepter');
    await expectQuestion(page, 'Bienvenue dans votre espace Velora');
  });

  test('with a yes to every question', async ({ page, phone, world }) => {
    await expectUsableByAll(page);
    await press(page, 'Suivant');
    await expectQuestion(page, 'Velora respecte votre vie privée');
    await expectUsableByAll(page);
    // The terms have not switched the swipe on, which an Android phone must not have.
    await swipeBack(page);
    await press(page, 'Participer anonymement');
    await expectQuestion(page, 'Documents légaux');
    await expectUsableByAll(page);
    await press(page, 'Format numérique uniquement');
    // The last question is the phone's own, and the yes to it leads on.
    await isHome(page);
    expect(phone.callsOf('PushNotifications', 'requestPermissions')).toHaveLength(1);

    expect(storedOn(phone, 'analytics')).toBe('SEND_ANALYTICS');
    expect(await recordedSteps(page)).toEqual(['Legal documents: Digital']);
    const [mail, mark] = await world.requests(/^PATCH/);
    expect(mail.body).toEqual({ status: 'Digital' });
    expect(mark.body).toEqual({ onboardingDate: expect.stringMatching(/:\d\d\.000Z$/) });
  });

  test('with a no to every question; the next visit opens the home page directly', async ({ page, phone, world }) => {
    phone.pushAnswer = 'denied';
    await press(page, 'Suivant');
    await press(page, 'Ne pas participer');
    await press(page, 'Recevoir également par la poste');
    await expectQuestion(page, 'Gérez les notifications');
    await expectUsableByAll(page);
    await press(page, 'Suivant');
    await isHome(page);

    expect(storedOn(phone, 'analytics')).toBe('NO_ANALYTICS');
    expect(await recordedSteps(page)).toEqual([]);
    const [mail] = await world.requests(/^PATCH/);
    expect(mail.body).toEqual({ status: 'Paper' });

    await page.goto('/unlock');
    await typePin(page);
    // The menu shows only once home has no question left.
    await expect(page.getByText('Mes documents', { exact: true })).toBeVisible();
    await isHome(page);
  });

  test('ends also on a phone that can store no answer', async ({ page, phone }) => {
    phone.refuseToStore();
    phone.pushAnswer = 'denied';
    await press(page, 'Suivant');
    await press(page, 'Ne pas participer');
    await press(page, 'Format numérique uniquement');
    await expectQuestion(page, 'Gérez les notifications');
    await press(page, 'Suivant');
    await expect(page.getByText('Mes documents', { exact: true })).toBeVisible();
    await isHome(page);
  });

  test('continues when the mail preference cannot be saved, and ends only once the gateway has recorded the onboarding', async ({
    page,
    phone,
    world,
  }) => {
    phone.pushAnswer = 'denied';
    await world.answer({ match: 'PATCH', times: 2, status: 400 });
    await press(page, 'Suivant');
    await press(page, 'Ne pas participer');
    await press(page, 'Format numérique uniquement');
    await closeFailure(page);
    await expectQuestion(page, 'Gérez les notifications');
    await press(page, 'Suivant');
    await closeFailure(page);
    await expectQuestion(page, 'Gérez les notifications');
    await press(page, 'Suivant');
    await isHome(page);
  });

  test('explains a lost connection before it leads on', async ({ page, phone }) => {
    await press(page, 'Suivant');
    await expectQuestion(page, 'Velora respecte votre vie privée');
    await phone.setOffline(true);
    await press(page, 'Ne pas participer');
    await expectQuestion(page, 'Problème de connexion');
    await press(page, "C'est compris !");
    await isHome(page);
  });

  test('leads back through the questions, one by one', async ({ page, phone }) => {
    phone.pushAnswer = 'denied';
    const questions = ['Velora respecte votre vie privée', 'Documents légaux', 'Gérez les notifications'];
    for (const [index, answer] of ['Suivant', 'Ne pas participer', 'Format numérique uniquement'].entries()) {
      await press(page, answer);
      await expectQuestion(page, questions[index]);
    }
    for (const question of [...questions.slice(0, -1).reverse(), 'Bienvenue dans votre espace Velora']) {
      await press(page, 'Retour');
      await expectQuestion(page, question);
    }
  });

  test('can be left by signing off, which withdraws the consent', async ({ page, phone, world }) => {
    await press(page, 'Suivant');
    await press(page, 'Participer anonymement');
    await expectQuestion(page, 'Documents légaux');
    await expect.poll(() => storedOn(phone, 'analytics')).toBe('SEND_ANALYTICS');
    await press(page, 'Retour');
    await expectQuestion(page, 'Velora respecte votre vie privée');
    await press(page, 'Retour');
    await press(page, 'Déconnexion');
    await expect(page).toHaveURL(/\/its-me-login$/);
    expect([...phone.keyStore.keys()]).toEqual([]);

    // The sign-in page empties the store once more, so the app is closed before the phone is filled again.
    await page.goto('/local/telemetry');
    await unlock(page, phone, world, EMMA);
    await press(page, 'Suivant');
    await expectQuestion(page, 'Velora respecte votre vie privée');
    expect(await recordedSteps(page)).toEqual([]);
  });
});

test('an Android phone that needs no permission to notify is not asked for it', async ({ page, phone, world }) => {
  phone.on('Device', 'getInfo', () => ({ model: 'Old phone', platform: 'android', osVersion: '12.1' }));
  await signIn(page, phone, world);
  await goWithoutReload(page, '/onboarding/legal-documents');
  await press(page, 'Format numérique uniquement');
  await isHome(page);
  expect(await world.requests(/^PATCH .*onboarding/)).toHaveLength(1);
});

test('a member who allows notifications in the phone settings returns to the home page', async ({
  page,
  phone,
  world,
}) => {
  phone.pushAnswer = 'denied';
  await signIn(page, phone, world);
  await goWithoutReload(page, '/onboarding/activate-notifications');
  await press(page, 'Ouvrir les paramètres');
  await expect.poll(() => phone.callsOf('NativeSettings', 'open')).toHaveLength(1);
  await phone.pause();
  phone.pushPermission = 'granted';
  await phone.resume();
  await isHome(page);
});

test('the way back from the only question does not lead forward again', async ({ page, phone, world }) => {
  await unlock(page, phone, world, ODETTE);
  await press(page, 'Ne pas participer');
  await expectQuestion(page, 'Votre adresse e-mail');
  await press(page, 'Retour');
  await expectQuestion(page, 'Velora respecte votre vie privée');
  await press(page, 'Retour');
  await isHome(page);
});

test('a member without an e-mail address is asked for one', async ({ page, phone, world }) => {
  await unlock(page, phone, world, ODETTE);
  await press(page, 'Ne pas participer');
  await expectQuestion(page, 'Votre adresse e-mail');
  await expectUsableByAll(page);
  const [address, next] = [page.getByLabel('Votre adresse e-mail'), page.getByRole('button', { name: 'Suivant' })];
  await expect(next).toBeDisabled();
  await address.fill('odette');
  await expect(page.getByText("Merci d'entrer un e-mail valide")).toBeVisible();
  await expect(next).toBeDisabled();

  await address.fill('odette@exemple.be');
  await world.answer({ match: 'contacts', times: 1, status: 409, code: 'CONFLICT' });
  await next.click();
  await expect(page.getByText("Merci d'entrer un e-mail valide")).toBeVisible();
  await next.click();
  await expectQuestion(page, 'Documents légaux');
  const [, sent] = await world.requests(/^POST .*contacts/);
  expect(sent.body).toEqual({ contact: { type: 'email', value: 'odette@exemple.be' } });
});

test('telephone numbers and the bank account are corrected, and a refusal is shown', async ({ page, phone, world }) => {
  await signIn(page, phone, world);
  await goWithoutReload(page, '/onboarding/mobile-phone');
  const next = page.getByRole('button', { name: 'Suivant' }).filter({ visible: true });
  await expect(page.getByLabel('Mobile')).toHaveValue('+32 470 12 34 56');
  await expectUsableByAll(page);
  await page.getByLabel('Mobile').fill('0479000000');
  await page.getByLabel('Fixe').fill('');
  await world.answer({ match: 'PUT .*contacts', times: 1, status: 409, code: 'CONFLICT' });
  await next.click();
  await expect(page.getByText("Merci d'entrer un numéro valide")).toBeVisible();
  await next.click();

  await expectQuestion(page, 'Votre compte bancaire');
  await expectUsableByAll(page);
  expect((await world.requests(/(PUT|DELETE) .*contacts/)).map(({ method }) => method).sort()).toEqual([
    'DELETE',
    'PUT',
    'PUT',
  ]);
  const account = page.getByLabel('Votre compte bancaire');
  await expect(account).toHaveValue('BE68 5390 0754 7034');
  await account.fill('fr7630006000011234567890189');
  await page.getByLabel('BIC/SWIFT').fill('agrifrpp');
  await next.click();
  await expectQuestion(page, 'Gérez les notifications');
  const [change] = await world.requests(/bankaccounts/);
  expect(change).toMatchObject({
    method: 'PUT',
    body: { bankaccount: { iban: 'FR7630006000011234567890189', bic: 'AGRIFRPP' } },
  });
});

test('telephone numbers and the bank account can be skipped, but not with a wrong bank code', async ({
  page,
  phone,
  world,
}) => {
  await signIn(page, phone, world);
  await goWithoutReload(page, '/onboarding/mobile-phone');
  await page.getByLabel('Mobile').fill('12');
  await expect(page.getByText("Merci d'entrer un numéro valide")).toBeVisible();
  await press(page, 'Passer');

  await expectQuestion(page, 'Votre compte bancaire');
  const account = page.getByLabel('Votre compte bancaire');
  await account.fill('FR7630006000011234567890189');
  await page.getByLabel('BIC/SWIFT').fill('AGRI');
  await expect(page.locator('app-bank-account').getByRole('button', { name: 'Passer' })).toBeDisabled();
  await account.fill('BE68');
  await press(page, 'Passer');
  await expectQuestion(page, 'Gérez les notifications');
  expect(await world.requests(/(POST|PUT|DELETE) .*(contacts|bankaccounts)/)).toEqual([]);
});

test('the bank code of an account that cannot be changed is locked too', async ({ page, world }) => {
  await openRoute(page, world, '/onboarding/bank-account', { niss: PIERRE });
  await expect(page.getByLabel('BIC/SWIFT')).toHaveValue('BCEE LU LL');
  await expect(page.getByRole('textbox').and(page.locator(':enabled'))).toHaveCount(0);
});

test('declining advice and newsletter is saved, and the question returns if saving failed', async ({
  page,
  phone,
  world,
}) => {
  await signIn(page, phone, world);
  await goWithoutReload(page, '/onboarding/proactive');
  await world.answer({ match: 'PATCH .*Proactif', times: 1, status: 400 });
  await press(page, 'Non merci');
  await closeFailure(page);
  await press(page, 'Non merci');
  await expectQuestion(page, 'Newsletters');
  await press(page, 'Non merci');
  await isHome(page);
  expect((await world.requests(/^PATCH/)).map(({ address }) => address.split('/').at(-1))).toEqual([
    'Proactif',
    'Proactif',
    'Marketing',
    'onboarding',
  ]);
});

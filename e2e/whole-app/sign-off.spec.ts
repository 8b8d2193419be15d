import type { Page } from '@playwright/test';
import { CHLOE, NADIA, PAUL, SOPHIE } from '../../local/national-numbers';
import type { StandIns } from '../../local/stand-ins';
import { DRAFT, box } from '../eforms/steps';
import { tapNotification } from '../support/absence';
import { expect, test } from '../support/app';
import type { Phone } from '../support/phone';
import { expectNoModal, expectRoute, heading, modal, press, tap, text } from '../support/screen';
import { confirmIdentity, goWithoutReload, rememberMember, storedOn, typePin } from '../support/sign-in';
import {
  CHLOES_COVERS,
  CHLOES_FORM,
  CHLOE_DECLARES,
  INCAPACITY,
  MENU,
  NADIAS_CARD,
  PAULS_BIM_STATUS,
  PAUL_BOOKS,
  PAYMENTS,
  SOPHIES_ACCOUNTS,
  URGENT_COMMUNICATION,
} from './stops';
import { expectHome, goThrough } from './walk';

interface Scene {
  page: Page;
  phone: Phone;
  world: StandIns;
}

/** What Sophie reads, chooses or types on her way. None of it belongs on a screen of the next member. */
const TRACES = [
  ...[SOPHIE, PAUL, CHLOE, NADIA, 'Leroy', 'Vasseur', 'Karimi'],
  ...['grève des transports', 'Henry Michel', '9850263041', 'BE89', 'Coteaux', 'Maroc', 'Agence Namur'],
  ...['Informations sur mes cotisations', 'Vous allez perdre vos assurances', 'Invalidité'],
];

/** What Sophie types into a form. */
const AMOUNT = '1873';

async function leaveWithRefusedDraft(page: Page): Promise<void> {
  await press(page, 'Retour');
  await modal(page).getByRole('button', { name: 'Sauvegarder le brouillon' }).click();
  await press(page, 'OK');
  await expectNoModal(page);
  await expectRoute(page, '/e-forms/refund-forms-list');
}

/** Each begins on Sophie's home page, and ends where it leaves the most behind. */
const VISITS: Record<string, (scene: Scene) => Promise<unknown>> = {
  'a communication': ({ page }) => goThrough(page, [URGENT_COMMUNICATION]),
  'a refund': ({ page }) => goThrough(page, [MENU.refunds, ['Dr Henry Michel', '/refunds/refund-details', /Demande/]]),
  'a document, as a PDF': async ({ page, phone }) => {
    await tapNotification(phone, 'document-download/7');
    await expectRoute(page, '/documents-library/list', /Décision du médecin-conseil/);
    await expect.poll(() => phone.files.size).toBe(1);
  },
  'an incapacity': ({ page }) => goThrough(page, [MENU.care, ['Invalidité', INCAPACITY, /Paiements à venir/]]),
  'a country': ({ page }) => goThrough(page, [MENU.abroad, ['Maroc', '/abroad-vacation/country-details', /Maroc/]]),
  'an unpaid premium': ({ page }) => goThrough(page, [['Payez votre assurance', PAYMENTS, /45\.5/]]),
  'half a hospital declaration': async ({ page }) => {
    await goThrough(page, CHLOE_DECLARES);
    await box(page, 'E-mail').fill('chloe.vasseur@velora.example');
    await goThrough(page, [
      ['Valider', '/hospitalization-declaration/hospitalization-informations', /Type de chambre/],
      ['Sélectionnez un hôpital', '/hospitalization-declaration/select-hospital', /Coteaux/],
      ['Coteaux', '/hospitalization-declaration/hospitalization-informations', /Coteaux/],
    ]);
  },
  'half a booking': async ({ page }) => {
    await goThrough(page, [...PAUL_BOOKS, ['Valider', '/i-rdv/subject', /Partir à l'étranger/]]);
    await text(page, "Partir à l'étranger").click();
    await goThrough(page, [
      ['Suivant', '/i-rdv/select-agency', /Agence Namur/],
      ['Agence Namur', '/i-rdv/rendezvous', /09:30/],
    ]);
  },
  'half an order': async ({ page }) => {
    await goThrough(page, [MENU.documents, ['Vignettes', '/demands/members-selection', /Chloé Vasseur/]]);
    await text(page, 'Chloé Vasseur').click();
    await goThrough(page, [['Continuer', '/demands/address-selection', /Cerisiers/]]);
  },
  'a prepared question': ({ page }) =>
    goThrough(page, [
      CHLOES_COVERS,
      ['Suis-je en ordre', '/contact', /Envoyer un message/],
      ['Envoyer un message', '/demands/complaint-question-form', /Poser une question/],
    ]),
  'the bank accounts': ({ page }) => goThrough(page, SOPHIES_ACCOUNTS),
  'a BIM status': ({ page }) => goThrough(page, PAULS_BIM_STATUS),
  'an ISI+ card, also as a PDF': async ({ page, phone }) => {
    await goThrough(page, NADIAS_CARD);
    await tap(page, 'Télécharger la carte');
    await expect.poll(() => phone.files.size).toBe(2);
  },
  'a European card, also as a PDF': async ({ page, phone }) => {
    await goThrough(page, [
      MENU.documents,
      ['3 cartes sont manquantes', '/abroad-vacation/members-list-ceam', /Chloé Vasseur/],
      ['Chloé Vasseur', '/abroad-vacation/show-ceam-card', new RegExp(CHLOE)],
    ]);
    await tap(page, 'Télécharger');
    await expect.poll(() => phone.files.size).toBe(3);
  },
  'a form whose draft the gateway refuses, so that the app keeps it': async ({ page, world }) => {
    await world.answer({ match: DRAFT, status: 409, code: 'CONFLICT' });
    await goThrough(page, CHLOES_FORM);
    await box(page, 'Montant payé').fill(AMOUNT);
    await leaveWithRefusedDraft(page);
    await goThrough(page, CHLOES_FORM.slice(-1));
    await expect(box(page, 'Montant payé')).toHaveValue(AMOUNT);
    await leaveWithRefusedDraft(page);
  },
};

/** These pages show what an earlier page has chosen. Odette has chosen nothing, so they lead her home. */
const PAGES_WITH_A_CHOICE = [
  '/refunds/refund-details',
  INCAPACITY,
  '/indemnity/history',
  '/abroad-vacation/country-details',
  PAYMENTS,
  '/demands/address-selection',
  '/contact',
  '/e-forms/forms',
  '/urgent-communication',
];

/** What the other pages show to Odette, whose file is nearly empty. */
const ODETTES_PAGES: [route: string, content: RegExp][] = [
  ['/refunds/refunds-list', /Aucun remboursement effectué/],
  ['/documents-library/list', /Aucun document disponible/],
  ['/indemnity/take-over', /BIM.*Depuis le/s],
  ['/abroad-vacation/members-list-ceam', /assurance maladie\s*Commander/],
  ['/personal-data/details', /Odette Maes.*Ajouter un compte bancaire/s],
  ['/personal-data/bank-accounts-details', /Ajouter un compte bancaire/],
  ['/personal-data/bim/additional-refunds', /Vous disposez de remboursements supplémentaires/],
  ['/hospitalization-declaration/hospitalization-informations', /Sélectionnez un hôpital/],
  ['/i-rdv/confirmation-rendezvous', /Par sms|Par e-mail/],
  ['/demands/complaint-question-form', /Poser une question/],
  ['/app-settings/settings', /Odette Maes/],
];

/** Everything that the page has stored, has sent to the tag manager, shows or holds in a field. */
function everythingInPage(page: Page): Promise<string> {
  return page.evaluate(async () =>
    JSON.stringify({
      stores: [{ ...localStorage }, { ...sessionStorage }, document.cookie, history.state],
      databases: await indexedDB.databases(),
      caches: await caches.keys(),
      dataLayer: (window as { dataLayer?: unknown[] }).dataLayer,
      document: document.body.outerHTML,
      fields: [...document.querySelectorAll<HTMLInputElement>('input, textarea')].map(({ value }) => value),
    }),
  );
}

/** A trace counts only as a whole word, so that "BE89" is not found inside a token. */
function tracesIn(content: string, traces: string[]): string[] {
  return traces.filter(trace => new RegExp(`(?<![\\w-])${trace}(?![\\w-])`, 'i').test(content));
}

async function signInAsOdette({ page, phone }: Scene): Promise<void> {
  await press(page, "S'identifier avec itsme");
  await expect.poll(() => phone.callsOf('AppLauncher', 'openUrl')).toHaveLength(1);
  await confirmIdentity(page, phone, phone.callsOf('AppLauncher', 'openUrl')[0]['url'], 'Odette Maes');
  await expectRoute(page, '/create-pin-code');
  await typePin(page);
  await expect(heading(page, 'Confirmez votre code')).toBeVisible();
  await typePin(page);
  await press(page, 'Ne pas participer');
  await page.getByLabel('Votre adresse e-mail').fill('odette@exemple.be');
  await press(page, 'Suivant');
  await press(page, 'Recevoir également par la poste');
  await expect(heading(page, 'Gérez les notifications')).toBeVisible();
  await press(page, 'Suivant');
  await expectRoute(page, '/home', /Odette Maes/);
}

test('After Sophie has used every feature and signed off, Odette finds nothing of her', async ({
  page,
  phone,
  world,
}) => {
  test.setTimeout(360_000);
  const scene = { page, phone, world };
  await rememberMember(phone, world, { niss: SOPHIE, entries: { analytics: 'SEND_ANALYTICS' } });
  await page.goto('/unlock');
  await typePin(page);
  await expectHome(page);

  let seen = '';
  for (const [name, visit] of Object.entries(VISITS)) {
    await test.step(`Sophie: ${name}`, async () => {
      await visit(scene);
      seen += await everythingInPage(page);
      await goWithoutReload(page, '/home');
      await expectHome(page);
    });
  }
  // Each trace was really there, so its absence below means something.
  expect(tracesIn(seen, TRACES)).toEqual(TRACES);
  const traces = [...TRACES, AMOUNT, 'page_init', storedOn(phone, 'accessToken')!, storedOn(phone, 'refreshToken')!];
  const expectNoTrace = async () => expect(tracesIn(await everythingInPage(page), traces)).toEqual([]);

  await test.step('The sign-off empties the phone', async () => {
    await press(page, 'Paramètres');
    await press(page, 'Se déconnecter');
    await press(page, 'Oui');
    await expectRoute(page, '/its-me-login');
    await expect(page.locator('ion-router-outlet > .ion-page')).toHaveCount(1);
    await expectNoTrace();
    expect([...phone.keyStore.keys(), ...phone.preferences.keys(), ...phone.files.keys()]).toEqual(['keyStoreIsInUse']);
  });

  const requestsOfSophie = (await world.requests()).length;
  await signInAsOdette(scene);
  for (const [route, content] of [...PAGES_WITH_A_CHOICE.map(route => [route] as const), ...ODETTES_PAGES]) {
    await test.step(`Odette: ${route}`, async () => {
      await goWithoutReload(page, route);
      await (content ? expectRoute(page, route, content) : expectHome(page));
      await expectNoTrace();
    });
  }
  await test.step('Odette: the form that Sophie has left', async () => {
    await goWithoutReload(page, '/e-forms/refund-forms-list');
    await goThrough(page, [['Ostéopathie', '/e-forms/forms', /Pour Odette Maes/]]);
    await expect(box(page, 'Montant payé')).toHaveValue('');
  });
  const requestsOfOdette = (await world.requests()).slice(requestsOfSophie);
  expect(tracesIn(JSON.stringify(requestsOfOdette), traces)).toEqual([]);
});

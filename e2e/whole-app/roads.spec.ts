import warnings from '../../local/data/cloud/sample-warnings.json' with { type: 'json' };
import { JEAN, PAUL, SOPHIE } from '../../local/national-numbers';
import { tapNotification } from '../support/absence';
import { expect, test } from '../support/app';
import { openRoute } from '../support/open-route';
import { expectRoute, press } from '../support/screen';
import { signIn } from '../support/sign-in';
import {
  CHLOES_COVERS,
  CHLOES_FORM,
  CHLOE_DECLARES,
  INCAPACITY,
  MEDICAL_FILE,
  MENU,
  NADIAS_CARD,
  PAULS_BIM_STATUS,
  PAUL_BOOKS,
  PAYMENTS,
  SOPHIES_ACCOUNTS,
  SOPHIES_FILE,
  URGENT_COMMUNICATION,
} from './stops';
import { type Stop, goBackThrough, goBackTo, goThrough, tapInTurn, walk } from './walk';

// Each test walks many roads after one sign-in.
test.slow();

const HOME_PAGE: Record<string, Stop[]> = {
  'card above the menu': [
    ['Vous partez quelques jours', '/abroad-vacation/indemnity-notify-vacation', /Prévenez-nous en cas de voyage/],
    [/^Autoriser/, '/consent/authorize-access', /Ce que votre titulaire peut voir/],
    ['Maintenance programmée', '/warnings', /Maintenance programmée/],
    URGENT_COMMUNICATION,
    ['Bien préparer vos vacances', '/new-communication', /Vos vacances/],
    ['Informations nécessaires', INCAPACITY, /Incapacité de travail.*Paiements à venir/s],
    ['Problème de certificat', '/indemnity/explanation-certificate-refused', /Diagnostic manquant/],
    ['Documents incomplets', INCAPACITY, /Incapacité de travail.*Paiements à venir/s],
    ["Restez en ordre d'assurance", PAYMENTS, /Restez en ordre de paiement.*137\.9/s],
    ['Remettez-vous en ordre de paiement', PAYMENTS, /Remettez-vous en ordre de paiement.*107\.6/s],
    ['Payez votre assurance', PAYMENTS, /Vous allez perdre vos assurances.*45\.5/s],
  ],
  'entry of the menu': Object.values(MENU),
  'situation of the family': [
    CHLOES_COVERS,
    ['Pour Nadia Karimi', MEDICAL_FILE, /Nadia ne dispose pas de toutes/],
    ['Attention !', MEDICAL_FILE, /Paul va bientôt perdre/],
    [/^Incapacité de travail$/, INCAPACITY, /Vous êtes en\s*Incapacité de travail/],
    [/^Invalidité$/, INCAPACITY, /Invalidité.*Paiements à venir/s],
    ['Congé de maternité', INCAPACITY, /Congé de maternité.*pas encore reçus/s],
    ['Congé de naissance', INCAPACITY, /Congé de naissance/],
    ["Congé d'adoption", INCAPACITY, /Congé d'adoption.*caisse de chômage/s],
  ],
};

for (const [kind, stops] of Object.entries(HOME_PAGE)) {
  test(`On Sophie's home page each ${kind} opens its screen`, async ({ page, phone, world }) => {
    await world.putCollection('warnings', warnings);
    await signIn(page, phone, world, SOPHIE);
    for (const stop of stops) {
      await test.step(String(stop[0]), () => walk(page, [stop]));
    }
    // Coming back to the home page sends no new requests.
    expect(await world.requests(/hometiles|refunds\/count/)).toHaveLength(2);
  });
}

/** Each flow is about another member than the one before, so a member who stays selected would show. */
const FAMILY_FLOWS: Record<string, Stop[]> = {
  'personal data': [MENU.family, ['Lucas Vasseur', '/personal-data/details', /Lucas Vasseur.*SES COUVERTURES.*Liège/s]],
  'a refund request': CHLOES_FORM,
  'an appointment': PAUL_BOOKS,
  'a hospital stay': CHLOE_DECLARES,
  'the ISI+ card': NADIAS_CARD,
  'the BIM status': PAULS_BIM_STATUS,
};

test('The family chooser leads each flow to its own screen, for the chosen member', async ({ page, phone, world }) => {
  await signIn(page, phone, world, SOPHIE);
  await test.step('communication preferences', async () => {
    await press(page, 'Paramètres');
    const stops: Stop[] = [
      ['Préférences de communication', '/me-and-my-family', /spécifiques à chaque membre/],
      ['Paul Vasseur', '/personal-data/communication-preferences', /Documents légaux/],
    ];
    await goThrough(page, stops);
    expect((await world.requests(/contactpreferences/)).at(-1)?.address).toContain(PAUL);
    await goBackThrough(page, [['Paramètres', '/app-settings/settings', /Sophie Leroy/], ...stops]);
  });
  for (const [flow, stops] of Object.entries(FAMILY_FLOWS)) {
    await test.step(flow, () => walk(page, stops));
  }
});

test.describe('The family chooser stays in its flow', () => {
  test('after a reload', async ({ page, world }) => {
    await openRoute(page, world, '/home', { niss: SOPHIE });
    for (const stop of PAUL_BOOKS) {
      await goThrough(page, [stop]);
      await page.reload();
      await expectRoute(page, stop[1], stop[2]);
    }
  });

  test('when the member comes back from another flow', async ({ page, phone, world }) => {
    await signIn(page, phone, world, SOPHIE);
    await goThrough(page, [MENU.forms]);
    await tapNotification(phone, 'redirect/demands/order-documents');
    await goThrough(page, [NADIAS_CARD[1]]);
    await goBackTo(page, [MENU.documents]);
    await goBackTo(page, [MENU.forms]);
    await goThrough(page, CHLOES_FORM.slice(1));
  });

  test('until another flow opens it', async ({ page, phone, world }) => {
    await signIn(page, phone, world, SOPHIE);
    await goThrough(page, PAUL_BOOKS);
    await tapNotification(phone, 'redirect/demands/order-documents');
    await goThrough(page, PAULS_BIM_STATUS.slice(1));
  });
});

const WITHOUT_FAMILY: Record<string, Stop[]> = {
  'personal data': [['Mes couvertures, mes données', '/personal-data/details', /Jean Lambert.*MES COUVERTURES/s]],
  'a refund request': [
    ['Soins, médicaments', '/e-forms/refund-forms-list', /Ostéopathie/],
    ['Ostéopathie', '/e-forms/forms', /Pour Jean Lambert/],
  ],
  'an appointment': [
    ['Contacter Velora', '/i-rdv/contact-velora', /Prendre rendez-vous/],
    ['Prendre rendez-vous', '/contact-information', /confirmer votre rendez-vous/],
  ],
  'the BIM status': [
    ['Mes documents', '/demands/order-documents', /Attestations BIM/],
    ['Attestations BIM', '/personal-data/bim/additional-refunds', /Vous ne bénéficiez pas/],
  ],
};

test('A member without a family is never asked whom a flow is about', async ({ page, phone, world }) => {
  await signIn(page, phone, world, JEAN);
  for (const [flow, stops] of Object.entries(WITHOUT_FAMILY)) {
    await test.step(flow, () => walk(page, stops));
  }
});

/** The way to a screen, the taps that lead from there to the contact page, and the subject of the prepared message. */
type ContactRoad = [way: Stop[], taps: string[], subject: string];

const CONTACT_ROADS: Record<string, ContactRoad[]> = {
  'incapacity and insurance': [
    [
      [['Congé de maternité', INCAPACITY, /pas encore reçus/]],
      ['Compléter les informations', 'Contactez Velora'],
      'Documents indemnité manquants',
    ],
    [
      [...SOPHIES_FILE, ['Assurance Maladies Graves', '/personal-data/sma/insurance-details', /pas d'assurance/]],
      ['Contactez Velora'],
      'Assurance maladies graves inactive',
    ],
  ],
  'personal data': [
    [[CHLOES_COVERS], ['Suis-je en ordre'], 'Informations sur mes cotisations'],
    [SOPHIES_FILE, ['Adresse secondaire'], 'Modification adresse secondaire'],
    [SOPHIES_FILE, ['Téléphone mobile', "n'est pas belge"], 'Modification du numéro de téléphone'],
  ],
};

for (const [features, roads] of Object.entries(CONTACT_ROADS)) {
  test(`From ${features} the contact page leads to a prepared message`, async ({ page, phone, world }) => {
    await signIn(page, phone, world, SOPHIE);
    for (const [way, taps, subject] of roads) {
      await test.step(subject, async () => {
        await goThrough(page, way);
        await tapInTurn(page, taps);
        await expectRoute(page, '/contact', /Nous contacter par message.*Nous téléphoner/s);
        await goThrough(page, [['Envoyer un message', '/demands/complaint-question-form', /Bonjour/]]);
        await expect(page.getByRole('textbox', { name: 'Votre sujet' })).toHaveValue(subject);
        await expect(page.getByRole('textbox', { name: 'Votre e-mail' })).toHaveValue(/^sophie/);
        await press(page, 'Retour');
        await expectRoute(page, '/contact');
        await goBackTo(page, way);
        await goBackThrough(page, way);
      });
    }
  });
}

test('The notice about a move, opened by a link, leads to a prepared message', async ({ page, phone, world }) => {
  await signIn(page, phone, world, SOPHIE);
  await tapNotification(phone, 'redirect/personal-data/modify-legal-address');
  await goThrough(page, [
    ['Contactez Velora', '/contact', /Nous contacter par message/],
    ['Envoyer un message', '/demands/complaint-question-form', /Poser une question/],
  ]);
  await expect(page.getByRole('textbox', { name: 'Votre sujet' })).toHaveValue('Adresse légale');
});

const CERTIFICATE_FORM = /Pour Sophie Leroy.*Premier jour/s;

/** The way to the screen that the form returns to, the taps that lead from there to the form, and what it shows. */
const FORM_ROADS: Record<string, [way: Stop[], taps: (string | RegExp)[], content: RegExp]> = {
  'a medical certificate': [
    [MENU.illness],
    ['Déclarer une incapacité', "J'ai un certificat médical"],
    CERTIFICATE_FORM,
  ],
  'the extension of an incapacity': [
    [[/^Incapacité de travail$/, INCAPACITY, /Paiements à venir/]],
    ['Comment est calculée mon incapacité', "Prolonger l'incapacité", "J'ai un certificat médical"],
    CERTIFICATE_FORM,
  ],
  'the mandate of the insurances': [SOPHIES_ACCOUNTS, ['pour mes primes', /^Modifier$/], /Pour Sophie.*mes primes/s],
  'the mandate of the fund': [SOPHIES_ACCOUNTS, ['Domiciliation mutualité', /^Modifier$/], /Pour Sophie.*cotisations/s],
};

test("A form that another feature opens is Sophie's own, also after a look at Chloé", async ({
  page,
  phone,
  world,
}) => {
  await signIn(page, phone, world, SOPHIE);
  for (const [name, [way, taps, content]] of Object.entries(FORM_ROADS)) {
    await test.step(name, async () => {
      await walk(page, [CHLOES_COVERS]);
      await goThrough(page, way);
      await tapInTurn(page, taps);
      await expectRoute(page, '/e-forms/forms', content);
      await goBackTo(page, way);
      await goBackThrough(page, way);
    });
  }
});

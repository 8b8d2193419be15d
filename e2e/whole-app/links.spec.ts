import { CHLOE, PAUL, SOPHIE } from '../../local/national-numbers';
import { tapNotification } from '../support/absence';
import { expect, test } from '../support/app';
import { expectRoute, press } from '../support/screen';
import { signIn } from '../support/sign-in';
import { INCAPACITY, MEDICAL_FILE, PAYMENTS } from './stops';
import { expectHome, goThrough } from './walk';

// Each test follows many links after one sign-in.
test.slow();

/** What the pages of the links read. A return to the app also asks for other things. */
const DATA = /^GET .*(refunds|claims|documents|globalmedicalfiles|policy|hometiles|cifws)/;
const REFUND = '/refunds/refund-details';
const CLAIM = '/refunds/sinister-details';

/** The link of a notification for Sophie, the route that it opens, and what that page shows. */
const LINKS: Record<string, [link: string, route: string, content: RegExp][]> = {
  'refunds and documents': [
    [`PaymentsStatus/eAttest/${btoa('123 a')}/${SOPHIE}`, REFUND, /Dr Henry Michel.*Demande\s: 123/s],
    [`PaymentsStatus/Refund/${btoa(`51004${CHLOE} 01`)}/${CHLOE}`, REFUND, /31 €.*CENTRE DENTAIRE DE LA MEUSE/s],
    [`PaymentsStatus/PaymentList/eAttest/${btoa(`51002${PAUL} 01`)}/${PAUL}`, REFUND, /Demande\s: 51002/],
    [`sma-invoice-creation/410033/${SOPHIE}`, CLAIM, /Traitement en cours.*Centre médical de la Meuse/s],
    [`sma-invoice-payement/7/${CHLOE}`, CLAIM, /92 €.*Centre dentaire de la Meuse/s],
    [`sma-invoice-reception/409871/${PAUL}`, CLAIM, /Clinique des Ardennes/],
    ['document-download/7', '/documents-library/list', /Décision du médecin-conseil/],
    ['redirect/refunds/refunds-list', '/refunds/refunds-list', /Dr Henry Michel.*pour Chloé Vasseur/s],
  ],
  'covers, payments and incapacity': [
    [`medicalglobalreport-ended/${CHLOE}`, MEDICAL_FILE, /Chloé ne dispose pas de toutes/],
    [`medicalglobalreport-warning/${PAUL}`, MEDICAL_FILE, /Paul va bientôt perdre/],
    ['sma-payment-in-order', PAYMENTS, /Restez en ordre de paiement.*137\.9/s],
    ['sma-payment-reminder', PAYMENTS, /Remettez-vous en ordre de paiement.*107\.6/s],
    ['sma-payment-formal-notice', PAYMENTS, /Vous allez perdre vos assurances.*45\.5/s],
    ['urgentCommunication', '/urgent-communication', /grève des transports/],
    ['indemLiassOkTL/5001', INCAPACITY, /Vous êtes en\s*Incapacité de travail/],
    ['indemCitOkTL/5002', INCAPACITY, /Invalidité/],
    ['indemLiassKoWarn/5005', INCAPACITY, /Congé d'adoption/],
    ['indemCitKoWarn/5006', '/indemnity/explanation-certificate-refused', /Diagnostic manquant/],
  ],
};

for (const [subjects, links] of Object.entries(LINKS)) {
  test(`Each link about ${subjects} opens its screen, and back leads home`, async ({ page, phone, world }) => {
    await signIn(page, phone, world, SOPHIE);
    await expectHome(page);
    const reads = async () => (await world.requests(DATA)).length;
    for (const [link, route, content] of links) {
      await test.step(link, async () => {
        await tapNotification(phone, link);
        await expectRoute(page, route, content);
        if (!link.startsWith('redirect')) {
          const before = await reads();
          await tapNotification(phone, link);
          await expect.poll(reads, 'A link about what is on screen reads it again').toBeGreaterThan(before);
          await expectRoute(page, route, content);
        }
        await press(page, 'Retour');
        await expectHome(page);
      });
    }
    const downloads = links.filter(([link]) => link.startsWith('document-download'));
    await expect.poll(() => phone.openedFiles).toHaveLength(2 * downloads.length);
  });
}

test('A page that a link or a communication names is about the signed-in member, whoever was looked at last', async ({
  page,
  phone,
  world,
}) => {
  await signIn(page, phone, world, SOPHIE);
  await expectHome(page);
  await tapNotification(phone, 'redirect/personal-data/details');
  await expectRoute(page, '/personal-data/details', /Sophie Leroy.*MES COUVERTURES/s);
  for (const [route, content] of [
    ['/personal-data/details', /Sophie Leroy.*MES COUVERTURES/s],
    [MEDICAL_FILE, /vous êtes couverte pour/],
  ] as const) {
    await tapNotification(phone, `medicalglobalreport-ended/${CHLOE}`);
    await expectRoute(page, MEDICAL_FILE, /Chloé ne dispose/);
    await tapNotification(phone, `redirect${route}`);
    await expectRoute(page, route, content);
  }

  await tapNotification(phone, `medicalglobalreport-ended/${CHLOE}`);
  await expectRoute(page, MEDICAL_FILE, /Chloé ne dispose/);
  await tapNotification(phone, 'urgentCommunication');
  await press(page, 'Envoyer un document');
  await goThrough(page, [['Ostéopathie', '/e-forms/forms', /Pour Sophie Leroy/]]);
});

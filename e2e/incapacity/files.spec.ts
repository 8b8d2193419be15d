import type { Page } from '@playwright/test';
import { addDays, addWeeks, format } from 'date-fns';
import { ANNE, JEAN, PIERRE, SOPHIE } from '../../local/national-numbers';
import { tapNotification } from '../support/absence';
import { expectUsableByAll } from '../support/accessibility';
import { expect, test } from '../support/app';
import { openRoute } from '../support/open-route';
import { expectRoute, shown, tap } from '../support/screen';
import { signIn } from '../support/sign-in';

// Most stories check several screens in both themes.
test.slow();

const day = (date: Date) => format(date, 'dd/MM/yyyy');
const heading = (page: Page, name: string) => page.getByRole('heading', { name }).last();

async function closeDialog(page: Page): Promise<void> {
  await tap(page, "C'est compris");
  await expect(page.getByRole('dialog')).toBeHidden();
}

test('Anne opens her current file from home, and reads its period and her coming payments', async ({
  page,
  phone,
  world,
}) => {
  await world.answer({ match: 'GET .*/maf', body: { persons: [{ niss: ANNE, access: true }] } });
  await signIn(page, phone, world, ANNE);
  await shown(page, 'Ma prise en charge par Velora').click();
  await expectRoute(page, '/indemnity/take-over');
  await expect(shown(page, 'MàF : Limite de dépenses')).toBeVisible();
  await expectUsableByAll(page);

  await tap(page, /^Incapacité de travail Jusqu'au/);
  await expectRoute(page, '/indemnity/details');
  await expect(page.locator('app-period')).toContainText(`Fin${day(addWeeks(new Date(), 3))}`);
  await expect(heading(page, 'Paiements à venir')).toBeVisible();
  await expect(shown(page, day(addDays(new Date(), 6)))).toBeVisible();
  await expect(page.getByRole('button', { name: 'Afficher tout' })).toBeHidden();
  await expectUsableByAll(page);
  const asked = (await world.requests(/^GET .*cifws/)).map(({ address }) => address);
  expect(asked).toEqual([...new Set(asked)]);

  await tap(page, 'En savoir plus Salaire garanti');
  await expect(shown(page, 'votre employeur continue à vous payer')).toBeVisible();
  await closeDialog(page);

  await page.getByRole('button', { name: 'Comment est calculée mon incapacité' }).dblclick();
  await expect(page.locator('app-guaranteed-salary-info')).toHaveCount(1);
  await expectUsableByAll(page);
  await tap(page, "Prolonger l'incapacité");
  await expectRoute(page, '/indemnity/extend-incapacity');
  await expect(page.getByRole('dialog')).toBeHidden();
  await expectUsableByAll(page);
  await tap(page, "J'ai un certificat médical");
  await expect(page).toHaveURL(/\/e-forms\//);
});

test('Jean has no file, and is told so only when the gateway has said it', async ({ page, world }) => {
  await openRoute(page, world, '/indemnity', { niss: JEAN });
  await expect(shown(page, "vous n'avez pas d'incapacité en cours")).toBeVisible();
  await expectUsableByAll(page);

  await world.answer({ match: 'cifws', status: 404, code: 'NOT_FOUND' });
  await page.reload();
  await expect(shown(page, 'Ces informations ne sont pas disponibles')).toBeVisible();
});

test('Sophie reads which documents are awaited, all her coming payments, and a file in mediation', async ({
  page,
  world,
}) => {
  await openRoute(page, world, '/indemnity/take-over', { niss: SOPHIE });
  await tap(page, /^Invalidité/);
  const rows = page.locator('app-indemnity-details app-row-amount');
  await expect(rows).toHaveCount(4);
  await tap(page, 'Afficher tout');
  await expect(rows).toHaveCount(6);
  await tap(page, 'Afficher moins');
  await expect(rows).toHaveCount(4);

  await page.goBack();
  await expectRoute(page, '/indemnity/take-over');
  await tap(page, "Voir l'historique");
  await expectRoute(page, '/indemnity/history');
  await tap(page, /^Incapacité de travail/);
  await expect(shown(page, 'En raison de votre médiation')).toBeVisible();
  await expect(shown(page, 'Prise en charge par Velora')).toBeHidden();

  await page.goto('/indemnity/take-over');
  await tap(page, /^Congé de maternité/);
  await expectRoute(page, '/indemnity/details');
  await expect(shown(page, /Demandés le .*, pas encore reçus/)).toBeVisible();
  await expectUsableByAll(page);
  await tap(page, 'Vous avez plusieurs employeurs');
  await expect(heading(page, 'Vous avez plusieurs employeurs')).toBeVisible();
  await closeDialog(page);
  await tap(page, 'Compléter les informations');
  await expect(shown(page, `Le ${day(addDays(new Date(), -10))}, nous vous avons envoyé`)).toBeVisible();
  await tap(page, 'Contactez Velora');
  await expectRoute(page, '/contact');
});

test('Pierre reads his waiting period, the documents that he has to send, and when his next leave begins', async ({
  page,
  world,
}) => {
  await openRoute(page, world, '/indemnity/take-over', { niss: PIERRE });
  await tap(page, /^Incapacité de travail/);
  await expectRoute(page, '/indemnity/details');
  await expect(shown(page, 'La feuille de renseignements')).toBeVisible();
  await expect(shown(page, `Du ${day(addDays(new Date(), -5))} au ${day(addDays(new Date(), 1))}`)).toBeVisible();
  await expectUsableByAll(page);

  await page.goBack();
  await tap(page, /^Congé de naissance À partir du/);
  await expect(page.locator('app-period').last()).toContainText(`Début${day(addWeeks(new Date(), 3))}`);
  await expect(page.locator('app-indemnity-details').last()).not.toContainText(/Vous (êtes|étiez) en/);
  await expectUsableByAll(page);
});

test('Anne opens a payment of a former file, and gets its receipt', async ({ page, phone, world }) => {
  await openRoute(page, world, '/indemnity/take-over', { phone });
  await tap(page, "Voir l'historique");
  await expectRoute(page, '/indemnity/history');
  await expectUsableByAll(page);
  await tap(page, /^Incapacité de travail/);
  await expect(shown(page, 'Vous étiez en')).toBeVisible();
  await tap(page, /^Indemnités d/);
  await expectRoute(page, '/indemnity/refund-detail');
  await expect(heading(page, 'Pour Anne Dupont')).toBeVisible();
  await expect(heading(page, '892.3 €')).toBeVisible();
  await expectUsableByAll(page);

  await world.answer({ match: 'GET .*receipt', status: 404, code: 'NOT_FOUND', times: 1 });
  await tap(page, 'Obtenir la quittance');
  await expect(shown(page, 'Une erreur est survenue')).toBeVisible();
  await phone.pressBack();
  await expect(page.getByRole('dialog')).toBeHidden();

  await tap(page, 'Obtenir la quittance');
  await expect.poll(() => phone.openedFiles).toHaveLength(1);
  expect(phone.openedFiles[0].path).toMatch(/Paiement indemnités \S+ - Relevé officiel \(\w+\)-\d{14}\.pdf$/);
});

test('A payment that is opened while another is still in the stack replaces that one', async ({
  page,
  phone,
  world,
}) => {
  await openRoute(page, world, '/refunds/refunds-list', { phone });
  await page.getByRole('button', { name: /Indemnités.*184/ }).click();
  await expect(heading(page, '1184.6 €')).toBeVisible();

  await tapNotification(phone, 'indemCitOkTL/4002');
  await expectRoute(page, '/indemnity/details');
  await tap(page, /^Indemnités d/);
  await expectRoute(page, '/indemnity/refund-detail');
  await expect(heading(page, '892.3 €')).toBeVisible();
  await tap(page, 'Obtenir la quittance');
  await expect.poll(() => world.requests(/^GET .*SU5DLTA2.*receipt/)).toHaveLength(1);
});

test('An empty file is not taken for no incapacity, and one whose numbers are texts is read', async ({
  page,
  world,
}) => {
  await world.answer({ match: 'GET .*cifws/6001', body: {} });
  await openRoute(page, world, '/indemnity/take-over', { niss: PIERRE });
  await expect(shown(page, /ne sont pas disponibles|ne peuvent pas toutes être affichées/)).toBeVisible();

  const cifw = {
    certificateId: '6001',
    certificateStatus: '1',
    reason: '0',
    incapacity: { startDate: '2020-03-02' },
    rules: { rule: [{ type: '91', startDate: '2020-03-02', endDate: 'soon' }] },
    refunds: { refund: [{ refundId: 'SU5D', date: '2020-05-04', amount: '12.5' }] },
  };
  await world.answerAsUsual();
  await world.answer({ match: 'GET .*cifws/6001', body: { cifw } });
  await page.reload();
  await tap(page, /^Incapacité de travail/);
  await expect(heading(page, 'Prise en charge par votre employeur')).toBeVisible();
  await expect(page.locator('app-indemnity-details')).not.toContainText(/Invalid|NaN|undefined/);
  // A payment this old cannot be opened.
  await expect(shown(page, "Indemnités d'avril")).toBeVisible();
  await expect(page.getByRole('button', { name: "Indemnités d'avril" })).toBeHidden();
});

test('With one file on screen, a notification about another shows that other file', async ({ page, phone, world }) => {
  await signIn(page, phone, world, SOPHIE);
  await shown(page, 'Ma prise en charge par Velora').click();
  await expectRoute(page, '/indemnity/take-over');
  await tap(page, /^Invalidité/);
  await expect(heading(page, 'Invalidité')).toBeVisible();

  await tapNotification(phone, 'indemLiassOkTL/5004');
  await expect(heading(page, 'Congé de naissance')).toBeVisible();
  await expectRoute(page, '/indemnity/details');
  await expectUsableByAll(page);

  await tapNotification(phone, 'indemCitKoWarn/5009');
  await expect(shown(page, 'Données manquantes')).toBeVisible();
  await tapNotification(phone, 'indemCitKoWarn/5010');
  await expect(shown(page, 'Désision du médecin conseil')).toBeVisible();

  // The details page is still alive under this one.
  await tapNotification(phone, 'indemLiassKoWarn/5005');
  await expect(heading(page, "Congé d'adoption")).toBeVisible();
  await expect(shown(page, 'Documents de votre caisse de chômage')).toBeVisible();

  await tapNotification(phone, 'indemCitOkTL/12');
  await expectRoute(page, '/home');
});

test('A file that fails late moves nobody, and is read again when the member comes back', async ({
  page,
  phone,
  world,
}) => {
  await signIn(page, phone, world, SOPHIE);
  const held = await world.hold({ match: 'GET .*cifws/5007', status: 404, code: 'NOT_FOUND' });
  await tapNotification(phone, 'indemCitOkTL/5007');
  await held.arrived();
  await expect(page.locator('app-indemnity-details-skeleton')).toBeVisible();

  await tapNotification(phone, 'redirect/abroad-vacation/advantages-ceam');
  await expectRoute(page, '/abroad-vacation/advantages-ceam');
  await held.release();
  await world.answerAsUsual();
  await expect(shown(page, "Frais d'obsèques")).toBeVisible();
  await expectUsableByAll(page);

  await tap(page, 'Retour');
  await expect(shown(page, 'Vous étiez en')).toBeVisible();
});

test('Sophie reads why her certificate was refused, and reaches a question that is filled in', async ({
  page,
  phone,
  world,
}) => {
  await signIn(page, phone, world, SOPHIE);
  await shown(page, 'Problème de certificat').click();
  await expectRoute(page, '/indemnity/explanation-certificate-refused');
  await expect(shown(page, 'Diagnostic manquant')).toBeVisible();
  await expectUsableByAll(page);
  await tap(page, 'En savoir plus');
  await expect(heading(page, 'Pourquoi mon certificat a-t-il été refusé')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Contactez Velora' })).toBeHidden();
  await closeDialog(page);
  await tap(page, "C'est compris");
  await expectRoute(page, '/home');

  await tapNotification(phone, 'indemCitKoWarn/5009');
  await expectRoute(page, '/indemnity/explanation-certificate-refused');
  await tap(page, 'En savoir plus');
  await tap(page, 'Contactez Velora');
  await expectRoute(page, '/contact');
  await tap(page, 'Envoyer un message');
  await expect(page.getByRole('textbox', { name: 'Votre sujet' })).toHaveValue('Problème avec mon certificat');
});

test('A certificate that was refused without a reason leads to the contact page, and from there home', async ({
  page,
  phone,
  world,
}) => {
  await signIn(page, phone, world, PIERRE);
  await shown(page, 'Problème de certificat').click();
  await expectRoute(page, '/contact');
  await expect(shown(page, 'Envoyer un message')).toBeVisible();
  await tap(page, 'Retour');
  await expectRoute(page, '/home');
});

test('A page that has lost its file to a reload leads home', async ({ page, world }) => {
  await openRoute(page, world, '/home');
  for (const route of ['details', 'history', 'refund-detail', 'explanation-certificate-refused']) {
    await page.goto(`/indemnity/${route}`);
    await expectRoute(page, '/home');
    await expect(shown(page, 'Ma prise en charge par Velora')).toBeVisible();
  }
});

test('Without a certificate, a member follows the pages to the paper form', async ({ page, world }) => {
  await openRoute(page, world, '/scan-documents/nowhere');
  await expectRoute(page, '/scan-documents/medical-consultation');
  await expectUsableByAll(page);
  await tap(page, "Je n'ai pas de certificat médical");
  await expectRoute(page, '/scan-documents/certificate-medical-is-necessary');
  await expect(shown(page, 'Avenue des Tilleuls 105')).toBeVisible();
  await expectUsableByAll(page);
  await tap(page, 'Recevoir un document à compléter');
  await expectRoute(page, '/scan-documents/get-document-to-complete');
  await expectUsableByAll(page);
  await tap(page, 'Recevoir le document');
  await expectRoute(page, '/scan-documents/how-to-get-document');
});

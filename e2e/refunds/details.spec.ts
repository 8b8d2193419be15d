/*
 * Follows refunds, statements and claims from the list or from a notification to their detail
 * pages, with their receipts, their help and the report of an unknown statement. Some tests run as
 * a plain browser and others with a simulated phone, which receives the notifications and records
 * the files it opens. A reply that is replaced with world.answer or kept back with world.hold has
 * to be set before the tap that sends the request. The steps within a test build on the page that
 * the earlier ones left open, so their order matters.
 */
import { readFile } from 'node:fs/promises';
import { ANNE, MARC } from '../../local/national-numbers';
import { lock, tapNotification } from '../support/absence';
import { expectUsableByAll } from '../support/accessibility';
import { expect, test } from '../support/app';
import { openRoute } from '../support/open-route';
import { expectNoModal, expectRoute, heading, modal } from '../support/screen';
import { signIn, typePin } from '../support/sign-in';
import { LIST, button, rows, watchWindows } from './steps';

const NOT_AVAILABLE = "Ce détail n'est pas disponible";
const KINE = /Cabinet De Kiné.*67,80/;

test('A browser downloads the receipt of a refund, also after a reload and a failure', async ({ page, world }) => {
  test.slow();
  await openRoute(page, world, LIST);
  await button(page, KINE).click();
  await expect(heading(page, 'Pour Marc Martin')).toBeVisible();
  // A reload keeps the refund that was chosen, whereas the same page opened without any choice
  // leads home, as the last tests below show.
  await page.reload();
  await expect(heading(page, '67.8 €')).toBeVisible();
  await expect(rows(page)).toHaveText([/Séance Individuelle - CABINET DE KINÉ DU PARC.*567011/]);
  await expectUsableByAll(page);

  // The empty body spoils one reply only. The second press of the same button gets the normal
  // receipt, which shows that a failure does not block a new attempt.
  await world.answer({ match: 'receipt', body: '', times: 1 });
  await button(page, 'Obtenir la quittance').click();
  await expect(heading(page, 'Une erreur est survenue')).toBeVisible();
  await button(page, 'OK').click();

  // The wait starts before the click and is awaited after it; a download that began before anyone
  // listened would be missed.
  const started = page.waitForEvent('download');
  await button(page, 'Obtenir la quittance').click();
  const download = await started;
  expect(download.suggestedFilename()).toMatch(
    /^Traitement du \d\d-\d\d-\d{4} - Quittance officielle \(48215\)-\d{14}\.pdf$/,
  );
  // A PDF begins with these characters, so this checks the content that was saved and not just its
  // name.
  expect(await readFile(await download.path(), 'utf8')).toMatch(/^%PDF/);

  await button(page, 'Aide').click();
  await expect(heading(page, 'Traitement et réception de l’argent')).toBeVisible();
  await expectUsableByAll(page);
});

test('A phone opens a receipt, and the sign-off removes the file', async ({ page, phone, world }) => {
  await signIn(page, phone, world);
  await button(page, /^Remboursements/).click();
  await button(page, KINE).click();
  await button(page, 'Obtenir la quittance').click();
  // On the phone the receipt is handed over as a file to open instead of a browser download. That
  // happens some time after the tap, hence the poll.
  await expect.poll(() => phone.openedFiles).toMatchObject([{ contentType: 'application/pdf' }]);

  await button(page, 'Retour').click();
  // Both pages have a "Retour" button. Waiting until the details have left the document keeps the
  // next tap from landing on the page that is still closing.
  await expect(page.locator('app-refund-details')).toHaveCount(0);
  await button(page, 'Retour').click();
  await button(page, 'Paramètres').click();
  await button(page, 'Se déconnecter').click();
  await button(page, 'Oui').click();
  await expect.poll(() => phone.files.size).toBe(0);
});

test('A receipt is dropped when a link shows another refund', async ({ page, phone, world }) => {
  await openRoute(page, world, LIST, { phone });
  await button(page, KINE).click();
  // The reply is kept back, and never released in this test, so the receipt is surely still under
  // way when the notification arrives.
  const held = await world.hold({ match: 'receipt', times: 1 });
  await button(page, 'Obtenir la quittance').click();
  await held.arrived();

  // The browser reports a cancelled request as failed. The listener is set before the tap, because
  // the request may be cancelled as soon as the other refund opens.
  const dropped = page.waitForEvent('requestfailed', request => request.url().includes('receipt'));
  await tapNotification(phone, `PaymentsStatus/eAttest/${btoa(`48211${ANNE} 01`)}/${ANNE}`);
  // An array must match the rows one for one, so this also waits until no row of the first refund
  // is left.
  await expect(rows(page)).toHaveText([/Dr Leroy Claire/]);
  await dropped;
});

test("The explanation of an e-attest opens the fund's site in a new window", async ({ page, world }) => {
  await openRoute(page, world, LIST);
  await button(page, /Dr Janssens Pierre/).click();
  await expect(page.getByText(/Demande\s: 48212$/)).toBeVisible();
  await expect(button(page, 'Obtenir la quittance')).toBeHidden();

  const opened = await watchWindows(page);
  await button(page, 'Aide').click();
  await button(page, 'En savoir plus').click();
  await expect.poll(() => opened).toEqual(['https://www.velora.example/faq/eattest-cest-quoi _blank']);
});

test('Anne opens a statement and one of its lines, and reports it once', async ({ page, world }) => {
  test.slow();
  await openRoute(page, world, LIST);
  await button(page, 'Payé à votre place').click();
  await expect(rows(page)).toHaveText([
    /Dupont Luc/,
    /Hospitalisation.*1240 €/,
    /Clinique Saint-Florimond/,
    /Janssens Pierre/,
  ]);
  await button(page, /Dupont Luc/).click();
  await expect(heading(page, '50,3 €')).toBeVisible();
  await expectUsableByAll(page);
  const started = page.waitForEvent('download');
  await button(page, 'Voir le document').click();
  expect((await started).suggestedFilename()).toContain('Quittance officielle (20481)');

  await button(page, /Consultation Du Cardiologue.*Presté par Dupont L\./).click();
  await expect(page.getByText('Médecin spécialisé en cardiologie')).toBeVisible();
  await expectUsableByAll(page);
  await button(page, 'Retour').click();

  await button(page, 'Je ne reconnais pas cette prestation').click();
  // The explanation is optional: later tests send the report with an empty field.
  await expect(page.getByRole('textbox')).toHaveJSProperty('required', false);
  // The ampersand and the angle brackets must arrive escaped in the request, while the line breaks
  // that the app itself puts around the text stay real ones.
  await page.getByRole('textbox').fill('Prix < 20 € & <b>jamais</b> vu');
  await expectUsableByAll(page);
  await button(page, 'Aide').click();
  await expect(heading(page, "Qu'est-ce que le tiers payant?")).toBeVisible();
  await expectUsableByAll(page);
  await button(page, "C'est compris").click();

  // After this one failure the form stays open with its text, and the same report can be sent
  // again.
  await world.answer({ match: 'web-requests', body: '', times: 1 });
  await button(page, 'Signaler la prestation').click();
  await expect(heading(page, 'Une erreur est survenue')).toBeVisible();
  await button(page, 'OK').click();
  await expectNoModal(page);

  // The reply is held so that three taps fall before it: the double click, and another one after
  // the request has arrived. Only one request may come of them.
  const held = await world.hold({ match: 'web-requests' });
  await button(page, 'Signaler la prestation').dblclick();
  await held.arrived();
  await button(page, 'Signaler la prestation').click();
  await held.release();
  await expect(heading(page, 'Nous avons bien reçu votre demande')).toBeVisible();
  // The confirmation opens over the report page; closing it is what leads back to the statement.
  await expect(page).toHaveURL(/my-mut-report-unknown-refund$/);
  await button(page, "C'est compris").click();
  await expect(page).toHaveURL(/my-mut-details$/);

  // The first request is the one that failed above, so it is skipped. The expected array has one
  // element and its length counts too: a second report from the quick taps would make the check
  // fail.
  const [, ...sent] = await world.requests(/web-requests/);
  const description =
    /^Identifiant du remboursement : 20481<br\/>.*: Prix &lt; 20 € &amp; &lt;b&gt;jamais&lt;\/b&gt; vu<br\/>$/;
  expect(sent).toMatchObject([
    {
      body: {
        stickerRequestTag: 'kelo-prestationTP',
        oa: 319,
        webRequest: { description: expect.stringMatching(description) },
      },
    },
  ]);
});

test('A member who went back while a statement was being reported is told that it has arrived', async ({
  page,
  world,
}) => {
  await openRoute(page, world, '/refunds/refunds-list');
  await button(page, 'Payé à votre place').click();
  await button(page, 'Dupont Luc').click();
  await button(page, 'Je ne reconnais pas cette prestation').click();
  const held = await world.hold({ match: 'web-requests' });
  await button(page, 'Signaler la prestation').click();
  await held.arrived();
  // The member leaves while the reply is still held, so the confirmation has to open over a page
  // that did not send the report.
  await page.goBack();
  await expect(page).toHaveURL(/my-mut-details$/);
  await held.release();
  await expect(heading(page, 'Nous avons bien reçu votre demande')).toBeVisible();
  await button(page, "C'est compris").click();
  // Closing the confirmation must not go back once more, as it does when the report page is still
  // open.
  await expect(page).toHaveURL(/my-mut-details$/);
});

test('A confirmation that a notification closes opens again over the next page', async ({ page, phone, world }) => {
  await openRoute(page, world, LIST, { phone });
  await button(page, 'Payé à votre place').click();
  await button(page, 'Dupont Luc').click();
  await button(page, 'Je ne reconnais pas cette prestation').click();
  await button(page, 'Signaler la prestation').click();
  await expect(heading(page, 'Nous avons bien reçu votre demande')).toBeVisible();
  // A handle stays bound to this very element. A locator would look again and could find the
  // confirmation that opens anew over the next page.
  const closing = await modal(page).elementHandle();
  await tapNotification(phone, 'redirect/abroad-vacation/advantages-ceam');
  await expectRoute(page, '/abroad-vacation/advantages-ceam');
  // Only when the old confirmation is gone can the button below be that of the new one.
  await closing!.waitForElementState('hidden');
  await button(page, "C'est compris").click();
  await expectNoModal(page);
});

test('Another statement than the one that waited behind the lock is reported', async ({ page, phone, world }) => {
  const openReport = async (provider: string) => {
    await button(page, 'Payé à votre place').click();
    await button(page, provider).click();
    await button(page, 'Je ne reconnais pas cette prestation').click();
  };
  // The clock is taken over before the app is opened, so that the timers it sets from then on
  // follow it.
  await page.clock.install();
  await signIn(page, phone, world);
  await button(page, /^Remboursements/).click();
  await openReport('Dupont Luc');
  await page.getByRole('textbox').fill('Jamais vu');
  await lock(page, phone);
  await typePin(page);
  await expect(page.getByRole('textbox')).toHaveValue('Jamais vu');
  await tapNotification(phone, 'redirect/refunds/refunds-list');
  await openReport('Clinique Saint-Florimond');
  // The text that came back after the lock belongs to the statement of Dupont Luc and must not
  // turn up in the report of another one.
  await expect(page.getByRole('textbox')).toHaveValue('');
  await button(page, 'Signaler la prestation').click();
  await expect(heading(page, 'Nous avons bien reçu votre demande')).toBeVisible();
  // The statement of Dupont Luc has number 20481, as the report test above shows, so 19752 proves
  // that the second one was sent.
  expect(JSON.stringify(await world.requests(/web-requests/))).toContain('remboursement : 19752');
});

test('A claim shows the amount of its tab, and a notification the own amount', async ({ page, phone, world }) => {
  await signIn(page, phone, world);
  await button(page, /^Remboursements/).click();
  await button(page, 'Payé à votre place').click();
  await button(page, /Hospitalisation.*1240/).click();
  await expect(heading(page, '1240 €')).toBeVisible();

  await tapNotification(phone, `sma-invoice-payement/309877/${ANNE}`);
  await expect(heading(page, '185.5 €')).toBeVisible();
  await tapNotification(phone, `sma-invoice-reception/310245/${MARC}`);
  await expect(heading(page, 'Réceptionné')).toBeVisible();
  await expect(page.getByText("pour vos frais d'hospitalisation.")).toBeVisible();
  await expect(button(page, 'Aide')).toHaveCount(0);
  await expectUsableByAll(page);

  // Opened from the list again, the claim must show 1240 € and not keep the 185.5 € that the
  // notification brought.
  await button(page, 'Retour').click();
  await button(page, /Hospitalisation.*1240/).click();
  await expect(heading(page, '1240 €')).toBeVisible();

  // No claim is found under this id, so the app goes home and gives the explanation there.
  await tapNotification(phone, `sma-invoice-payement/1/${ANNE}`);
  await expect(page).toHaveURL(/\/home$/);
  await expect(heading(page, NOT_AVAILABLE)).toBeVisible();
});

test('The notification of an e-attest that has been paid since leads to the list', async ({ page, phone, world }) => {
  await signIn(page, phone, world);
  await tapNotification(phone, `PaymentsStatus/eAttest/${btoa(`48211${ANNE} 01`)}/${ANNE}`);
  await expect(rows(page)).toHaveText([/Dr Leroy Claire/]);
  await tapNotification(phone, `PaymentsStatus/eAttest/${btoa(`48214${ANNE} 01`)}/${ANNE}`);
  await expect(heading(page, NOT_AVAILABLE)).toBeVisible();
  // The row of the e-attest shown just before must not remain under the message.
  await expect(rows(page)).toHaveCount(0);
  await expectUsableByAll(page);
  await button(page, 'Retour').click();
  await expect(heading(page, 'Mes remboursements')).toBeVisible();
});

test('A link with an impossible id, or a detail without values, ends in a sentence', async ({ page, phone, world }) => {
  await signIn(page, phone, world);
  // The encoded id stands for two dots, which in a path would mean one level up. It has to end in
  // the message instead of in a request for another address.
  await tapNotification(phone, `sma-invoice-payement/%2E%2E/${ANNE}`);
  await expect(heading(page, NOT_AVAILABLE)).toBeVisible();
  await button(page, "C'est compris").click();
  await expectNoModal(page);

  // Here a reply does arrive, but without an id or an amount. That counts as not available, just
  // like a record that is not found.
  await world.answer({ match: 'refunds/empty', body: { refundDetail: { id: null, totalAmount: null } } });
  await tapNotification(phone, `PaymentsStatus/Refund/empty/${ANNE}`);
  await expect(heading(page, NOT_AVAILABLE)).toBeVisible();
  await expect(button(page, 'Obtenir la quittance')).toBeHidden();
});

for (const screen of [
  'refund-details',
  'sinister-details',
  'my-mut-details',
  'my-mut-extra-details',
  'my-mut-report-unknown-refund',
]) {
  // Opened directly, these pages have no record that an earlier page has chosen.
  test(`Without its record, ${screen} leads home`, async ({ page, world }) => {
    await openRoute(page, world, `/refunds/${screen}`);
    await page.waitForURL('/home');
  });
}

/*
 * Covers what a member is entitled to: the global medical file, the ISI+ card, the BIM status with
 * its certificates, and the MAF ceiling. Tests open a route for a member or a dependant and read
 * the page, often with one read made to fail, because a failure must not look like a lost right.
 * Downloads and orders are checked through the opened file, the browser's download or the body
 * that was sent. Expected years are computed from the current date, so they move along with the
 * calendar.
 */
import { CHLOE, JEAN, LEA, LUCAS, NADIA, ODETTE, PAUL, SOPHIE } from '../../local/national-numbers';
import { expectReadable } from '../support/accessibility';
import { expect, test } from '../support/app';
import { openRoute } from '../support/open-route';
import { sentBodies } from '../support/outgoing';
import { expectNoModal, expectRoute, text } from '../support/screen';
import { goWithoutReload, signIn } from '../support/sign-in';
import { button } from './screens';

const YEAR = new Date().getFullYear();

test.describe('The global medical file', () => {
  test("home's card opens the lost covers, then the history with its gap", async ({ page, phone, world }) => {
    test.slow();
    await signIn(page, phone, world, SOPHIE);
    await page.getByText("Chloé n'est plus en ordre").click();
    await expectReadable(page, 'Chloé ne dispose pas de toutes ses couvertures');
    await expect(page.locator('app-cover-block').first()).toContainText('Chloé a perdu');
    await button(page, 'Comment faire').click();
    await expectReadable(page, 'Comment activer son dossier');
    await button(page, 'Mon dossier médical global').click();
    await expectReadable(page, 'Période moins bien couverte');

    // A locator searches anew at each use, so it still works after the modal has been closed and
    // opened again.
    const covers = page.locator('ion-modal app-cover-row');
    await button(page, 'En savoir plus').click();
    await expectReadable(page, "Chloé n'avait pas de dossier");
    await button(page, 'Afficher tout').click();
    await expect.poll(() => covers.count()).toBeGreaterThan(4);
    await button(page, "C'est compris").click();
    await expectNoModal(page);
    await button(page, 'En savoir plus').click();
    // The full list is not remembered: more than four rows were shown before closing, and the
    // reopened modal starts with four again.
    await expect(covers).toHaveCount(4);
  });

  test('a file that ends soon tells how many days are left', async ({ page, world }) => {
    await openRoute(page, world, '/personal-data/details', { niss: SOPHIE, selected: PAUL });
    await button(page, 'Mutualité Velora').click();
    // Accepts 20 to 29 days, so the exact number may shift with the date of the run.
    await expectReadable(page, /Il vous reste 2\d jours/);
    await button(page, 'Comment faire').click();
    await expectReadable(page, /chez son médecin généraliste dans les 2\d jours/);
  });

  test('a file in order is explained', async ({ page, world }) => {
    await openRoute(page, world, '/personal-data/dmg');
    await expectReadable(page, 'vous êtes couverte pour');
    await button(page, "Plus d'informations").click();
    await expectReadable(page, 'payées automatiquement');
    await button(page, "C'est compris").click();
    await button(page, 'En savoir plus').click();
    await expectReadable(page, 'Offre un meilleur suivi');
    await page.goBack();
    await button(page, 'Suis-je en ordre').click();
    await expect(text(page, 'pour savoir si vous êtes en ordre')).toBeVisible();
  });

  test('a failed read does not say that covers are lost', async ({ page, world }) => {
    await world.answer({ match: 'globalmedicalfiles', status: 404 });
    await openRoute(page, world, '/personal-data/details');
    await button(page, 'Mutualité Velora').click();
    await expectReadable(page, 'Le dossier médical global ne peut pas être affiché');
    // Looks for both ways of saying that covers are lost, and only after the failure message has
    // appeared. On a page that is still loading, zero would prove nothing.
    await expect(text(page, /perdu|ne disposez pas/)).toHaveCount(0);
  });
});

test('the ISI+ card shows its codes and opens as a PDF', async ({ page, phone, world }) => {
  await openRoute(page, world, '/personal-data/details', { niss: SOPHIE, selected: NADIA, phone });
  await button(page, 'Carte ISI+').click();
  await expectReadable(page, '9850263041');
  await button(page, 'Télécharger la carte').click();
  // The path must end in a name with fourteen digits, as in IsiPlus-20300102030405.pdf. The file
  // reaches the phone some time after the click, so the list is polled.
  await expect.poll(() => phone.openedFiles).toMatchObject([{ path: expect.stringMatching(/IsiPlus-\d{14}\.pdf$/) }]);

  await button(page, 'Scanner la carte').click();
  // A broken image is still visible but has a natural width of 0. Both codes must therefore have
  // really been decoded as pictures.
  for (const name of ['Code Data Matrix', 'Code-barres']) {
    await expect(page.getByRole('img', { name })).not.toHaveJSProperty('naturalWidth', 0);
  }
  await expectReadable(page, 'Scanner la carte');
  // The escaped question mark counts the reads of the card and leaves out addresses without a
  // query at that place. One read has to serve both the card and the scan.
  expect(await world.requests(/isipluscards\?/)).toHaveLength(1);
});

test('an ISI+ card that could not be read can neither be opened nor scanned', async ({ page, world }) => {
  await world.answer({ match: 'isipluscards', status: 404 });
  await openRoute(page, world, '/personal-data/isi', { niss: SOPHIE, selected: NADIA });
  await expectReadable(page, 'Ces informations ne sont pas disponibles pour le moment.');
  // The download button stays but is disabled, while the scan button is absent, so the two need
  // different checks.
  await expect(button(page, 'Télécharger la carte')).toBeDisabled();
  await expect(button(page, 'Scanner la carte')).toHaveCount(0);
});

test('a failed download of the ISI+ card is told exactly once', async ({ page, world }) => {
  const card = page.locator('app-error-tags');
  await openRoute(page, world, '/personal-data/isi', { niss: SOPHIE, selected: NADIA });
  // The words do not depend on the status alone. A 502 with an HTML page says that the service is
  // unavailable, while a 502 with a JSON message gives the general error. An HTML page with a 403
  // gives the general error too.
  for (const [answer, words] of [
    [{ status: 500 }, "Le service n'est pas disponible"],
    [{ status: 502, body: '<html></html>', contentType: 'text/html' }, "Le service n'est pas disponible"],
    [{ status: 502, body: { message: 'Bad Gateway' } }, 'Une erreur est survenue'],
    [{ status: 403, body: '<html></html>', contentType: 'text/html' }, 'Une erreur est survenue'],
  ] as const) {
    // Valid for one request, so an answer cannot leak into the next round of the loop.
    await world.answer({ match: '/pdf$', times: 1, ...answer });
    await button(page, 'Télécharger la carte').click();
    // A list with one pattern requires exactly one card on the page. A second card with the same
    // words would fail, which is how the test proves that the error is told once.
    await expect(card).toHaveText([new RegExp(words)]);
    // The pattern skips a button whose name starts with Réessayer, because trying again would
    // start another download instead of closing the card.
    await card
      .getByRole('button', { name: /^(?!Réessayer)/ })
      .first()
      .click();
    await expectNoModal(page);
  }
});

test.describe('The BIM status', () => {
  const STATUS = '/personal-data/bim/additional-refunds';

  test('gives both certificates, also when only the present status can be read', async ({ page, world }) => {
    test.slow();
    // Only the read of the past status fails. The present status is enough to offer both
    // certificates.
    await world.answer({ match: 'hadBim', status: 404 });
    await openRoute(page, world, STATUS, { niss: ODETTE });
    await expectReadable(page, 'Vous disposez de remboursements supplémentaires');
    await button(page, "Plus d'informations").click();
    await expectReadable(page, 'Que sont les remboursements');
    await button(page, "C'est compris").click();
    await button(page, 'Voir les attestations').click();
    await expectReadable(page, 'Attestation SNCB');
    // The wait starts before the click. Started afterwards, it could miss a download that begins
    // at once.
    const started = page.waitForEvent('download');
    await button(page, 'Pour la commune').click();
    expect((await started).suggestedFilename()).toMatch(/^Attestation-BIM-/);

    // An answer with nothing in it has to end in an error message rather than in an empty
    // certificate.
    await world.answer({ match: 'sncb-certificate', body: '', contentType: 'text/plain' });
    await button(page, 'Pour les transports').click();
    await expect(text(page, 'Une erreur est survenue')).toBeVisible();

    await page.goto('/personal-data/bim/certificates-order');
    await button(page, 'Pour les transports').click();
    await expect(page).toHaveURL(/\/demands\/address-selection$/);
    // The order travels to the address page through session storage, so the kind of certificate
    // must be recorded there before that page can use it.
    expect(await page.evaluate(() => sessionStorage['addressSelectionData'])).toContain('SNCB-CERTIFICATE');
  });

  // Pairs the row to press with the tag expected in the request. A mix-up of the two certificates
  // would show as the wrong tag.
  for (const [row, stickerRequestTag] of [
    ['Pour la commune', 'kelo-bim'],
    ['Pour les transports', 'kelo-sncb'],
  ]) {
    test(`lets Sophie order a certificate on paper for Lucas: ${row}`, async ({ page, world }) => {
      // The character class matches both hasBim and hadBim, so present and past status say yes
      // together.
      await world.answer({ match: 'ha[sd]Bim', body: { hasBIM: true } });
      await openRoute(page, world, STATUS, { niss: SOPHIE, selected: LUCAS });
      await expectRoute(page, STATUS, /Lucas dispose de remboursements/);
      await button(page, 'Voir les attestations').click();
      await expectRoute(page, '/personal-data/bim/certificates-download');
      // No button leads to the order.
      await goWithoutReload(page, '/personal-data/bim/certificates-order');
      // The page that slides away has the same rows.
      await page.locator('app-certificates-order').getByRole('button', { name: row }).click();
      // The s flag lets the dot cross line breaks, because the name and the town may stand on
      // different lines of the page.
      await expectRoute(page, '/demands/address-selection', /Lucas.*4000 Liège/s);
      await button(page, 'Commander').click();
      await expect(text(page, 'Vous recevrez votre attestation par courrier postal')).toBeVisible();
      await button(page, 'Terminer').click();
      await expectRoute(page, '/home');
      const description = expect.stringContaining(LUCAS);
      // One order must have gone out, with the tag of the chosen row. Its description has to name
      // Lucas, although Sophie is the one who ordered.
      expect(await sentBodies(world, /web-requests/)).toMatchObject([
        { stickerRequestTag, webRequest: { description } },
      ]);
    });
  }

  test('of the past gives the BIM certificate only', async ({ page, world }) => {
    await openRoute(page, world, STATUS);
    await expectReadable(page, 'Vous ne bénéficiez pas');
    await button(page, 'Attestations des années précédentes').click();
    // One pattern in the list means that a single button may match. A transport certificate next
    // to it would make two and fail.
    await expect(button(page, 'Pour ')).toHaveText([/Attestation BIM/]);
  });

  test('is not denied when it cannot be read', async ({ page, world }) => {
    // Present and past both fail here. The page must then say that the status cannot be shown, and
    // not that there is none.
    await world.answer({ match: 'ha[sd]Bim', status: 404 });
    await openRoute(page, world, STATUS, { selected: LEA });
    await expectReadable(page, 'Le statut BIM ne peut pas être affiché');
  });
});

test.describe('The MAF', () => {
  const LIMIT = '/personal-data/maf/spending-limit';

  test('shows this year again after a look at last year', async ({ page, world }) => {
    test.slow();
    // The row is looked up at each use, so the same locator reads the year on whichever detail
    // page is open.
    const yearRow = page.getByRole('listitem').filter({ hasText: 'Année concernée' });
    await openRoute(page, world, LIMIT);
    await expectReadable(page, '312.5 €');
    await button(page, "Voir l'historique").click();
    await expectReadable(page, 'Cette année');
    // In a run in 2030 this opens 2029, and the next choice opens 2028, the year without
    // information.
    await button(page, String(YEAR - 1)).click();
    await expect(yearRow).toContainText(String(YEAR - 1));
    await page.goBack();
    await button(page, String(YEAR - 2)).click();
    await expectReadable(page, 'Aucune information disponible pour cette année');
    await page.goBack();

    // Opened from the overview after two older years were viewed. If the last chosen year stuck,
    // the row would show YEAR - 2 instead of the current one.
    await button(page, 'Voir le détail').click();
    await expect(yearRow).toContainText(String(YEAR));
    await expectReadable(page, '312.5 € / 760 €');
  });

  test("shows a dependant's right, and hides the amounts of other households", async ({ page, world }) => {
    await openRoute(page, world, LIMIT, { niss: SOPHIE, selected: CHLOE });
    await expectReadable(page, "Vous bénéficiez d'une aide financière");
    await button(page, 'Voir le détail').click();
    await expectReadable(page, 'Une autre mutualité gère');
    await button(page, 'Total de vos quotes-parts').click();
    await expectReadable(page, 'Montant masqué');
    // The right shown is Chloé's, yet the single read carries Sophie's number. Asking with the
    // number of the dependant would fail here.
    expect(await world.requests(/maf\?/)).toMatchObject([{ address: expect.stringContaining(SOPHIE) }]);
  });

  test('explains a year without a ceiling', async ({ page, world }) => {
    await openRoute(page, world, LIMIT, { niss: JEAN });
    await expectReadable(page, 'un plafond sera calculé plus tard');
    await button(page, 'Comment le MàF est calculé').click();
    await expectReadable(page, 'Comment le plafond MàF est-il calculé');
  });
});

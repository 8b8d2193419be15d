/*
 * Browser tests of the ways to ask for a refund: with a paper certificate, by eAttest, for an
 * advantage, and for a benefit that is paid automatically. Each test opens a route through
 * openRoute, for a given member or the default one, presses the buttons of the page and checks the
 * heading or the address that follows. The tests that order stickers stop at the first page of
 * that order and do not place it.
 */
import { ANNE, JEAN } from '../../local/national-numbers';
import { expectUsableByAll } from '../support/accessibility';
import { expect, test } from '../support/app';
import { openRoute } from '../support/open-route';
import { heading } from '../support/screen';
import { button, watchWindows } from './steps';

test('Anne reads how to send a paper certificate, and orders stickers for the family', async ({ page, world }) => {
  await openRoute(page, world, '/refunds/ask-refunds');
  await expect(heading(page, 'Nouvelle demande de remboursement')).toBeVisible();
  await expectUsableByAll(page);
  await button(page, /attestation de soins/).click();
  await expect(page.getByText('Velora - service paiement')).toBeVisible();
  await expect(button(page, 'Commander des enveloppes')).toBeHidden();
  await expectUsableByAll(page);

  await button(page, /Et eAttest/).click();
  await expect(heading(page, /tout est automatique/)).toBeVisible();
  await button(page, "C'est compris").click();
  await button(page, 'Commander des vignettes').click();
  await expect(page).toHaveURL(/demands\/members-selection$/);
});

test('Jean, who has no dependants, orders stickers for himself from the forms', async ({ page, world }) => {
  await openRoute(page, world, '/e-forms/refund-request', { niss: JEAN });
  await expect(heading(page, 'Nous avons besoin du document papier')).toBeVisible();
  await expectUsableByAll(page);
  await button(page, 'Commander des vignettes').click();
  await expect(page).toHaveURL(/demands\/address-selection$/);
  // The address page alone does not tell for whom the order is, so the test reads what the app has
  // put in session storage. Jean is the only possible member: his order skips the
  // members-selection page where Anne's begins, and he has to be selected already.
  const order = await page.evaluate(() => JSON.parse(sessionStorage.getItem('addressSelectionData')!));
  expect(order).toMatchObject({ documentTag: 'STICKERS', selectedMembers: [{ userId: JEAN }] });
});

for (const [niss, route] of [
  [ANNE, '/me-and-my-family'],
  [JEAN, '/e-forms/refund-forms-list'],
]) {
  test(`The refund of an advantage begins at ${route}`, async ({ page, world }) => {
    await openRoute(page, world, '/refunds/ask-refunds', { niss });
    await button(page, /Remboursement d'un avantage/).click();
    // A string must match the whole address, joined to the base URL, whereas the patterns of the
    // other tests look at its end only.
    await expect(page).toHaveURL(route);
  });
}

test('Without a chosen benefit, the page about an automatic refund goes back to the forms', async ({ page, world }) => {
  await openRoute(page, world, '/e-forms/refund-auto');
  await expect(page).toHaveURL(/e-forms\/refund-forms-list$/);
});

test('An automatic benefit shows its text without scripts, and opens its links in a new window', async ({
  page,
  world,
  faults,
}) => {
  // Chromium reports the handler while the sanitiser parses it, although it never reaches the page.
  faults.allow(/script-src/);
  // The sanitiser has to drop the handler but keep the bold text and the link, which the test both
  // looks up later.
  const extraInfos =
    '<b onclick="alert(1)">Versée</b> selon nos <a href="https://www.velora.example/statuts">statuts</a>.';
  const benefit = {
    id: 'birth',
    label: 'Prime de naissance',
    isAuto: true,
    extraLink: 'https://www.velora.example/prime',
  };
  await world.putCollection('eforms-not-refundable-benefits', [{ ...benefit, extraInfos }]);
  await openRoute(page, world, '/e-forms/refund-forms-list', { niss: JEAN });
  await page.getByText('Prime de naissance').click();
  await expect(heading(page, "C'est automatique!")).toBeVisible();
  await expect(page.locator('app-refund-auto b')).not.toHaveAttribute('onclick');
  await expectUsableByAll(page);

  // From here on window.open only notes its arguments. This must come before the first click on a
  // link, and loading the page anew would undo it.
  const opened = await watchWindows(page);
  await page.getByRole('link', { name: 'statuts' }).click();
  await page.getByRole('link', { name: "Plus d'informations" }).click();
  await expect.poll(() => opened).toEqual(['https://www.velora.example/statuts _blank', `${benefit.extraLink} _blank`]);
});

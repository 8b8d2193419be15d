/*
 * Tests of the refunds list with its two tabs, refunds and statements: the number of rows, the
 * filters, scrolling, and loading again after a failure or a later visit. For Anne, five rows in
 * progress serve as the sign that the list has loaded and that no filter is active. The filter
 * tests go through openFilters and leaveFilters, which wait for the sheet to open and to close, so
 * that a later step does not meet it halfway.
 */
import type { Page } from '@playwright/test';
import { format } from 'date-fns';
import { ANNE, JEAN, SOPHIE } from '../../local/national-numbers';
import { tapNotification } from '../support/absence';
import { expectUsableByAll } from '../support/accessibility';
import { expect, test } from '../support/app';
import { openRoute } from '../support/open-route';
import { tapTwice } from '../support/quick-taps';
import { expectNoModal, heading } from '../support/screen';
import { signIn } from '../support/sign-in';
import { LIST, button, rows } from './steps';

/**
 * Taken from the current date when the tests load, so the year in the filter moves along with the
 * calendar.
 */
const LAST_YEAR = new Date().getFullYear() - 1;
/** The stand-in's refunds of Anne's family: 9 single ones, 108 of long treatments, 2 indemnities and 4 claims. */
const ALL_OF_ANNE = 123;

const inProgress = (page: Page) => rows(page).filter({ hasText: 'Traitement en cours' });

async function openFilters(page: Page): Promise<void> {
  await button(page, 'Filtrer les remboursements').click();
  await expect(heading(page, 'Filtrer par')).toBeVisible();
}

/**
 * The name is that of the button that applies the filters or of the one that clears them; both
 * must close the sheet.
 */
async function leaveFilters(page: Page, name: string): Promise<void> {
  await button(page, name).click();
  await expectNoModal(page);
}

test('Anne sees every refund once, and as many in progress as home said', async ({ page, phone, world }) => {
  test.slow();
  await signIn(page, phone, world);
  // The pattern requires the number 5 in the name of home's button, and the next line compares the
  // list with it.
  await button(page, /^Remboursements.* 5 /).click();
  await expect(inProgress(page)).toHaveCount(5);
  await expectUsableByAll(page);

  // Rows are added as the last one comes into view, so the test keeps scrolling and counting,
  // every 100 ms, until all are there. toPass has no time limit of its own here; the limit of the
  // test ends it.
  await expect(async () => {
    await rows(page).last().scrollIntoViewIfNeeded();
    expect(await rows(page).count()).toBe(ALL_OF_ANNE);
  }).toPass({ intervals: [100] });
  // A set drops equal texts, so the same size means that no row is shown twice.
  expect(new Set(await rows(page).allTextContents()).size).toBe(ALL_OF_ANNE);
  // Home, the list and the scrolling through all 123 rows together need no more than two requests.
  expect(await world.requests(/aggregatedrefunds/)).toHaveLength(2);

  await button(page, 'Demander un remboursement').click();
  await expect(page).toHaveURL(/e-forms\/me-and-my-family$/);
});

test('Jean has no refund and no statement', async ({ page, world }) => {
  // An unknown page under refunds has to end at the list as well.
  await openRoute(page, world, '/refunds/unknown', { niss: JEAN });
  await expect(page.getByText('Aucun remboursement effectué')).toBeVisible();
  await expect(page.getByText('Ces trois dernières années')).toBeVisible();
  await expect(button(page, 'Filtrer les remboursements')).toBeDisabled();
  await expectUsableByAll(page);

  await button(page, 'Payé à votre place').click();
  await expect(page.getByText('Une partie des soins est directement payée')).toBeVisible();
  // This button belongs to the tab of the refunds and comes back with it below.
  await expect(button(page, 'Demander un remboursement')).toBeHidden();
  await button(page, 'Remboursé').click();
  await button(page, 'Demander un remboursement').click();
  await expect(page).toHaveURL(/e-forms\/refund-forms-list$/);
});

test('The filter shows a year to choose, also with larger text on a small phone', async ({ page, world }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await openRoute(page, world, LIST);
  await page.addStyleTag({ content: 'html { font-size: 130% }' });
  await openFilters(page);
  await button(page, 'Date').click();
  // A ratio of 1 requires the whole checkbox to be in view, not just an edge of it.
  await expect(page.getByRole('checkbox', { name: `${LAST_YEAR}` })).toBeInViewport({ ratio: 1 });
});

test('Ticks of every section filter, but only once they are applied', async ({ page, world }) => {
  test.slow();
  await openRoute(page, world, LIST);
  const pictogram = page.locator('app-refunds-list ion-header img');
  await openFilters(page);
  await page.getByRole('checkbox', { name: 'Léa Martin' }).check();
  await button(page, 'Date').click();
  await page.getByRole('checkbox', { name: `${LAST_YEAR}` }).check();

  // A click outside the sheet closes it without applying anything: the five rows in progress stay
  // and the pictogram is not the full one.
  await page.mouse.click(200, 100);
  await expectNoModal(page);
  await expect(inProgress(page)).toHaveCount(5);
  await expect(pictogram).toHaveAttribute('src', /icon_menu_primary\.svg/);

  // Nothing is ticked again here. The sheet has kept the ticks for Léa and last year, and the
  // button now applies them.
  await openFilters(page);
  await leaveFilters(page, 'Appliquer les filtres');
  await expect(rows(page).filter({ hasText: 'Dr Noël Sylvestre' })).toBeVisible();
  await expect(rows(page).filter({ hasText: 'Poste De Garde' })).toHaveCount(0);
  await expect(rows(page).filter({ hasNotText: 'pour Léa Martin' })).toHaveCount(0);
  await expect(pictogram).toHaveAttribute('src', /icon_menu_primary_full\.svg/);

  // The type comes on top of the member and the year that are already applied. No indemnity meets
  // all three, so the list ends in its own message for that type.
  await openFilters(page);
  await button(page, 'Type').click();
  await page.getByRole('checkbox', { name: /Indemnités/ }).check();
  await leaveFilters(page, 'Appliquer les filtres');
  await expect(page.getByText('Aucun paiement indemnité effectué')).toBeVisible();

  await openFilters(page);
  await leaveFilters(page, 'Effacer les filtres');
  await expect(inProgress(page)).toHaveCount(5);
  await expect(pictogram).toHaveAttribute('src', /icon_menu_primary\.svg/);
});

test('A filter shows its result from the newest refund on, however far Anne had scrolled', async ({ page, world }) => {
  await openRoute(page, world, LIST);
  await expect(inProgress(page)).toHaveCount(5);
  await rows(page).last().scrollIntoViewIfNeeded();
  // Makes sure that the list really was scrolled away; otherwise the last check would pass without
  // the filter having moved anything.
  await expect(rows(page).first()).not.toBeInViewport();
  await openFilters(page);
  await page.getByRole('checkbox', { name: 'Léa Martin' }).check();
  await leaveFilters(page, 'Appliquer les filtres');
  await expect(rows(page).first()).toBeInViewport();
});

test('A double tap opens one filters sheet', async ({ page, world }) => {
  await openRoute(page, world, LIST);
  await expect(inProgress(page)).toHaveCount(5);
  await tapTwice(button(page, 'Filtrer les remboursements'));
  await page.getByRole('checkbox', { name: 'Léa Martin' }).check();
  // A second sheet would stay open after this one closes, and leaveFilters would fail on it.
  await leaveFilters(page, 'Appliquer les filtres');
  await expect(inProgress(page)).toHaveCount(2);
});

test('One oddly typed refund does not hide the others', async ({ page, world }) => {
  const refund = { amount: 7, date: format(new Date(), 'yyyy-MM-dd'), status: 'Payed' };
  // The first refund has its national number as a number instead of a string and still counts as
  // Anne's own. The second has a number as name and a text as amount: it shows "pour 5" and no
  // amount, and the first row stays intact.
  const refunds = [
    { ...refund, refundId: 'YSAx', niss: Number(ANNE) },
    { ...refund, refundId: 'YiAx', affiliateName: 5, amount: 'abc' },
  ];
  await world.answer({ match: 'aggregatedrefunds', body: { refunds } });
  await openRoute(page, world, LIST);
  await expect(rows(page)).toHaveText([/pour moi\s*7 €/, /pour 5\s*$/]);
});

test('The statements show although the refunds cannot be read', async ({ page, world }) => {
  // Without a number of times, this failure lasts for the whole test.
  await world.answer({ match: 'aggregatedrefunds', status: 404 });
  await openRoute(page, world, LIST);
  await button(page, 'Payé à votre place').click();
  // Three rows instead of the usual four: the hospital claim comes with the refunds that fail
  // here.
  await expect(rows(page)).toHaveText([/Dupont Luc/, /Clinique Saint-Florimond/, /Janssens Pierre/]);
});

test('A failed list loads again, and a later visit shows a new refund', async ({ page, phone, world }) => {
  await signIn(page, phone, world);
  // Set after the sign-in, so that the single failure meets the list and not an earlier request.
  await world.answer({ match: 'aggregatedrefunds', status: 404, times: 1 });
  await button(page, /^Remboursements/).click();
  await expect(page.getByText('Ces informations ne sont pas disponibles')).toBeVisible();
  // A failure must not look like a member without refunds.
  await expect(page.getByText('Aucun remboursement effectué')).toBeHidden();
  await expectUsableByAll(page);
  await button(page, 'Payé à votre place').click();
  // This claim comes with the list that has failed.
  await expect(button(page, /Hospitalisation.*1240/)).toBeVisible();
  await button(page, 'Remboursé').click();
  await expect(inProgress(page)).toHaveCount(5);

  await button(page, 'Retour').click();
  const added = {
    refundId: 'bmV3IDAx',
    amount: 7,
    niss: ANNE,
    date: format(new Date(), 'yyyy-MM-dd'),
    status: 'Payed',
  };
  // The new reply holds one refund only. The list must then show just that row, which proves that
  // it asked again instead of showing the earlier rows. The name in capitals is shown as "Dr
  // Neuf".
  await world.answer({
    match: 'aggregatedrefunds',
    body: { refunds: [{ ...added, info: { consult: { name: 'DR NEUF' } } }] },
  });
  await button(page, /^Remboursements/).click();
  await expect(rows(page)).toHaveText([/Dr Neuf/]);
});

test('A list that was left while it loaded loads when it is shown again', async ({ page, phone, world }) => {
  await signIn(page, phone, world, SOPHIE);
  // The first request is never answered in this test, so the rows at the end can only come from a
  // second one, sent when the list shows again.
  const held = await world.hold({ match: 'aggregatedrefunds', times: 1 });
  await button(page, /^Remboursements/).click();
  await held.arrived();
  await tapNotification(phone, `PaymentsStatus/eAttest/MTIzIGE=/${SOPHIE}`);
  await expect(page.getByText(/Demande\s: 123/)).toBeVisible();
  await expect(page.locator('app-refunds-list')).toBeHidden();
  await button(page, 'Retour').click();
  await expect(inProgress(page)).toHaveCount(3);
});

test('Home counts what Sophie still waits for, also when something keeps it from being paid', async ({
  page,
  phone,
  world,
}) => {
  await signIn(page, phone, world, SOPHIE);
  await button(page, /^Remboursements.* 4 /).click();
  // Rows without an amount are the ones still waiting. Three in progress and one without a bank
  // account make the 4 that home announced.
  await expect(rows(page).filter({ hasNotText: '€' })).toHaveText([
    /Dr Henry Michel.*pour moi\s*Traitement en cours/,
    /Cabinet De Kiné.*pour Lucas Vasseur\s*Traitement en cours/,
    /Soins Ambulatoires.*pour moi\s*Traitement en cours/,
    /Dr Henry Michel.*pour Paul Vasseur\s*Pas de compte bancaire/,
  ]);
  await button(page, /Pas de compte bancaire/).click();
  await expect(heading(page, 'Pas de compte bancaire')).toBeVisible();
  // A refund that waits for an account number is not being treated, so no average time is given.
  await expect(page.getByText('Temps moyen de traitement')).toBeHidden();
  await expect(page.locator('app-refunds-list')).toBeHidden();
  await button(page, 'Retour').click();
  await button(page, /Cabinet De Kiné/).click();
  await expect(heading(page, 'En cours de traitement')).toBeVisible();
  await expect(button(page, 'Obtenir la quittance')).toBeHidden();
});

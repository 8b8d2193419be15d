/*
 * Tests of the document library: searching, filtering by member, opening a document on a phone or
 * by a link, and what shows when there is nothing or a reply fails. The phone's openedFiles grows
 * with each document opened in a test, so the checks on it depend on the order of the taps. The
 * first test also compares everything analytics recorded on the way.
 */
import { JEAN, LEA } from '../../local/national-numbers';
import { tapNotification } from '../support/absence';
import { expectUsableByAll } from '../support/accessibility';
import { expect, test } from '../support/app';
import { openRoute } from '../support/open-route';
import { heading } from '../support/screen';
import { rememberMember, signIn, typePin } from '../support/sign-in';
import { button, recordedSteps, rows } from './steps';

test('Anne finds a document of the second page, and analytics learns nothing of it', async ({ page, phone, world }) => {
  // The choice for analytics is stored before the app first loads, so its events are recorded from
  // the start.
  await rememberMember(phone, world, { entries: { analytics: 'SEND_ANALYTICS' } });
  await page.goto('/unlock');
  await typePin(page);
  await expect(page).toHaveURL(/\/home$/);
  await tapNotification(phone, 'redirect/documents-library/list');
  await expect(rows(page).first()).toContainText("Attestation d'affiliation");
  await expectUsableByAll(page);

  // The search ignores accents and case: "releve" finds both titles with "Relevé".
  await page.getByRole('searchbox').fill('releve');
  await expect(rows(page)).toHaveText([/Relevé annuel/, /Relevé des indemnités.*Pour moi/]);
  await button(page, /Relevé des indemnités/).click();
  await expect
    .poll(() => phone.openedFiles)
    .toMatchObject([{ path: expect.stringContaining('Relevé des indemnités') }]);

  await button(page, 'Effacer la recherche').click();
  await button(page, 'Filtrer les documents').click();
  await page.getByRole('checkbox', { name: 'Léa Martin' }).check();
  await button(page, 'Appliquer les filtres').click();
  // An empty list would pass this check too; the tap on the next line proves that a document is
  // left.
  await expect(rows(page).filter({ hasNotText: 'Pour Léa Martin' })).toHaveCount(0);
  await button(page, /orthodontie/).click();
  // The first document is still in the list, so the second one makes two.
  await expect.poll(() => phone.openedFiles).toHaveLength(2);
  // The document is asked for under Léa's number, although Anne is the one signed in.
  expect((await world.requests(/affiliatedocuments\//)).at(-1)?.address).toContain(`/members/${LEA}/`);

  // The list is complete and in order. Neither the search text, nor a title, nor Léa's name
  // appears in it: her filter is recorded as 1.
  expect(await recordedSteps(page, 'Documents')).toEqual([
    'Consult',
    'Consult / Filter on the input',
    'Download',
    'Consult / Filter on the input / All',
    'Consult / Filter for personal selection / 1',
    'Download',
  ]);
});

test('A link opens the library and its document', async ({ page, phone, world }) => {
  await signIn(page, phone, world);
  await tapNotification(phone, 'document-download/8');
  await expect(heading(page, 'Documents reçus')).toBeVisible();
  await expect.poll(() => phone.openedFiles).toMatchObject([{ path: expect.stringContaining('/Velora-document-') }]);
});

test('The library says when it or a document cannot be read', async ({ page, world }) => {
  // Only the request for the second page fails, yet the whole library counts as unreadable rather
  // than showing a part of it.
  await world.answer({ match: 'affiliatedocuments.*offset=20', status: 404, times: 1 });
  await openRoute(page, world, '/documents-library');
  await expect(page.getByText('Ces informations ne sont pas disponibles')).toBeVisible();
  await expect(page.getByRole('searchbox')).toBeHidden();
  await button(page, 'Réessayer').click();

  await world.answer({ match: 'affiliatedocuments/8', body: { content: '' } });
  await button(page, /Attestation d'affiliation/).click();
  await expect(heading(page, 'Une erreur est survenue')).toBeVisible();
  await button(page, 'OK').click();
  await expect(button(page, /Attestation d'affiliation/)).toBeVisible();
});

test('Jean has no document', async ({ page, world }) => {
  await openRoute(page, world, '/documents-library/list', { niss: JEAN });
  await expect(page.getByText('Aucun document disponible')).toBeVisible();
  // Unlike the filter of an empty refunds list, this one stays enabled.
  await expect(button(page, 'Filtrer les documents')).toBeEnabled();
});

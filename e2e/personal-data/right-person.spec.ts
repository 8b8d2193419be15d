/*
 * Checks that a notification about one child never mixes that child's data with the page already
 * open for another. The tests open a page for Paul, tap a notification about Chloé, then return
 * and act, and the address of the request shows for whom the action counted. A last test covers
 * the opposite state, in which no member is selected at all.
 */
import { CHLOE, JEAN, PAUL, SOPHIE } from '../../local/national-numbers';
import { tapNotification } from '../support/absence';
import { expect, test } from '../support/app';
import { openRoute } from '../support/open-route';
import { text } from '../support/screen';
import { button } from './screens';

/**
 * The kind of notification, then the national number of the person it concerns. The tests build
 * the ones about Paul in the same form.
 */
const ABOUT_CHLOE = `medicalglobalreport-ended/${CHLOE}`;
const LOST_COVERS = 'Chloé ne dispose pas de toutes ses couvertures';

test.describe('A notification about Chloé', () => {
  test("replaces Paul's covers, on screen or under another page", async ({ page, phone, world }) => {
    await openRoute(page, world, '/personal-data/dmg/dmg-details', { niss: SOPHIE, selected: PAUL, phone });
    await expect(text(page, 'Paul est couvert pour')).toBeVisible();
    await tapNotification(phone, ABOUT_CHLOE);
    await expect(text(page, LOST_COVERS)).toBeVisible();

    // Puts another page over the covers, so that the next notification arrives while they are no
    // longer on top.
    await button(page, 'Comment faire').click();
    await expect(text(page, 'Comment activer son dossier')).toBeVisible();
    await tapNotification(phone, `medicalglobalreport-warning/${PAUL}`);
    await expect(text(page, 'Paul va bientôt perdre')).toBeVisible();
    // Same person, other kind: the words must change from covers that will soon be lost to covers
    // that are lost.
    await tapNotification(phone, `medicalglobalreport-ended/${PAUL}`);
    await expect(text(page, 'Paul ne dispose pas de toutes ses couvertures')).toBeVisible();
  });

  test("does not turn Paul's preference into hers", async ({ page, phone, world }) => {
    await openRoute(page, world, '/personal-data/communication-preferences', { niss: SOPHIE, selected: PAUL, phone });
    await button(page, 'Newsletter').click();
    await expect(page.getByRole('radio')).toHaveCount(2);
    await tapNotification(phone, ABOUT_CHLOE);
    await expect(text(page, LOST_COVERS)).toBeVisible();
    // The search stays inside the page of the covers, since Paul's preference page can still be
    // present beneath it with a back button of its own.
    await page.locator('app-dmg-details').getByRole('button', { name: 'Retour' }).click();
    await page.getByRole('radio', { name: 'E-mail' }).click();
    // The request follows the click with some delay, hence the poll. One element in the list means
    // one PATCH, and its address must hold Paul's number although Chloé's page was opened last.
    await expect.poll(() => world.requests(/PATCH/)).toMatchObject([{ address: expect.stringContaining(PAUL) }]);
  });

  test("does not turn Paul's certificate into hers", async ({ page, phone, world }) => {
    await world.answer({ match: 'hadBim', body: { hasBIM: true } });
    await openRoute(page, world, '/personal-data/bim', { niss: SOPHIE, selected: PAUL, phone });
    await expect(text(page, 'Paul dispose de remboursements')).toBeVisible();
    await tapNotification(phone, ABOUT_CHLOE);
    await expect(text(page, LOST_COVERS)).toBeVisible();
    // Leaves through the back key of the phone, where the test before used the button on the page.
    await phone.pressBack();
    await button(page, 'Voir les attestations').click();
    await button(page, 'Pour la commune').click();
    await expect
      .poll(() => world.requests(/bim-certificate/))
      .toMatchObject([{ address: expect.stringContaining(PAUL) }]);
  });
});

test('a member without a family reaches his preferences from the settings with nobody selected', async ({
  page,
  world,
}) => {
  await openRoute(page, world, '/app-settings', { niss: JEAN });
  // The selection survives a reload in session storage, so it is removed first. The reload then
  // clears what the running app remembers.
  await page.evaluate(() => sessionStorage.removeItem('selected-member'));
  await page.reload();
  await button(page, 'Préférences de communication').click();
  await expect(button(page, 'Documents légaux')).toBeVisible();
});

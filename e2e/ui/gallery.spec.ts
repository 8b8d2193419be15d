/*
 * Visits the pages that the gallery links to and checks each for accessibility and for very large
 * text, then tests a few samples more closely: a day picker with limits, the width of a template
 * and the colour of a toggle. The list of pages is read from the gallery itself, so a newly linked
 * page is covered without a change here.
 */
import { expectAccessible, expectFitsWithLargeText } from '../support/accessibility';
import { expect, test } from '../support/app';

/** The pages of the gallery are shared out among tests that run side by side. */
const SHARES = 12;

for (let share = 0; share < SHARES; share++) {
  test(`Everything in the gallery is accessible, also with very large text (${share + 1} of ${SHARES})`, async ({
    page,
  }) => {
    test.slow();
    await page.goto('/gallery');
    const links = page.getByRole('link');
    // `evaluateAll` takes whatever is there at that moment, so the links must have been drawn
    // first.
    await expect(links.first()).toBeVisible();
    const addresses = await links.evaluateAll(found => found.map(link => link.getAttribute('href')!));
    // With more than 12 addresses no share is empty, and a gallery that failed to list its pages
    // cannot pass unnoticed.
    expect(addresses.length).toBeGreaterThan(SHARES);
    // Share 0 takes positions 0, 12, 24 and so on, share 1 takes 1, 13, 25, so each page falls to
    // exactly one test.
    for (const address of addresses.filter((_, position) => position % SHARES === share)) {
      await test.step(address, async () => {
        await page.goto(address);
        await expect(page.locator('ion-content').last()).toBeVisible();
        await expectAccessible(page);
        await expectFitsWithLargeText(page);
      });
    }
  });
}

test('A member chooses a day within the limits, or leaves without one', async ({ page }) => {
  await page.goto('/gallery/rows');
  const open = page.getByRole('button', { name: 'Choisir un jour' });
  const answer = page.getByRole('status').last();
  await open.click();
  await expect(page.getByRole('button', { name: 'lundi 2 février' })).toBeDisabled();
  await page.getByRole('button', { name: 'jeudi 12 février' }).click();
  await page.getByRole('button', { name: 'Confirmer' }).click();
  await expect(answer).toHaveText('12 février 2026');
  await open.click();
  await page.getByRole('button', { name: 'Annuler' }).click();
  // Leaving without a day gives an answer of its own, which replaces the earlier date.
  await expect(answer).toHaveText('Aucun jour choisi');
});

test('The information template is no wider than the phone', async ({ page }) => {
  await page.goto('/gallery/information/full');
  await expect(page.locator('app-row-large').first()).toBeVisible();
  const content = page.locator('app-information-template ion-content .inner-scroll');
  // Anything that sticks out sideways makes `scrollWidth` larger than `clientWidth`, so the
  // difference must be 0.
  expect(await content.evaluate(({ scrollWidth, clientWidth }) => scrollWidth - clientWidth)).toBe(0);
});

test('A toggle that is on has the accent colour, also off Android', async ({ page }) => {
  await page.goto('/gallery/system-lvl-two/full');
  const track = page.locator('ion-toggle.toggle-checked [part=track]').first();
  await expect(track).toHaveCSS('background-color', 'rgb(20, 96, 127)');
});

/*
 * Drives the sample page of pickers, calendars, sheets and filters as a member would, by keyboard,
 * mouse and swipe. The page is loaded anew for each test under a clock fixed on Tuesday 24
 * February 2026, and the weekdays, months and disabled days that the tests name depend on that
 * date. Several tests open a picker twice or leave it halfway, to see what it keeps and what it
 * drops.
 */
import type { SwiperContainer } from 'swiper/element';
import { expectUsableByAll } from '../support/accessibility';
import { expect, test } from '../support/app';

test.beforeEach(async ({ page }) => {
  // The clock must be fixed before the page loads, since the calendars start from the current day.
  // Only the date stands still: timers go on, so animations can finish.
  await page.clock.setFixedTime(new Date('2026-02-24T10:00'));
  await page.goto('/gallery/choices');
});

test('A member chooses by keyboard, and the arrow keys stay within the group', async ({ page }) => {
  const reasons = page.getByRole('group', { name: 'Motif du voyage' }).getByRole('radio');
  await reasons.first().focus();
  await page.keyboard.press('ArrowDown');
  await expect(reasons.last()).toBeChecked();
  // The first press went from the first option to the last, so this one has to wrap round instead
  // of leaving the group.
  await page.keyboard.press('ArrowDown');
  await expect(reasons.first()).toBeChecked();
});

test('A member looks for a free day in the coming weeks, then for an hour', async ({ page }) => {
  const day = (name: string) => page.getByRole('button', { name, exact: true });
  // The day after the fixed date is already chosen before the member touches anything.
  await expect(day('mercredi 25 février 2026')).toHaveAttribute('aria-pressed', 'true');
  await expect(page.getByText('Jours disponibles (février)')).toBeVisible();
  // One week on from 24 February is the week of Monday 2 March, so the month in the title changes
  // too.
  await page.getByRole('button', { name: 'Semaine suivante' }).click();
  await expect(page.getByText('Jours disponibles (mars)')).toBeVisible();
  await expect(day('mardi 3 mars 2026')).toBeDisabled();
  await day('lundi 2 mars 2026').click();
  const hour = page.getByRole('radio', { name: '10:15' });
  await hour.click();
  await expect(hour).toBeChecked();

  // A swipe shows the next week, but never goes past the last one.
  const carousel = page.locator('swiper-container');
  const { x, y, width, height } = (await carousel.boundingBox())!;
  // The week of 2 March is showing, and 12 March is in the week after it. One swipe gets there,
  // and the other two push against the end.
  for (let swipe = 0; swipe < 3; swipe++) {
    await page.mouse.move(x + width - 20, y + height / 2);
    await page.mouse.down();
    await page.mouse.move(x + 20, y + height / 2, { steps: 5 });
    await page.mouse.up();
    // The next swipe must start from a carousel at rest, not from one that is still sliding.
    await expect.poll(() => carousel.evaluate(element => (element as SwiperContainer).swiper.animating)).toBe(false);
  }
  await expect(day('jeudi 12 mars 2026')).toBeInViewport();
  // One step back from the last week must give 2 March. Had the surplus swipes been counted, it
  // would not.
  await page.getByRole('button', { name: 'Semaine précédente' }).click();
  await expect(day('lundi 2 mars 2026')).toBeInViewport();
});

test('The calendar follows a swipe that moves it by two weeks at once', async ({ page }) => {
  const day = page.getByRole('button', { name: 'jeudi 12 mars 2026' });
  // A mouse can't flick reliably on a busy machine, so the test makes the call that the flick ends in.
  await page.locator('swiper-container').evaluate(carousel => (carousel as SwiperContainer).swiper.slideTo(2));
  // Slides count from 0: slide 0 has 24 February, slide 1 has 2 March and slide 2 has 12 March.
  await day.click();
  await expect(day).toHaveAttribute('aria-pressed', 'true');
  // This lands on 2 March only if the calendar has noticed the jump. Counting from the first week,
  // it would have nowhere to go back to.
  await page.getByRole('button', { name: 'Semaine précédente' }).click();
  await expect(page.getByRole('button', { name: 'lundi 2 mars 2026' })).toBeInViewport();
});

test('A navigation closes an open date sheet', async ({ page }) => {
  // Arriving through the gallery leaves that page in the document, hidden, with the link that the
  // test needs later.
  await page.goto('/gallery');
  await page.locator('a[href="/gallery/choices"]').click();
  await page.getByRole('button', { name: /^Date de début/ }).click();
  // The sheet must be seen open first, or finding it hidden at the end would prove nothing.
  await expect(page.getByRole('button', { name: 'Confirmer' })).toBeInViewport();
  // The link is on the hidden page below. Going forward keeps the sheet's page alive, as a push notification would.
  await page.locator('a[href="/gallery/rows"]').dispatchEvent('click');
  await expect(page.getByText('app-row-ion-toggle')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Confirmer' })).toBeHidden();
});

for (const height of [844, 667]) {
  test(`In iOS style the days of a date sheet don't overlap on a screen ${height} pixels high`, async ({ page }) => {
    await page.setViewportSize({ width: 390, height });
    await page.goto('/gallery/choices?ionic:mode=ios');
    await page.getByRole('button', { name: /^Date de début/ }).click();
    await page.getByRole('button', { name: 'Mois suivant' }).click();
    // Both days are Sundays, one week apart, so they stand in the same column with one directly
    // above the other.
    const days = page.getByRole('button', { name: /^dimanche (15|22) mars$/ });
    // `evaluateAll` does not wait for elements, so the count makes sure that both days are there
    // before they are measured.
    await expect(days).toHaveCount(2);
    const [upper, lower] = await days.evaluateAll(found => found.map(day => day.getBoundingClientRect()));
    // Half a pixel of overlap is tolerated: if the upper day ends at 300, the lower one may begin
    // at 299.5.
    expect(lower.top).toBeGreaterThanOrEqual(upper.bottom - 0.5);
    expect(upper.height).toBeGreaterThanOrEqual(39.5);
  });
}

test('A member chooses the first and the last day of a stay', async ({ page }) => {
  const [begin, end] = [/^Date de début/, /^Date de fin/].map(name => page.getByRole('button', { name }));
  const sheet = page.getByRole('dialog');
  // Both fields go through the same steps and differ only in the last button, so any difference in
  // the result comes from confirming or cancelling.
  for (const [field, button] of [
    [begin, 'Confirmer'],
    [end, 'Annuler'],
  ] as const) {
    await field.click();
    // Going a month ahead and back again checks that the days can still be chosen after the
    // calendar has moved.
    await page.getByRole('button', { name: 'Mois suivant' }).click();
    await page.getByRole('button', { name: 'Mois précédent' }).click();
    await page.getByRole('button', { name: 'jeudi 26 février', exact: true }).click();
    await expectUsableByAll(page);
    await page.getByRole('button', { name: button }).click();
    await expect(sheet).toBeHidden();
  }
  await expect(begin).toHaveText(/jeudi 26\/02\/2026/);
  // The pattern is anchored at both ends, so the field may hold its label and nothing else: the
  // cancelled day has left no trace.
  await expect(end).toHaveText(/^\s*Date de fin\s*$/);
});

test('A sheet keeps the choice for the next time, also when it is closed without its button', async ({ page }) => {
  const open = () => page.getByRole('button', { name: 'Choisir dans une feuille' }).click();
  const online = page.getByRole('radio', { name: 'Demandes en ligne' });
  await open();
  await online.click();
  await expectUsableByAll(page);
  await page.keyboard.press('Escape');
  // Escape applies nothing, so the page has no answer yet, although the sheet remembers the choice
  // when it opens again.
  await expect(page.getByText('Pas de réponse')).toBeVisible();
  await open();
  await expect(online).toBeChecked();
  await page.getByRole('button', { name: 'Appliquer le filtre' }).click();
  await expect(page.getByText('Demandes en ligne')).toBeVisible();
});

test('A member looks at an image, then at a PDF', async ({ page }) => {
  await page.getByRole('button', { name: 'Voir une image' }).click();
  await expect(page.getByAltText("Aperçu de l'image")).toBeVisible();
  await expectUsableByAll(page);
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Voir un PDF' }).click();
  // A ratio of 1 asks for the whole document frame to be on screen, not just an edge of it.
  await expect(page.getByTitle('attestation-de-soins.pdf')).toBeInViewport({ ratio: 1 });
});

test('A member narrows a list, comes back to the filters and clears them', async ({ page }) => {
  const open = () => page.getByRole('button', { name: 'Filtrer une liste' }).click();
  const tap = (name: string) => page.getByRole('button', { name, exact: true }).click();
  const box = (name: string) => page.getByRole('checkbox', { name });
  await open();
  await box('Léa Martin').click();
  await tap('Date');
  await box('2025').click();
  await box('Période personnalisée').click();
  // A custom period and a year exclude each other, so ticking the period has to clear 2025.
  await expect(box('2025')).not.toBeChecked();
  await tap('Début 01/01/2024');
  await expectUsableByAll(page);
  await page.getByRole('button', { name: 'lundi 15 janvier' }).click();
  // The name must match exactly, so this tap also proves that 15 January has replaced 1 January as
  // the beginning.
  await tap('Début 15/01/2024');
  await tap('Appliquer les filtres');
  await expect(page.getByText('Liste filtrée')).toBeVisible();

  await open();
  await expect(page.getByRole('button', { name: 'Début 15/01/2024' })).toBeVisible();
  // Clearing takes effect at once: the whole list is back without a tap on the button that applies
  // the filters.
  await tap('Effacer les filtres');
  await expect(page.getByText('Liste entière')).toBeVisible();
});

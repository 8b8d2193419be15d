/*
 * Scrolls deep into a long list and then searches it, on a common and on a very tall screen.
 */
import { expect, test } from '../support/app';

for (const height of [844, 2160]) {
  test(`A member scrolls through a long list on a screen of ${height} pixels, then searches it`, async ({ page }) => {
    await page.setViewportSize({ width: 390, height });
    await page.goto('/gallery/long-list/full');
    await page.getByRole('button', { name: 'Remplir' }).click();
    const row = page.getByRole('button', { name: 'Kinésithérapie 120 ' });
    await page.mouse.move(200, 400);
    // Each attempt scrolls 1000 pixels further and looks only briefly, until the row comes into
    // view.
    await expect(async () => {
      await page.mouse.wheel(0, 1000);
      await expect(row).toBeInViewport({ timeout: 50 });
    }).toPass();

    await page.getByRole('searchbox').fill('lunettes 1999');
    // A list with one pattern also demands that exactly one row is left.
    await expect(page.getByRole('listitem')).toHaveText([/Lunettes 1999/]);
    await page.getByRole('button', { name: 'Effacer la recherche' }).click();
    await expect(page.getByRole('listitem').first()).toHaveText(/Pharmacie du Parc 1/);
  });
}

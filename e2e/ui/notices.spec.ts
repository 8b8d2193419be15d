import { expect, test } from '../support/app';

test.beforeEach(({ page }) => page.goto('/gallery/notices'));

test('A long cover block shows its first four rows, then all, then four again', async ({ page }) => {
  const rows = page.locator('app-cover-row');
  await expect(rows).toHaveCount(4);
  await page.getByRole('button', { name: 'Afficher tout' }).click();
  await expect(rows).toHaveCount(6);
  await page.getByRole('button', { name: 'Afficher moins' }).click();
  await expect(rows).toHaveCount(4);
});

test('The one button of an alert closes it', async ({ page }) => {
  await page.getByRole('button', { name: 'Ouvrir une alerte' }).click();
  const alert = page.getByRole('alertdialog', { name: 'Compte bancaire' });
  await expect(alert).toContainText('Votre nouveau compte servira dès demain.');
  await alert.getByRole('button', { name: 'Fermer' }).click();
  await expect(alert).toHaveCount(0);
});

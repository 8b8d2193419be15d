import { readFile } from 'node:fs/promises';
import { expect, test } from '../support/app';
import { signIn } from '../support/sign-in';

const WHOLE_PDF = /^%PDF.*%%EOF$/s;

test('A browser downloads a PDF', async ({ page }) => {
  await page.goto('/gallery/notices');
  const started = page.waitForEvent('download');
  await page.getByRole('button', { name: 'Ouvrir un PDF' }).click();
  const download = await started;
  expect(download.suggestedFilename()).toMatch(/^Exemple-\d{14}\.pdf$/);
  expect(await readFile(await download.path(), 'utf8')).toMatch(WHOLE_PDF);
});

test('A phone opens a PDF from its private folder, and a sign-off in a later run removes it', async ({
  page,
  phone,
  world,
}) => {
  await page.goto('/gallery/notices');
  await page.getByRole('button', { name: 'Ouvrir un PDF' }).click();
  await expect.poll(() => phone.openedFiles).toHaveLength(1);
  const [{ path, contentType, content }] = phone.openedFiles;
  expect(path).toMatch(/^DATA\/member-files\/Exemple-\d{14}\.pdf$/);
  expect(contentType).toBe('application/pdf');
  expect(content.toString()).toMatch(WHOLE_PDF);

  await signIn(page, phone, world);
  expect([...phone.files.keys()]).toEqual([path]);
  await page.getByRole('button', { name: 'Paramètres' }).click();
  await page.getByRole('button', { name: 'Se déconnecter' }).click();
  await page.getByRole('button', { name: 'Oui' }).click();
  await expect.poll(() => phone.files.size).toBe(0);
});

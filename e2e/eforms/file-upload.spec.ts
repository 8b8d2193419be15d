/*
 * These end-to-end tests drive the upload list of the gallery page in a real browser, some of them
 * with a simulated phone whose plugins answer from the test. A tap on the add button leads either
 * straight to the browser's file chooser or to a sheet of choices that calls the camera plugin.
 * The outcome is read from the rows of the list, from the requests that `world` recorded and from
 * the plugin calls that `phone` recorded. A plugin handler has to be registered before the tap
 * that triggers it.
 */
import type { Page } from '@playwright/test';
import { expectAccessible, expectReadable } from '../support/accessibility';
import { expect, test } from '../support/app';
import { goWithoutReload, rememberMember, signInWithPassword } from '../support/sign-in';

const MEGABYTE = 1024 * 1024;
/**
 * The first test expects this name to appear as `Attestation.pdf`, with its ending in lower case.
 * The content is 8 bytes long, the size its request must report.
 */
const PDF = { name: 'Attestation.PDF', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.1') };

const list = (page: Page) => page.locator('app-file-upload').first();
const add = (page: Page) =>
  list(page)
    .getByRole('button', { name: /^Ajouter/ })
    .click();

test('A member adds files; a refused file shows the reason, and the others stay', async ({ page, world }) => {
  await signInWithPassword(page);
  await expect(page).toHaveURL(/\/home$/);
  await page.goto('/gallery/file-upload');
  const files = list(page).getByRole('listitem');

  // One accepted file comes first, then three refusals. The limit is 15 × 1,048,576 = 15,728,640
  // bytes: one byte more is refused here, while the photo test below sends exactly that size.
  for (const [file, result] of [
    [PDF, { name: 'Attestation.pdf', state: 'Envoyé', error: '' }],
    [
      { ...PDF, name: 'long.pdf', buffer: Buffer.alloc(15 * MEGABYTE + 1) },
      { name: 'long.pdf', state: 'Non envoyé', error: 'Votre fichier est trop volumineux.' },
    ],
    [
      { ...PDF, name: 'vide.pdf', buffer: Buffer.alloc(0) },
      { name: 'vide.pdf', state: 'Non envoyé', error: 'Votre fichier est vide.' },
    ],
    [
      { ...PDF, name: 'lettre', mimeType: 'text/plain' },
      { name: 'lettre', state: 'Non envoyé', error: 'Le format de votre fichier est invalide.' },
    ],
  ] as const) {
    // The wait starts before the click, because a chooser that opens before anybody listens would
    // be missed.
    const chooser = page.waitForEvent('filechooser');
    await add(page);
    await (await chooser).setFiles(file);
    await expect(files.last()).toContainText(result.name);
    await expect(files.last()).toContainText(result.error);
    await expect(files.last().getByAltText(result.state, { exact: true })).toBeVisible();
  }
  await expect(files).toHaveCount(4);
  await expect(files.first().getByAltText('Envoyé', { exact: true })).toBeVisible();
  // An array in `toMatchObject` must match in length too, so this also proves that the three
  // refused files were not uploaded.
  expect(await world.requests(/uploadeddocuments/)).toMatchObject([{ body: { bytes: PDF.buffer.length } }]);

  // The next file moves up to where the second tap lands.
  await page.getByRole('button', { name: 'Supprimer long.pdf' }).dblclick();
  // Four rows less one. If the second tap had deleted the neighbour as well, two would be left.
  await expect(files).toHaveCount(3);
});

test('The choice of a file closes when another page opens', async ({ page, phone, world }) => {
  await rememberMember(phone, world);
  await page.goto('/gallery/file-upload');
  await add(page);
  await expect(page.getByText('Que souhaitez-vous faire ?')).toBeVisible();
  // A full page load would remove the sheet by itself and prove nothing.
  await goWithoutReload(page, '/gallery');
  await expect(page.locator('ion-action-sheet')).toHaveCount(0);
});

test('A large photo is sent as it is, and leaves no copy in the memory of the app', async ({ page, phone, world }) => {
  test.slow();
  await rememberMember(phone, world);
  await page.route('**/_capacitor_file_/photo.jpg', route => route.fulfill({ body: Buffer.alloc(15 * MEGABYTE) }));
  phone.on('Camera', 'getPhoto', () => ({ path: 'file:///photo.jpg', webPath: '/_capacitor_file_/photo.jpg' }));
  await page.goto('/gallery/file-upload');
  await add(page);
  await expect(page.getByText('Que souhaitez-vous faire ?')).toBeVisible();
  await expectAccessible(page);
  // Measured with the sheet already open and after the accessibility check, so that neither counts
  // as growth caused by the photo.
  const before = await usedMemory(page);
  await page.getByRole('button', { name: 'Prendre une photo' }).click();
  await expect(list(page).getByText('image-1')).toBeVisible();
  await list(page).getByAltText('Envoyé', { exact: true }).waitFor();

  expect(await world.requests(/uploadeddocuments/)).toMatchObject([
    {
      address: '/gateway-files/v1/members/00000000000/uploadeddocuments?type=05-000123&transaction=true',
      headers: { 'content-type': 'image/jpeg' },
      body: { bytes: 15 * MEGABYTE },
    },
  ]);
  // A copy of the 15 MB photo left in memory would exceed this margin five times over.
  expect((await usedMemory(page)) - before).toBeLessThan(3 * MEGABYTE);
});

test('A member who leaves the photo library without a picture finds the list as it was', async ({ page, phone }) => {
  phone.on('Camera', 'getPhoto', () => {
    throw new Error('User cancelled photos app');
  });
  await page.goto('/gallery/file-upload');
  await list(page).getByRole('button', { name: 'Ajouter' }).dblclick();
  await page.getByRole('button', { name: 'Photothèque' }).click();
  await expect(page.getByText('Que souhaitez-vous faire ?')).toBeHidden();
  // The single expected entry also shows that the double tap on "Ajouter" led to one call of the
  // plugin.
  expect(phone.callsOf('Camera', 'getPhoto')).toMatchObject([{ source: 'PHOTOS', resultType: 'uri', quality: 75 }]);
  await expect(list(page)).toContainText('Aucun document');

  const chooser = page.waitForEvent('filechooser');
  await add(page);
  await page.getByRole('button', { name: 'Sélectionner un document' }).click();
  // The name still ends in `.PDF`, so the type alone is enough for a refusal.
  await (await chooser).setFiles({ ...PDF, mimeType: 'text/plain' });
  await expect(list(page)).toContainText('Le format de votre fichier est invalide.');
});

test.describe('A phone that gives no picture', () => {
  const addBy = async (page: Page, choice: string) => {
    await add(page);
    await page.getByRole('button', { name: choice }).click();
  };

  // The plugin reports a refusal only through the text of its error, and that text must lead to
  // the settings. "Error loading image" in the last test must give a row instead.
  for (const [choice, failure, title] of [
    ['Prendre une photo', 'User denied access to camera', "L'app n'a pas accès à l'appareil photo"],
    ['Photothèque', 'User denied access to photos', "L'app n'a pas accès à vos photos"],
  ]) {
    test(`because its settings forbid it: "${choice}" leads to them`, async ({ page, phone, world }) => {
      await rememberMember(phone, world);
      phone.on('Camera', 'getPhoto', () => {
        throw new Error(failure);
      });
      await page.goto('/gallery/file-upload');
      await addBy(page, choice);
      await expectReadable(page, title);
      await page.getByRole('button', { name: 'Ouvrir les paramètres' }).click();
      await expect.poll(() => phone.callsOf('NativeSettings', 'open')).toHaveLength(1);
      await expect(page.locator('ion-modal')).toHaveCount(0);
      await expect(list(page)).toContainText('Aucun document');
    });
  }

  test('for any other reason leaves a row that says so', async ({ page, phone }) => {
    phone.on('Camera', 'getPhoto', () => {
      throw new Error('Error loading image');
    });
    await page.goto('/gallery/file-upload');
    await addBy(page, 'Photothèque');
    await expect(list(page).getByRole('listitem')).toContainText('Fichier non trouvé');
  });
});

/** The page's memory in bytes after garbage collection: the JavaScript heap and its buffers. */
async function usedMemory(page: Page): Promise<number> {
  const session = await page.context().newCDPSession(page);
  await session.send('HeapProfiler.collectGarbage');
  const usage = (await session.send('Runtime.getHeapUsage')) as { usedSize: number; backingStorageSize?: number };
  await session.detach();
  // Buffers live outside the JavaScript heap, so `usedSize` alone would miss a photo held as
  // bytes.
  return usage.usedSize + (usage.backingStorageSize ?? 0);
}

import { JEAN } from '../../local/national-numbers';
import { tapNotification } from '../support/absence';
import { expect, test } from '../support/app';
import { heading, text } from '../support/screen';
import { signIn } from '../support/sign-in';

test('A screen reader goes on at the title of a new page, and on return at what was tapped', async ({
  page,
  phone,
  world,
}) => {
  await signIn(page, phone, world, JEAN);
  const refunds = page.getByRole('button', { name: /^Remboursements/ });
  for (const [outline, tap] of [
    ['none', () => refunds.click()],
    ['solid', () => refunds.press('Enter')],
  ] as const) {
    await tap();
    await expect(heading(page, 'Mes remboursements')).toBeFocused();
    await phone.pressBack();
    await expect(refunds).toBeFocused();
    await expect(refunds).toHaveCSS('outline-style', outline);
  }

  // A second `down` is what a keyboard sends for a key that is held.
  await refunds.press('Enter');
  await expect(heading(page, 'Mes remboursements')).toBeFocused();
  await page.getByRole('button', { name: 'Retour' }).focus();
  await page.keyboard.down('Enter');
  await expect(refunds).toBeFocused();
  await page.keyboard.down('Enter');
  await page.keyboard.up('Enter');
  await page.keyboard.press('Tab');
  await page.keyboard.press('Shift+Tab');
  await expect(refunds).toBeFocused();

  // An iPhone outlines whatever a script has focused, also after a finger's tap.
  await expect(refunds).toHaveCSS('outline-style', 'solid');
  await refunds.dispatchEvent('pointerdown');
  await expect(refunds).toHaveCSS('outline-style', 'none');

  // An Android phone reports the letters of its own keyboard as keys.
  const refundRequest = page.getByRole('button', { name: /Soins, médicaments/ });
  await refundRequest.click();
  await page.getByRole('searchbox').pressSequentially('ost');
  await phone.pressBack();
  await expect(refundRequest).toBeFocused();
  await expect(refundRequest).toHaveCSS('outline-style', 'none');

  // The title of a form comes with its definition, after the page.
  await refundRequest.click();
  await text(page, 'Ostéopathie').click();
  await expect(heading(page, 'Ostéopathie')).toBeFocused();

  // The focus of a text field would open the phone's keyboard.
  await page.getByRole('textbox', { name: 'Montant payé' }).click();
  await tapNotification(phone, 'redirect/demands/order-documents');
  await expect(heading(page, 'Mes documents')).toBeFocused();
  await phone.pressBack();
  await expect(heading(page, 'Ostéopathie')).toBeFocused();

  // A dialog has no title in its header.
  await tapNotification(phone, 'redirect/app-settings/settings');
  await page.getByRole('button', { name: 'Se déconnecter' }).click();
  await expect(heading(page, 'Se déconnecter')).toBeFocused();
});

import type { Page } from '@playwright/test';
import { addMonths, format, setDate } from 'date-fns';
import { fr } from 'date-fns/locale';
import { expect } from './app';

/** The 15th of a coming month, or of a past one for a negative number. */
export const inMonths = (months: number) => setDate(addMonths(new Date(), months), 15);

export const day = (date: Date) => format(date, 'dd/MM/yyyy');

/** Opens the calendar of `field`, which shows the month `from`, and confirms the day `inMonths(to)`. */
export async function chooseDay(page: Page, field: string | RegExp, from: number, to: number): Promise<void> {
  await page.getByRole('button', { name: field }).last().click();
  const sheet = page.locator('ion-datetime');
  const step = Math.sign(to - from);
  for (let month = from; month !== to; month += step) {
    await sheet.getByRole('button', { name: step > 0 ? 'Mois suivant' : 'Mois précédent' }).click();
    await expect(
      sheet.getByRole('button', { name: format(inMonths(month + step), 'MMMM yyyy', { locale: fr }) }),
    ).toBeVisible();
  }
  await sheet.getByRole('button', { name: format(inMonths(to), 'EEEE d MMMM', { locale: fr }), exact: true }).click();
  await sheet.getByRole('button', { name: 'Confirmer' }).click();
  await expect(sheet).toBeHidden();
}

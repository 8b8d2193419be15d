import type { Locator, Page } from '@playwright/test';
import { expectAccessible, expectFitsWithLargeText } from '../support/accessibility';
import { expect } from '../support/app';
import type { Phone } from '../support/phone';

/** Ionic keeps the earlier pages in the document, so only what is visible counts. */
export function shown(page: Page, text: string | RegExp): Locator {
  return page.getByText(text).filter({ visible: true }).last();
}

export function tap(page: Page, name: string | RegExp): Promise<void> {
  return page.getByRole('button', { name }).last().click();
}

export async function tapNotification(phone: Phone, link: string): Promise<void> {
  await phone.pause();
  await phone.tapNotification(`https://portal-acc.velora.example/FR/${link}`);
  await phone.resume();
}

/** Waits until the page of this route is the only one on screen. */
export async function expectRoute(page: Page, route: string): Promise<void> {
  await expect.poll(() => new URL(page.url()).pathname).toBe(route);
  await expect(page.locator('ion-router-outlet > .ion-page:not(.ion-page-hidden)')).toHaveCount(1);
}

export async function expectReadableByAll(page: Page): Promise<void> {
  await expectAccessible(page);
  await expectFitsWithLargeText(page);
}

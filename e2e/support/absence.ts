import type { Page } from '@playwright/test';
import { expect } from './app';
import type { Phone } from './phone';

/** What the links of notifications begin with. */
export const PORTAL = 'https://portal-acc.velora.example/FR/';

/** One second more than the app may stay in the background without locking. */
export const LONG_BREAK = 901_000;

/** The member taps a notification, which brings the app back to the front. */
export async function tapNotification(phone: Phone, link: string): Promise<void> {
  await phone.pause();
  await phone.tapNotification(PORTAL + link);
  await phone.resume();
}

/** `setSystemTime` fires no timers, so a request that is under way does not run into its time-out. */
export async function moveClock(page: Page, milliseconds: number): Promise<void> {
  await page.clock.setSystemTime((await page.evaluate(() => Date.now())) + milliseconds);
}

export async function comeBackAfter(page: Page, phone: Phone, milliseconds: number): Promise<void> {
  await phone.pause();
  await moveClock(page, milliseconds);
  await phone.resume();
}

/** The member stays away until the app locks. A notification that they tap meanwhile waits for the PIN. */
export async function lock(page: Page, phone: Phone, notification?: string): Promise<void> {
  await phone.pause();
  await moveClock(page, LONG_BREAK);
  if (notification) {
    await phone.tapNotification(PORTAL + notification);
  }
  await phone.resume();
  await expect(page).toHaveURL(/\/unlock$/);
  await expect(page.locator('app-unlock app-code-pin')).toBeVisible();
}

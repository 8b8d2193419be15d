import type { Page } from '@playwright/test';
import { expectNoModal, expectRoute, press, tap, text } from '../support/screen';

/** What the member taps, the route that opens, and what its page shows. */
export type Stop = [tap: string | RegExp, route: string, content: RegExp];

export const expectHome = (page: Page) => expectRoute(page, '/home', /Contacter Velora/);

export async function goThrough(page: Page, stops: Stop[]): Promise<void> {
  for (const [tap, route, content] of stops) {
    await text(page, tap).first().click();
    await expectRoute(page, route, content);
  }
}

/** Taps buttons one after the other, through pages or modal steps that the test doesn't look at. */
export async function tapInTurn(page: Page, names: (string | RegExp)[]): Promise<void> {
  for (const name of names) {
    await tap(page, name);
  }
}

/** One tap on the back arrow leads to the last of these stops, or home if there is none. */
export async function goBackTo(page: Page, stops: Stop[]): Promise<void> {
  await expectNoModal(page);
  await press(page, 'Retour');
  const stop = stops.at(-1);
  await (stop ? expectRoute(page, stop[1], stop[2]) : expectHome(page));
}

/** From the last of these stops, the back arrow leads through each earlier one to the home page. */
export async function goBackThrough(page: Page, stops: Stop[]): Promise<void> {
  for (let count = stops.length - 1; count >= 0; count--) {
    await goBackTo(page, stops.slice(0, count));
  }
}

/** From the home page to the last stop, and back. */
export async function walk(page: Page, stops: Stop[]): Promise<void> {
  await goThrough(page, stops);
  await goBackThrough(page, stops);
}

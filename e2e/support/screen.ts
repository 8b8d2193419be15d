import type { Locator, Page } from '@playwright/test';
import { expect } from './app';

export const pathOf = (page: Page) => new URL(page.url()).pathname;

/** One page, or two during a transition. Ionic keeps the earlier pages in the document, hidden. */
export const pagesOnScreen = (page: Page) => page.locator('ion-router-outlet > .ion-page:not(.ion-page-hidden)');

/** A page by its selector: "subject" for `app-subject`. */
export const screen = (page: Page, name: string) => page.locator(`app-${name}`).last();

export const modal = (page: Page) => page.locator('ion-modal');
export const heading = (page: Page, name: string | RegExp) => page.getByRole('heading', { name });

/** Only visible words count, not those of the pages underneath. */
export function text(page: Page, words: string | RegExp): Locator {
  return page.getByText(words).filter({ visible: true });
}

/** The same, for words that may stand more than once. */
export function shown(page: Page, words: string | RegExp): Locator {
  return text(page, words).last();
}

/** Taps the uppermost button whose name contains this. */
export function tap(page: Page, name: string | RegExp): Promise<void> {
  return page.getByRole('button', { name }).last().click();
}

/** Taps the one button of exactly this name. During a transition both pages may have one, so this waits for its end. */
export async function press(page: Page, name: string): Promise<void> {
  const button = page.getByRole('button', { name, exact: true });
  await expect(button).toHaveCount(1);
  await button.click();
}

/** Waits until the page of this route is the only one on screen and, if `content` is given, shows that. */
export async function expectRoute(page: Page, route: string, content: RegExp = /^/): Promise<void> {
  await expect.poll(() => pathOf(page)).toBe(route);
  await expect(pagesOnScreen(page)).toHaveText([content]);
}

export async function expectNoModal(page: Page): Promise<void> {
  await expect(modal(page)).toHaveCount(0);
}

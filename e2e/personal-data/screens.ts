import type { Locator, Page } from '@playwright/test';
import { expectAccessible, expectFitsWithLargeText } from '../support/accessibility';
import { expect } from '../support/app';

/** A row or a button, by the first words of its name. Ionic hides the pages under the current one from roles. */
export function button(page: Page, beginning: string): Locator {
  return page.getByRole('button', { name: new RegExp(`^${beginning.replace(/[+?.]/g, '\\$&')}`) });
}

export function text(page: Page, words: string | RegExp): Locator {
  return page.getByText(words).filter({ visible: true });
}

/** Waits until the screen shows these words, then checks that everybody can read it. */
export async function expectReadable(page: Page, words: string | RegExp): Promise<void> {
  await expect(text(page, words).first()).toBeVisible();
  await expectAccessible(page);
  await expectFitsWithLargeText(page);
}

export async function expectNoModal(page: Page): Promise<void> {
  await expect(page.locator('ion-modal')).toHaveCount(0);
}

import type { Locator, Page } from '@playwright/test';

/** A row or a button, by the first words of its name. Ionic hides the pages under the current one from roles. */
export function button(page: Page, beginning: string): Locator {
  return page.getByRole('button', { name: new RegExp(`^${beginning.replace(/[+?.]/g, '\\$&')}`) });
}

import type { Page } from '@playwright/test';
import axe from 'axe-core';
import { expect } from './app';

const RULES = ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa'];

/** The screen as it stands now has no fault that axe-core knows, in the light and in the dark theme. */
export async function expectAccessible(page: Page): Promise<void> {
  // At its start the app chooses the theme itself.
  await page.waitForLoadState('networkidle');
  await page.evaluate(axe.source);
  for (const theme of ['light', 'dark']) {
    const faults = await page.evaluate(
      async ([isDark, rules]) => {
        document.body.classList.toggle('dark', isDark);
        await new Promise(resolve => setTimeout(resolve, 400)); // until no colour is halfway
        const { violations } = await (window as never as { axe: typeof axe }).axe.run({ runOnly: rules });
        return violations.flatMap(({ id, nodes }) => nodes.map(node => `${id}: ${node.html}`));
      },
      [theme === 'dark', RULES] as const,
    );
    expect(faults, theme).toEqual([]);
  }
}

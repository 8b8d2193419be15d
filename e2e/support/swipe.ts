import type { Page } from '@playwright/test';
import { expect, test } from './app';
import { pagesOnScreen } from './screen';

/**
 * Declares tests that swipe once for moving pages and once for members who have turned animations off, because Ionic
 * follows a swipe only as an animation.
 */
export function withAndWithoutAnimations(declareTests: (isAnimated: boolean) => void): void {
  for (const reducedMotion of ['no-preference', 'reduce'] as const) {
    const isAnimated = reducedMotion === 'no-preference';
    test.describe(isAnimated ? 'With animations' : 'Without animations', () => {
      test.use({ reducedMotion });
      declareTests(isAnimated);
    });
  }
}

/**
 * Drags the page from its left edge to the right one, or gives up and drags it back. An Android phone has a back gesture
 * of its own, so the app ignores this one there.
 */
export async function swipeBack(page: Page, { isGivenUp = false } = {}): Promise<void> {
  // Ionic ignores a swipe while a page is still arriving.
  await expect(pagesOnScreen(page)).toHaveCount(1);
  // An earlier swipe may have selected text, which the mouse would drag instead of the page.
  await page.evaluate(() => getSelection()?.removeAllRanges());
  await page.mouse.move(5, 400);
  await page.mouse.down();
  await page.mouse.move(380, 400, { steps: 15 });
  if (isGivenUp) {
    await page.mouse.move(5, 400, { steps: 15 });
  }
  await page.mouse.up();
}

import type { ElementHandle, Locator, Page } from '@playwright/test';

/**
 * Stops the app's timers while `taps` runs, so that the taps count as quick however slow the machine is. The test must
 * have called `page.clock.install()` before the app started.
 */
export async function withoutTimePassing(page: Page, taps: () => Promise<void>): Promise<void> {
  // Playwright pauses only at a moment that is still to come, and a fixed time cannot overtake that moment.
  const now = await page.evaluate(() => Date.now());
  await page.clock.setFixedTime(now);
  await page.clock.pauseAt(now);
  await page.clock.setSystemTime(now);
  await taps();
  await page.clock.resume();
}

/** Unlike `dblclick`, both taps reach this very element, before anything that the first one opens can cover it. */
export function tapTwice(target: Locator): Promise<void> {
  return tapBoth(target, target);
}

/** The second tap comes while the first one is still opening its page. */
export async function tapBoth(first: Locator, second: Locator): Promise<void> {
  const next = (await second.elementHandle()) as ElementHandle<HTMLElement>;
  await first.evaluate((element: HTMLElement, other) => {
    element.click();
    other.click();
  }, next);
}

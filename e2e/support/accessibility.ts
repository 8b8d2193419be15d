import type { Page } from '@playwright/test';
import axe from 'axe-core';
import { expect } from './app';

const RULES = ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa'];

/** Checks the current screen with axe-core, in the light and in the dark theme. */
export async function expectAccessible(page: Page): Promise<void> {
  // The app sets its theme while it starts, which would undo the switch below.
  await page.waitForLoadState('networkidle');
  await page.evaluate(axe.source);
  for (const theme of ['light', 'dark']) {
    const faults = await page.evaluate(
      async ([isDark, rules]) => {
        document.body.classList.toggle('dark', isDark);
        await new Promise(resolve => setTimeout(resolve, 400)); // Lets the colour transitions finish.
        const { violations } = await (window as never as { axe: typeof axe }).axe.run({ runOnly: rules });
        return violations.flatMap(({ id, nodes }) => nodes.map(node => `${id}: ${node.html}`));
      },
      [theme === 'dark', RULES] as const,
    );
    expect(faults, theme).toEqual([]);
  }
}

/** On a screen 360 pixels wide with text at 200 %, no text runs off the side. The screen is restored afterwards. */
export async function expectFitsWithLargeText(page: Page): Promise<void> {
  const viewport = page.viewportSize()!;
  await page.setViewportSize({ width: 360, height: 740 });
  const style = await page.addStyleTag({ content: 'html { font-size: 200% }' });
  await expect.poll(() => page.evaluate(findTextsOffScreen), 'texts that run off the screen').toEqual([]);
  await style.evaluate(element => (element as Element).remove());
  await page.setViewportSize(viewport);
}

/** Runs in the page. Carousels, strips that scroll sideways and texts cut with an ellipsis are wider on purpose. */
function findTextsOffScreen(): string[] {
  function isWideOnPurpose(element: Element | null): boolean {
    if (!element || element.matches('ion-content')) {
      return false;
    }
    const { overflowX, overflowY, textOverflow, clipPath } = getComputedStyle(element);
    const scrollsSideways = /auto|scroll/.test(overflowX) && element.scrollHeight <= element.clientHeight;
    const isForScreenReaders = clipPath !== 'none' || (overflowY === 'hidden' && element.clientWidth <= 1);
    return (
      scrollsSideways ||
      isForScreenReaders ||
      textOverflow === 'ellipsis' ||
      element.matches('swiper-container, .swiper') ||
      isWideOnPurpose(element.parentElement)
    );
  }

  const texts: string[] = [];
  const walker = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
  const range = document.createRange();
  for (let node = walker.nextNode(); node; node = walker.nextNode()) {
    range.selectNode(node);
    const { left, right } = range.getBoundingClientRect();
    const isOffScreen = left < -1 || right > innerWidth + 1;
    const parent = node.parentElement!;
    if (isOffScreen && parent.checkVisibility({ visibilityProperty: true }) && !isWideOnPurpose(parent)) {
      texts.push(node.textContent!.trim());
    }
  }
  return texts;
}

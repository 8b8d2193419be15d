import type { Page } from '@playwright/test';
import axe from 'axe-core';
import { expect } from './app';
import { pagesOnScreen, text } from './screen';

const RULES = ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa'];

/** Checks the current screen with axe-core, in the light and in the dark theme. */
export async function expectAccessible(page: Page): Promise<void> {
  await page.evaluate(axe.source);
  for (const theme of ['light', 'dark']) {
    // A screen that is still arriving can have a passing fault, such as the contrast of a fading text. A real one stays.
    await expect.poll(() => findViolations(page, theme === 'dark'), { message: theme, timeout: 45_000 }).toEqual([]);
  }
}

async function findViolations(page: Page, isDark: boolean): Promise<string[]> {
  await page.evaluate(isOn => document.body.classList.toggle('dark', isOn), isDark);
  await page.waitForFunction(isAtRest);
  return page.evaluate(
    async ([rules, wasSwitchedTo]) => {
      const { violations } = await (window as never as { axe: typeof axe }).axe.run({ runOnly: rules });
      // The app sets its own theme while it starts, which undoes the switch.
      return document.body.classList.contains('dark') === wasSwitchedTo
        ? violations.flatMap(({ id, nodes }) => nodes.map(node => `${id}: ${node.html}`))
        : ['The theme has changed during the check.'];
    },
    [RULES, isDark] as const,
  );
}

/**
 * Runs in the page: it shows something, and no transition is under way, also inside Ionic's elements. Spinners never end,
 * and don't count.
 */
function isAtRest(): boolean {
  function animationsIn(root: Document | ShadowRoot): Animation[] {
    const shadowRoots = [...root.querySelectorAll('*')].flatMap(({ shadowRoot }) => shadowRoot ?? []);
    return [...root.getAnimations(), ...shadowRoots.flatMap(animationsIn)];
  }
  // A page whose elements are not ready yet is invisible, and would have no faults.
  const isBlank = document.body.innerText.trim() === '';
  return (
    !isBlank &&
    animationsIn(document).every(
      ({ playState, effect }) => playState !== 'running' || effect?.getComputedTiming().endTime === Infinity,
    )
  );
}

/** Both checks of this file, once the page has arrived. */
export async function expectUsableByAll(page: Page): Promise<void> {
  await expect(pagesOnScreen(page)).toHaveCount(1);
  await expectAccessible(page);
  await expectFitsWithLargeText(page);
}

/** Waits until the screen shows these words, then checks that everybody can read it. */
export async function expectReadable(page: Page, words: string | RegExp): Promise<void> {
  await expect(text(page, words).first()).toBeVisible();
  await expectUsableByAll(page);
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

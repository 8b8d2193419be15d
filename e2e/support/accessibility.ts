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
  const isBlank = document.body.innerText.trim() === '' && !document.querySelector('ion-spinner.hydrated');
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

/** On a screen 360 pixels wide the screen can be read and used, also with text at 200 %. It is restored afterwards. */
export async function expectFitsWithLargeText(page: Page, percentages = [100, 200]): Promise<void> {
  const viewport = page.viewportSize()!;
  await page.setViewportSize({ width: 360, height: 740 });
  for (const size of percentages) {
    const style = await page.addStyleTag({ content: `html { font-size: ${size}% }` });
    await expect.poll(() => page.evaluate(findUnreadable), `what cannot be read with text at ${size} %`).toEqual([]);
    await style.evaluate(element => (element as Element).remove());
  }
  await page.setViewportSize(viewport);
}

/**
 * Runs in the page, also inside Ionic's elements. Names the texts, pictures and controls that run out of their card, button
 * or screen, the words in the colour of their ground or broken without a hyphen, the fields that cut off their value, and a
 * title that can only be seen after scrolling.
 */
function findUnreadable(): string[] {
  const parentOf = (node: Node): Element | null =>
    (node as Element).assignedSlot ?? node.parentElement ?? (node.getRootNode() as ShadowRoot).host ?? null;
  const elementsIn = (root: ParentNode): Element[] =>
    [...root.querySelectorAll('*')].flatMap(element => [
      element,
      ...elementsIn(element.shadowRoot ?? new DocumentFragment()),
    ]);
  const isVisible = (element: Element) => element.checkVisibility({ opacityProperty: true, visibilityProperty: true });
  const textOf = ({ textContent }: Node) => textContent!.replace(/\s+/g, ' ').trim();

  /** Carousels, strips that scroll sideways and texts cut with an ellipsis are wider on purpose. */
  function isWideOnPurpose(element: Element): boolean {
    const { overflowX, overflowY, textOverflow, clipPath } = getComputedStyle(element);
    const scrollsSideways = /auto|scroll/.test(overflowX) && element.scrollHeight <= element.clientHeight;
    const isForScreenReaders = clipPath !== 'none' || (overflowY === 'hidden' && element.clientWidth <= 1);
    return (
      scrollsSideways ||
      isForScreenReaders ||
      textOverflow === 'ellipsis' ||
      element.matches('swiper-container, .swiper')
    );
  }

  /** The card or the button around something, or the screen; nothing when that is wide on purpose. */
  function boxAround(element: Element | null): DOMRect | undefined {
    if (!element || element === document.body) {
      return new DOMRect(0, 0, innerWidth, innerHeight);
    }
    if (isWideOnPurpose(element)) {
      return undefined;
    }
    const { backgroundColor, borderLeftWidth, display } = getComputedStyle(element);
    const isDrawn = backgroundColor !== 'rgba(0, 0, 0, 0)' || parseFloat(borderLeftWidth) > 0;
    return (isDrawn || element.matches('button')) && !/inline$|contents/.test(display)
      ? element.getBoundingClientRect()
      : boxAround(parentOf(element));
  }

  function runsOut({ left, right, width }: DOMRect, container: Element | null): boolean {
    const box = width > 0 && boxAround(container);
    return !!box && (left < box.left - 1 || right > box.right + 1);
  }

  function groundOf(node: Node): string {
    const around = parentOf(node);
    const colour = around ? getComputedStyle(around).backgroundColor : '';
    return around && colour === 'rgba(0, 0, 0, 0)' ? groundOf(around) : colour;
  }

  /** Only titles, which don't grow as much as the text, have to show words whole, up to the longest usual ones. */
  function isBroken(text: Node, element: Element): boolean {
    return (
      getComputedStyle(element).hyphens !== 'auto' &&
      [...text.textContent!.matchAll(/[\p{L}\d]+/gu)].some(({ index, 0: word }) => {
        range.setStart(text, index);
        range.setEnd(text, index + word.length);
        return word.length <= 20 && new Set([...range.getClientRects()].map(({ top }) => Math.round(top))).size > 1;
      })
    );
  }

  const range = document.createRange();
  const faults: string[] = [];
  for (const element of elementsIn(document.body).filter(isVisible)) {
    for (const text of [...element.childNodes].filter(node => node.nodeType === Node.TEXT_NODE && textOf(node))) {
      range.selectNode(text);
      if (runsOut(range.getBoundingClientRect(), element)) {
        faults.push(`runs out: ${textOf(text)}`);
      }
      if (isBroken(text, element)) {
        faults.push(`broken: ${textOf(text)}`);
      }
      if (getComputedStyle(element).color === groundOf(text)) {
        faults.push(`invisible: ${textOf(text)}`);
      }
    }
    if (element.matches('img, input, ion-icon') && runsOut(element.getBoundingClientRect(), parentOf(element))) {
      faults.push(`runs out: ${element.outerHTML}`);
    }
    if (element instanceof HTMLInputElement && element.scrollWidth > element.clientWidth + 1) {
      faults.push(`cut off: ${element.value}`);
    }
  }

  const front = document.elementFromPoint(innerWidth / 2, innerHeight * 0.8)?.closest('.ion-page');
  const content = [...(front?.querySelectorAll('ion-content') ?? [])].find(isVisible);
  const scroller = content?.shadowRoot?.querySelector('.inner-scroll');
  // A sheet has no title of this kind: there it is the first choice that has to be seen.
  const beginnings = [...(content?.querySelectorAll('.C05AA, ion-modal.modal-sheet .list-row') ?? [])];
  const beginning = beginnings.find(element => isVisible(element) && textOf(element));
  if (beginning && scroller) {
    const place = beginning.getBoundingClientRect().bottom - scroller.getBoundingClientRect().top + scroller.scrollTop;
    if (place > scroller.clientHeight) {
      faults.push(`out of view: ${textOf(beginning)}`);
    }
  }
  return faults;
}

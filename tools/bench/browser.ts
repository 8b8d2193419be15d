import { type Browser, type CDPSession, type Page, chromium } from '@playwright/test';
import { startServer } from '../../local/server';

const SLOWER = 4;
/** The fixed wait of the splash screen. */
export const SPLASH_MS = 5000;
/** Matches the URLs of the gateway and of the cloud database. */
export const OUTSIDE = /gateway|runQuery/;

declare global {
  interface Window {
    drawnAfter?: number;
  }
}

export interface SlowPage {
  page: Page;
  session: CDPSession;
  close(): Promise<void>;
}

export function launch(): Promise<Browser> {
  return chromium.launch({ executablePath: process.env['CHROMIUM_PATH'] });
}

/** A page of a phone's size whose processor is four times slower. Its requests never leave this machine. */
export async function openSlowPage(browser: Browser, baseURL: string): Promise<SlowPage> {
  const context = await browser.newContext({
    baseURL,
    viewport: { width: 390, height: 844 },
    locale: 'fr-BE',
    timezoneId: 'Europe/Brussels',
    serviceWorkers: 'block',
  });
  const page = await context.newPage();
  // tsx wraps functions in its `__name` helper, which the page doesn't have.
  await page.addInitScript('globalThis.__name = target => target');
  await page.route(
    url => url.origin !== baseURL,
    route => route.abort(),
  );
  const session = await context.newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWER });
  return { page, session, close: () => context.close() };
}

/** The app with a gateway and a cloud database that answer with a network delay. */
export async function startFarServer(appFolder: string, answerMs: number): ReturnType<typeof startServer> {
  const server = await startServer({ port: 0, appFolder });
  await fetch(`${server.url}/local/answers`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ match: OUTSIDE.source, delay: answerMs }),
  });
  return server;
}

/**
 * Measures from the next tap or keystroke to the end of the frame in which `text` appears in the first element that
 * `selector` finds.
 */
export async function timeUntilDrawn(
  page: Page,
  selector: string,
  text: string,
  act: () => Promise<void>,
): Promise<number> {
  await page.evaluate(
    ([selector, text]) => {
      delete window.drawnAfter;
      const watch = ({ timeStamp }: Event) => {
        ['click', 'input'].forEach(name => removeEventListener(name, watch));
        requestAnimationFrame(function look() {
          if (document.querySelector(selector)?.textContent.includes(text)) {
            // This runs right after the current frame has been drawn.
            setTimeout(() => (window.drawnAfter = performance.now() - timeStamp));
          } else {
            requestAnimationFrame(look);
          }
        });
      };
      ['click', 'input'].forEach(name => addEventListener(name, watch));
    },
    [selector, text] as const,
  );
  await act();
  return (
    await page.waitForFunction(() => window.drawnAfter, null, { timeout: 120_000 })
  ).jsonValue() as Promise<number>;
}

export function median(values: number[]): number {
  const sorted = [...values].sort((a, b) => a - b);
  return sorted[Math.floor(sorted.length / 2)];
}

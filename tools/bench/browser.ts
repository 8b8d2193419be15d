import { type Browser, type CDPSession, type Page, chromium } from '@playwright/test';

const SLOWER = 4;

export interface SlowPage {
  page: Page;
  session: CDPSession;
  close(): Promise<void>;
}

export function launch(): Promise<Browser> {
  return chromium.launch({ executablePath: process.env['CHROMIUM_PATH'] });
}

/** A page of a phone's size whose processor is four times slower. Nothing it asks of another machine leaves this one. */
export async function openSlowPage(browser: Browser, baseURL: string): Promise<SlowPage> {
  const context = await browser.newContext({
    baseURL,
    viewport: { width: 390, height: 844 },
    locale: 'fr-BE',
    timezoneId: 'Europe/Brussels',
    serviceWorkers: 'block',
  });
  const page = await context.newPage();
  await page.route(
    url => url.origin !== baseURL,
    route => route.abort(),
  );
  const session = await context.newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWER });
  return { page, session, close: () => context.close() };
}

export function median(values: number[]): number {
  const sorted = [...values].sort((a, b) => a - b);
  return sorted[Math.floor(sorted.length / 2)];
}

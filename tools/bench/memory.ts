import type { Browser, Page } from '@playwright/test';
import { Phone } from '../../e2e/support/phone';
import { signIn } from '../../e2e/support/sign-in';
import { startServer } from '../../local/server';
import { type SlowPage, openSlowPage } from './browser';

const ROUNDS = 10;
/** The app loads its screens one by one in the background, so the network's first pause is not yet the end. */
const QUIET_MS = 3000;

/** What to tap on home to open the main screen of each feature. */
const ENTRIES = [
  'app-card-refund button',
  ...[0, 1, 2, 3, 4, 5, 6].map(index => `app-card-menu button >> nth=${index}`),
];

async function untilAllCodeIsLoaded(page: Page): Promise<void> {
  while (await page.waitForRequest(/\.js$/, { timeout: QUIET_MS }).catch(() => false)) {
    // Another file is on its way.
  }
}

async function openEachOnce(page: Page): Promise<void> {
  const home = page.locator('app-home');
  for (const entry of ENTRIES) {
    await home.locator(entry).click();
    await home.waitFor({ state: 'hidden' });
    await page.waitForFunction(() => !document.querySelector('ion-router-outlet > :last-child ion-skeleton-text'));
    await page.goBack();
    await page.waitForFunction(() => document.querySelector('ion-router-outlet > app-home:last-child'));
  }
}

/** The heap includes the code that the browser compiles for functions that run often, so some growth is no leak. */
async function memoryInUse({ page, session }: SlowPage): Promise<Record<string, number>> {
  await untilAllCodeIsLoaded(page);
  // Page nodes are freed only by the collection after the one that freed their scripts' objects.
  await session.send('HeapProfiler.collectGarbage');
  await session.send('HeapProfiler.collectGarbage');
  const { usedSize } = await session.send('Runtime.getHeapUsage');
  const { nodes, jsEventListeners } = await session.send('Memory.getDOMCounters');
  return { 'script heap (kB)': Math.round(usedSize / 1024), 'page nodes': nodes, listeners: jsEventListeners };
}

export async function measureMemory(browser: Browser, appFolder = 'dist/local/browser'): Promise<void> {
  const server = await startServer({ port: 0, appFolder });
  const opened = await openSlowPage(browser, server.url);
  const { page, session } = opened;
  // The speed of the processor does not matter here.
  await session.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  const phone = new Phone(page);
  await phone.install();
  await signIn(page, phone, server);

  await openEachOnce(page);
  const once = await memoryInUse(opened);
  for (let round = 1; round < ROUNDS; round++) {
    await openEachOnce(page);
  }
  const often = await memoryInUse(opened);
  await opened.close();
  await server.close();

  console.log(`\nMemory after opening the main screen of every feature (aim: within 10 % after ${ROUNDS} times)`);
  console.table(
    Object.keys(once).map(what => ({
      what,
      once: once[what],
      [`${ROUNDS} times`]: often[what],
      growth: `${((often[what] / once[what] - 1) * 100).toFixed(1)} %`,
    })),
  );
}

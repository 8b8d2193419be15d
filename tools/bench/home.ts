/*
 * Measures how long the home page takes from its appearance in the document until its last card
 * shows, and which requests are sent meanwhile. Each run signs in on a new page, where a script
 * stores both moments on `window`; these are then held against the times of the requests, noted on
 * this side. Both sides use `Date.now()`, because `performance.now()` counts from a different
 * start in the page and in Node. Everything is done at full speed and again four times slower.
 */
import type { Browser } from '@playwright/test';
import { Phone } from '../../e2e/support/phone';
import { signIn } from '../../e2e/support/sign-in';
import { SOPHIE } from '../../local/national-numbers';
import { OUTSIDE, median, openSlowPage, startFarServer } from './browser';

const RUNS = 5;
const ANSWER_MS = 200;
/**
 * Also the key by which `measureHome` finds the two durations for its ratio.
 */
const DURATION = 'milliseconds from entering until the cards are shown';

declare global {
  interface Window {
    openedAt?: number;
    completeAt?: number;
  }
}

interface Entry {
  duration: number;
  requests: string[];
}

/** Runs in the page: it notes when the home page opens, and when its last card is shown. */
function noteTimes(): void {
  new MutationObserver(() => {
    if (document.querySelector('app-home')) {
      // This callback runs at many later changes too; `??=` keeps the first moment.
      window.openedAt ??= Date.now();
    }
    if (document.querySelector('app-home app-card-alert')) {
      // The card is in the document now but not drawn yet, so the time is taken in the next frame.
      requestAnimationFrame(() => (window.completeAt ??= Date.now()));
    }
  }).observe(document, { childList: true, subtree: true });
}

async function enterOnce(browser: Browser, url: string, slower: number): Promise<Entry> {
  const { page, session, close } = await openSlowPage(browser, url);
  // Replaces the rate that `openSlowPage` has set, so 1 means full speed.
  await session.send('Emulation.setCPUThrottlingRate', { rate: slower });
  await page.addInitScript(noteTimes);
  const phone = new Phone(page);
  await phone.install();

  const requests: { at: number; name: string }[] = [];
  // Listens from before the sign-in, because only afterwards is it known when home opened; the
  // requests outside that period are filtered out below.
  page.on('request', request => {
    if (OUTSIDE.test(request.url())) {
      // The body is left out, so two POST requests to one URL count as repeated even if they ask
      // for different things.
      requests.push({ at: Date.now(), name: `${request.method()} ${request.url()}` });
    }
  });
  await signIn(page, phone, { url }, SOPHIE);
  await page.waitForFunction(() => window.completeAt);
  const [openedAt, completeAt] = await page.evaluate(() => [window.openedAt!, window.completeAt!]);
  await close();
  return {
    duration: completeAt - openedAt,
    requests: requests.filter(({ at }) => at >= openedAt && at <= completeAt).map(({ name }) => name),
  };
}

async function measure(browser: Browser, url: string, slower: number): Promise<Record<string, number>> {
  const entries: Entry[] = [];
  for (let run = 0; run < RUNS; run++) {
    entries.push(await enterOnce(browser, url, slower));
  }
  // Takes the median of each figure separately, so the figures in one column can come from
  // different runs. Requests A, A and B count as 3, of which 3 - 2 = 1 is repeated.
  const of = (value: (entry: Entry) => number) => median(entries.map(value));
  return {
    [DURATION]: of(({ duration }) => duration),
    'requests meanwhile': of(({ requests }) => requests.length),
    'of which repeated': of(({ requests }) => requests.length - new Set(requests).size),
  };
}

export async function measureHome(browser: Browser, appFolder = 'dist/local/browser'): Promise<void> {
  const server = await startFarServer(appFolder, ANSWER_MS);
  const app = await measure(browser, server.url, 1);
  const slow = await measure(browser, server.url, 4);
  await server.close();
  console.log(
    `\nHome, each answer after ${ANSWER_MS} ms (aim: the cards are shown within 900 ms, nothing is asked twice)`,
  );
  console.table(
    Object.keys(app).map(what => ({ what, app: app[what], 'with a processor four times slower': slow[what] })),
  );
  // The delay of the answers does not grow with the slower processor, so the ratio can stay well
  // below 4: 500 ms and 1,000 ms give 2.00.
  console.log(`The slower processor takes ${(slow[DURATION] / app[DURATION]).toFixed(2)} times as long (aim: 2).`);
}

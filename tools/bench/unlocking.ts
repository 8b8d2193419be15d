import type { Browser } from '@playwright/test';
import { Phone } from '../../e2e/support/phone';
import { PIN, rememberMember } from '../../e2e/support/sign-in';
import { OUTSIDE, SPLASH_MS, median, openSlowPage, startFarServer, timeUntilDrawn } from './browser';

const RUNS = 5;
const ANSWER_MS = 200;

declare global {
  interface Window {
    splashAt?: number;
    padAt?: number;
  }
}

/** Runs in the page: it notes when the splash screen is created, and when the PIN pad has been drawn. */
function noteTimes(): void {
  const observer = new MutationObserver(() => {
    if (document.querySelector('app-splash')) {
      window.splashAt ??= performance.now();
    }
    if (document.querySelector('app-unlock:not(.ion-page-invisible) app-code-pin button')) {
      observer.disconnect();
      requestAnimationFrame(() => setTimeout(() => (window.padAt = performance.now())));
    }
  });
  observer.observe(document, { childList: true, subtree: true, attributeFilter: ['class'] });
}

interface Unlocking {
  behindSplash: number;
  taps: number[];
  requests: { request: string; 'sent after (ms)': number; 'answered after (ms)': number }[];
  duration: number;
}

async function unlockOnce(browser: Browser, url: string): Promise<Unlocking> {
  const { page, close } = await openSlowPage(browser, url);
  const phone = new Phone(page);
  await phone.install();
  await rememberMember(phone, { url });
  await page.addInitScript(noteTimes);
  await page.goto('/');
  await page.waitForFunction(() => window.padAt);
  const behindSplash = (await page.evaluate(() => window.padAt! - window.splashAt!)) - SPLASH_MS;

  const requests: Unlocking['requests'] = [];
  const taps: number[] = [];
  let begin = Infinity;
  page.on('requestfinished', request => {
    const { startTime, responseEnd } = request.timing();
    if (OUTSIDE.test(request.url()) && startTime >= begin) {
      requests.push({
        request: `${request.method()} ${new URL(request.url()).pathname}`,
        'sent after (ms)': Math.round(startTime - begin),
        'answered after (ms)': Math.round(startTime + responseEnd - begin),
      });
    }
  });
  for (const [index, digit] of [...PIN].entries()) {
    const key = page.getByRole('button', { name: digit, exact: true });
    if (index < PIN.length - 1) {
      taps.push(await timeUntilDrawn(page, 'app-bubbles', `${index + 1} chiffre`, () => key.click()));
    } else {
      begin = Date.now();
      await key.click();
    }
  }
  await page.waitForURL('**/home');
  const duration = Date.now() - begin;
  await close();
  return { behindSplash, taps, duration, requests };
}

export async function measureUnlocking(browser: Browser, appFolder = 'dist/local/browser'): Promise<void> {
  const server = await startFarServer(appFolder, ANSWER_MS);
  const runs: Unlocking[] = [];
  for (let run = 0; run < RUNS; run++) {
    runs.push(await unlockOnce(browser, server.url));
  }
  await server.close();
  const tap = median(runs.flatMap(({ taps }) => taps));
  const slowestTap = median(runs.map(({ taps }) => Math.max(...taps)));
  const behindSplash = median(runs.map(run => run.behindSplash));
  const duration = median(runs.map(run => run.duration));
  console.log('\nUnlocking, with a processor four times slower (aims: the PIN pad within 500 ms, a tap within 50 ms)');
  console.table([
    { what: 'from the end of the splash screen’s wait until the PIN pad shows', app: `${Math.round(behindSplash)} ms` },
    { what: 'from a tap until its dot shows, typing as soon as the pad shows', app: `${Math.round(tap)} ms` },
    { what: 'the slowest tap of a PIN', app: `${Math.round(slowestTap)} ms` },
    { what: `from the last tap until home, each answer after ${ANSWER_MS} ms`, app: `${duration} ms` },
  ]);
  console.log('What is asked meanwhile (aim: side by side where one answer does not need the other)');
  console.table(runs.find(run => run.duration === duration)?.requests);
}

import { gzipSync } from 'node:zlib';
import type { Browser, Request } from '@playwright/test';
import { startServer } from '../../local/server';
import { SPLASH_MS, median, openSlowPage } from './browser';

const RUNS = 5;

/** Selectors of the screens whose first appearance is measured. */
interface Screens {
  first: string;
  behindSplash?: string;
}

interface Start {
  kilobytes: number;
  firstPaint: number;
  megabytes: number;
  kilobytesBehindSplash?: number;
  behindSplash?: number;
}

/** One cold start. */
async function openOnce(browser: Browser, url: string, screens: Screens): Promise<Start> {
  const { page, session, close } = await openSlowPage(browser, url);
  const bodies: Promise<Buffer>[] = [];
  page.on('requestfinished', request => bodies.push(bodyOf(request)));
  const kilobytesSoFar = async () =>
    (await Promise.all([...bodies])).reduce((sum, body) => sum + gzipSync(body).length, 0) / 1024;

  const begin = Date.now();
  await page.goto('/');
  await page.locator(screens.first).waitFor();
  const kilobytes = await kilobytesSoFar();
  const firstPaint = await page.evaluate(
    () => performance.getEntriesByType('paint').find(({ name }) => name === 'first-contentful-paint')?.startTime ?? 0,
  );
  const { metrics } = await session.send('Performance.enable').then(() => session.send('Performance.getMetrics'));
  const megabytes = (metrics.find(({ name }) => name === 'JSHeapUsedSize')?.value ?? 0) / 1024 / 1024;

  const start: Start = { kilobytes, firstPaint, megabytes };
  if (screens.behindSplash) {
    await page.locator(screens.behindSplash).waitFor();
    start.behindSplash = Date.now() - begin - SPLASH_MS;
    start.kilobytesBehindSplash = await kilobytesSoFar();
  }
  await close();
  return start;
}

/** Empty for a response that has not arrived when the page closes. */
function bodyOf(request: Request): Promise<Buffer> {
  return request
    .response()
    .then(response => response!.body())
    .catch(() => Buffer.alloc(0));
}

async function measure(browser: Browser, appFolder: string, screens: Screens): Promise<(key: keyof Start) => number> {
  const server = await startServer({ port: 0, appFolder });
  const starts: Start[] = [];
  for (let run = 0; run < RUNS; run++) {
    starts.push(await openOnce(browser, server.url, screens));
  }
  await server.close();
  return key => median(starts.map(start => start[key] ?? 0));
}

export async function measureStart(browser: Browser): Promise<void> {
  const bare = await measure(browser, 'dist/bare/browser', { first: 'ion-spinner' });
  const app = await measure(browser, 'dist/production/browser', { first: 'app-splash', behindSplash: 'app-login' });
  const row = (what: string, key: keyof Start, unit: string) => ({
    what,
    app: `${Math.round(app(key))} ${unit}`,
    'bare page': bare(key) ? `${Math.round(bare(key))} ${unit}` : '',
    'times the bare page': bare(key) ? (app(key) / bare(key)).toFixed(2) : '',
  });
  console.log('\nStart (aim: 1.5 times the bytes and 1.3 times the first paint of the bare page)');
  console.table([
    row('compressed bytes until the first screen', 'kilobytes', 'kB'),
    row('first paint', 'firstPaint', 'ms'),
    row('memory', 'megabytes', 'MB'),
    row('first screen behind the splash screen, without its fixed wait', 'behindSplash', 'ms'),
    row('compressed bytes until then', 'kilobytesBehindSplash', 'kB'),
  ]);
}

import { gzipSync } from 'node:zlib';
import type { Browser } from '@playwright/test';
import { startServer } from '../../local/server';
import { median, openSlowPage } from './browser';

const RUNS = 5;
const SPLASH_MS = 5000;

interface Start {
  kilobytes: number;
  firstPaint: number;
  megabytes: number;
  firstScreen?: number;
}

/** One cold start. `firstScreen` names what stands on the first screen behind the splash screen. */
async function openOnce(browser: Browser, url: string, firstScreen?: string): Promise<Start> {
  const { page, session, close } = await openSlowPage(browser, url);
  let bytes = 0;
  const bodies: Promise<void>[] = [];
  page.on('response', response => {
    bodies.push(
      response
        .body()
        .then(body => void (bytes += gzipSync(body).length))
        .catch(() => undefined),
    );
  });
  const begin = Date.now();
  await page.goto('/');
  await page.waitForLoadState('networkidle');
  let duration: number | undefined;
  if (firstScreen) {
    await page.locator(firstScreen).waitFor();
    duration = Date.now() - begin - SPLASH_MS;
  }
  await Promise.all(bodies.splice(0));
  const firstPaint = await page.evaluate(
    () => performance.getEntriesByType('paint').find(({ name }) => name === 'first-contentful-paint')?.startTime ?? 0,
  );
  const { metrics } = await session.send('Performance.enable').then(() => session.send('Performance.getMetrics'));
  const heap = metrics.find(({ name }) => name === 'JSHeapUsedSize')?.value ?? 0;
  await close();
  return { kilobytes: bytes / 1024, firstPaint, megabytes: heap / 1024 / 1024, firstScreen: duration };
}

async function measure(browser: Browser, appFolder: string, firstScreen?: string): Promise<Start> {
  const server = await startServer({ port: 0, appFolder });
  const starts: Start[] = [];
  for (let run = 0; run < RUNS; run++) {
    starts.push(await openOnce(browser, server.url, firstScreen));
  }
  await server.close();
  const of = (key: keyof Start) => median(starts.map(start => start[key] ?? 0));
  return {
    kilobytes: of('kilobytes'),
    firstPaint: of('firstPaint'),
    megabytes: of('megabytes'),
    firstScreen: of('firstScreen'),
  };
}

export async function measureStart(browser: Browser): Promise<void> {
  const bare = await measure(browser, 'dist/bare/browser');
  const app = await measure(browser, 'dist/production/browser', 'app-login');
  const row = (what: string, key: keyof Start, unit: string) => ({
    what,
    app: `${Math.round(app[key] ?? 0)} ${unit}`,
    'bare page': bare[key] ? `${Math.round(bare[key])} ${unit}` : '',
    'times the bare page': bare[key] ? ((app[key] ?? 0) / bare[key]).toFixed(2) : '',
  });
  console.log('\nStart (aim: 1.5 times the bytes and 1.3 times the first paint of the bare page)');
  console.table([
    row('compressed bytes until the first screen', 'kilobytes', 'kB'),
    row('first paint', 'firstPaint', 'ms'),
    row('first screen, without the fixed wait', 'firstScreen', 'ms'),
    row('memory', 'megabytes', 'MB'),
  ]);
}

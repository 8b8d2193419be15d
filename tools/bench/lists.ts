/*
 * Compares the app's long list with a plain list of the UI kit: the time to show it, the time to
 * search it, and the frames lost while scrolling. `measure` takes the three on one page in a fixed
 * order, because the search needs a filled list, and the scrolling then goes through the list with
 * the search still filled in. Each run has a new page, and each figure is a median of its own.
 */
import type { Browser } from '@playwright/test';
import { startServer } from '../../local/server';
import { type SlowPage, median, openSlowPage, timeUntilDrawn } from './browser';

const RUNS = 5;
const SCROLL_PIXELS = 12_000;
const PIXELS_PER_SECOND = 3000;
const FRAME_MS = 1000 / 60;
/**
 * Matches either kind of row, so both samples are timed with one selector. Ionic adds the class
 * `hydrated` once an item is ready, so a bare tag does not count as a row.
 */
const FIRST_ROW = 'ion-list > :is(app-row-amount, ion-item.hydrated)';
const FRAMES = 'disabled-by-default-devtools.timeline.frame';

interface Times {
  show: number;
  search: number;
  lostFrames: number;
}

/** Frames that the browser did not draw in time while a finger sweeps through the list. */
async function countLostFrames({ session }: SlowPage): Promise<number> {
  const drawnAt: number[] = [];
  // The trace gives its times in microseconds; dividing by 1000 makes them milliseconds, like
  // `FRAME_MS`.
  session.on('Tracing.dataCollected', ({ value }) =>
    value.forEach(event => event['name'] === 'DrawFrame' && drawnAt.push(Number(event['ts']) / 1000)),
  );
  await session.send('Tracing.start', { traceConfig: { includedCategories: [FRAMES] } });
  // A negative distance scrolls down. At 3,000 pixels per second the 12,000 pixels take four
  // seconds, and the call returns when the gesture is over.
  await session.send('Input.synthesizeScrollGesture', {
    x: 200,
    y: 600,
    yDistance: -SCROLL_PIXELS,
    speed: PIXELS_PER_SECOND,
    gestureSourceType: 'mouse',
  });
  // The listener is registered before the trace is ended, so the event cannot be missed. The last
  // events have arrived by the time it fires, so `drawnAt` is complete.
  await Promise.all([
    new Promise(resolve => session.once('Tracing.tracingComplete', resolve)),
    session.send('Tracing.end'),
  ]);
  // The events need not arrive in order of time, hence the sort. The first one has no predecessor
  // and gets a gap of 0.
  const gaps = drawnAt.sort((a, b) => a - b).map((time, index) => time - (drawnAt[index - 1] ?? time));
  // A gap of one frame, about 16.7 ms, means that nothing was lost. A gap of 50 ms is three
  // frames, so two were lost; the maximum keeps a gap of 0 from counting as -1.
  return gaps.reduce((lost, gap) => lost + Math.max(0, Math.round(gap / FRAME_MS) - 1), 0);
}

async function measure(browser: Browser, url: string, sample: string): Promise<Times> {
  const runs: Times[] = [];
  for (let run = 0; run < RUNS; run++) {
    const slowPage = await openSlowPage(browser, url);
    const { page } = slowPage;
    await page.goto(`/gallery/long-list/${sample}`);
    await page.waitForLoadState('networkidle');
    const show = await timeUntilDrawn(page, FIRST_ROW, 'Pharmacie du Parc 1', () => page.getByText('Remplir').click());
    // The first row was a `Pharmacie` until now, so this text cannot be there before the result of
    // the search is drawn.
    const search = await timeUntilDrawn(page, FIRST_ROW, 'Dentiste 2', () =>
      page.getByRole('searchbox').fill('dentiste'),
    );
    const lostFrames = await countLostFrames(slowPage);
    runs.push({ show, search, lostFrames });
    await slowPage.close();
  }
  const of = (key: keyof Times) => Math.round(median(runs.map(times => times[key])));
  return { show: of('show'), search: of('search'), lostFrames: of('lostFrames') };
}

export async function measureLists(browser: Browser, appFolder = 'dist/local/browser'): Promise<void> {
  console.log('\nMeasuring the lists. This takes minutes, because the plain list to compare with is so slow.');
  const server = await startServer({ port: 0, appFolder });
  const app = await measure(browser, server.url, 'full');
  const plain = await measure(browser, server.url, 'plain-kit');
  await server.close();
  const row = (what: string, key: keyof Times, unit: string) => ({
    what,
    app: `${app[key]} ${unit}`,
    'plain list of the UI kit': `${plain[key]} ${unit}`,
  });
  console.log('\nA list of 2,000 rows (aim: shown within 400 ms, searched within 100 ms, no frame lost)');
  console.table([
    row('from the tap until the list shows', 'show', 'ms'),
    row('from a typed search until its rows show', 'search', 'ms'),
    row(`frames lost while scrolling ${SCROLL_PIXELS} pixels`, 'lostFrames', 'frames'),
  ]);
}

/*
 * Measures how long a family member's file takes to show after a tap on the list, and how many
 * requests are repeated meanwhile. Each run starts on a new page, with delayed answers and a
 * slowed processor. The time and the repeats come from the same tap, but each gets its own median.
 */
import type { Browser } from '@playwright/test';
import { openRoute } from '../../e2e/support/open-route';
import { OUTSIDE, median, openSlowPage, startFarServer, timeUntilDrawn } from './browser';

const RUNS = 5;
const ANSWER_MS = 200;

/** Opens the file of a child, which has every block, and gives the time and the number of repeated requests. */
async function openOnce(browser: Browser, url: string): Promise<{ duration: number; repeated: number }> {
  const { page, close } = await openSlowPage(browser, url);
  await openRoute(page, { url }, '/me-and-my-family');
  const row = page.getByRole('button', { name: /^Hugo/ });
  await row.waitFor();
  // The list must have finished loading before the listener below is added, or its requests would
  // count as those of the file.
  await page.waitForLoadState('networkidle');

  const requests: string[] = [];
  // The body is part of the key, so the same URL with another body is no repeat. A request without
  // a body simply ends in `null`.
  page.on('request', request => OUTSIDE.test(request.url()) && requests.push(request.url() + request.postData()));
  const duration = await timeUntilDrawn(page, 'app-personal-data', 'Adresse légale', () => row.click());
  await close();
  return { duration, repeated: requests.length - new Set(requests).size };
}

export async function measureMemberFile(browser: Browser, appFolder = 'dist/local/browser'): Promise<void> {
  const server = await startFarServer(appFolder, ANSWER_MS);
  const runs = [];
  for (let run = 0; run < RUNS; run++) {
    runs.push(await openOnce(browser, server.url));
  }
  await server.close();
  console.log(`\nA member's file, each answer after ${ANSWER_MS} ms, processor four times slower (aim: 1,200 ms)`);
  console.table({
    'milliseconds from the tap until the member is shown': Math.round(median(runs.map(({ duration }) => duration))),
    'repeated requests': median(runs.map(({ repeated }) => repeated)),
  });
}

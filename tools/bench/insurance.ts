/*
 * Times how long the advantages of an insurance take to show after a tap, with delayed answers and
 * a slowed processor. Each run opens a page in a new browser context, so it gains nothing from
 * what an earlier run has loaded. The median keeps one odd run from deciding the result.
 */
import type { Browser } from '@playwright/test';
import { openRoute } from '../../e2e/support/open-route';
import { median, openSlowPage, startFarServer, timeUntilDrawn } from './browser';

const RUNS = 5;
const ANSWER_MS = 200;

async function timeInsurancePage(browser: Browser, url: string): Promise<number> {
  const { page, close } = await openSlowPage(browser, url);
  await openRoute(page, { url }, '/personal-data/details');
  const row = page.getByRole('button', { name: /^Assurance Hospitalisation/ });
  await row.scrollIntoViewIfNeeded();
  // Requests left over from opening the page would compete with those of the tap, so the tap waits
  // until the network is idle.
  await page.waitForLoadState('networkidle');
  const duration = await timeUntilDrawn(page, 'app-insurance-details', 'Afficher tout', () => row.click());
  await close();
  return duration;
}

export async function measureInsurance(browser: Browser): Promise<void> {
  const server = await startFarServer('dist/local/browser', ANSWER_MS);
  const durations = [];
  while (durations.length < RUNS) {
    durations.push(await timeInsurancePage(browser, server.url));
  }
  await server.close();
  console.log(`\nAn insurance, each answer after ${ANSWER_MS} ms, processor four times slower (aim: 1,200 ms)`);
  console.table({ 'milliseconds from the tap until its advantages are shown': Math.round(median(durations)) });
}

import type { Browser, Page } from '@playwright/test';
import { format, subHours } from 'date-fns';
import { Phone } from '../../e2e/support/phone';
import { signIn } from '../../e2e/support/sign-in';
import { ANNE, LEA } from '../../local/national-numbers';
import { median, openSlowPage, startFarServer, timeUntilDrawn } from './browser';

const RUNS = 5;
const ANSWER_MS = 200;
const MANY = 2000;
const FIRST_ROW = 'app-refunds-list app-row-amount';

/** Every second one is Léa's, and the newest is her mother's. */
const manyRefunds = Array.from({ length: MANY }, (_, index) => ({
  refundId: btoa(`${index} 01`),
  amount: 24,
  refundTypeCode: 'EAttestPayed',
  niss: index % 2 ? LEA : ANNE,
  date: format(subHours(new Date(), index * 8), 'yyyy-MM-dd'),
  status: 'Payed',
  info: { consult: { name: 'DR LEROY CLAIRE' } },
}));

function openList(page: Page): Promise<number> {
  return timeUntilDrawn(page, FIRST_ROW, 'pour', () => page.locator('app-card-refund button').click());
}

async function filterManyRefunds(page: Page): Promise<number> {
  await page.route(/aggregatedrefunds/, route => route.fulfill({ json: { refunds: manyRefunds } }));
  await openList(page);
  await page.getByRole('button', { name: 'Filtrer les remboursements' }).click();
  await page.getByRole('checkbox', { name: 'Léa' }).check();
  return timeUntilDrawn(page, FIRST_ROW, 'Léa', () => page.getByRole('button', { name: 'Appliquer' }).click());
}

async function measure(browser: Browser, url: string, timeFromHome: (page: Page) => Promise<number>): Promise<string> {
  const times: number[] = [];
  for (let run = 0; run < RUNS; run++) {
    const { page, close } = await openSlowPage(browser, url);
    const phone = new Phone(page);
    await phone.install();
    await signIn(page, phone, { url });
    await page.waitForLoadState('networkidle');
    times.push(await timeFromHome(page));
    await close();
  }
  return `${Math.round(median(times))} ms`;
}

export async function measureRefunds(browser: Browser, appFolder = 'dist/local/browser'): Promise<void> {
  const server = await startFarServer(appFolder, ANSWER_MS);
  const opening = await measure(browser, server.url, openList);
  const filtering = await measure(browser, server.url, filterManyRefunds);
  await server.close();
  console.log(`\nRefunds, each answer after ${ANSWER_MS} ms, with a processor four times slower`);
  console.table([
    { what: 'from the tap on home until the first rows show', app: opening, aim: '1200 ms' },
    { what: `from the tap until a filter on ${MANY} refunds shows`, app: filtering, aim: '150 ms' },
  ]);
}

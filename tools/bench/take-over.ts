import type { Browser } from '@playwright/test';
import { Phone } from '../../e2e/support/phone';
import { signIn } from '../../e2e/support/sign-in';
import { ANNE, SOPHIE } from '../../local/national-numbers';
import { median, openSlowPage, startFarServer, timeUntilDrawn } from './browser';

const RUNS = 5;
const ANSWER_MS = 200;
const WITHOUT_PLACEHOLDERS = 'app-indemnity-take-over:not(:has(ion-skeleton-text))';

async function openOnce(browser: Browser, url: string, niss: string): Promise<number> {
  const { page, close } = await openSlowPage(browser, url);
  const phone = new Phone(page);
  await phone.install();
  await signIn(page, phone, { url }, niss);
  await page.getByText('Vous partez quelques jours').first().waitFor();
  const duration = await timeUntilDrawn(page, WITHOUT_PLACEHOLDERS, "Voir l'historique", () =>
    page.getByText('Ma prise en charge par Velora').click(),
  );
  await close();
  return duration;
}

export async function measureTakeOver(browser: Browser, appFolder = 'dist/local/browser'): Promise<void> {
  const server = await startFarServer(appFolder, ANSWER_MS);
  const rows = [];
  for (const [member, niss] of Object.entries({ 'three files': ANNE, 'a dozen files': SOPHIE })) {
    const durations: number[] = [];
    for (let run = 0; run < RUNS; run++) {
      durations.push(await openOnce(browser, server.url, niss));
    }
    rows.push({ member, 'milliseconds from the tap on home': Math.round(median(durations)) });
  }
  await server.close();
  console.log(`\n"Ma prise en charge", each answer after ${ANSWER_MS} ms, processor four times slower (aim: 1,200 ms)`);
  console.table(rows);
}

import type { Page } from '@playwright/test';
import type { Phone } from '../support/phone';
import { expectAccessible, expectFitsWithLargeText } from '../support/accessibility';

export const LIST = '/refunds/refunds-list';

export const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
export const heading = (page: Page, name: string | RegExp) => page.getByRole('heading', { name });

/** The rows of the page on top. */
export const rows = (page: Page) => page.getByRole('listitem');

export async function tapNotification(phone: Phone, link: string): Promise<void> {
  await phone.pause();
  await phone.tapNotification(`https://portal-acc.velora.example/FR/${link}`);
  await phone.resume();
}

export async function expectUsableByAll(page: Page): Promise<void> {
  await expectFitsWithLargeText(page);
  await expectAccessible(page);
}

/** The events that one tool has sent to the tag manager, each as its category, step and substep. */
export function recordedSteps(page: Page, tool: string): Promise<string[]> {
  return page.evaluate(
    name =>
      ((window as never as { dataLayer?: Record<string, string>[] }).dataLayer ?? [])
        .filter(event => event['Tool_Name'] === name)
        .map(event => [event['Tool_Category'], event['Tool_Step_Name'], event['Tool_Substep_Name']])
        .map(values => values.filter(value => value !== 'NA').join(' / ')),
    tool,
  );
}

/** Keeps windows from opening. The list fills with the URL and the target of each one that the app asks for. */
export async function watchWindows(page: Page): Promise<string[]> {
  const opened: string[] = [];
  await page.exposeFunction('noteWindow', (url: string, target: string) => opened.push(`${url} ${target}`));
  await page.evaluate('void (window.open = noteWindow)');
  return opened;
}

import type { Page } from '@playwright/test';
import { recordedValues } from '../support/outgoing';

export const LIST = '/refunds/refunds-list';

export const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

/** The rows of the page on top. */
export const rows = (page: Page) => page.getByRole('listitem');

/** The events that one tool has sent to the tag manager, each as its category, step and substep. */
export function recordedSteps(page: Page, tool: string): Promise<string[]> {
  return recordedValues(page, tool, ['Tool_Category', 'Tool_Step_Name', 'Tool_Substep_Name']);
}

/** Keeps windows from opening. The list fills with the URL and the target of each one that the app asks for. */
export async function watchWindows(page: Page): Promise<string[]> {
  const opened: string[] = [];
  await page.exposeFunction('noteWindow', (url: string, target: string) => opened.push(`${url} ${target}`));
  await page.evaluate('void (window.open = noteWindow)');
  return opened;
}

import type { Locator, Page } from '@playwright/test';
import type { StandIns } from '../../local/stand-ins';
import { recordedValues } from '../support/outgoing';
import type { Phone } from '../support/phone';
import { screen } from '../support/screen';
import { rememberMember, typePin } from '../support/sign-in';

export const button = (within: Locator, name: string | RegExp) => within.getByRole('button', { name }).first();

/** Signs in a member who has agreed to analytics, and opens an entry of the menu on the home page. */
export async function openFromHome(page: Page, phone: Phone, world: StandIns, entry: string, niss?: string) {
  await rememberMember(phone, world, { niss, entries: { analytics: 'SEND_ANALYTICS' } });
  await page.goto('/unlock');
  await typePin(page);
  await screen(page, 'home').getByText(entry).click();
}

/** The analytics events of one tool, each as "functionality / step / step name / substep". */
export function recordedSteps(page: Page, tool: string): Promise<string[]> {
  return recordedValues(page, tool, ['Tool_Functionality', 'Tool_Step', 'Tool_Step_Name', 'Tool_Substep_Name']);
}

import type { Locator, Page } from '@playwright/test';
import type { StandIns } from '../../local/stand-ins';
import { expectAccessible, expectFitsWithLargeText } from '../support/accessibility';
import { expect } from '../support/app';
import type { Phone } from '../support/phone';
import { rememberMember, typePin } from '../support/sign-in';

/** Ionic keeps earlier pages in the document, so a test names the screen it means by its selector: "subject". */
export const screen = (page: Page, name: string) => page.locator(`app-${name}`).last();
export const modal = (page: Page) => page.locator('ion-modal');
export const button = (within: Locator, name: string | RegExp) => within.getByRole('button', { name }).first();

export async function expectUsableByAll(page: Page): Promise<void> {
  await expect(page.locator('ion-router-outlet > .ion-page:not(.ion-page-hidden)')).toHaveCount(1);
  await expectAccessible(page);
  await expectFitsWithLargeText(page);
}

export async function sentBodies(world: StandIns, match: RegExp): Promise<unknown[]> {
  return (await world.requests(match)).map(({ body }) => body);
}

/** Catches the URLs that the app hands to the dialler, the mail client or the browser. Call it before the app starts. */
export async function watchOpenedLinks(page: Page): Promise<string[]> {
  const links: string[] = [];
  await page.exposeFunction('noteLink', (link: string) => void links.push(link));
  await page.addInitScript('window.open = link => void noteLink(link)');
  return links;
}

/** Signs in a member who has agreed to analytics, and opens an entry of the menu on the home page. */
export async function openFromHome(page: Page, phone: Phone, world: StandIns, entry: string, niss?: string) {
  await rememberMember(phone, world, { niss, entries: { analytics: 'SEND_ANALYTICS' } });
  await page.goto('/unlock');
  await typePin(page);
  await screen(page, 'home').getByText(entry).click();
}

/** The analytics events of one tool, each as "functionality / step / step name / substep". */
export function recordedSteps(page: Page, tool: string): Promise<string[]> {
  return page.evaluate(
    tool =>
      ((window as never as { dataLayer?: Record<string, string>[] }).dataLayer ?? [])
        .filter(event => event['Tool_Name'] === tool)
        .map(event =>
          ['Tool_Functionality', 'Tool_Step', 'Tool_Step_Name', 'Tool_Substep_Name']
            .map(name => event[name])
            .filter(value => value && value !== 'NA')
            .join(' / '),
        ),
    tool,
  );
}

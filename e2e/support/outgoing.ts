import type { Page } from '@playwright/test';
import type { StandIns } from '../../local/stand-ins';

export async function sentBodies(world: StandIns, match: RegExp): Promise<unknown[]> {
  return (await world.requests(match)).map(({ body }) => body);
}

/** Lets a held request through, and waits until the app has the whole answer to `url`. */
export async function releaseAndWait(page: Page, held: { release(): Promise<unknown> }, url: RegExp): Promise<void> {
  const answered = page.waitForResponse(url);
  await held.release();
  await (await answered).finished();
}

/**
 * Catches the URLs that the app hands to the dialler, the mail client or the browser. Call it before the app starts. Like
 * an iPhone, it refuses a new window on a phone, because most are asked for only after a dialog has closed.
 */
export async function watchOpenedLinks(page: Page): Promise<string[]> {
  const links: string[] = [];
  await page.exposeFunction('noteLink', (link: string) => void links.push(link));
  await page.addInitScript(() => {
    const { Capacitor, noteLink } = window as never as {
      Capacitor?: { isNativePlatform(): boolean };
      noteLink(link: unknown): void;
    };
    window.open = (link, target) => {
      if (target !== '_blank' || !Capacitor?.isNativePlatform()) {
        noteLink(link);
      }
      return null;
    };
  });
  return links;
}

/** The analytics events that the app has sent to the tag manager: all of them, or those of one tool. */
export async function recordedEvents(page: Page, tool?: string): Promise<Record<string, string>[]> {
  const events = await page.evaluate(() => (window as { dataLayer?: Record<string, string>[] }).dataLayer ?? []);
  return events.filter(event => !tool || event['Tool_Name'] === tool);
}

/** The events of one tool, each as the values that it has in these fields: "Consult / Filter on the input". */
export async function recordedValues(page: Page, tool: string, fields: string[]): Promise<string[]> {
  return (await recordedEvents(page, tool)).map(event =>
    fields
      .map(field => event[field])
      .filter(value => value && value !== 'NA')
      .join(' / '),
  );
}

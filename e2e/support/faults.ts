import type { Page } from '@playwright/test';

/** The root screen catches uncaught errors and logs them under this label, so `pageerror` never fires for them. */
const ROOT_SCREEN_LABEL = 'AppComponent - initializeApp() - error';
/** Marks the console lines that `reportFaults` writes. */
const MARK = '[fault] ';

/** Collects uncaught errors, violations of the content security policy and translation keys shown as text. */
export class Faults {
  private readonly found = new Set<string>();
  private readonly allowed: RegExp[] = [];

  private constructor(private readonly page: Page) {}

  static async watch(page: Page): Promise<Faults> {
    const faults = new Faults(page);
    page.on('pageerror', error => faults.found.add(`Uncaught error: ${error.stack || error.message}`));
    page.on('console', message => faults.readConsoleLine(message.text()));
    await page.addInitScript(reportFaults, MARK);
    return faults;
  }

  /** Faults whose description matches don't fail this test. */
  allow(description: RegExp): void {
    this.allowed.push(description);
  }

  async unexpected(): Promise<string[]> {
    // A round trip to the page delivers the console lines still on their way. It fails if the page is closed.
    await this.page.evaluate(() => null).catch(() => null);
    return [...this.found].filter(fault => !this.allowed.some(description => description.test(fault)));
  }

  private readConsoleLine(line: string): void {
    if (line.startsWith(MARK)) {
      this.found.add(line.slice(MARK.length));
    } else if (line.includes(ROOT_SCREEN_LABEL)) {
      this.found.add(`Uncaught error: ${line}`);
    }
  }
}

/** Runs in the page before the app does. */
function reportFaults(mark: string): void {
  // Matches HOME.SMA-CARD.TEXT, but no part of an e-mail address, which the gateway writes in capitals.
  const translationKey = /(?<![\w@.-])[A-Z][A-Z\d_-]+(\.[A-Z\d_-]+)*\.[A-Z][A-Z\d_-]+(?![\w.-]*@)/;
  const spokenAttributes = ['aria-label', 'alt', 'placeholder', 'title'];

  function checkText(text: string | null): void {
    const key = text?.match(translationKey)?.[0];
    if (key) {
      console.debug(`${mark}Translation key shown as text: ${key}`);
    }
  }

  function checkTree(node: Node): void {
    if (node instanceof Text && !node.parentElement?.matches('script, style')) {
      checkText(node.data);
    } else if (node instanceof Element) {
      spokenAttributes.forEach(name => checkText(node.getAttribute(name)));
      node.childNodes.forEach(checkTree);
    }
  }

  new MutationObserver(changes => {
    for (const { type, target, addedNodes } of changes) {
      (type === 'childList' ? [...addedNodes] : [target]).forEach(checkTree);
    }
  }).observe(document, { subtree: true, childList: true, characterData: true, attributeFilter: spokenAttributes });

  document.addEventListener('securitypolicyviolation', ({ effectiveDirective, blockedURI }) =>
    console.debug(`${mark}Content security policy: ${effectiveDirective} blocked ${blockedURI}`),
  );
}

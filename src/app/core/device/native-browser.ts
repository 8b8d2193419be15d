import { Injectable } from '@angular/core';
import { Browser, type OpenOptions } from '@capacitor/browser';

/** The browser that opens over the app; in a browser, a new tab. */
@Injectable({ providedIn: 'root' })
export class NativeBrowser {
  open(url: string, options?: Omit<OpenOptions, 'url'>): Promise<void> {
    return Browser.open({ ...options, url });
  }

  /** A page that has sent the member back to the app may still lie over it. Without one there is nothing to do. */
  async close(): Promise<void> {
    await Browser.close().catch(() => undefined);
  }
}

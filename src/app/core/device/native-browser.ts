import { Injectable } from '@angular/core';
import { Browser, type OpenOptions } from '@capacitor/browser';

/** Wraps the in-app browser. On the web it opens a new tab. */
@Injectable({ providedIn: 'root' })
export class NativeBrowser {
  open(url: string, options?: Omit<OpenOptions, 'url'>): Promise<void> {
    return Browser.open({ ...options, url });
  }

  /** The in-app browser may still cover the app after it has redirected back. Does nothing when it is not open. */
  async close(): Promise<void> {
    await Browser.close().catch(() => undefined);
  }
}

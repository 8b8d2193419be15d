import { Injectable } from '@angular/core';
import { AppLauncher } from '@capacitor/app-launcher';
import { Logger } from '../logging/logger';
import { toJson } from '../logging/to-json';

/** Opens a URL in the app that the phone has registered for it. */
@Injectable({ providedIn: 'root' })
export class NativeLauncher {
  /** Resolves to false when no app handles the URL, so that the caller can open it in the browser. */
  async open(url: string): Promise<boolean> {
    try {
      return (await AppLauncher.openUrl({ url })).completed;
    } catch (failure) {
      Logger.log('NativeLauncher - open() - no app took the address', toJson(failure));
      return false;
    }
  }
}

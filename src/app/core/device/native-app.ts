import { Injectable, NgZone, inject } from '@angular/core';
import { App, type URLOpenListenerEvent } from '@capacitor/app';
import { type Observable, map } from 'rxjs';
import { MobileDataService } from './mobile-data-service';
import { nativeEvents } from './native-events';

/** Wraps Capacitor's App plugin. */
@Injectable({ providedIn: 'root' })
export class NativeApp {
  private readonly mobileDataService = inject(MobileDataService);
  private readonly zone = inject(NgZone);

  /** Works only in the installed app. */
  async getVersion(): Promise<string> {
    return (await App.getInfo()).version;
  }

  /** Does nothing in a browser, where a script cannot close a tab that the member opened. */
  async exit(): Promise<void> {
    if (this.mobileDataService.checkIfWeAreOnARealDevice()) {
      await App.exitApp();
    }
  }

  /**
   * When the member leaves the app, and when they come back. The page's own "pause" and "resume" are not enough: an
   * iPhone sends neither while its camera or photo library covers the page.
   */
  pauses(): Observable<void> {
    return nativeEvents(this.zone, report => App.addListener('pause', report));
  }

  resumes(): Observable<void> {
    return nativeEvents(this.zone, report => App.addListener('resume', report));
  }

  /** The links that open the app, the one that started it included. */
  openedUrls(): Observable<string> {
    return nativeEvents<URLOpenListenerEvent>(this.zone, report => App.addListener('appUrlOpen', report)).pipe(
      map(event => event.url),
    );
  }
}

import { Injectable, inject, signal } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { Platform } from '@ionic/angular/standalone';

/** Tells a phone from a desktop browser, and holds the flag of the app-wide spinner. */
@Injectable({ providedIn: 'root' })
export class MobileDataService {
  private readonly platform = inject(Platform);
  private readonly showGlobalSpinner = signal(false);

  /** True only in the installed app, not in a browser on a phone. */
  checkIfWeAreOnARealDevice(): boolean {
    return Capacitor.getPlatform() !== 'web';
  }

  /** Also true in a browser on an iPhone, just as `platformIsAndroid` is in a browser on Android. */
  platformIsIOS(): boolean {
    return this.isPlatform('ios');
  }

  platformIsAndroid(): boolean {
    return this.isPlatform('android');
  }

  /** Reads a signal: a template that calls this follows every change. */
  getGlobalSpinner(): boolean {
    return this.showGlobalSpinner();
  }

  setGlobalSpinner(isShown: boolean): void {
    this.showGlobalSpinner.set(isShown);
  }

  private isPlatform(name: 'ios' | 'android'): boolean {
    return this.platform.is(name) || Capacitor.getPlatform() === name;
  }
}

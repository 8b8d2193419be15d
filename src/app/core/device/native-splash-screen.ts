import { Injectable } from '@angular/core';
import { SplashScreen } from '@capacitor/splash-screen';

/** The picture that covers the app while it starts. */
@Injectable({ providedIn: 'root' })
export class NativeSplashScreen {
  hide(): Promise<void> {
    return SplashScreen.hide();
  }
}

import { Injectable, inject } from '@angular/core';
import { Capacitor, SystemBars, SystemBarsStyle } from '@capacitor/core';
import { NativeDevice } from './native-device';

/** With this web view and later ones, the page of an Android phone runs behind the bars. */
const FIRST_WEB_VIEW_BEHIND_BARS = 140;

/** The phone's status bar and navigation bar. */
@Injectable({ providedIn: 'root' })
export class NativeSystemBars {
  private readonly nativeDevice = inject(NativeDevice);

  /** Keeps the clock and the icons readable when the member's theme is not the phone's. */
  async matchPage(isDark: boolean): Promise<void> {
    if (!Capacitor.isNativePlatform()) {
      return;
    }
    const { platform, webViewVersion } = await this.nativeDevice.getInformation();
    const isPageBehindBars = platform === 'ios' || parseInt(webViewVersion, 10) >= FIRST_WEB_VIEW_BEHIND_BARS;
    const styleOfPage = isDark ? SystemBarsStyle.Dark : SystemBarsStyle.Light;
    // Elsewhere the bars lie on the window's own background, which follows the phone's theme.
    await SystemBars.setStyle({ style: isPageBehindBars ? styleOfPage : SystemBarsStyle.Default });
  }
}

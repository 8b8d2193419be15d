import { Injectable, inject } from '@angular/core';
import { Capacitor, SystemBars, SystemBarsStyle } from '@capacitor/core';
import { NativeDevice } from './native-device';

/** From Android 15 and this web view on, Capacitor lets the page run behind the bars. */
const EDGE_TO_EDGE = { androidSDK: 35, webView: 140 };

/** The phone's status bar and navigation bar. */
@Injectable({ providedIn: 'root' })
export class NativeSystemBars {
  private readonly nativeDevice = inject(NativeDevice);

  /** Keeps the clock and the icons readable when the member's theme is not the phone's. */
  async matchPage(isDark: boolean): Promise<void> {
    if (Capacitor.isNativePlatform() && (await this.isPageBehindBars())) {
      await SystemBars.setStyle({ style: isDark ? SystemBarsStyle.Dark : SystemBarsStyle.Light });
    }
  }

  /** Otherwise the bars lie on the window's own background, which follows the phone's theme as they do. */
  private async isPageBehindBars(): Promise<boolean> {
    const { platform, androidSDKVersion = 0, webViewVersion } = await this.nativeDevice.getInformation();
    return (
      platform === 'ios' ||
      (androidSDKVersion >= EDGE_TO_EDGE.androidSDK && parseInt(webViewVersion, 10) >= EDGE_TO_EDGE.webView)
    );
  }
}

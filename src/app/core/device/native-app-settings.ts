import { Injectable, inject } from '@angular/core';
import { AndroidSettings, IOSSettings, NativeSettings } from 'capacitor-native-settings';
import { MobileDataService } from './mobile-data-service';

/** Opens the app's pages in the phone's settings. In a browser it does nothing. */
@Injectable({ providedIn: 'root' })
export class NativeAppSettings {
  private readonly mobileDataService = inject(MobileDataService);

  openAppDetails(): Promise<void> {
    return this.open(IOSSettings.App);
  }

  /** Android shows the notification settings on the app's general settings page. */
  openNotifications(): Promise<void> {
    return this.open(IOSSettings.AppNotification);
  }

  private async open(optionIOS: IOSSettings): Promise<void> {
    if (this.mobileDataService.checkIfWeAreOnARealDevice()) {
      await NativeSettings.open({ optionAndroid: AndroidSettings.ApplicationDetails, optionIOS });
    }
  }
}

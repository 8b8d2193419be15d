import { Injectable, inject } from '@angular/core';
import { AndroidSettings, IOSSettings, NativeSettings } from 'capacitor-native-settings';
import { MobileDataService } from './mobile-data-service';

/** The app's own pages in the phone's settings. A browser has none: there nothing opens. */
@Injectable({ providedIn: 'root' })
export class NativeAppSettings {
  private readonly mobileDataService = inject(MobileDataService);

  openAppDetails(): Promise<void> {
    return this.open(IOSSettings.App);
  }

  /** Android shows them on the page of the app itself. */
  openNotifications(): Promise<void> {
    return this.open(IOSSettings.AppNotification);
  }

  private async open(optionIOS: IOSSettings): Promise<void> {
    if (this.mobileDataService.checkIfWeAreOnARealDevice()) {
      await NativeSettings.open({ optionAndroid: AndroidSettings.ApplicationDetails, optionIOS });
    }
  }
}

import { Injectable, inject } from '@angular/core';
import { NavController, Platform } from '@ionic/angular/standalone';
import { lastValueFrom } from 'rxjs';
import { Logger } from '@core/logging/logger';
import { StorageKey } from '@core/model/app/storage-key';
import { CurrentUserService } from '@core/store/current-user-service';
import { StorageService } from '@core/store/storage-service';
import { MobileDocumentsUploadService } from '../documents-upload/mobile-documents-upload-service';
import { NotificationService } from '../links/notification-service';
import { MobileUserService } from '../session/mobile-user-service';
import { AppService } from '../page/app-service';
import { ThemeService } from '../page/theme-service';

const SMALL_PAUSE_SECONDS = 900;
const SECURING_SCREENS = ['unlock', 'create-pin-code'];

/**
 * What happens when the app comes back from the background.
 *
 * | away              | with a PIN                              | without                                  |
 * | up to 900 seconds | a link that waits is opened             | the same                                 |
 * | longer            | unlock, and then back to the same page  | signed off, unless a sign-in page stands |
 *
 * A visit to the camera or the file chooser is no absence, nor is one on the screens that secure the app themselves.
 */
@Injectable({ providedIn: 'root' })
export class BackgroundLock {
  private readonly platform = inject(Platform);
  private readonly navController = inject(NavController);
  private readonly appService = inject(AppService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly storageService = inject(StorageService);
  private readonly themeService = inject(ThemeService);
  private readonly notificationService = inject(NotificationService);
  private readonly mobileUserService = inject(MobileUserService);
  private readonly mobileDocumentsUploadService = inject(MobileDocumentsUploadService);

  /** The phone may stop the app before the time is written: the rest then happens on the return. */
  private pauseIsRecorded = Promise.resolve();

  listen(): void {
    this.platform.pause.subscribe(() => (this.pauseIsRecorded = this.pause(Date.now())));
    this.platform.resume.subscribe(() => void this.resume());
  }

  private async pause(now: number): Promise<void> {
    if (this.isComingFromOneSecuringScreen() || this.mobileDocumentsUploadService.getIsOperating()) {
      return;
    }
    try {
      await this.storageService.removeKey(StorageKey.dateWhenPaused);
      await this.storageService.setObject(StorageKey.dateWhenPaused, now);
    } catch (failure) {
      Logger.failure('BackgroundLock - pause() - err', failure);
    }
  }

  private async resume(): Promise<void> {
    void this.themeService.setDarkMode();
    this.notificationService.updatePushNotificationsPreferences();

    const isBackFromPicker = this.mobileDocumentsUploadService.getIsOperating();
    this.mobileDocumentsUploadService.setIsOperating(false);
    if (!isBackFromPicker && !this.isComingFromOneSecuringScreen()) {
      await this.backToApp();
    }
  }

  private async backToApp(): Promise<void> {
    if (await this.isBreakLongerThanExpected()) {
      await this.lock();
      return;
    }
    const link = this.notificationService.getNotificationOrDeeplinkRoute();
    // During a maintenance nobody may be signed in, although no sign-in page stands.
    if (link && this.currentUserService.getUser() && this.appService.currentPageIsNotALoginPage()) {
      void this.notificationService.redirectDeeplinkOrNotificationLink(link);
    }
  }

  private async lock(): Promise<void> {
    const isInside = this.appService.currentPageIsNotALoginPage();
    if (await this.storageService.getKey(StorageKey.pinCode)) {
      this.appService.savePageOnPause(isInside ? this.appService.getAddress() : null);
      await this.navController.navigateRoot('/unlock');
    } else if (isInside) {
      await lastValueFrom(this.mobileUserService.logOffUserAndRemoveDeviceData(), { defaultValue: null }).catch(
        failure => Logger.failure('BackgroundLock - lock() - logOffUserAndRemoveDeviceData() - err', failure),
      );
      await this.navController.navigateRoot('/its-me-login');
    }
  }

  /** Without a known time of leaving, the break counts as long. */
  private async isBreakLongerThanExpected(): Promise<boolean> {
    await this.pauseIsRecorded;
    const dateWhenPaused = await this.storageService.getObject<number>(StorageKey.dateWhenPaused);
    return !dateWhenPaused || dateWhenPaused < Date.now() - SMALL_PAUSE_SECONDS * 1000;
  }

  private isComingFromOneSecuringScreen(): boolean {
    const [page] = this.appService.getAddress().split('?');
    return SECURING_SCREENS.includes(page);
  }
}

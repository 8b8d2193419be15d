import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/standalone';
import { MobileDataService } from '@core/device/mobile-data-service';
import { NativeApp } from '@core/device/native-app';
import { Logger } from '@core/logging/logger';
import { CurrentUserService } from '@core/store/current-user-service';
import { LockState } from '@core/store/lock-state';
import { NotificationService } from '../links/notification-service';
import { MobileUserService } from '../session/mobile-user-service';
import { AppService } from '../page/app-service';
import { StartRouteService } from '../page/start-route-service';
import { ThemeService } from '../page/theme-service';
import { startBreakTimer } from './break-timer';

/**
 * What happens when the app comes back from the background.
 *
 * | away                | with a PIN                              | without                                  |
 * | `smallPauseSeconds` | a link that has come is opened          | the same                                 |
 * | longer              | unlock, and then back to the same page  | signed off, also halfway through sign-in |
 *
 * A PIN that could not renew the sign-in, as after one with a password, counts as none.
 * An app that is locked already stays as it is. An open app opens a link as soon as it comes: an iPhone may report it
 * after the return, or without any return if the member has merely pulled the notifications over the app.
 */
@Injectable({ providedIn: 'root' })
export class BackgroundLock {
  private readonly navController = inject(NavController);
  private readonly appService = inject(AppService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly lockState = inject(LockState);
  private readonly mobileDataService = inject(MobileDataService);
  private readonly nativeApp = inject(NativeApp);
  private readonly startRouteService = inject(StartRouteService);
  private readonly themeService = inject(ThemeService);
  private readonly notificationService = inject(NotificationService);
  private readonly mobileUserService = inject(MobileUserService);

  /** A return waits for the one before it, which may still be about to lock the app. */
  private queue: Promise<unknown> = Promise.resolve();
  /**
   * Counts from the last pause. It is kept in memory, because a phone that cannot read its store for a moment must not
   * lock or sign off for that, and because a reload locks the app anyway.
   */
  private isBreakLongerThanExpected = startBreakTimer();
  private pauses = 0;

  listen(): void {
    this.nativeApp.pauses().subscribe(() => this.pause());
    this.nativeApp.resumes().subscribe(() => this.resume());
    this.notificationService.waitingLinks.subscribe(() => this.openWaitingLink());
  }

  private pause(): void {
    this.pauses++;
    this.lockState.setAbsence(true);
    this.isBreakLongerThanExpected = startBreakTimer();
  }

  private resume(): void {
    void this.themeService.setDarkMode();
    this.notificationService.updatePushNotificationsPreferences();

    const { pauses } = this;
    const mustLock = !this.lockState.isLocked() && this.isBreakLongerThanExpected();
    this.queue = this.queue
      .then(async () => {
        if (mustLock) {
          await this.backToApp();
        }
        // The member may have left again before this return was dealt with.
        this.lockState.setAbsence(pauses !== this.pauses);
        this.openWaitingLink();
      })
      .catch(failure => Logger.failure('BackgroundLock - resume() - err', failure));
  }

  private async backToApp(): Promise<void> {
    const canUnlock = await this.startRouteService.canUnlock();
    if (!this.lockState.isLocked()) {
      void (canUnlock ? this.askForPin() : this.signOff());
    }
  }

  private openWaitingLink(): void {
    const link = this.notificationService.getNotificationOrDeeplinkRoute();
    const isOpen = !this.lockState.isMemberAway() && !this.lockState.isLocked();
    // During a maintenance nobody may be signed in, although no sign-in page stands.
    if (link && isOpen && this.currentUserService.getUser() && this.appService.currentPageIsNotALoginPage()) {
      void this.notificationService.redirectDeeplinkOrNotificationLink(link);
    }
  }

  private async askForPin(): Promise<void> {
    this.lockState.lock();
    await this.navController.navigateRoot('/unlock');
  }

  /**
   * The sign-off waits for the gateway, and the member's screens are locked meanwhile. The terms and the choice of a PIN
   * count as sign-in pages, but the member is signed in there: whoever finds the phone could choose the PIN.
   */
  private async signOff(): Promise<void> {
    if (this.appService.currentPageIsNotALoginPage() || this.currentUserService.getUser()?.accessToken?.data) {
      this.lockState.lock();
      this.mobileDataService.setGlobalSpinner(true);
      await this.mobileUserService.signOffAndGoToSignIn(
        'AppComponent - backToApp() - logOffUserAndRemoveDeviceData() - err',
      );
      this.mobileDataService.setGlobalSpinner(false);
    }
  }
}

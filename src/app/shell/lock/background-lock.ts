import { Injectable, inject } from '@angular/core';
import { NavController, Platform } from '@ionic/angular/standalone';
import { MobileDataService } from '@core/device/mobile-data-service';
import { Logger } from '@core/logging/logger';
import { StorageKey } from '@core/model/app/storage-key';
import { CurrentUserService } from '@core/store/current-user-service';
import { StorageService } from '@core/store/storage-service';
import { LockState } from '@core/store/lock-state';
import { NotificationService } from '../links/notification-service';
import { MobileUserService } from '../session/mobile-user-service';
import { AppService } from '../page/app-service';
import { StartRouteService } from '../page/start-route-service';
import { ThemeService } from '../page/theme-service';
import { isLongBreak } from './is-long-break';

/**
 * What happens when the app comes back from the background.
 *
 * | away              | with a PIN                              | without                                  |
 * | up to 900 seconds | a link that has come is opened          | the same                                 |
 * | longer            | unlock, and then back to the same page  | signed off, also halfway through sign-in |
 *
 * A PIN that could not renew the sign-in, as after one with a password, counts as none.
 * An app that is locked already stays as it is. An open app opens a link as soon as it comes: an iPhone may report it
 * after the return, or without any return if the member has merely pulled the notifications over the app.
 */
@Injectable({ providedIn: 'root' })
export class BackgroundLock {
  private readonly platform = inject(Platform);
  private readonly navController = inject(NavController);
  private readonly appService = inject(AppService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly lockState = inject(LockState);
  private readonly mobileDataService = inject(MobileDataService);
  private readonly startRouteService = inject(StartRouteService);
  private readonly storageService = inject(StorageService);
  private readonly themeService = inject(ThemeService);
  private readonly notificationService = inject(NotificationService);
  private readonly mobileUserService = inject(MobileUserService);

  /** Pauses and returns are dealt with in their order, so that a return never reads the time of the next pause. */
  private queue: Promise<unknown> = Promise.resolve();
  /** On a clock that nobody can set. It may stand still while the phone sleeps, so the stored time counts too. */
  private tickWhenPaused = 0;
  private pauses = 0;

  listen(): void {
    this.platform.pause.subscribe(() => this.pause());
    this.platform.resume.subscribe(() => this.resume());
    this.notificationService.waitingLinks.subscribe(() => this.openWaitingLink());
  }

  private pause(): void {
    this.pauses++;
    this.lockState.setAbsence(true);
    if (!this.lockState.isLocked()) {
      this.saveDateWhenPaused();
    }
  }

  private saveDateWhenPaused(): void {
    const now = Date.now();
    this.tickWhenPaused = performance.now();
    this.inTurn(() => this.storageService.setObject(StorageKey.dateWhenPaused, now));
  }

  private resume(): void {
    void this.themeService.setDarkMode();
    this.notificationService.updatePushNotificationsPreferences();

    const { pauses } = this;
    const ticksAway = performance.now() - this.tickWhenPaused;
    const isLocked = this.lockState.isLocked();
    this.inTurn(async () => {
      if (!isLocked) {
        await this.backToApp(ticksAway);
      }
      // The member may have left again before this return was dealt with.
      this.lockState.setAbsence(pauses !== this.pauses);
      this.openWaitingLink();
    });
  }

  private inTurn(work: () => Promise<unknown>): void {
    this.queue = this.queue.then(work).catch(failure => Logger.failure('BackgroundLock - inTurn() - err', failure));
  }

  private async backToApp(ticksAway: number): Promise<void> {
    const [dateWhenPaused, canUnlock] = await Promise.all([
      this.storageService.getObject<number>(StorageKey.dateWhenPaused),
      this.startRouteService.canUnlock(),
    ]);
    if (!this.lockState.isLocked() && this.isBreakLongerThanExpected(dateWhenPaused, ticksAway)) {
      void (canUnlock ? this.askForPin() : this.signOff());
    }
  }

  /** Without a known time of leaving, the break counts as long. */
  private isBreakLongerThanExpected(dateWhenPaused: number | null, ticksAway: number): boolean {
    const now = Date.now();
    const isLong = !dateWhenPaused || isLongBreak(now - dateWhenPaused) || isLongBreak(ticksAway);
    Logger.log('AppComponent - isBreakLongerThanExpected()', { dateWhenPaused, now, isLong });
    return isLong;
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

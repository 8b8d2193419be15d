import { Injectable, computed, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/standalone';
import { type Observable, type Subscription, finalize } from 'rxjs';
import { ConstantsService } from '@core/config/constants-service';
import { MobileDataService } from '@core/device/mobile-data-service';
import { NativeLauncher } from '@core/device/native-launcher';
import { openExternal } from '@core/device/open-external';
import { Logger } from '@core/logging/logger';
import type { MaintenanceWarning } from '@core/model/warning/maintenance-warning';
import { NoticeAlert } from '@ui/components/notice-alert';
import { ErrorCardsService } from '../modal-pages/error-cards-service';
import { ExpectedReturn } from '../session/expected-return';
import { MobileWarningService } from '../warnings/mobile-warning-service';

/** How maintenance warnings name the sign-in with itsme, which is no page of the app. */
const PAGE_NAME = 'itsMe';

/**
 * Opens the itsme app, from which the member comes back by a link: see `SignInByLink`. No link leads back to a browser,
 * so there the password page opens.
 */
@Injectable({ providedIn: 'root' })
export class ItsmeService {
  private readonly noticeAlert = inject(NoticeAlert);
  private readonly constantsService = inject(ConstantsService);
  private readonly errorCardsService = inject(ErrorCardsService);
  private readonly expectedReturn = inject(ExpectedReturn);
  private readonly mobileDataService = inject(MobileDataService);
  private readonly mobileWarningService = inject(MobileWarningService);
  private readonly nativeLauncher = inject(NativeLauncher);
  private readonly navController = inject(NavController);

  /** True from the return of the member until they are signed in. */
  readonly connectionWithItsMe = signal(false);
  private readonly connectionWithItsMeServices: Subscription[] = [];
  private readonly launch = signal<Promise<void> | undefined>(undefined);
  /** The itsme app can take seconds to open, because the cloud database is first asked for a maintenance. */
  readonly isBusy = computed(() => !!this.launch() || this.connectionWithItsMe());

  /** Opening the app takes a moment. A second tap must not send the member there again: only the last start counts. */
  launchItsMe(): Promise<void> {
    const launch = this.launch() ?? this.launchOnce().finally(() => this.launch.set(undefined));
    this.launch.set(launch);
    return launch;
  }

  private async launchOnce(): Promise<void> {
    if (!this.mobileDataService.checkIfWeAreOnARealDevice()) {
      Logger.log('AppService - launchItsMe() - NOT A REAL DEVICE');
      // Whoever signs in next would be signed off by a step back to this page.
      await this.navController.navigateRoot('/password-login', { replaceUrl: true });
      return;
    }
    const warning = (await this.mobileWarningService.findWarningsOfPage(PAGE_NAME)).at(-1);
    if (warning) {
      await this.showWarning(warning);
      return;
    }
    try {
      await this.openItsmeApp();
    } catch (failure) {
      Logger.failure('AppService - launchItsMe() - err', failure);
      await this.errorCardsService.showGeneralError();
    }
  }

  /** Without the app, the phone's browser shows the same page. */
  async openItsmeApp(): Promise<void> {
    const state = await this.expectedReturn.expectItsme();
    const address = encodeURI(`${this.constantsService.configuration.ITS_ME}&state=${state}`);
    if (!(await this.nativeLauncher.open(address))) {
      openExternal(address, '_blank');
    }
  }

  /** Follows a sign-in that the member can cancel; it then gives nothing. */
  connect<T>(signIn: Observable<T>): Promise<T | undefined> {
    this.connectionWithItsMe.set(true);
    return new Promise<T | undefined>((resolve, reject) => {
      const end = finalize<T>(() => resolve(undefined));
      this.connectionWithItsMeServices.push(signIn.pipe(end).subscribe({ next: resolve, error: reject }));
    }).finally(() => this.connectionWithItsMe.set(false));
  }

  cancelConnectionWithItsMe(): void {
    this.connectionWithItsMeServices.splice(0).forEach(service => service.unsubscribe());
  }

  private showWarning({ customTitle, description }: MaintenanceWarning): Promise<void> {
    return this.noticeAlert.open({
      header: customTitle || 'SHARED.SERVICE-UNAVAILABLE',
      message: description || 'SHARED.ITSME-UNAVAILABLE',
      opensWhileLocked: true,
    });
  }
}

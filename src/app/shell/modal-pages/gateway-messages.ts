import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/standalone';
import { TranslateService } from '@ngx-translate/core';
import { MobileDataService } from '@core/device/mobile-data-service';
import { CommunicationService } from '@core/gateway/communication-service';
import { type GatewayErrorDetail, firstGatewayDetail } from '@core/gateway/gateway-error';
import { InternetConnectionEventsService } from '@core/gateway/internet-connection-events-service';
import { TimeoutEventsService } from '@core/gateway/timeout-events-service';
import { Logger } from '@core/logging/logger';
import { StorageKey } from '@core/model/app/storage-key';
import { belgianNow } from '@core/rules/belgian-time';
import { CurrentUserService } from '@core/store/current-user-service';
import { LockState } from '@core/store/lock-state';
import { StorageService } from '@core/store/storage-service';
import { ErrorCardsService, SILENT_CODES } from './error-cards-service';
import { ErrorsService } from './errors-service';
import { AppService } from '../page/app-service';
import { StartRouteService } from '../page/start-route-service';

const JUST_RENEWED_MS = 60_000;

/**
 * What the member sees when a request fails, whichever screen sent it.
 *
 * | the gateway stages report       | the member sees                                                     |
 * | no answer, or a 500             | a card that offers to try again                                     |
 * | no connection                   | a card that says so, one at a time                                  |
 * | an expired sign-in              | the unlock or sign-in screen, under a card that explains it          |
 * | terms that were never accepted  | the way to the terms                                                |
 * | any other refusal               | its own card                                                        |
 * | a technical code                | the same card without that offer, except for a few codes            |
 */
@Injectable({ providedIn: 'root' })
export class GatewayMessages {
  private readonly appService = inject(AppService);
  private readonly communicationService = inject(CommunicationService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly errorCardsService = inject(ErrorCardsService);
  private readonly errorsService = inject(ErrorsService);
  private readonly internetConnectionEventsService = inject(InternetConnectionEventsService);
  private readonly lockState = inject(LockState);
  private readonly mobileDataService = inject(MobileDataService);
  private readonly navController = inject(NavController);
  private readonly startRouteService = inject(StartRouteService);
  private readonly storageService = inject(StorageService);
  private readonly timeoutEventsService = inject(TimeoutEventsService);
  private readonly translateService = inject(TranslateService);

  listen(): void {
    this.timeoutEventsService.getTimeoutEvent().subscribe(() => {
      this.mobileDataService.setGlobalSpinner(false);
      this.appService.showErrorConnectionModal();
    });
    this.internetConnectionEventsService
      .getTriggerInternetConnectionEvent()
      .subscribe(() => this.errorCardsService.showNoConnection());
    this.listenKnownErrorsFromDatapower();
    this.listenUnknownErrorsFromDatapower();
  }

  /** Sign-in code ignores this refusal: the root screen handles it, and leads the member to the terms. */
  isAboutTerms({ errorMessage }: GatewayErrorDetail): boolean {
    const text = this.translateService.instant('SHARED.AGREEMENT_DATE_NOT_VALID') as string;
    return errorMessage?.toUpperCase() === text.toUpperCase();
  }

  /** Whether this refusal leads the member to another page, so that the one that receives it must not do the same. */
  leadsElsewhere(failure: unknown): boolean {
    const detail = firstGatewayDetail(failure);
    return !!detail && (this.errorsService.isSessionExpiredCode(detail.errorCode) || this.isAboutTerms(detail));
  }

  private listenKnownErrorsFromDatapower(): void {
    // A message left from before is not shown again.
    this.communicationService.resetsetNewGlobalErrorMessage();
    this.communicationService.getGlobalErrorMessageNotifier().subscribe(detail => {
      if (detail) {
        void this.explain(detail);
      }
    });
  }

  private listenUnknownErrorsFromDatapower(): void {
    this.communicationService.getNewTechnicalErrorCodeNotifier().subscribe(code => {
      if (typeof code !== 'number') {
        return;
      }
      if (SILENT_CODES.includes(String(code))) {
        Logger.log(`GatewayMessages - listenUnknownErrorsFromDatapower() - code ${code}`);
      } else {
        this.appService.showErrorConnectionModal();
      }
    });
  }

  private async explain(detail: GatewayErrorDetail): Promise<void> {
    if (this.errorsService.isSessionExpiredCode(detail.errorCode)) {
      await this.leadToSignIn();
    } else if (this.isAboutTerms(detail)) {
      await this.leadToTerms();
      return;
    }
    // A card opened before the page changes would be closed with it.
    await this.appService.openErrorTagsDataModal(this.errorsService.manageNewErrorFromDataPower(detail));
  }

  /** Home leads on to the terms. While the app is locked, only the unlock page may open it. */
  private async leadToTerms(): Promise<void> {
    if (!this.lockState.isLocked()) {
      const hasPinCode = !!(await this.storageService.getKey(StorageKey.pinCode));
      await this.navController.navigateRoot(hasPinCode ? '/home' : '/create-pin-code');
    }
  }

  /** The unlock page navigates by itself, and must not be reopened after it has cleared the PIN. */
  private async leadToSignIn(): Promise<void> {
    if (this.appService.getAddress() === 'unlock') {
      return;
    }
    const renewedAt = this.currentUserService.getUser()?.accessTokenDate?.getTime() ?? 0;
    await this.navController.navigateRoot(await this.startRouteService.findUnlockOrItsMeLoginPage());
    if (belgianNow().getTime() - renewedAt < JUST_RENEWED_MS) {
      // The page that is refused now would be refused again after the PIN, and the member would never get away from it.
      this.appService.savePageOnPause(null);
    }
  }
}

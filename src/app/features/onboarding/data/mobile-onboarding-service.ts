import { Injectable, inject } from '@angular/core';
import { startOfSecond } from 'date-fns';
import { firstValueFrom, takeUntil } from 'rxjs';
import { MobileDataService } from '@core/device/mobile-data-service';
import { Logger } from '@core/logging/logger';
import { CommunicationChannel } from '@core/model/member/communication-channel';
import { CurrentUserService } from '@core/store/current-user-service';
import { MemberState } from '@core/store/member-state';
import { NotificationService } from '@shell/links/notification-service';
import { ErrorCardsService } from '@shell/modal-pages/error-cards-service';
import { KeloAccountService } from '@shell/session/kelo-account-service';
import { AppService } from '@shell/page/app-service';
import type { BasePage } from '@shell/page/base-page';
import { PreferencesService } from '@features/personal-data/data/preferences-service';

/** Since this version Android asks the member before an app may notify them. */
const FIRST_ANDROID_THAT_ASKS = 13;

/**
 * Knows whether the member has finished the onboarding, and leads from the `page` on screen to its next question. The
 * questions before it stay underneath, so that the member can go back through them.
 */
@Injectable({ providedIn: 'root' })
export class MobileOnboardingService {
  private readonly appService = inject(AppService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly errorCardsService = inject(ErrorCardsService);
  private readonly keloAccountService = inject(KeloAccountService);
  private readonly memberState = inject(MemberState);
  private readonly mobileDataService = inject(MobileDataService);
  private readonly notificationService = inject(NotificationService);
  private readonly preferencesService = inject(PreferencesService);

  /** Once this is true, the gateway is not asked again until the next sign-in. */
  private readonly isOnBoardingDoneDuringThisSession = this.memberState.inMemory<boolean>();
  /** On a phone that can store no answer, home would ask the same question for ever. */
  readonly isAnalyticsAnswered = this.memberState.inMemory<boolean>();

  /** A failed request counts as done for this call, so that it does not send a regular user through the onboarding. */
  async getOnBoarding(): Promise<boolean> {
    if (this.isOnBoardingDoneDuringThisSession.get()) {
      return true;
    }
    try {
      const answer = await firstValueFrom(
        this.keloAccountService.getOnboarding(this.niss).pipe(takeUntil(this.memberState.sessionEnd)),
      );
      if (answer?.onboardingDate) {
        this.isOnBoardingDoneDuringThisSession.set(true);
      }
      return !!this.isOnBoardingDoneDuringThisSession.get();
    } catch (failure) {
      await this.untilExplained('MobileOnboardingService - getOnBoarding()', failure);
      return true;
    }
  }

  async setOnBoarding(): Promise<void> {
    this.isOnBoardingDoneDuringThisSession.set(true);
    const onboardingDate = startOfSecond(Date.now()).toISOString();
    await firstValueFrom(this.keloAccountService.patchOnboarding(this.niss, { onboardingDate }));
  }

  /** The choice between paper and digital mail, which a member with digital mail has made already. */
  async goToLegalDocumentsIfNecessary(page: BasePage, caller: string): Promise<void> {
    if (await this.hasDigitalMail(caller)) {
      await this.goToActivateNotificationIfNecessary(page);
    } else {
      await page.navigateForward('/onboarding/legal-documents');
    }
  }

  /** The last question, or straight home on a phone that needs no permission to notify. */
  async goToActivateNotificationIfNecessary(page: BasePage): Promise<void> {
    if (await this.mayNotifyWithoutAsking('MobileOnboardingService - goToActivateNotificationIfNecessary()')) {
      this.notificationService.updatePushNotificationsPreferences();
      await this.finish(page);
    } else {
      await page.navigateForward('/onboarding/activate-notifications');
    }
  }

  /** The member stays on the last question when the gateway has not taken note, and may try again. */
  async finish(page: BasePage): Promise<void> {
    try {
      await this.setOnBoarding();
    } catch (failure) {
      Logger.failure('MobileOnboardingService - finish() - err', failure);
      await page.showFailure(failure);
      return;
    }
    await page.navigateRoot('/home');
  }

  /** A phone whose version cannot be read is treated as a recent one, which has to ask. */
  async mayNotifyWithoutAsking(caller: string): Promise<boolean> {
    try {
      const version = await this.appService.getMajorVersionNumber();
      return this.mobileDataService.platformIsAndroid() && version < FIRST_ANDROID_THAT_ASKS;
    } catch (failure) {
      Logger.failure(`${caller} - error`, failure);
      return false;
    }
  }

  private async hasDigitalMail(caller: string): Promise<boolean> {
    try {
      const preference = await firstValueFrom(this.preferencesService.getDigitalPreference(this.niss));
      return preference?.status === CommunicationChannel.DIGITAL;
    } catch (failure) {
      await this.untilExplained(caller, failure);
      return false;
    }
  }

  /** The caller goes on to another page, which would close the card about this failure before it is read. */
  private async untilExplained(caller: string, failure: unknown): Promise<void> {
    Logger.failure(`${caller} - err`, failure);
    await this.errorCardsService.untilClosed();
  }

  private get niss(): string {
    return this.currentUserService.getUser()?.userId ?? '';
  }
}

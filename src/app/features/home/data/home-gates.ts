import { Injectable, inject } from '@angular/core';
import { MobileDataService } from '@core/device/mobile-data-service';
import { Logger } from '@core/logging/logger';
import { StorageKey } from '@core/model/app/storage-key';
import { CurrentUserService } from '@core/store/current-user-service';
import { StorageService } from '@core/store/storage-service';
import { MobileUserService } from '@shell/session/mobile-user-service';
import { MobileOnboardingService } from '@features/onboarding/data/mobile-onboarding-service';

/**
 * The checks that a member must pass before seeing the home page. The first one that fails decides.
 *
 * | the member                                     | goes to                              |
 * | has not accepted the terms                     | the terms                            |
 * | is nobody: there is no session                 | the sign-in, with the device emptied |
 * | is here for the first time                     | the first questions                  |
 * | was never asked about analytics, on this phone | that question                        |
 */
@Injectable({ providedIn: 'root' })
export class HomeGates {
  private readonly currentUserService = inject(CurrentUserService);
  private readonly mobileDataService = inject(MobileDataService);
  private readonly mobileOnboardingService = inject(MobileOnboardingService);
  private readonly mobileUserService = inject(MobileUserService);
  private readonly storageService = inject(StorageService);

  /** The first two checks need no request. Once they pass, the home page may start loading this member's data. */
  isMemberKnown(): boolean {
    const user = this.currentUserService.getUser();
    return !!user?.userId && this.currentUserService.hasAcceptedCGU(user.agreementDate);
  }

  /** The route of the page that the member must visit first, or undefined when all checks pass. */
  async findClosed(): Promise<string | undefined> {
    const user = this.currentUserService.getUser();
    if (user && !this.currentUserService.hasAcceptedCGU(user.agreementDate)) {
      return '/terms-and-conditions';
    }
    if (!user?.userId) {
      await this.signOff();
      return '/its-me-login';
    }
    if (!(await this.mobileOnboardingService.getOnBoarding())) {
      return '/onboarding/welcome';
    }
    if (
      this.mobileDataService.checkIfWeAreOnARealDevice() &&
      !this.mobileOnboardingService.isAnalyticsAnswered.get() &&
      !(await this.storageService.getKey(StorageKey.analytics))
    ) {
      return '/onboarding/analytics';
    }
    return undefined;
  }

  private async signOff(): Promise<void> {
    Logger.log(
      "HomePage - initHomePage() - Redirection vers la ItsMeLoginPage car pas d'utilisateur dans le currentUserService",
    );
    await this.mobileUserService.signOff('HomePage - initHomePage() - logOffUserAndRemoveDeviceData() - err');
  }
}

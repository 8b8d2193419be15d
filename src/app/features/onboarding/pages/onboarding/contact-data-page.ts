import { Directive, inject } from '@angular/core';
import { CurrentUserService } from '@core/store/current-user-service';
import { injectTracker } from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import type { PersonalDataModifyData } from '@ui/templates/personal-data-modify/personal-data-modify-data';
import { MobilePersonalDataService } from '@features/personal-data/data/mobile-personal-data-service';
import { MobileOnboardingService } from '../../data/mobile-onboarding-service';
import { ONBOARDING_TOOL } from '../../data/onboarding-tool';

/** A screen on which the signed-in member completes or corrects how the fund reaches or pays them. */
@Directive()
export abstract class ContactDataPage extends BasePage {
  protected readonly currentUserService = inject(CurrentUserService);
  protected readonly mobileOnboardingService = inject(MobileOnboardingService);
  protected readonly mobilePersonalDataService = inject(MobilePersonalDataService);
  protected readonly track = injectTracker(ONBOARDING_TOOL);

  /** The template writes what the member types into this record. */
  protected personalDataModifyData?: PersonalDataModifyData;

  protected header(rightBtnText?: string): NavBarDetailsData {
    return { hasToManagedCloseModalInsteadOfBack: true, shouldUpperLeftButtonBeAnArrow: true, rightBtnText };
  }

  protected setIsLoading(isLoading: boolean): void {
    this.mobilePersonalDataService.changeServiceIsLoading(this.personalDataModifyData, isLoading);
  }

  protected showError(errorMessage: string, isOptional = false): void {
    this.mobilePersonalDataService.showErrorMessage(this.personalDataModifyData, errorMessage, isOptional);
  }

  /** The skip button stays enabled even while a field is invalid. */
  protected allowToSkip(): void {
    this.personalDataModifyData!.navBarDetailsData!.rightBtnIsDisabled = false;
  }
}

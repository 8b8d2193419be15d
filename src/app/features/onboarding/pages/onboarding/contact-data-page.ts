import { Directive, inject } from '@angular/core';
import { injectTracker } from '@shell/analytics/gtm-tracker';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import { PersonalDataFormPage } from '@features/personal-data/data/personal-data-form-page';
import { MobileOnboardingService } from '../../data/mobile-onboarding-service';
import { ONBOARDING_TOOL } from '../../data/onboarding-tool';

/** A screen on which the signed-in member completes or corrects how the fund reaches or pays them. */
@Directive()
export abstract class ContactDataPage extends PersonalDataFormPage {
  protected readonly mobileOnboardingService = inject(MobileOnboardingService);
  protected readonly track = injectTracker(ONBOARDING_TOOL);

  protected header(rightBtnText?: string): NavBarDetailsData {
    return { hasToManagedCloseModalInsteadOfBack: true, shouldUpperLeftButtonBeAnArrow: true, rightBtnText };
  }

  /** The skip button stays enabled even while a field is invalid. */
  protected allowToSkip(): void {
    this.personalDataModifyData!.navBarDetailsData!.rightBtnIsDisabled = false;
  }
}

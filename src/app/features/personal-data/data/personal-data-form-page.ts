import { Directive, inject } from '@angular/core';
import { CurrentUserService } from '@core/store/current-user-service';
import { BasePage } from '@shell/page/base-page';
import type { PersonalDataModifyData } from '@ui/templates/personal-data-modify/personal-data-modify-data';
import { MobilePersonalDataService } from './mobile-personal-data-service';

/** The base of the screens, here and in the onboarding, on which a member types contact or bank data. */
@Directive()
export abstract class PersonalDataFormPage extends BasePage {
  protected readonly currentUserService = inject(CurrentUserService);
  protected readonly mobilePersonalDataService = inject(MobilePersonalDataService);

  /** The template writes what the member types into this record. */
  protected personalDataModifyData?: PersonalDataModifyData;

  protected setIsLoading(isLoading: boolean): void {
    this.mobilePersonalDataService.changeServiceIsLoading(this.personalDataModifyData, isLoading);
  }

  protected showError(errorMessage: string, isOptional = false): void {
    this.mobilePersonalDataService.showErrorMessage(this.personalDataModifyData, errorMessage, isOptional);
  }
}

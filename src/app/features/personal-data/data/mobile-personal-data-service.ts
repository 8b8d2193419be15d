import { Injectable } from '@angular/core';
import type { PersonalDataModifyData } from '@ui/templates/personal-data-modify/personal-data-modify-data';
import type { ValidationData } from '@ui/templates/validation/validation-data';

/** Updates the loading and error state in the record of a screen on which a member edits one or two fields. */
@Injectable({ providedIn: 'root' })
export class MobilePersonalDataService {
  changeServiceIsLoading<T extends PersonalDataModifyData | undefined>(data: T, isLoading: boolean): T {
    [data, data?.navBarDetailsData, data?.optional].forEach(part => part && (part.serviceIsLoading = isLoading));
    return data;
  }

  /** Nothing can be sent while a field is in error. */
  checkSubmitButton<T extends PersonalDataModifyData | undefined>(data: T): T {
    if (data) {
      data.submitIsDisabled = this.checkIfErrorsArePresent(data);
      if (data.navBarDetailsData) {
        data.navBarDetailsData.rightBtnIsDisabled = data.submitIsDisabled;
      }
    }
    return data;
  }

  showErrorMessage<T extends PersonalDataModifyData | undefined>(data: T, errorMessage: string, isOptional = false): T {
    const field = (isOptional && data?.optional) || data;
    if (field) {
      Object.assign(field, { error: true, errorMessage });
    }
    return data;
  }

  /** For two saves that each show their own failure: fails unless both have succeeded. */
  requireNoError(data: PersonalDataModifyData | undefined): void {
    if (this.checkIfErrorsArePresent(data)) {
      throw new Error('A value was not saved');
    }
  }

  /** Says the same to a member who no longer sees the form. */
  buildRefusal(data: PersonalDataModifyData): ValidationData {
    return {
      pictogram: './assets/icons/icon_error_primary.svg',
      title: data.navBarDetailsData?.title ?? data.title,
      text: [data, data.optional].find(field => field?.error)?.errorMessage,
      primaryBottomBtnContent: 'SHARED.UNDERSTOOD',
    };
  }

  checkIfErrorsArePresent(data: PersonalDataModifyData | undefined): boolean {
    return !!data?.error || !!data?.optional?.error;
  }
}

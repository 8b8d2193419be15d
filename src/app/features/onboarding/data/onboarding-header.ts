import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import type { PersonalDataModifyData } from '@ui/templates/personal-data-modify/personal-data-modify-data';

export function onboardingHeader(rightBtnText?: string): NavBarDetailsData {
  return { hasToManagedCloseModalInsteadOfBack: true, shouldUpperLeftButtonBeAnArrow: true, rightBtnText };
}

/** The check of a field disables the header's button, but skipping stays possible while a field is invalid. */
export function allowToSkip(form: PersonalDataModifyData): void {
  form.navBarDetailsData!.rightBtnIsDisabled = false;
}

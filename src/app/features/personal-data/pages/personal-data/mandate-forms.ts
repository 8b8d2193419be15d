/*
 * Prepares the e-forms context for a mandate's thematic, makes the signed-in user the selected
 * member and navigates to the forms list.
 */
import { inject } from '@angular/core';
import type { NavigationExtras } from '@angular/router';
import { CurrentUserService } from '@core/store/current-user-service';
import type { BasePage } from '@shell/page/base-page';
import { MobileEFormsService } from '@features/eforms/data/mobile-e-forms-service';
import type { MandateType } from '../../data/bank-mandates';

/** Gives a function that opens the e-forms which create or change a mandate, always for the signed-in user. */
export function injectMandateForms(page: BasePage): (type: MandateType, extras?: NavigationExtras) => void {
  // Both inject calls run when injectMandateForms is called, so call it in an injection context
  // such as a field initializer. The returned function can run later, from a tap.
  const currentUserService = inject(CurrentUserService);
  const mobileFormsService = inject(MobileEFormsService);
  return ({ thematic }, extras) => {
    // A late call from a page already left must not change the selected member or navigate.
    if (!page.isOnScreen) {
      return;
    }
    mobileFormsService.setEFormsContext({
      thematic,
      eFormsListRoute: '/e-forms/forms-list',
      title: 'BANK-ACCOUNTS.MANDATES.EFORMS.TITLE-THEMATIC',
      autoSelect: true,
      eFormsPageBackNavigation: '/personal-data/bank-accounts-details',
      useLiteView: true,
    });
    // Stays in effect after the forms close, since nothing here restores the earlier selection.
    currentUserService.setSelectedMember(currentUserService.getUser());
    void page.navigateForward(mobileFormsService.getEFormsListRoute(), extras);
  };
}

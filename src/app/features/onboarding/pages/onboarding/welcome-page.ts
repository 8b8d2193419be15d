/*
 * Shows what the app offers and gives two ways out: on to the analytics question, or signing off.
 * Going on only tracks the step and navigates, while signing off runs through `submit` because it
 * has to wait for a service. The loading state of the sign-off is written into the navigation
 * bar's record, which is nested in the texts bound to the template.
 */
import { Component, inject } from '@angular/core';
import { GtmToolStepName, injectTracker } from '@shell/analytics/gtm-tracker';
import { MobileUserService } from '@shell/session/mobile-user-service';
import { BasePage } from '@shell/page/base-page';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import { InfoPictoTemplateComponent } from '@ui/templates/info-picto/info-picto-template-component';
import type { InfoPictoTextData } from '@ui/templates/info-picto/info-picto-text-data';
import { ONBOARDING_TOOL } from '../../data/onboarding-tool';

/** The first page of the onboarding, which presents what the app offers. */
@Component({
  selector: 'app-welcome',
  imports: [InfoPictoTemplateComponent],
  template: `
    <app-info-picto-template
      [infoPictoTextData]="infoPictoTextData"
      (primaryBottomBtnClickedEvent)="primaryBottomBtnClicked()"
      (rightBtnClickedEvent)="disconnect()"
    />
  `,
})
export class WelcomePage extends BasePage {
  private readonly mobileUserService = inject(MobileUserService);
  private readonly track = injectTracker(ONBOARDING_TOOL);

  /**
   * Kept as a field of its own so that `disconnect` can change it later. It must come before
   * `infoPictoTextData`, which holds this same object and not a copy; with a copy, the loading
   * state would not reach the template.
   */
  private readonly navBarDetailsData: NavBarDetailsData = {
    hideBackButtons: true,
    rightBtnText: 'SHARED.DISCONNECTION',
  };
  protected readonly infoPictoTextData: InfoPictoTextData = {
    navBarDetailsData: this.navBarDetailsData,
    pictogram: './assets/icons/icon_velora_logo_onboarding.svg',
    title: 'ONBOARDING.WELCOME.TITLE',
    contacts: [
      { pictogram: './assets/icons/icon_remboursements_accent.svg', text: 'ONBOARDING.WELCOME.FIRST-TEXT' },
      { pictogram: './assets/icons/icon_hurt_accent.svg', text: 'ONBOARDING.WELCOME.SECOND-TEXT' },
      { pictogram: './assets/icons/icon_couverture_accent.svg', text: 'ONBOARDING.WELCOME.THIRD-TEXT' },
    ],
    primaryBottomBtnContent: 'SHARED.NEXT',
  };

  constructor() {
    super('onboarding/welcome');
  }

  /**
   * The event carries no validation, unlike those of the question pages, because nothing is
   * answered here.
   */
  protected primaryBottomBtnClicked(): void {
    this.track({ ToolStepName: GtmToolStepName.WELCOME });
    void this.navigateForward('/onboarding/analytics');
  }

  /**
   * One label is used for both the service call and the submit. No `next` is passed, so the page
   * itself does nothing more after a success.
   */
  protected disconnect(): void {
    const label = 'WelcomePage - disconnect() - err';
    this.submit(() => this.mobileUserService.signOffAndGoToSignIn(label), {
      label,
      setLoading: isLoading => (this.navBarDetailsData.serviceIsLoading = isLoading),
    });
  }
}

import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/standalone';
import { finalize } from 'rxjs';
import { GtmToolStepName } from '@shell/analytics/gtm-tool-step-name';
import { MobileAnalyticsService } from '@shell/analytics/mobile-analytics-service';
import { MobileUserService } from '@shell/session/mobile-user-service';
import { BasePage } from '@shell/page/base-page';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import { InfoPictoTemplateComponent } from '@ui/templates/info-picto/info-picto-template-component';
import type { InfoPictoTextData } from '@ui/templates/info-picto/info-picto-text-data';
import { onboardingEvent } from '../../data/onboarding-event';

/** What a member finds in the app, before its few questions. */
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
  private readonly mobileAnalyticsService = inject(MobileAnalyticsService);
  private readonly mobileUserService = inject(MobileUserService);
  private readonly navController = inject(NavController);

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

  protected primaryBottomBtnClicked(): void {
    this.mobileAnalyticsService.sendEvent(onboardingEvent({ ToolStepName: GtmToolStepName.WELCOME }));
    void this.navController.navigateForward('/onboarding/analytics');
  }

  protected disconnect(): void {
    this.navBarDetailsData.serviceIsLoading = true;
    this.mobileUserService
      .logOffUserAndRemoveDeviceData()
      .pipe(
        finalize(() => {
          this.navBarDetailsData.serviceIsLoading = false;
          void this.navController.navigateRoot('/its-me-login');
        }),
      )
      .subscribe();
  }
}

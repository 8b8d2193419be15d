import { Component, inject } from '@angular/core';
import { environment } from '@core/config/environment';
import { openExternal } from '@core/device/open-external';
import { StorageKey } from '@core/model/app/storage-key';
import { CurrentUserService } from '@core/store/current-user-service';
import { StorageService } from '@core/store/storage-service';
import { MobileAnalyticsService } from '@shell/analytics/mobile-analytics-service';
import { BasePage } from '@shell/page/base-page';
import { InfoPictoTemplateComponent } from '@ui/templates/info-picto/info-picto-template-component';
import type { InfoPictoTextData } from '@ui/templates/info-picto/info-picto-text-data';
import { MobileOnboardingService } from '../../data/mobile-onboarding-service';
import { onboardingHeader } from '../../data/onboarding-header';

const AGREED = 'SEND_ANALYTICS';
const REFUSED = 'NO_ANALYTICS';

/** Whether the app may record how it is used. Asked again after each sign-off, which forgets the answer. */
@Component({
  selector: 'app-analytics',
  imports: [InfoPictoTemplateComponent],
  template: `
    <app-info-picto-template
      [infoPictoTextData]="infoPictoTextData"
      (secondaryBottomBtnClickedEvent)="hasAgreeToSendAnalytics(true)"
      (secondaryBisBottomBtnClickedEvent)="hasAgreeToSendAnalytics(false)"
      (linkTappedEvent)="linkTapped()"
    />
  `,
})
export class AnalyticsPage extends BasePage {
  private readonly analyticsService = inject(MobileAnalyticsService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly mobileOnboardingService = inject(MobileOnboardingService);
  private readonly storageService = inject(StorageService);

  protected readonly infoPictoTextData: InfoPictoTextData = {
    navBarDetailsData: onboardingHeader(),
    pictogram: './assets/icons/icon_cadenas_accent.svg',
    title: 'ANALYTICS.TITLE',
    subtitle: 'ANALYTICS.DESCRIPTION',
    biggerDescription: 'ANALYTICS.SMALL-DESCRIPTION',
    link: 'ANALYTICS.PRIVATE-LIFE-POLITIC',
    smallInformationBottom: 'ANALYTICS.SMALL-INFORMATION',
    secondaryBisBottomBtnContent: 'ANALYTICS.NOT-TO-PARTICIPATE',
    secondaryBottomBtnContent: 'ANALYTICS.PARTICIPATE',
  };

  constructor() {
    super('onboarding/analytics');
  }

  protected hasAgreeToSendAnalytics(hasAgreed: boolean): void {
    this.submit(() => this.redirectToRightPage(this.keep(hasAgreed)), {
      label: 'AnalyticsPage - hasAgreeToSendAnalytics() - err',
      setLoading: isLoading => (this.infoPictoTextData.isLoading = isLoading),
    });
  }

  protected linkTapped(): void {
    openExternal(`${environment.webSiteUrl}fr/mentions-legales`);
  }

  private async keep(hasAgreed: boolean): Promise<void> {
    this.mobileOnboardingService.isAnalyticsAnswered.set(true);
    if (!hasAgreed) {
      this.analyticsService.refuseToSendAnalytics();
    }
    await this.storageService.setKey(StorageKey.analytics, hasAgreed ? AGREED : REFUSED);
    // The value is read back: a consent that could not be stored, or that a sign-off has just removed, does not count.
    if ((await this.storageService.getKey(StorageKey.analytics)) === AGREED) {
      this.analyticsService.agreeToSendAnalytics(environment.googleTagManagerID);
    }
  }

  private async redirectToRightPage(answerIsKept: Promise<void>): Promise<void> {
    if (!this.currentUserService.getUser()?.email) {
      await this.navigateForward('/onboarding/email');
    } else if (await this.mobileOnboardingService.getOnBoarding()) {
      await answerIsKept; // home asks again as long as it finds none
      await this.navigateRoot('/home');
    } else {
      await this.mobileOnboardingService.goToLegalDocumentsIfNecessary(this, 'AnalyticsPage - redirectToRightPage()');
    }
  }
}

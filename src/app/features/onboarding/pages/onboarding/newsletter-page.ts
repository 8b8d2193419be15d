/*
 * Asks whether marketing messages may be sent to the member, and finishes the onboarding once the
 * answer has gone through. Both buttons call one method, which describes the answer and leaves the
 * tracking, the sending and the loading state to the function from `injectSaveAnswer`. No `error`
 * handler is given, so a failure is shown and the question stays open for another try.
 */
import { Component, inject } from '@angular/core';
import { ContactPreferenceName } from '@core/model/member/contact-preference-name';
import { GtmToolStepName, GtmToolValidation } from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { InfoPictoTemplateComponent } from '@ui/templates/info-picto/info-picto-template-component';
import type { InfoPictoTextData } from '@ui/templates/info-picto/info-picto-text-data';
import { PreferencesService } from '@features/personal-data/data/preferences-service';
import { MobileOnboardingService } from '../../data/mobile-onboarding-service';
import { onboardingHeader } from '../../data/onboarding-header';
import { injectSaveAnswer } from './save-answer';

@Component({
  selector: 'app-newsletter',
  imports: [InfoPictoTemplateComponent],
  template: `
    <app-info-picto-template
      [infoPictoTextData]="infoPictoTextData"
      (primaryBottomBtnClickedEvent)="submitAndClose(true)"
      (tertiaryBottomBtnClickedEvent)="submitAndClose(false)"
    />
  `,
})
export class NewsletterPage extends BasePage {
  private readonly mobileOnboardingService = inject(MobileOnboardingService);
  private readonly preferencesService = inject(PreferencesService);

  protected readonly infoPictoTextData: InfoPictoTextData = {
    navBarDetailsData: onboardingHeader(),
    pictogram: './assets/icons/icon_alert_accent.svg',
    title: 'ONBOARDING.NEWSLETTER.TITLE',
    subtitle: 'ONBOARDING.NEWSLETTER.SUBTITLE',
    description: 'ONBOARDING.NEWSLETTER.DESCRIPTION',
    tertiaryBottomBtnContent: 'ONBOARDING.DO-NOT-RECEIVE',
    primaryBottomBtnContent: 'ONBOARDING.NEWSLETTER.PRIMARY-BTN',
  };
  /**
   * Needs `infoPictoTextData` to be set already, so it stays below it. The helper switches
   * `isLoading` on the same object that the template is bound to.
   */
  private readonly saveAnswer = injectSaveAnswer(this, this.infoPictoTextData);

  constructor() {
    super('onboarding/newsletter');
  }

  /**
   * A no is an answer like a yes: it is tracked and sent as `canBeSent: false`, not skipped.
   */
  protected submitAndClose(canBeSent: boolean): void {
    this.saveAnswer({
      step: GtmToolStepName.NEWSLETTER,
      validation: canBeSent ? GtmToolValidation.YES : GtmToolValidation.NO,
      send: niss => this.preferencesService.patchPreferences(niss, ContactPreferenceName.Marketing, { canBeSent }),
      label: 'NewsletterPage - submitAndClose() - err',
      // Runs after the request and not at the tap, so the onboarding is not finished while the
      // answer is still under way.
      next: () => this.mobileOnboardingService.finish(this),
    });
  }
}

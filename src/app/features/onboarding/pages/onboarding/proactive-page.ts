/*
 * Asks whether proactive messages may be sent to the member, then opens the newsletter question.
 * The answer takes the same path whichever button is tapped: one method builds its description,
 * and the function from `injectSaveAnswer` tracks it, sends it and sets the loading state. As no
 * `error` handler is given, a failure is shown and the member stays here.
 */
import { Component, inject } from '@angular/core';
import { ContactPreferenceName } from '@core/model/member/contact-preference-name';
import { GtmToolStepName, GtmToolValidation } from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { InfoPictoTemplateComponent } from '@ui/templates/info-picto/info-picto-template-component';
import type { InfoPictoTextData } from '@ui/templates/info-picto/info-picto-text-data';
import { PreferencesService } from '@features/personal-data/data/preferences-service';
import { onboardingHeader } from '../../data/onboarding-header';
import { injectSaveAnswer } from './save-answer';

@Component({
  selector: 'app-proactive',
  imports: [InfoPictoTemplateComponent],
  template: `
    <app-info-picto-template
      [infoPictoTextData]="infoPictoTextData"
      (primaryBottomBtnClickedEvent)="submitAndNavigate(true)"
      (tertiaryBottomBtnClickedEvent)="submitAndNavigate(false)"
    />
  `,
})
export class ProactivePage extends BasePage {
  private readonly preferencesService = inject(PreferencesService);

  protected readonly infoPictoTextData: InfoPictoTextData = {
    navBarDetailsData: onboardingHeader(),
    pictogram: './assets/icons/icon_chat_accent.svg',
    title: 'ONBOARDING.PROACTIVE.TITLE',
    subtitle: 'ONBOARDING.PROACTIVE.SUBTITLE',
    description: 'ONBOARDING.PROACTIVE.DESCRIPTION',
    tertiaryBottomBtnContent: 'ONBOARDING.DO-NOT-RECEIVE',
    primaryBottomBtnContent: 'ONBOARDING.PROACTIVE.PRIMARY-BTN',
  };
  /**
   * Reads `infoPictoTextData` while the fields are being initialised, so moving it above that
   * field would pass undefined to the helper.
   */
  private readonly saveAnswer = injectSaveAnswer(this, this.infoPictoTextData);

  constructor() {
    super('onboarding/proactive');
  }

  /**
   * The tertiary button gives false, which is tracked as NO and still patched, so a refusal is
   * recorded too.
   */
  protected submitAndNavigate(canBeSent: boolean): void {
    this.saveAnswer({
      step: GtmToolStepName.ADVICE,
      validation: canBeSent ? GtmToolValidation.YES : GtmToolValidation.NO,
      send: niss => this.preferencesService.patchPreferences(niss, ContactPreferenceName.Proactif, { canBeSent }),
      label: 'ProactivePage - submitAndNavigate() - err',
      // The promise of the navigation is returned, not dropped, so that the caller of `next` can
      // wait for it.
      next: () => this.navigateForward('/onboarding/newsletter'),
    });
  }
}

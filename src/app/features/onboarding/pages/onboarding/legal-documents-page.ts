/*
 * Saves the member's choice between digital and paper mail and moves the onboarding on. Both
 * buttons end in one method, with true from the primary button and false from the tertiary one.
 * That method describes the answer to the function from `injectSaveAnswer`, which does the
 * tracking, the sending and the loading state. Success and failure lead to the same next step, a
 * failure after its message.
 */
import { Component, inject } from '@angular/core';
import { CommunicationChannel } from '@core/model/member/communication-channel';
import { GtmToolStepName, GtmToolValidation } from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { InfoPictoTemplateComponent } from '@ui/templates/info-picto/info-picto-template-component';
import type { InfoPictoTextData } from '@ui/templates/info-picto/info-picto-text-data';
import { PreferencesService } from '@features/personal-data/data/preferences-service';
import { MobileOnboardingService } from '../../data/mobile-onboarding-service';
import { onboardingHeader } from '../../data/onboarding-header';
import { injectSaveAnswer } from './save-answer';

/** Asks for digital or paper mail. The member goes on even if saving fails, since the settings offer the same choice. */
@Component({
  selector: 'app-legal-documents',
  imports: [InfoPictoTemplateComponent],
  template: `
    <app-info-picto-template
      [infoPictoTextData]="infoPictoTextData"
      (primaryBottomBtnClickedEvent)="submitAndNavigate(true)"
      (tertiaryBottomBtnClickedEvent)="submitAndNavigate(false)"
    />
  `,
})
export class LegalDocumentsPage extends BasePage {
  private readonly mobileOnboardingService = inject(MobileOnboardingService);
  private readonly preferencesService = inject(PreferencesService);

  protected readonly infoPictoTextData: InfoPictoTextData = {
    navBarDetailsData: onboardingHeader(),
    pictogram: './assets/icons/icon_document_accent.svg',
    title: 'ONBOARDING.LEGAL-DOCUMENTS.TITLE',
    subtitle: 'ONBOARDING.LEGAL-DOCUMENTS.SUBTITLE',
    description: 'ONBOARDING.LEGAL-DOCUMENTS.DESCRIPTION',
    tertiaryBottomBtnContent: 'ONBOARDING.LEGAL-DOCUMENTS.SECONDARY-BTN',
    primaryBottomBtnContent: 'ONBOARDING.LEGAL-DOCUMENTS.PRIMARY-BTN',
  };
  /**
   * Must stay below `infoPictoTextData`. Fields are initialised from top to bottom, and the helper
   * keeps this very object to set `isLoading` on it, so from higher up it would receive undefined.
   */
  private readonly saveAnswer = injectSaveAnswer(this, this.infoPictoTextData);

  constructor() {
    super('onboarding/legal-documents');
  }

  protected submitAndNavigate(isDigital: boolean): void {
    const status = isDigital ? CommunicationChannel.DIGITAL : CommunicationChannel.PAPER;
    const goToNextPage = () => this.mobileOnboardingService.goToActivateNotificationIfNecessary(this);
    this.saveAnswer({
      step: GtmToolStepName.LEGAL_DOCUMENTS,
      validation: isDigital ? GtmToolValidation.DIGITAL : GtmToolValidation.POSTE,
      // `niss` is handed in by the helper, which reads the current user when the answer is sent
      // and gives an empty string if there is none.
      send: niss => this.preferencesService.patchDigitalPreference(niss, { status }),
      label: 'LegalDocumentsPage - submitAndNavigate() - err',
      next: goToNextPage,
      // Replaces the helper's default, which would show the failure and leave the question open.
      // Navigation waits for the promise of `showFailure` to resolve.
      error: failure => this.showFailure(failure).then(goToNextPage),
    });
  }
}

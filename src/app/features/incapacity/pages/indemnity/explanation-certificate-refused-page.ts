/*
 * Explains why a medical certificate was refused and offers the way to put it right. On init the
 * file is read with the user's id and the certificate id kept by the indemnity service, and its
 * refusal reason is turned into the text of the page. If the file has no such reason, the member
 * is taken to the contact page instead. The tertiary button either goes to contact directly or
 * first opens a modal with the requirements, whose answer can lead there too.
 */
import { Component, inject } from '@angular/core';
import { Logger } from '@core/logging/logger';
import { ButtonAction, type ButtonActionData } from '@core/model/app/button-action';
import type { IndemnityDetails } from '@core/model/indemnity/indemnity-details';
import { CurrentUserService } from '@core/store/current-user-service';
import { DialogService } from '@shell/modal-pages/dialog-service';
import { BasePage } from '@shell/page/base-page';
import { InfoPictoTemplateComponent } from '@ui/templates/info-picto/info-picto-template-component';
import type { InfoPictoTextData } from '@ui/templates/info-picto/info-picto-text-data';
import { certificateRequirements, refusedCertificate } from '../../data/certificate-records';
import { IndemnitiesService } from '../../data/indemnities-service';
import { MobileIndemnityService } from '../../data/mobile-indemnity-service';

/**
 * Shared prefix of the log messages and of the load label, so that they can be found together.
 */
const LABEL = 'ExplanationCertificateRefusedPage - initInfoPictoText()';

/** Why the fund refused a medical certificate, and what to do about it. */
@Component({
  selector: 'app-explanation-certificate-refused',
  imports: [InfoPictoTemplateComponent],
  template: `
    <app-info-picto-template
      [infoPictoTextData]="infoPictoText"
      (primaryBottomBtnClickedEvent)="navigateBack()"
      (tertiaryBottomBtnClickedEvent)="tertiaryBtnClicked($event)"
    />
  `,
})
export class ExplanationCertificateRefusedPage extends BasePage {
  private readonly currentUserService = inject(CurrentUserService);
  private readonly dialogService = inject(DialogService);
  private readonly indemnitiesService = inject(IndemnitiesService);
  private readonly mobileIndemnityService = inject(MobileIndemnityService);

  /**
   * Stays undefined until a refusal reason is known, and for good when there is none.
   */
  protected infoPictoText?: InfoPictoTextData;

  constructor() {
    super('indemnity/explanation-certificate-refused');
  }

  override init(): void {
    const niss = this.currentUserService.getUser()?.userId;
    const certificateId = this.mobileIndemnityService.getCertificateId();
    // Both ids are needed for the request. A missing user takes the same way out as a missing
    // certificate id, and logs the same message.
    if (!certificateId || !niss) {
      Logger.error(`${LABEL} - No certificateId`);
      void this.navigateBack();
      return;
    }
    this.loadOrResume(this.indemnitiesService.getIndemnityDetails(niss, certificateId), {
      label: `${LABEL} - err`,
      next: file => this.initInfoPictoText(file),
      // The return to the previous page waits for the failure to have been explained.
      error: failure => this.showFailure(failure).then(() => this.navigateBack()),
    });
  }

  protected async tertiaryBtnClicked(button: ButtonActionData | undefined): Promise<void> {
    // A MODAL button asks for the requirements first, and the modal's answer replaces the button
    // in the check below. With any other action the button is its own answer: a CRM button goes
    // straight to contact, and an undefined one does nothing.
    const answer =
      button?.action === ButtonAction.MODAL
        ? await this.dialogService.openInfoPictoTextModal(certificateRequirements(button.args.citRefusalReason))
        : button;
    // The modal may have been open for a while, so the page checks that it is still on screen
    // before it navigates.
    if (answer?.action === ButtonAction.CRM && this.isOnScreen) {
      await this.mobileIndemnityService.redirectToContactPage();
    }
  }

  private initInfoPictoText(file: IndemnityDetails | undefined): void {
    // An undefined file and a file without a reason are handled alike.
    const reason = file?.citRefusalReason;
    if (reason) {
      this.infoPictoText = refusedCertificate(reason);
    } else {
      Logger.log(`${LABEL} - Indemnity is not refused`);
      // Home has announced a problem, and only the fund can tell which.
      this.whenOnScreen(() => this.mobileIndemnityService.redirectToContactPage('CIT-PROBLEM', { replaceUrl: true }));
    }
  }
}

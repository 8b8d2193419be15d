import { Component, inject } from '@angular/core';
import { MobileDataService } from '@core/device/mobile-data-service';
import { Logger } from '@core/logging/logger';
import { ButtonAction, type ButtonActionData } from '@core/model/app/button-action';
import type { IndemnityDetails } from '@core/model/indemnity/indemnity-details';
import { DialogService } from '@shell/modal-pages/dialog-service';
import { InfoPictoTemplateComponent } from '@ui/templates/info-picto/info-picto-template-component';
import type { InfoPictoTextData } from '@ui/templates/info-picto/info-picto-text-data';
import { certificateRequirements, refusedCertificate } from '../../data/certificate-records';
import { KeptFilePage } from './kept-file-page';

const LABEL = 'ExplanationCertificateRefusedPage - initInfoPictoText()';

/** Why the fund refused a medical certificate, and what to do about it. */
@Component({
  selector: 'app-explanation-certificate-refused',
  imports: [InfoPictoTemplateComponent],
  template: `
    <app-info-picto-template
      [infoPictoTextData]="shown"
      (primaryBottomBtnClickedEvent)="navigateBack()"
      (tertiaryBottomBtnClickedEvent)="tertiaryBtnClicked($event)"
    />
  `,
})
export class ExplanationCertificateRefusedPage extends KeptFilePage<InfoPictoTextData> {
  private readonly dialogService = inject(DialogService);
  private readonly mobileDataService = inject(MobileDataService);

  constructor() {
    super('indemnity/explanation-certificate-refused');
  }

  protected showFile(certificateId: number | null): void {
    const niss = this.currentUserService.getUser()?.userId;
    if (!certificateId || !niss) {
      Logger.error(`${LABEL} - No certificateId`);
      void this.navigateBack();
      return;
    }
    this.load(this.readFile(niss, certificateId), {
      label: `${LABEL} - err`,
      setLoading: isLoading => this.mobileDataService.setGlobalSpinner(isLoading),
      next: file => this.initInfoPictoText(file),
      // The card is not awaited, so that the spinner doesn't stay over it.
      error: failure => void this.showFailure(failure).then(() => this.navigateBack()),
    });
  }

  protected async tertiaryBtnClicked(button: ButtonActionData | undefined): Promise<void> {
    const answer =
      button?.action === ButtonAction.MODAL
        ? await this.dialogService.openInfoPictoTextModal(certificateRequirements(button.args.citRefusalReason))
        : button;
    if (answer?.action === ButtonAction.CRM && this.isOnScreen) {
      await this.mobileIndemnityService.redirectToContactPage();
    }
  }

  private initInfoPictoText(file: IndemnityDetails | undefined): void {
    const reason = file?.citRefusalReason;
    if (reason) {
      this.shown = refusedCertificate(reason);
    } else {
      Logger.log(`${LABEL} - Indemnity is not refused`);
      void this.navigateBack();
    }
  }
}

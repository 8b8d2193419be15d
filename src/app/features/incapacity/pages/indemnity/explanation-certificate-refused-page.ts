import { Component, inject } from '@angular/core';
import { MobileDataService } from '@core/device/mobile-data-service';
import { Logger } from '@core/logging/logger';
import { ButtonAction, type ButtonActionData } from '@core/model/app/button-action';
import type { IndemnityDetails } from '@core/model/indemnity/indemnity-details';
import { CurrentUserService } from '@core/store/current-user-service';
import { DialogService } from '@shell/modal-pages/dialog-service';
import { BasePage } from '@shell/page/base-page';
import { InfoPictoTemplateComponent } from '@ui/templates/info-picto/info-picto-template-component';
import type { InfoPictoTextData } from '@ui/templates/info-picto/info-picto-text-data';
import { certificateRequirements, refusedCertificate } from '../../data/certificate-records';
import { MobileIndemnityService } from '../../data/mobile-indemnity-service';
import { KeptFile } from './kept-file';

const LABEL = 'ExplanationCertificateRefusedPage - initInfoPictoText()';

/** Why the fund refused a medical certificate, and what to do about it. */
@Component({
  selector: 'app-explanation-certificate-refused',
  imports: [InfoPictoTemplateComponent],
  template: `
    <app-info-picto-template
      [infoPictoTextData]="keptFile.shown"
      (primaryBottomBtnClickedEvent)="navigateBack()"
      (tertiaryBottomBtnClickedEvent)="tertiaryBtnClicked($event)"
    />
  `,
})
export class ExplanationCertificateRefusedPage extends BasePage {
  private readonly currentUserService = inject(CurrentUserService);
  private readonly dialogService = inject(DialogService);
  private readonly mobileDataService = inject(MobileDataService);
  private readonly mobileIndemnityService = inject(MobileIndemnityService);

  protected readonly keptFile = new KeptFile<InfoPictoTextData>(this, certificateId => this.showFile(certificateId));

  constructor() {
    super('indemnity/explanation-certificate-refused');
  }

  override init(): void {
    this.keptFile.start();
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

  private showFile(certificateId: number | null): void {
    const niss = this.currentUserService.getUser()?.userId;
    if (!certificateId || !niss) {
      Logger.error(`${LABEL} - No certificateId`);
      void this.navigateBack();
      return;
    }
    this.keptFile.read(niss, certificateId, {
      label: `${LABEL} - err`,
      setLoading: isLoading => this.mobileDataService.setGlobalSpinner(isLoading),
      next: file => this.initInfoPictoText(file),
      // The card is not awaited, so that the spinner doesn't stay over it.
      error: failure => void this.showFailure(failure).then(() => this.navigateBack()),
    });
  }

  private initInfoPictoText(file: IndemnityDetails | undefined): void {
    const reason = file?.citRefusalReason;
    if (reason) {
      this.keptFile.shown = refusedCertificate(reason);
    } else {
      Logger.log(`${LABEL} - Indemnity is not refused`);
      void this.navigateBack();
    }
  }
}

/*
 * Presents static instructions made of translation keys, with the federation's postal address as
 * the one part that depends on the user. The data is built once during construction. From here the
 * member either finishes, which leads back to the declaration, or goes on to the paper form.
 */
import { Component, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { BasePage } from '@shell/page/base-page';
import { InfoPictoTemplateComponent } from '@ui/templates/info-picto/info-picto-template-component';
import type { InfoPictoTextData } from '@ui/templates/info-picto/info-picto-text-data';
import { federationAddressText, requirementCards } from '../../data/certificate-records';

/** What a medical certificate must hold, and where to send it. */
@Component({
  selector: 'app-certificate-medical-is-necessary',
  imports: [InfoPictoTemplateComponent],
  template: `
    <app-info-picto-template
      [infoPictoTextData]="infoPictoText"
      (primaryBottomBtnClickedEvent)="finish()"
      (secondaryBottomBtnClickedEvent)="goToPaperForm()"
    />
  `,
})
export class CertificateMedicalIsNecessaryPage extends BasePage {
  /**
   * `inject` works here because field initializers run in Angular's injection context, and
   * `appService` is ready because the `BasePage` constructor has run by then. Moving this code
   * into a later method would make `inject` throw.
   */
  protected readonly infoPictoText: InfoPictoTextData = {
    navBarDetailsData: { title: 'EXTEND-INCAPACITY.LINK', hasToManagedCloseModalInsteadOfBack: true },
    pictogram: './assets/icons/icon_document_accent.svg',
    title: 'EXTEND-INCAPACITY.TITLE',
    subtitle: 'CERTIFICATE-MEDICAL-IS-NECESSARY.EXPLANATION',
    contacts: [
      ...requirementCards('CERTIFICATE-MEDICAL-IS-NECESSARY.CARD'),
      {
        text: 'SHARED.SEND-US',
        pictogram: './assets/icons/icon_mailbox_accent.svg',
        description: federationAddressText(inject(TranslateService), this.appService.getFederationUserAddress()),
      },
    ],
    secondaryBottomBtnContent: 'CERTIFICATE-MEDICAL-IS-NECESSARY.GET_DOCUMENT_TO_COMPLETE',
    primaryBottomBtnContent: 'SHARED.UNDERSTOOD',
  };

  constructor() {
    super('scan-documents/certificate-medical-is-necessary');
  }

  /**
   * Uses root navigation, unlike `goToPaperForm`, because the instructions end here and the member
   * need not come back to them.
   */
  protected finish(): void {
    void this.navigateRoot('/hospitalization-declaration/in-case-of-illness-or-accident');
  }

  protected goToPaperForm(): void {
    void this.navigateForward('/scan-documents/get-document-to-complete');
  }
}

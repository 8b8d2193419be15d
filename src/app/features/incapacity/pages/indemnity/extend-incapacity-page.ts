/*
 * Asks whether the member has a certificate and sends them on according to the button they tap.
 * The content is fixed, so there is nothing to load and no init. The primary button opens the
 * certificate forms through a service, while the secondary one moves forward to the page that
 * explains why a certificate is necessary.
 */
import { Component, inject } from '@angular/core';
import { BasePage } from '@shell/page/base-page';
import { InfoPictoTemplateComponent } from '@ui/templates/info-picto/info-picto-template-component';
import type { InfoPictoTextData } from '@ui/templates/info-picto/info-picto-text-data';
import { CertificateFormsService } from '../../data/certificate-forms-service';

/** Asks a member who wants to extend an incapacity whether they have a certificate. */
@Component({
  selector: 'app-extend-incapacity',
  imports: [InfoPictoTemplateComponent],
  template: `
    <app-info-picto-template
      [infoPictoTextData]="infoPictoText"
      (primaryBottomBtnClickedEvent)="sendCertificate()"
      (secondaryBottomBtnClickedEvent)="explainCertificate()"
    />
  `,
})
export class ExtendIncapacityPage extends BasePage {
  private readonly certificateFormsService = inject(CertificateFormsService);

  /**
   * Neither contact entry has a button of its own, so the two bottom buttons are the only ones the
   * template binds. An entry that gains a button also needs a handler for its click event.
   */
  protected readonly infoPictoText: InfoPictoTextData = {
    navBarDetailsData: { hasToManagedCloseModalInsteadOfBack: true },
    pictogram: './assets/icons/icon_document_accent.svg',
    title: 'GUARANTEED-SALARY-INFO.EXTEND-INCAPACITY',
    contacts: [{ text: 'EXTEND-INCAPACITY.TITLE' }, { text: 'EXTEND-INCAPACITY.FIRST-EXPLANATION-TEXT' }],
    contactsStyle: 'centered',
    primaryBottomBtnContent: 'EXTEND-INCAPACITY.BUTTON',
    secondaryBottomBtnContent: 'EXTEND-INCAPACITY.LINK',
  };

  constructor() {
    super('indemnity/extend-incapacity');
  }

  protected sendCertificate(): void {
    // The forms service does the navigation and receives the details route as its argument, so a
    // change to that route must be repeated here.
    void this.certificateFormsService.openCertificateForms('/indemnity/details');
  }

  protected explainCertificate(): void {
    void this.navigateForward('/scan-documents/certificate-medical-is-necessary');
  }
}

/*
 * Offers two ways on from a static question: sending a certificate through the forms that
 * `CertificateFormsService` opens, or reading what a certificate must contain. The page keeps no
 * answer and reads no data; its one side effect besides navigation is the tracking event sent at
 * each entry.
 */
import { Component, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/standalone';
import {
  GtmToolCategory,
  GtmToolFunctionality,
  GtmToolName,
  GtmToolStep,
  GtmToolStepName,
  injectTracker,
} from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { InfoPictoTemplateComponent } from '@ui/templates/info-picto/info-picto-template-component';
import type { InfoPictoTextData } from '@ui/templates/info-picto/info-picto-text-data';
import { CertificateFormsService } from '../../data/certificate-forms-service';

/** Asks a member who declares an incapacity whether they have a certificate. */
@Component({
  selector: 'app-medical-consultation',
  imports: [InfoPictoTemplateComponent],
  template: `
    <app-info-picto-template
      [infoPictoTextData]="infoPictoText"
      (primaryBottomBtnClickedEvent)="sendCertificate()"
      (secondaryBottomBtnClickedEvent)="explainCertificate()"
    />
  `,
})
export class MedicalConsultationPage extends BasePage implements ViewWillEnter {
  private readonly certificateFormsService = inject(CertificateFormsService);
  /**
   * Shared by the events of this page; the step and its name are added at entry.
   */
  private readonly track = injectTracker({
    ToolName: GtmToolName.DECLARATION,
    ToolFunctionality: GtmToolFunctionality.DECLARATION_INCAPACITY,
    ToolCategory: GtmToolCategory.DECLARE,
  });

  /**
   * The two buttons mirror the two handlers: the primary one sends a certificate, the secondary
   * one explains it. Swapping the texts here without swapping the handlers in the template would
   * send members the wrong way.
   */
  protected readonly infoPictoText: InfoPictoTextData = {
    navBarDetailsData: { title: 'MEDICAL-CONSULTATION.HEADER', hasToManagedCloseModalInsteadOfBack: true },
    pictogram: './assets/icons/icon_document_accent.svg',
    title: 'MEDICAL-CONSULTATION.GOT-MEDICAL-CERTIFICATE',
    contacts: [
      {
        pictogram: './assets/icons/icon_mobile_accent.svg',
        text: 'MEDICAL-CONSULTATION.GOT-CERTIFICAT.NEED-A-CERTIFICATE',
        description: 'MEDICAL-CONSULTATION.GOT-CERTIFICAT.NEED-A-CERTIFICATE-EXPLANATION',
      },
      {
        pictogram: './assets/icons/icon_mobile_accent.svg',
        text: 'MEDICAL-CONSULTATION.GOT-CERTIFICAT.WE-ACCEPT-CERTIFICATE',
      },
    ],
    secondaryBottomBtnContent: 'EXTEND-INCAPACITY.LINK',
    primaryBottomBtnContent: 'EXTEND-INCAPACITY.BUTTON',
  };

  constructor() {
    super('scan-documents/medical-consultation');
  }

  /**
   * Ionic calls this at every entry, also when the member comes back to a page that is still
   * alive. Tracking in the constructor would miss those returns.
   */
  ionViewWillEnter(): void {
    this.track({ ToolStep: GtmToolStep.TWO, ToolStepName: GtmToolStepName.MEDICAL_CONSULT });
  }

  /**
   * The path handed over is the declaration page, the same one where the explanation page ends.
   */
  protected sendCertificate(): void {
    void this.certificateFormsService.openCertificateForms(
      '/hospitalization-declaration/in-case-of-illness-or-accident',
    );
  }

  /**
   * Opened on top of this page, so the member can read the requirements and return to the
   * question.
   */
  protected explainCertificate(): void {
    void this.navigateForward('/scan-documents/certificate-medical-is-necessary');
  }
}

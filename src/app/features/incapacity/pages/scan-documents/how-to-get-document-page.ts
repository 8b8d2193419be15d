/*
 * Asks for the member's professional status and for the way to receive the form, then branches on
 * the second answer. Printing requests the PDF at once and passes it to the PDF handlers; the
 * postal way stores an order in `DemandsService` and continues on the address page. Tracking
 * follows the same path: a start event in `init`, an intermediate one for each choice, and an end
 * event when the PDF is requested.
 */
import { Component, inject } from '@angular/core';
import { DocumentDelivery } from '@core/model/demand/document-delivery';
import { DocumentOrderType } from '@core/model/demand/document-order-type';
import { ProfessionalStatus } from '@core/model/demand/professional-status';
import { CurrentUserService } from '@core/store/current-user-service';
import { DemandsService } from '@core/store/demands-service';
import { DocumentsService } from '@features/appointments/data/documents-service';
import { LEGAL_ADDRESS } from '@features/personal-data/data/addresses';
import {
  GtmOriginClick,
  GtmToolCategory,
  GtmToolFunctionality,
  GtmToolName,
  GtmToolStep,
  GtmToolStepName,
  injectTracker,
} from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { injectPdfHandlers } from '@shell/page/pdf-handlers';
import type { RadioGroupChoices, SystemFormRadioData } from '@ui/templates/system-form-radio/system-form-radio-data';
import { SystemFormRadioTemplateComponent } from '@ui/templates/system-form-radio/system-form-radio-template-component';

/** The form of the incapacity certificate: the member prints it, or has it posted. */
@Component({
  selector: 'app-how-to-get-document',
  imports: [SystemFormRadioTemplateComponent],
  template: `
    <app-system-form-radio-template
      [systemFormRadioData]="systemFormRadioData"
      (firstRadioGroupChangeEvent)="trackChoice($event)"
      (secondRadioGroupChangeEvent)="trackChoice($event)"
      (primaryBtnClickedEvent)="goToNextPage($event)"
    />
  `,
})
export class HowToGetDocumentPage extends BasePage {
  private readonly currentUserService = inject(CurrentUserService);
  private readonly demandsService = inject(DemandsService);
  private readonly documentsService = inject(DocumentsService);
  private readonly pdfHandlers = injectPdfHandlers(
    this,
    "HowToGetDocumentPage - downloadCIT() - Erreur lors de l'enregistrement ou de l'ouverture du fichier :",
  );
  /**
   * These values go with every event of the page; a call can add to them or replace them, as the
   * download does with its category and step name.
   */
  private readonly track = injectTracker({
    ToolName: GtmToolName.DOCUMENTS,
    ToolFunctionality: GtmToolFunctionality.CIT,
    ToolCategory: GtmToolCategory.ORDER,
    ToolStepName: GtmToolStepName.HOW_TO_GET_DOCUMENT,
  });

  /**
   * The reference is readonly but the object is not: `downloadCIT` changes its button flag. The
   * `value` strings are what comes back in the choices, so 'PRINT' and the independent status must
   * match the comparisons in `goToNextPage`.
   */
  protected readonly systemFormRadioData: SystemFormRadioData = {
    navBarDetailsData: { title: 'SHARED.GET-DOCUMENT', defaultBackUrl: '/demands/order-documents' },
    firstRadioData: {
      title: 'HOW-TO-GET-DOCUMENT.STATUS.TITLE',
      selectItemsData: [
        { text: 'HOW-TO-GET-DOCUMENT.STATUS.WORKER-EMPLOYE-UNEMPLOYED', value: 'NOT-AN-INDEPENDENT' },
        { text: 'HOW-TO-GET-DOCUMENT.STATUS.INDEPENDENT', value: ProfessionalStatus.INDEPENDENT },
      ],
    },
    secondRadioData: {
      title: 'HOW-TO-GET-DOCUMENT.FORM.TITLE',
      selectItemsData: [
        { text: 'HOW-TO-GET-DOCUMENT.FORM.POSTAL', value: 'POSTAL' },
        { text: 'HOW-TO-GET-DOCUMENT.FORM.PRINT', value: 'PRINT' },
      ],
    },
    primaryButtonText: 'SHARED.GO-ON',
  };

  constructor() {
    super('scan-documents/how-to-get-document');
  }

  override init(): void {
    this.track({ ToolStep: GtmToolStep.START });
  }

  /**
   * Serves both radio groups, so the value alone tells them apart: choosing to print sends 'PRINT'
   * as the substep, choosing the status of an independent sends that status.
   */
  protected trackChoice(value: unknown): void {
    this.track({
      ToolSubstepName: String(value),
      OriginClick: GtmOriginClick.MY_DOCUMENTS,
      ToolStep: GtmToolStep.INTERMEDIATE,
    });
  }

  /**
   * Without a user neither branch runs, as both the download and the order need one.
   */
  protected goToNextPage({ firstChoiceRadioGroup: status, secondChoiceRadioGroup: way }: RadioGroupChoices): void {
    const user = this.currentUserService.getUser();
    // Only the independent status is passed on. 'NOT-AN-INDEPENDENT' exists for the radio group
    // alone and becomes undefined here, so it never reaches a service.
    const professionalStatus = status === ProfessionalStatus.INDEPENDENT ? ProfessionalStatus.INDEPENDENT : undefined;
    if (user && way === 'PRINT') {
      this.downloadCIT(user.userId, professionalStatus);
    } else if (user) {
      // Reached with a user and a way other than 'PRINT'. The order names the signed-in user as
      // its single member.
      const order = { documentTag: DocumentOrderType.CIT, selectedMembers: [user], professionalStatus };
      // Stored before navigating, since the route itself carries nothing about the order.
      this.demandsService.setAddressSelectionData(order);
      void this.navigateForward('/demands/address-selection');
    }
  }

  private downloadCIT(niss: string, professionalStatus: ProfessionalStatus | undefined): void {
    // The end event belongs to the callback, so it is sent when `loadOnTap` runs the request and
    // not merely because this method was called.
    const askForForm = () => {
      this.track({
        ToolCategory: GtmToolCategory.DOWNLOAD,
        ToolStepName: GtmToolStepName.COMPLETE,
        ToolStep: GtmToolStep.END,
        OriginClick: GtmOriginClick.MY_DOCUMENTS,
      });
      // The legal address is given as a number, and PDF delivery is what separates this request
      // from a posted form.
      return this.documentsService.getCIT(niss, Number(LEGAL_ADDRESS), DocumentDelivery.PDF, professionalStatus);
    };
    this.loadOnTap(askForForm, {
      label: 'HowToGetDocumentPage - downloadCIT() - err',
      // Written on the object that the template is bound to, so the button shows the progress of
      // the request.
      setLoading: isLoading => (this.systemFormRadioData.primaryButtonIsLoading = isLoading),
      ...this.pdfHandlers('Certificat-incapacité-travail'),
    });
  }
}

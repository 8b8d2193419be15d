import { Component, inject } from '@angular/core';
import { ContactFormType } from '@core/model/demand/contact-form-type';
import { GtmToolFunctionality, GtmToolStep, GtmToolStepName, injectTracker } from '@shell/analytics/gtm-tracker';
import { BaseContactPageService } from '@shell/contact/base-contact-page-service';
import { BasePage } from '@shell/page/base-page';
import { InfoPictoTemplateComponent } from '@ui/templates/info-picto/info-picto-template-component';
import type { InfoPictoTextData } from '@ui/templates/info-picto/info-picto-text-data';
import { flowHeader } from '../../data/flow-header';

/** Before a complaint, offers to ask an adviser first. */
@Component({
  selector: 'app-complaint-introduce',
  imports: [InfoPictoTemplateComponent],
  template: `
    <app-info-picto-template
      [infoPictoTextData]="infoPictoTextData"
      (primaryBottomBtnClickedEvent)="askQuestion()"
      (secondaryBottomBtnClickedEvent)="navigateForward('/demands/complaint-help')"
    />
  `,
})
export class ComplaintIntroducePage extends BasePage {
  private readonly baseContactPageService = inject(BaseContactPageService);
  private readonly track = injectTracker(this.baseContactPageService.getContactDetailsGtm());

  protected readonly infoPictoTextData: InfoPictoTextData = {
    navBarDetailsData: flowHeader('SHARED.COMPLAINT', {
      leftBtnText: 'SHARED.CANCEL',
      defaultBackUrl: '/i-rdv/contact-velora',
    }),
    pictogram: './assets/icons/icon_thumb_down_primary.svg',
    iconIsError: true,
    title: 'COMPLAINT.TITLE',
    subtitle: 'COMPLAINT.SUBTITLE',
    primaryBottomBtnContent: 'ORDER_DOCUMENTS.SECTION_CONTACT_ITEMS.ASK_QUESTION',
    secondaryBottomBtnContent: 'COMPLAINT.BUTTON',
  };

  constructor() {
    super('demands/complaint-introduce');
  }

  protected askQuestion(): void {
    this.track({
      ToolFunctionality: GtmToolFunctionality.QUESTION,
      ToolStep: GtmToolStep.TWO,
      ToolStepName: GtmToolStepName.WRITING,
    });
    void this.baseContactPageService.goToCrmForm({ formType: ContactFormType.QUESTION });
  }
}

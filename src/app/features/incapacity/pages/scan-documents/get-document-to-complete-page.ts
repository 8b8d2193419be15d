/*
 * Lays out the paper form's route as a timeline of four steps, from getting the document to
 * sending it to the federation. Everything is fixed at construction, including the address in the
 * last step, and the only action leads to the page where the member chooses how to receive the
 * form.
 */
import { Component, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { BasePage } from '@shell/page/base-page';
import { TimelineTemplateComponent } from '@ui/templates/timeline/timeline-template-component';
import type { TimelineTemplateData } from '@ui/templates/timeline/timeline-template-data';
import { federationAddressText } from '../../data/certificate-records';

/** The steps of the paper form that the doctor fills in. */
@Component({
  selector: 'app-get-document-to-complete',
  imports: [TimelineTemplateComponent],
  template: `<app-timeline-template
    [timelineTemplateData]="timelineTemplateData"
    (primaryBottomBtnClicked)="getDocument()"
  />`,
})
export class GetDocumentToCompletePage extends BasePage {
  /**
   * The order of `timelinesData` is the order of the steps, and `pictoStyle` must follow it:
   * 'start' on the first, 'end' on the last and 'between' on the others. A step added in the
   * middle therefore takes 'between' and, like its neighbours, `backgroundColorAroundTimeLine`
   * instead of `backgroundColor`. The address is read in this initializer because `inject` needs
   * the injection context of construction.
   */
  protected readonly timelineTemplateData: TimelineTemplateData = {
    navBarDetailsData: { title: 'GET-DOCUMENT-TO-COMPLETE.HEADER', hasToManagedCloseModalInsteadOfBack: true },
    mainTitle: 'GET-DOCUMENT-TO-COMPLETE.TITLE',
    pictogram: './assets/icons/icon_document_accent.svg',
    isCenter: true,
    timelinesData: [
      {
        text: 'GET-DOCUMENT-TO-COMPLETE.TIMELINE.PART-ONE',
        pictogram: './assets/icons/icon_document_accent.svg',
        pictoStyle: 'start',
        backgroundColor: 'light-accent',
      },
      {
        text: 'GET-DOCUMENT-TO-COMPLETE.TIMELINE.PART-TWO',
        pictogram: './assets/icons/icon_doctor_accent.svg',
        pictoStyle: 'between',
        backgroundColorAroundTimeLine: 'light-accent',
      },
      {
        text: 'GET-DOCUMENT-TO-COMPLETE.TIMELINE.PART-THREE',
        pictogram: './assets/icons/icon_pen_accent.svg',
        pictoStyle: 'between',
        backgroundColorAroundTimeLine: 'light-accent',
      },
      {
        text: 'SHARED.SEND-US',
        pictogram: './assets/icons/icon_mailbox_accent.svg',
        pictoStyle: 'end',
        description: federationAddressText(inject(TranslateService), this.appService.getFederationUserAddress()),
        backgroundColor: 'light-accent',
      },
    ],
    primaryBottomBtnContent: 'SHARED.GET-DOCUMENT',
  };

  constructor() {
    super('scan-documents/get-document-to-complete');
  }

  /**
   * Goes forward, so the steps stay behind the next page for the member to return to.
   */
  protected getDocument(): void {
    void this.navigateForward('/scan-documents/how-to-get-document');
  }
}

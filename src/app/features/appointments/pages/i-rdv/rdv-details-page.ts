import { Component, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/standalone';
import { MeetingContactType } from '@core/model/appointment/meeting';
import { escapeMarkup } from '@core/rules/escape-markup';
import { GtmToolCategory, GtmToolStepName, injectTracker } from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { readAgainAfterLateWrites } from '@shell/page/read-again-after-late-writes';
import type { RowRegularData } from '@ui/components/row-regular/row-regular-data';
import type { ListRegularData } from '@ui/templates/list-regular/list-regular-data';
import { ListRegularTemplateComponent } from '@ui/templates/list-regular/list-regular-template-component';
import { BOOKING_TOOL } from '../../data/booking-tool';
import { flowHeader } from '../../data/flow-header';
import { IRdvService } from '../../data/i-rdv-service';
import type { MeetingDetails } from '../../data/irdv-booking-draft';
import { meetingDetailsGroups } from '../../data/meeting-records';
import { MobileIRendezVousService } from '../../data/mobile-i-rendez-vous-service';

/** One booked meeting, which the member can move or cancel. */
@Component({
  selector: 'app-rdv-details',
  imports: [ListRegularTemplateComponent],
  template: `
    <app-list-regular-template
      [listRegularData]="listRegularData"
      (primaryBottomButtonClickedEvent)="navigateForward('/i-rdv/cancel-rdv-confirmation')"
      (secondaryBottomButtonClickedEvent)="moveMeeting()"
    />
  `,
})
export class RdvDetailsPage extends BasePage implements ViewWillEnter {
  private readonly iRdvService = inject(IRdvService);
  private readonly mobileIRendezVousService = inject(MobileIRendezVousService);
  private readonly track = injectTracker(BOOKING_TOOL);

  protected listRegularData?: ListRegularData;

  constructor() {
    super('i-rdv/rdv-details');
    readAgainAfterLateWrites(this);
  }

  /** A meeting that was moved or cancelled after it was shown here could be moved once more. */
  ionViewWillEnter(): void {
    if (this.listRegularData?.listRegularGroups && !this.iRdvService.getMeetingDetails()) {
      void this.navigateRoot('/i-rdv/contact-velora', { replaceUrl: true });
    }
  }

  override init(): void {
    this.listRegularData = {
      navBarDetailsData: flowHeader('RENDEZVOUS.TITLE'),
      emptyListMsg: 'SHARED.INFORMATION-UNAVAILABLE',
      primaryBottomBtnContent: 'SHARED.CANCEL',
      secondaryBottomBtnContent: 'IRDV.RDV-DETAILS.BUTTON-1',
    };
    const details = this.iRdvService.getMeetingDetails();
    if (details?.date) {
      this.showDetails(details);
    }
    this.track({ ToolCategory: GtmToolCategory.CONSULT, ToolStepName: GtmToolStepName.DETAILS });
  }

  protected moveMeeting(): void {
    this.track({ ToolStepName: GtmToolStepName.MODIFY_RDV });
    this.mobileIRendezVousService.redirectToTheRightPage(MeetingContactType.presential);
  }

  private showDetails(details: MeetingDetails): void {
    const show = (subjectRow?: RowRegularData) =>
      (this.listRegularData!.listRegularGroups = meetingDetailsGroups(details, subjectRow));
    show({ dataAreLoading: true });
    this.load(this.iRdvService.getSubjectMeetings(), {
      label: 'RdvDetailsPage - showDetails() - err',
      next: subjects => show({ text: escapeMarkup(subjects.find(({ id }) => id === details.subjectMeetingId)?.name) }),
      error: () => show(),
    });
  }
}

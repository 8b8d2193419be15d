import { Component, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/standalone';
import { type Observable, catchError, forkJoin, of } from 'rxjs';
import { Logger } from '@core/logging/logger';
import type { IrdvAgency } from '@core/model/appointment/irdv-agency';
import { MeetingContactType } from '@core/model/appointment/meeting';
import { ContactFormType } from '@core/model/demand/contact-form-type';
import { GtmToolFunctionality, GtmToolStep, GtmToolStepName, injectTracker } from '@shell/analytics/gtm-tracker';
import { BaseContactPageService } from '@shell/contact/base-contact-page-service';
import { BasePage } from '@shell/page/base-page';
import { readAgainAfterLateWrites } from '@shell/page/read-again-after-late-writes';
import type { RowRegularData } from '@ui/components/row-regular/row-regular-data';
import type { ListRegularData, ListRegularGroup } from '@ui/templates/list-regular/list-regular-data';
import { ListRegularTemplateComponent } from '@ui/templates/list-regular/list-regular-template-component';
import { IRdvService } from '../../data/i-rdv-service';
import { ContactHubRowId, comingMeetingRows, contactChoices } from '../../data/meeting-records';
import { MobileIRendezVousService } from '../../data/mobile-i-rendez-vous-service';

/** The contact hub: every way to reach the fund, and the member's coming meetings. */
@Component({
  selector: 'app-contact-velora',
  imports: [ListRegularTemplateComponent],
  template: `
    <app-list-regular-template [listRegularData]="listRegularData" (rowClickedReturnAllEvent)="rowClicked($event)" />
  `,
})
export class ContactVeloraPage extends BasePage implements ViewWillEnter {
  private readonly baseContactPageService = inject(BaseContactPageService);
  private readonly iRdvService = inject(IRdvService);
  private readonly mobileIRendezVousService = inject(MobileIRendezVousService);
  private readonly track = injectTracker({
    ...this.baseContactPageService.getContactDetailsGtm(),
    ToolFunctionality: GtmToolFunctionality.GLOBAL_VIEW,
    ToolStepName: GtmToolStepName.CONTACT_CHOICE,
  });

  protected listRegularData?: ListRegularData;

  constructor() {
    super('i-rdv/contact-velora');
    readAgainAfterLateWrites(this);
  }

  ionViewWillEnter(): void {
    this.showMeetings({ dataAreLoading: true, rowsRegularData: [{}] });
    this.loadWhileShown(forkJoin([this.iRdvService.getMeetings(), this.agenciesIfAvailable()]), {
      label: 'ContactVeloraPage - ionViewWillEnter() - err',
      next: ([meetings, agencies]) => this.showMeetings({ rowsRegularData: comingMeetingRows(meetings, agencies) }),
      error: () => this.showMeetings({}),
    });
    this.track({ ToolStep: GtmToolStep.START });
  }

  protected rowClicked({ rowId, buttonAction }: RowRegularData): unknown {
    switch (rowId) {
      case ContactHubRowId.RENDEZVOUS:
        return this.mobileIRendezVousService.resetAndRedirectToTheRightPage(MeetingContactType.presential);
      case ContactHubRowId.QUESTION:
        return this.baseContactPageService.goToCrmForm({ formType: ContactFormType.QUESTION });
      case ContactHubRowId.COMPLAINT:
        return this.navigateForward('/demands/complaint-introduce');
      case ContactHubRowId.CALL_US:
        this.track({ ToolSubstepName: GtmToolStepName.CALL });
        return this.baseContactPageService.startCall();
      case ContactHubRowId.AGENCY:
        return this.navigateForward('/i-cas/velora-agencies');
      default:
        this.iRdvService.openMeeting(buttonAction?.args);
        return this.navigateForward('/i-rdv/rdv-details');
    }
  }

  /** The meetings are listed even when their agencies are unknown. */
  private agenciesIfAvailable(): Observable<IrdvAgency[]> {
    return this.iRdvService.getAgencies().pipe(
      catchError(failure => {
        Logger.failure('ContactVeloraPage - agenciesIfAvailable() - err', failure);
        return of([]);
      }),
    );
  }

  private showMeetings(group: ListRegularGroup): void {
    const meetings = group.rowsRegularData?.length ? [{ ...group, dividerTitle: 'CONTACT-VELORA.YOUR-NEXT-RDVS' }] : [];
    this.listRegularData = {
      navBarDetailsData: { title: 'SHARED.CONTACT', defaultBackUrl: '/home' },
      listRegularGroups: [contactChoices(), ...meetings],
    };
  }
}

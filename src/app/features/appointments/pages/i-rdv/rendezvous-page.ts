import { Component, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/standalone';
import { defer, mergeMap } from 'rxjs';
import type { Availability } from '@core/model/appointment/availability';
import { belgianNow } from '@core/rules/belgian-time';
import { DateUtils } from '@core/rules/date-utils';
import { GtmToolStep, GtmToolStepName, injectTracker } from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { MemberContextService } from '@shell/session/member-context-service';
import {
  RendezvousTemplateComponent,
  type RendezvousTemplateData,
} from '../../components/rendezvous-template-component';
import { BOOKING_TOOL } from '../../data/booking-tool';
import { flowHeader } from '../../data/flow-header';
import { IRdvService } from '../../data/i-rdv-service';
import { MobileRendezVousService, SLOTS_FAILURE } from '../../data/mobile-rendez-vous-service';
import { PreferredAgencyStore, agencyIdOf } from '../../data/preferred-agency-store';
import { type Slot, freeDays, hoursOf } from '../../data/slots';

/** The day and the hour of a meeting. */
@Component({
  selector: 'app-rendezvous',
  imports: [RendezvousTemplateComponent],
  template: `
    <app-rendezvous-template
      [rendezvousTemplateData]="rendezvousTemplateData"
      (chosenDateEvent)="dayChosen($event)"
      (choiceRadioGroupEvent)="hourChosen($event)"
      (rowLargeClickedEvent)="navigateForward('/i-rdv/select-agency')"
      (nextRightNavBarDetailsClickedEvent)="next()"
    />
  `,
})
export class RendezvousPage extends BasePage implements ViewWillEnter {
  private readonly iRdvService = inject(IRdvService);
  private readonly memberContextService = inject(MemberContextService);
  private readonly mobileRendezVousService = inject(MobileRendezVousService);
  private readonly preferredAgencyStore = inject(PreferredAgencyStore);
  private readonly track = injectTracker(BOOKING_TOOL);

  protected rendezvousTemplateData?: RendezvousTemplateData;
  private availabilities: Availability[] = [];

  constructor() {
    super('i-rdv/rendezvous');
  }

  ionViewWillEnter(): void {
    const isSelf = this.memberContextService.memberContext()?.isSelf ?? true;
    const data: RendezvousTemplateData = {
      navBarDetailsData: flowHeader(isSelf ? 'RENDEZVOUS.TITLE' : 'RENDEZVOUS.PACH-TITLE', {
        rightBtnText: 'SHARED.NEXT',
        rightBtnIsDisabled: true,
      }),
      subtitle: isSelf ? 'RENDEZVOUS.SUBTITLE' : 'RENDEZVOUS.PACH-SUBTITLE',
    };
    this.rendezvousTemplateData = data;
    const held = this.iRdvService.getAvailabilities();
    const readSlots = async () => held ?? this.mobileRendezVousService.getRemoteOrPresentialAvailabilities();
    this.load(defer(() => this.showAgency(data)).pipe(mergeMap(readSlots)), {
      label: SLOTS_FAILURE,
      setLoading: isLoading => (data.serviceIsLoading = isLoading),
      next: availabilities => {
        this.showSlots(data, availabilities);
        return !held && availabilities.length === 0 && this.mobileRendezVousService.showNoSlot(this);
      },
      error: () => (data.isUnavailable = true),
    });
  }

  /** The hour in the draft stays, but the member goes on only with an hour of the day that is shown. */
  protected dayChosen(day: Date): void {
    const data = this.rendezvousTemplateData!;
    data.hoursRadioData = hoursOf(day, this.availabilities);
    data.navBarDetailsData.rightBtnIsDisabled = true;
  }

  protected hourChosen({ startDate, endDate, availabilitiesIds }: Slot): void {
    const data = this.rendezvousTemplateData!;
    this.iRdvService.setStartDate(startDate);
    this.iRdvService.setEndDate(endDate);
    this.iRdvService.setAvailabilitiesIds(availabilitiesIds);
    this.iRdvService.setMeetingPlaceId(agencyIdOf(data.listLargeGroupItem?.rowsLargeData?.[0]));
    data.navBarDetailsData.rightBtnIsDisabled = false;
  }

  protected next(): void {
    const day = DateUtils.toWeekdayAndDay(this.iRdvService.getStartDate());
    this.track({ ToolStep: GtmToolStep.FIVE, ToolStepName: GtmToolStepName.DATE, ToolSubstepName: day });
    void this.navigateForward('/i-rdv/confirmation-rendezvous');
  }

  private async showAgency(data: RendezvousTemplateData): Promise<void> {
    if (!this.iRdvService.isRemoteMeeting()) {
      data.listLargeGroupItem = await this.preferredAgencyStore.readAsBlock();
      this.track({ ToolStep: GtmToolStep.FOUR, ToolStepName: GtmToolStepName.SELECTED_AGENCY });
    }
  }

  private showSlots(data: RendezvousTemplateData, availabilities: Availability[]): void {
    const daysAvailable = freeDays(availabilities);
    this.availabilities = availabilities;
    if (daysAvailable.length > 0) {
      data.calendar = { title: 'RENDEZVOUS.DAYS-AVAILABLE', daysAvailable };
    } else {
      data.hoursRadioData = hoursOf(belgianNow(), []);
    }
  }
}

import { Component, inject } from '@angular/core';
import type { ViewWillEnter, ViewWillLeave } from '@ionic/angular/standalone';
import { TranslateService } from '@ngx-translate/core';
import type { MemberData } from '@core/model/member/member-data';
import { DateUtils } from '@core/rules/date-utils';
import { CurrentUserService } from '@core/store/current-user-service';
import { MobilePersonalDataService } from '@features/personal-data/data/mobile-personal-data-service';
import { GtmToolStep, GtmToolStepName, injectTracker } from '@shell/analytics/gtm-tracker';
import { DialogService } from '@shell/modal-pages/dialog-service';
import { BasePage } from '@shell/page/base-page';
import { ClosingStep } from '@shell/page/closing-step';
import { MemberContextService } from '@shell/session/member-context-service';
import { MembersService } from '@shell/session/members-service';
import type { PersonalDataModifyData } from '@ui/templates/personal-data-modify/personal-data-modify-data';
import {
  ConfirmationRendezvousTemplateComponent,
  type ConfirmationRendezvousTemplateData,
} from '../../components/confirmation-rendezvous-template-component';
import { ROW_ARROW } from '../../data/agency-lists';
import {
  type ConfirmationChannel,
  SLOT_TAKEN,
  bookingSuccess,
  channelItems,
  isSlotTaken,
  meetingOf,
} from '../../data/booking';
import { BookingService, type KnownMeetings } from '../../data/booking-service';
import { BOOKING_TOOL } from '../../data/booking-tool';
import { ContactFields } from '../../data/contact-fields';
import { injectContactStep } from '../../data/contact-step';
import { flowHeader } from '../../data/flow-header';
import { IRdvService } from '../../data/i-rdv-service';
import { PreferredAgencyStore } from '../../data/preferred-agency-store';

/** Sums up a booking, asks how to confirm it, and books it. */
@Component({
  selector: 'app-confirmation-rendezvous',
  imports: [ConfirmationRendezvousTemplateComponent],
  template: `
    <app-confirmation-rendezvous-template
      [confirmationRendezvousTemplateData]="templateData"
      (rowAgencyClickedEvent)="navigateForward('/i-rdv/select-agency')"
      (rowDateClickedEvent)="navigateForward('/i-rdv/rendezvous')"
      (modifyPersonalTemplateclickedEvent)="changeContactData()"
      (choiceRadioGroupEvent)="channelChosen($event)"
      (nextRightNavBarDetailsClickedEvent)="book()"
    />
  `,
})
export class ConfirmationRendezvousPage extends BasePage implements ViewWillEnter, ViewWillLeave {
  private readonly bookingService = inject(BookingService);
  private readonly closingStep = inject(ClosingStep);
  private readonly contactFields = inject(ContactFields);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly dialogService = inject(DialogService);
  private readonly iRdvService = inject(IRdvService);
  private readonly memberContextService = inject(MemberContextService);
  private readonly membersService = inject(MembersService);
  private readonly mobilePersonalDataService = inject(MobilePersonalDataService);
  private readonly preferredAgencyStore = inject(PreferredAgencyStore);
  private readonly translateService = inject(TranslateService);
  private readonly track = injectTracker(BOOKING_TOOL);
  protected readonly changeContactData = injectContactStep(this, () => this.ionViewWillEnter());

  protected templateData?: ConfirmationRendezvousTemplateData;
  private member!: MemberData;
  private isSelf = true;
  private channel?: ConfirmationChannel;
  private meetingsBefore!: KnownMeetings;

  constructor() {
    super('i-rdv/confirmation-rendezvous');
  }

  ionViewWillEnter(): void {
    const context = this.memberContextService.memberContext();
    if (!context) {
      return;
    }
    this.member = context.member;
    this.isSelf = context.isSelf;
    this.channel = undefined;
    this.meetingsBefore = this.bookingService.readScheduledMeetings();
    const data = (this.templateData = this.loadingSummary());
    this.getSelectedMemberInformation(data);
    if (!this.iRdvService.isRemoteMeeting()) {
      void this.preferredAgencyStore.readAsBlock().then(block => (data.listLargeGroupItemAgency = block));
    }
    this.track({ ToolStep: GtmToolStep.SIX, ToolStepName: GtmToolStepName.SUMMARY, ToolSubstepName: 'Confirmation' });
  }

  /** This runs before the next page is shown, so the slot page fetches fresh slots. */
  ionViewWillLeave(): void {
    this.iRdvService.setAvailabilities(undefined);
  }

  protected channelChosen(channel: ConfirmationChannel): void {
    this.channel = channel;
    this.templateData!.navBarDetailsData.rightBtnIsDisabled = !this.iRdvService.getStartDate();
  }

  protected book(): void {
    const { channel, isSelf } = this;
    const header = this.templateData!.navBarDetailsData;
    const meeting = channel && meetingOf(this.iRdvService.getIrdv(), this.member, channel);
    if (!meeting) {
      return;
    }
    const send = () => {
      this.track({ ToolStep: GtmToolStep.END, ToolStepName: GtmToolStepName.COMPLETE });
      return this.bookingService.book(meeting, this.meetingsBefore, this.iRdvService.getMeetingDetails()?.id);
    };
    const success = (booking: { isOldMeetingKept: boolean }) =>
      bookingSuccess({ ...booking, channel, isSelf }, this.translateService);
    this.submit(send, {
      label: 'ConfirmationRendezvousPage - book() - err',
      setLoading: isLoading => (header.serviceIsLoading = isLoading),
      next: booking => {
        // The meeting that was moved must not be cancelled a second time.
        this.iRdvService.setMeetingDetails(undefined);
        return this.closingStep.show(this, success(booking), '/home');
      },
      receipt: booking => ({ result: success(booking) }),
      error: failure =>
        this.isOnScreen && (isSlotTaken(failure) ? this.chooseAnotherSlot() : this.showFailure(failure)),
    });
  }

  private loadingSummary(): ConfirmationRendezvousTemplateData {
    const start = this.iRdvService.getStartDate();
    return {
      navBarDetailsData: flowHeader('CONFIRMATION-RENDEZVOUS.TITLE', {
        rightBtnText: 'SHARED.NEXT',
        rightBtnIsDisabled: true,
      }),
      listLargeGroupItemDate: start && {
        dividerTitle: 'RENDEZVOUS.DATE',
        rowsLargeData: [
          { label: DateUtils.toWeekdayAndDay(start), text: DateUtils.toTime(start), rightButtonPictogram: ROW_ARROW },
        ],
      },
      personalDataModifyData: this.mobilePersonalDataService.changeServiceIsLoading(this.contactBlock(), true),
      communicationRadioData: {
        description: this.isSelf
          ? 'CONFIRMATION-RENDEZVOUS.HOW-TO-BE-CONTACTED'
          : 'CONFIRMATION-RENDEZVOUS.PACH-HOW-TO-BE-CONTACTED',
        isLoading: true,
        selectItemsData: [{}, {}],
      },
    };
  }

  private contactBlock(): PersonalDataModifyData {
    return { ...this.contactFields.of(this.member), dividerTitle: 'SHARED.CONTACT-INFORMATION', isNotAFullPage: true };
  }

  private getSelectedMemberInformation(data: ConfirmationRendezvousTemplateData): void {
    this.loadWhileShown(this.membersService.getPersonalMemberInformation(this.member.userId), {
      label: 'ConfirmationRendezvousPage - getSelectedMemberInformation() - err',
      next: answer => {
        if (answer) {
          const contactData = { phone: answer.phone, mobile: answer.mobile, email: answer.email };
          this.member = { ...this.member, ...contactData };
          this.currentUserService.applyMemberInfo(this.member.userId, contactData);
        }
        data.personalDataModifyData = this.contactBlock();
        Object.assign(data.communicationRadioData!, { isLoading: false, selectItemsData: channelItems(this.member) });
      },
      error: () => {
        data.personalDataModifyData = this.contactBlock();
        data.communicationRadioData = undefined;
        data.isUnavailable = true;
      },
    });
  }

  private async chooseAnotherSlot(): Promise<void> {
    const hasOwnSlots = this.iRdvService.isRemoteMeeting() || !!this.iRdvService.getAvailabilities()?.length;
    this.iRdvService.forgetSlot();
    await this.dialogService.openValidationModal(SLOT_TAKEN);
    await this.navigateForward(hasOwnSlots ? '/i-rdv/rendezvous' : '/i-rdv/select-agency');
  }
}

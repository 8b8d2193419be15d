import { Component, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/standalone';
import { TranslateService } from '@ngx-translate/core';
import { DateUtils } from '@core/rules/date-utils';
import { GtmToolStep, GtmToolStepName, injectTracker } from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { ClosingStep } from '@shell/page/closing-step';
import { LateWrites } from '@shell/page/late-writes';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import type { ValidationData } from '@ui/templates/validation/validation-data';
import { ValidationTemplateComponent } from '@ui/templates/validation/validation-template-component';
import { RDV_CANCELED } from '../../data/booking';
import { BOOKING_TOOL } from '../../data/booking-tool';
import { IRdvService } from '../../data/i-rdv-service';
import type { MeetingDetails } from '../../data/irdv-booking-draft';
import { RdvCanceledPage } from './rdv-canceled-page';

/** Asks whether the member really wants to cancel a meeting, and cancels it. */
@Component({
  selector: 'app-cancel-rdv-confirmation',
  imports: [ValidationTemplateComponent],
  template: `
    <app-validation-template
      [validationData]="validationData"
      (primaryBottomButtonClickedEvent)="keepMyRdv()"
      (secondaryBottomButtonClickedEvent)="cancelMyRdv()"
    />
  `,
})
export class CancelRdvConfirmationPage extends BasePage implements ViewWillEnter {
  private readonly closingStep = inject(ClosingStep);
  private readonly iRdvService = inject(IRdvService);
  private readonly lateWrites = inject(LateWrites);
  private readonly multiModalBaseService = inject(MultiModalBaseService);
  private readonly translateService = inject(TranslateService);
  private readonly track = injectTracker({ ...BOOKING_TOOL, ToolStepName: GtmToolStepName.CANCEL_RDV });

  protected validationData?: ValidationData;
  private meeting?: MeetingDetails;

  constructor() {
    super('i-rdv/cancel-rdv-confirmation');
  }

  /** The meeting is also gone for a member who has cancelled it and comes back. */
  ionViewWillEnter(): void {
    this.meeting = this.iRdvService.getMeetingDetails();
    this.validationData = this.meeting && this.question(this.meeting);
    if (!this.meeting) {
      void this.navigateRoot('/i-rdv/contact-velora', { replaceUrl: true });
    }
  }

  protected keepMyRdv(): void {
    this.track({ ToolStep: GtmToolStep.LEAVE });
    void this.navigateRoot('/i-rdv/contact-velora');
  }

  protected cancelMyRdv(): void {
    const [data, { id }] = [this.validationData!, this.meeting!];
    const send = () => {
      this.track({ ToolStep: GtmToolStep.CANCEL });
      return this.iRdvService.cancelMeeting(id);
    };
    this.submit(send, {
      label: 'CancelRdvConfirmationPage - cancelMyRdv() - err',
      setLoading: isLoading =>
        (data.secondaryBottomBtnContentIsLoading = data.primaryBottomBtnContentIsDisabled = isLoading),
      next: () => {
        // Otherwise the browser's back button would offer to cancel it again.
        this.iRdvService.setMeetingDetails(undefined);
        return this.isOnScreen ? this.showCanceled() : this.lateWrites.showTaken(RDV_CANCELED);
      },
      receipt: () => ({ result: RDV_CANCELED }),
      error: failure => this.showFailure(failure),
    });
  }

  private question({ date }: MeetingDetails): ValidationData {
    const at: string = this.translateService.instant('SHARED.AT');
    return {
      pictogram: './assets/icons/icon_warning_primary.svg',
      title: 'IRDV.CANCEL-RDV-CONFIRMATION.TITLE',
      text: date ? `${DateUtils.formatDateToLongString(date)} ${at} ${DateUtils.toTime(date)}` : '',
      primaryBottomBtnContent: 'IRDV.CANCEL-RDV-CONFIRMATION.BUTTON-1',
      secondaryBottomBtnContent: 'IRDV.CANCEL-RDV-CONFIRMATION.BUTTON-2',
    };
  }

  /** The step's own buttons lead away. After a swipe this page does, so that it cannot ask its question again. */
  private async showCanceled(): Promise<void> {
    await this.multiModalBaseService.openStepAndWait({ component: RdvCanceledPage }, value => value === undefined);
    await this.closingStep.leave(this, '/i-rdv/contact-velora');
  }
}

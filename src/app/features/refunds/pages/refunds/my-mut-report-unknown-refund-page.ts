/*
 * Collects an optional text about a statement and sends both as a CRM request. The init method
 * takes the statement from RefundsService and puts it in the action data of the send button, so a
 * tap brings back the very statement the form was built for. The text isn't in that data; it is
 * read from the form when the request is made. After a success the text is emptied, the
 * confirmation is shown, and the member is taken back to the statement.
 */
import { Component, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import type { Observable } from 'rxjs';
import { ButtonAction, type ButtonActionData } from '@core/model/app/button-action';
import { CrmRequestTag } from '@core/model/demand/crm-request-tag';
import { WebRequestOrigin } from '@core/model/demand/web-request-origin';
import { CurrentUserService } from '@core/store/current-user-service';
import {
  GtmToolCategory,
  GtmToolFunctionality,
  GtmToolName,
  GtmToolStepName,
  injectTracker,
} from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { textBegunAbout } from '@shell/page/begun-text';
import { LateWrites } from '@shell/page/late-writes';
import { TextAreaFormTemplateComponent } from '@ui/templates/text-area-form/text-area-form-template-component';
import type { TextAreaFormTemplateData } from '@ui/templates/text-area-form/text-area-form-template-data';
import { CrmWebrequestService } from '@features/appointments/data/crm-webrequest-service';
import { HELP_BUTTON } from '../../data/details-frame';
import { MobileRefundsService } from '../../data/mobile-refunds-service';
import { buildReportDescription } from '../../data/my-mut-details';
import { type MyMutDetailsNavigationData, RefundsService } from '../../data/refunds-service';

const STATEMENT_ROUTE = '/refunds/my-mut-details';
/**
 * Shared by confirm and by the receipt given to submit, so both show the same message.
 */
const REPORT_DONE = {
  title: 'MY-MUT.REPORT.REPORT-DONE-TITLE',
  pictogram: './assets/icons/icon_validation.svg',
  primaryBottomBtnContent: 'SHARED.UNDERSTOOD',
};

/** Tells the fund that a statement holds care which the member did not receive. */
@Component({
  selector: 'app-my-mut-report-unknown-refund',
  imports: [TextAreaFormTemplateComponent],
  template: `
    <app-text-area-form-template
      [textAreaFormData]="textAreaFormData"
      (primaryBottomButtonTappedEvent)="primaryBottomButtonTapped($event)"
      (navRightBtnEvent)="navRightBtnClicked()"
    />
  `,
})
export class MyMutReportUnknownRefundPage extends BasePage {
  private readonly crmWebrequestService = inject(CrmWebrequestService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly lateWrites = inject(LateWrites);
  private readonly mobileRefundsService = inject(MobileRefundsService);
  private readonly refundsService = inject(RefundsService);
  private readonly translateService = inject(TranslateService);
  private readonly track = injectTracker({
    ToolName: GtmToolName.REFUND,
    ToolFunctionality: GtmToolFunctionality.MY_MUT_DETAILS,
    ToolStepName: GtmToolStepName.REFUND_NOT_RECOGNIZED,
  });

  /**
   * Undefined until init has found a statement. The methods that use it without a check are
   * reached through the send button, which is part of the form itself.
   */
  protected textAreaFormData?: TextAreaFormTemplateData;

  constructor() {
    super('refunds/my-mut-report-unknown-refund');
  }

  override init(): void {
    const data = this.refundsService.getMyMutDetailsNavigationData();
    if (data) {
      // The builder is passed as a function next to the statement it belongs to, so a new form is
      // made only if textBegunAbout asks for one. Calling buildForm directly would start with a
      // blank text each time.
      this.textAreaFormData = textBegunAbout(data, () => buildForm(data));
      this.track({ ToolCategory: GtmToolCategory.CONSULT });
    } else {
      void this.navigateRoot('/home');
    }
  }

  protected primaryBottomButtonTapped(button: ButtonActionData | undefined): void {
    if (button) {
      // The request is handed over as a function, so the description is put together from the text
      // as it stands when submit calls it.
      this.submit(() => this.sendReport(button.args), {
        label: 'MyMutReportUnknownRefundPage - primaryBottomButtonTapped() - err',
        // The busy flag sits on the navigation bar data of the form, which buildForm always
        // supplies.
        setLoading: isLoading => (this.textAreaFormData!.navbarDetailsData!.serviceIsLoading = isLoading),
        next: () => this.confirm(),
        receipt: () => ({ result: REPORT_DONE }),
        error: failure => this.showFailure(failure),
      });
    }
  }

  protected navRightBtnClicked(): void {
    this.mobileRefundsService.goToThirdPartyPayment();
  }

  /**
   * Takes just the statement out of the button's data. The text may be missing because the field
   * is optional, and then an empty one goes into the description. A user without a federation is
   * sent as null.
   */
  private sendReport({ myMut }: MyMutDetailsNavigationData): Observable<true> {
    return this.crmWebrequestService.sendICrmWebRequest(
      this.translateService.instant('MY-MUT.DETAILS.WHAT-IS-THIS'),
      buildReportDescription(myMut, this.textAreaFormData!.text ?? '', this.translateService),
      this.currentUserService.getUser()?.federation ?? null,
      false,
      WebRequestOrigin.APP_MOBILE,
      CrmRequestTag.KELO_PRESTATION_TP,
    );
  }

  /** A member who went back while the request was under way would send it again, so they are told too, where they are. */
  private async confirm(): Promise<void> {
    // Emptied before the wait below, so the form no longer holds a text that has been sent while
    // the confirmation is on screen.
    this.textAreaFormData!.text = '';
    this.track({ ToolCategory: GtmToolCategory.CONTACT, ToolSubstepName: GtmToolStepName.ICRM });
    await this.lateWrites.showTaken(REPORT_DONE);
    // Runs after the confirmation has been dealt with. The move is left to whenOnScreen because
    // the member may have gone elsewhere in the meantime, and going back from there would pull
    // them away from another page.
    this.whenOnScreen(() => this.navigateBack(STATEMENT_ROUTE));
  }
}

/**
 * The whole navigation data goes into args, not just the statement, because
 * primaryBottomButtonTapped passes args on to sendReport, which expects that type.
 */
function buildForm(data: MyMutDetailsNavigationData): TextAreaFormTemplateData {
  return {
    navbarDetailsData: { title: 'MY-MUT.DETAILS.WHAT-IS-THIS', defaultBackUrl: STATEMENT_ROUTE, ...HELP_BUTTON },
    pictogram: './assets/icons/icon_info_primary.svg',
    title: 'MY-MUT.REPORT.TITLE',
    description: 'MY-MUT.REPORT.REPORT-DESCRIPTION',
    divider: 'MY-MUT.REPORT.HOW',
    placeholder: 'MY-MUT.REPORT.HOW-PLACEHOLDER',
    numberOfRows: 3,
    isOptional: true,
    primaryBottomButtonContent: 'MY-MUT.REPORT.SEND-REPORT',
    primaryBottomButtonActionData: { action: ButtonAction.CRM, args: data },
    showFooter: true,
  };
}

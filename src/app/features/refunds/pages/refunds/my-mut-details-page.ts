/*
 * Shows a statement that RefundsService holds for navigation, and leads on to its lines, its
 * receipt and a report about it. The init method reads that data, keeps the statement and swaps
 * the blank frame for a filled one. The receipt is asked for later with the fields of the kept
 * statement, so it depends on init having found one. When there is nothing to show, the member is
 * sent home.
 */
import { Component, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import type { ButtonActionData } from '@core/model/app/button-action';
import type { MyMutInvoice } from '@core/model/refund/my-mut-invoice';
import {
  GtmToolCategory,
  GtmToolFunctionality,
  GtmToolName,
  GtmToolStepName,
  injectTracker,
} from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { injectPdfHandlers } from '@shell/page/pdf-handlers';
import { RefundDetailsTemplateComponent } from '@ui/templates/refund-details/refund-details-template-component';
import { HELP_BUTTON, buildDetailsFrame, fillDetailsFrame, receiptFileName } from '../../data/details-frame';
import { MobileRefundsService } from '../../data/mobile-refunds-service';
import { buildStatementView } from '../../data/my-mut-details';
import { MyMutService } from '../../data/my-mut-service';
import { RefundsService } from '../../data/refunds-service';

/** One statement of care that the fund paid to the provider, line by line. */
@Component({
  selector: 'app-my-mut-details',
  imports: [RefundDetailsTemplateComponent],
  template: `
    <app-refund-details-template
      [refundDetailsTemplateData]="refundDetailsTemplate"
      (infoEvent)="navRightBtnClicked()"
      (amountListsClickEvent)="myMutDetailClicked($event)"
      (footerButtonEvent)="printReceipt()"
      (footerLinkEvent)="openWhatIsThisPopUp()"
    />
  `,
})
export class MyMutDetailsPage extends BasePage {
  private readonly mobileRefundsService = inject(MobileRefundsService);
  private readonly myMutService = inject(MyMutService);
  private readonly refundsService = inject(RefundsService);
  private readonly translateService = inject(TranslateService);
  private readonly track = injectTracker({
    ToolName: GtmToolName.REFUND,
    ToolFunctionality: GtmToolFunctionality.MY_MUT_DETAILS,
    ToolCategory: GtmToolCategory.CONSULT,
  });
  private readonly pdfHandlers = injectPdfHandlers(
    this,
    "MyMutDetailsPage - printReceipt() - Erreur lors de l'enregistrement ou de l'ouverture du fichier :",
  );

  /**
   * A frame without a name gives the template something to bind until init has the data.
   */
  protected refundDetailsTemplate = buildDetailsFrame(undefined, HELP_BUTTON);
  /**
   * Set by init once the data has passed its check. The receipt reads it without testing, so it
   * must not be cleared while the footer button can be tapped.
   */
  private myMut?: MyMutInvoice;

  constructor() {
    super('refunds/my-mut-details');
  }

  override init(): void {
    const data = this.refundsService.getMyMutDetailsNavigationData();
    // A statement with an empty list of lines counts as missing too: a length of 0 is falsy, just
    // like undefined. The return comes before the tracking, so such a visit isn't counted.
    if (!data?.myMut?.details?.length) {
      void this.navigateRoot('/home');
      return;
    }
    this.myMut = data.myMut;
    const frame = buildDetailsFrame(data.affiliateName, HELP_BUTTON);
    this.refundDetailsTemplate = fillDetailsFrame(frame, buildStatementView(data, this.translateService));
    this.track();
  }

  protected myMutDetailClicked(row: ButtonActionData | undefined): void {
    this.mobileRefundsService.goToMyMutExtraDetails(row?.args);
  }

  protected printReceipt(): void {
    const { niss, invoiceNumber, source, processingDate } = this.myMut!;
    // Tracking and request share one function, so a download is counted when loadOnTap runs it and
    // not merely because the handler was entered.
    const askForReceipt = () => {
      this.track({
        ToolCategory: GtmToolCategory.DOWNLOAD,
        ToolStepName: GtmToolStepName.RECEIPT,
        ToolSubstepName: source,
      });
      return this.myMutService.getMyMutReceipt(niss ?? '', invoiceNumber, source);
    };
    // The handlers for the answer come from pdfHandlers. Their file name is worked out at the tap,
    // from the processing date and invoice number, before the PDF has arrived.
    this.loadOnTap(askForReceipt, {
      label: 'MyMutDetailsPage - printReceipt() - err',
      setLoading: isLoading => (this.refundDetailsTemplate.footerButtonIsLoading = isLoading),
      ...this.pdfHandlers(receiptFileName(processingDate, invoiceNumber, this.translateService)),
    });
  }

  protected openWhatIsThisPopUp(): void {
    void this.navigateForward('/refunds/my-mut-report-unknown-refund');
  }

  protected navRightBtnClicked(): void {
    this.mobileRefundsService.goToThirdPartyPayment();
  }
}

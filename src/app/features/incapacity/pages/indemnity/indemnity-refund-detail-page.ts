/*
 * Shows one payment and lets the member open its receipt as a PDF. The navigation data left in
 * `RefundsService` decides everything: without a `uniqueIdentifier` the page goes home, otherwise
 * `init` takes the payment from that data or requests it. The answer replaces the loading template
 * data and is kept for naming the receipt. Each action also sends a tracking event built on the
 * shared values given to `injectTracker`.
 */
import { Component, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { of } from 'rxjs';
import type { RefundData } from '@core/model/refund/refund-data';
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
import { RefundsService } from '@features/refunds/data/refunds-service';
import { loadingPaymentDetails, paymentDetails, receiptFileName } from '../../data/indemnity-payment';
import { injectGuaranteedSalaryInfo } from './guaranteed-salary-info-page';

const RECEIPT_FAILURE = 'IndemnityRefundDetailPage - saveAndOpenPdf() - err';

/** One payment of an indemnity, with its official statement. */
@Component({
  selector: 'app-indemnity-refund-detail',
  imports: [RefundDetailsTemplateComponent],
  template: `
    <app-refund-details-template
      [refundDetailsTemplateData]="refundDetailsTemplateData"
      (infoEvent)="showHelp()"
      (footerButtonEvent)="saveAndOpenPdf()"
    />
  `,
})
export class IndemnityRefundDetailPage extends BasePage {
  private readonly refundsService = inject(RefundsService);
  private readonly translateService = inject(TranslateService);
  private readonly openGuaranteedSalaryInfo = injectGuaranteedSalaryInfo();
  private readonly track = injectTracker({
    ToolName: GtmToolName.REFUND,
    ToolFunctionality: GtmToolFunctionality.REFUNDS_DETAILS,
    ToolStepName: GtmToolStepName.DETAILS,
    ToolSubstepName: GtmToolName.INDEMNITIES,
  });
  private readonly pdfHandlers = injectPdfHandlers(
    this,
    "IndemnityRefundDetailPage - saveAndOpenPdf() - openPDF() -  Erreur lors de l'enregistrement ou de l'ouverture du fichier :",
  );

  private readonly navigationData = this.refundsService.getRefundDetailsNavigationData();
  /**
   * Holds a loading state until `init` gets the payment, so the template has something to draw
   * from the first render.
   */
  protected refundDetailsTemplateData = loadingPaymentDetails();
  private payment?: RefundData;

  constructor() {
    super('indemnity/refund-detail');
  }

  override init(): void {
    // The return keeps the rest from running: nothing is loaded and no consultation is tracked for
    // a visit that ends at home.
    if (!this.navigationData?.uniqueIdentifier) {
      void this.navigateRoot('/home');
      return;
    }
    // `of` wraps a payment that is already there, so both sources go through the same `next` and
    // `error` handlers.
    const { affiliateNiss, affiliateName, uniqueIdentifier, refundDetails } = this.navigationData;
    // The list of refunds hands the payment over, which spares reading all refunds to find it.
    this.load(refundDetails ? of(refundDetails) : this.refundsService.getRefund(affiliateNiss, uniqueIdentifier), {
      label: 'IndemnityRefundDetailPage - init() - err',
      // The raw payment is kept beside its display form because `receiptFileName` needs it later.
      next: payment => {
        this.payment = payment;
        this.refundDetailsTemplateData = paymentDetails(this.translateService, payment, affiliateName);
      },
      // Going home waits for the promise of `showFailure`, since the page has no payment to show
      // after a failure.
      error: failure => this.showFailure(failure).then(() => this.navigateRoot('/home')),
    });
    // Sent as soon as the load has been started, so a consultation counts even when the request
    // fails afterwards.
    this.track({ ToolCategory: GtmToolCategory.CONSULT });
  }

  protected showHelp(): void {
    this.track({ ToolCategory: GtmToolCategory.INFORM, ToolStepName: GtmToolStepName.HELP });
    this.openGuaranteedSalaryInfo();
  }

  protected saveAndOpenPdf(): void {
    const { affiliateNiss = '', uniqueIdentifier = '' } = this.navigationData ?? {};
    // Tracking sits inside the callback, so a download is counted when `loadOnTap` runs it, just
    // before the receipt is requested.
    const askForReceipt = () => {
      this.track({ ToolCategory: GtmToolCategory.DOWNLOAD, ToolStepName: GtmToolStepName.RECEIPT });
      return this.refundsService.getRefundReceipt(affiliateNiss, uniqueIdentifier);
    };
    this.loadOnTap(askForReceipt, {
      label: RECEIPT_FAILURE,
      // The field is read at each call, so the flag lands on the object on display, even though
      // `init` replaces the loading one.
      setLoading: isLoading => (this.refundDetailsTemplateData.footerButtonIsLoading = isLoading),
      ...this.pdfHandlers(receiptFileName(this.translateService, this.payment)),
    });
  }
}

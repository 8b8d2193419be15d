import { Component, DestroyRef, type OnInit, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { TranslateService } from '@ngx-translate/core';
import { filter, of, startWith } from 'rxjs';
import { SaveAndOpenPdfService } from '@core/device/save-and-open-pdf-service';
import { Logger } from '@core/logging/logger';
import type { RefundData } from '@core/model/refund/refund-data';
import { RefundType } from '@core/model/refund/refund-type';
import {
  GtmToolCategory,
  GtmToolFunctionality,
  GtmToolName,
  GtmToolStepName,
  injectTracker,
} from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { RefundDetailsTemplateComponent } from '@ui/templates/refund-details/refund-details-template-component';
import { type RefundDetailsNavigationData, RefundsService } from '@features/refunds/data/refunds-service';
import { loadingPaymentDetails, paymentDetails, receiptFileName } from '../../data/indemnity-payment';
import { injectGuaranteedSalaryInfo } from './guaranteed-salary-info-page';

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
export class IndemnityRefundDetailPage extends BasePage implements OnInit {
  private readonly destroyRef = inject(DestroyRef);
  private readonly refundsService = inject(RefundsService);
  private readonly saveAndOpenPdfService = inject(SaveAndOpenPdfService);
  private readonly translateService = inject(TranslateService);
  private readonly openGuaranteedSalaryInfo = injectGuaranteedSalaryInfo();
  private readonly track = injectTracker({
    ToolName: GtmToolName.REFUND,
    ToolFunctionality: GtmToolFunctionality.REFUNDS_DETAILS,
    ToolStepName: GtmToolStepName.DETAILS,
    ToolSubstepName: GtmToolName.INDEMNITIES,
  });

  protected refundDetailsTemplateData = loadingPaymentDetails();
  private navigationData?: RefundDetailsNavigationData;
  private payment?: RefundData;

  constructor() {
    super('indemnity/refund-detail');
  }

  ngOnInit(): void {
    this.refundsService.refundDetailsChanges
      .pipe(
        filter(({ refundType }) => refundType === RefundType.BenefitsCash),
        startWith(this.refundsService.getRefundDetailsNavigationData()),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe(navigationData => this.showPayment(navigationData));
  }

  protected showHelp(): void {
    this.track({ ToolCategory: GtmToolCategory.INFORM, ToolStepName: GtmToolStepName.HELP });
    this.openGuaranteedSalaryInfo();
  }

  protected saveAndOpenPdf(): void {
    const asked = this.navigationData;
    const { affiliateNiss = '', uniqueIdentifier = '' } = asked ?? {};
    const askForReceipt = () => {
      this.track({ ToolCategory: GtmToolCategory.DOWNLOAD, ToolStepName: GtmToolStepName.RECEIPT });
      return this.refundsService.getRefundReceipt(affiliateNiss, uniqueIdentifier);
    };
    this.submit(askForReceipt, {
      label: 'IndemnityRefundDetailPage - saveAndOpenPdf() - err',
      setLoading: isLoading => (this.refundDetailsTemplateData.footerButtonIsLoading = isLoading),
      next: receipt => this.isOnScreen && asked === this.navigationData && this.openReceipt(receipt),
      error: failure => void this.showFailure(failure),
    });
  }

  private showPayment(navigationData: RefundDetailsNavigationData | null): void {
    if (!navigationData?.uniqueIdentifier) {
      void this.navigateRoot('/home');
      return;
    }
    this.navigationData = navigationData;
    this.refundDetailsTemplateData = loadingPaymentDetails();
    const { affiliateNiss, affiliateName, uniqueIdentifier, refundDetails } = navigationData;
    // The list of refunds hands the payment over, which spares reading all refunds to find it.
    this.load(refundDetails ? of(refundDetails) : this.refundsService.getRefund(affiliateNiss, uniqueIdentifier), {
      label: 'IndemnityRefundDetailPage - ngOnInit() - err',
      next: payment => {
        this.payment = payment;
        this.refundDetailsTemplateData = paymentDetails(this.translateService, payment, affiliateName);
      },
      error: failure => this.showFailure(failure).then(() => this.navigateRoot('/home')),
    });
    this.track({ ToolCategory: GtmToolCategory.CONSULT });
  }

  private async openReceipt(receipt: Blob): Promise<void> {
    try {
      await this.saveAndOpenPdfService.openPDF(receiptFileName(this.translateService, this.payment), receipt);
    } catch (failure) {
      Logger.failure(
        "IndemnityRefundDetailPage - saveAndOpenPdf() - openPDF() -  Erreur lors de l'enregistrement ou de l'ouverture du fichier :",
        failure,
      );
      void this.showFailure(failure);
    }
  }
}

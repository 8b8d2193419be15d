/*
 * Loads one refund and shows it either as awaited or as paid. The init method checks the
 * navigation data, picks one of two readers and passes the result to a local fill function, which
 * sets both the template and the details needed for the receipt. An empty answer and a failed
 * request end in the same "not available" view. The receipt needs the refund from init and the
 * details of a paid one, so it can be asked for only after readRefund has delivered.
 */
import { Component, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, map, of } from 'rxjs';
import { Logger } from '@core/logging/logger';
import type { RefundDetailData } from '@core/model/refund/refund-detail-data';
import { RefundType } from '@core/model/refund/refund-type';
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
import {
  type DetailsView,
  HELP_BUTTON,
  NOT_AVAILABLE,
  buildDetailsFrame,
  fillDetailsFrame,
  receiptFileName,
} from '../../data/details-frame';
import { EATTEST_EXPLANATION, REFUND_PERIOD_EXPLANATION } from '../../data/explanations';
import { MobileRefundsService } from '../../data/mobile-refunds-service';
import { buildEAttestView, buildRefundView } from '../../data/refund-details';
import { isAwaited } from '../../data/refund-rules';
import { type RefundDetailsNavigationData, RefundsService } from '../../data/refunds-service';

/**
 * The common result of both readers, so that init can treat them alike. An undefined result in its
 * place means there is nothing to show.
 */
interface Details {
  view: DetailsView;
  /** Only a paid refund has them. */
  refundDetails?: RefundDetailData;
}

/** One refund of the mutuality: one that is still being processed, or a paid one with its lines and its receipt. */
@Component({
  selector: 'app-refund-details',
  imports: [RefundDetailsTemplateComponent],
  template: `
    <app-refund-details-template
      [refundDetailsTemplateData]="refundDetailsTemplate"
      (infoEvent)="presentModalInfo()"
      (footerButtonEvent)="saveAndOpenPdf()"
      (closePageEvent)="leaveUnavailableDetail()"
    />
  `,
})
export class RefundDetailsPage extends BasePage {
  private readonly mobileRefundsService = inject(MobileRefundsService);
  private readonly refundsService = inject(RefundsService);
  private readonly translateService = inject(TranslateService);
  private readonly track = injectTracker({
    ToolName: GtmToolName.REFUND,
    ToolFunctionality: GtmToolFunctionality.REFUNDS_DETAILS,
    ToolCategory: GtmToolCategory.CONSULT,
    ToolStepName: GtmToolStepName.DETAILS,
    ToolSubstepName: 'Refunds',
  });
  private readonly pdfHandlers = injectPdfHandlers(
    this,
    "RefundDetailsPage - saveAndOpenPdf() - Erreur lors de l'enregistrement ou de l'ouverture du fichier :",
  );

  protected refundDetailsTemplate = buildDetailsFrame(undefined, HELP_BUTTON);
  private refund?: RefundDetailsNavigationData;
  /**
   * Rewritten by each fill, also to undefined, so details of an earlier refund don't linger behind
   * a view that has none.
   */
  private refundDetails?: RefundDetailData;

  constructor() {
    super('refunds/refund-details');
  }

  override init(): void {
    const refund = this.refundsService.getRefundDetailsNavigationData();
    // Without an identifier the visit isn't counted. A refund that has one but lacks the
    // affiliate's number is counted and logged before the member is sent home, since both requests
    // need that number.
    if (!refund?.uniqueIdentifier) {
      void this.navigateRoot('/home');
      return;
    }
    this.track();
    if (!refund.affiliateNiss) {
      Logger.error('RefundDetailsPage - init() - MISSING DATA');
      void this.navigateRoot('/home');
      return;
    }
    const frame = buildDetailsFrame(refund.affiliateName, HELP_BUTTON);
    // Called with no details, it lays the "not available" view over the same frame, so the
    // member's name stays. The flags it adds for the navigation bar are also what
    // leaveUnavailableDetail looks for.
    const fill = (details?: Details) => {
      const navBarDetailsData = { showNoActionBackButton: true, shouldUpperLeftButtonBeAnArrow: true };
      this.refundDetails = details?.refundDetails;
      this.refundDetailsTemplate = fillDetailsFrame(frame, details?.view ?? { ...NOT_AVAILABLE, navBarDetailsData });
    };
    // Stored before the request starts, because the help button can be tapped during loading and
    // presentModalInfo picks its text by the type of this refund.
    this.refund = refund;
    this.refundDetailsTemplate = frame;
    // Either sign is enough. An e-attest without details goes to readEAttest because of its type,
    // and another type goes there when its details are still awaited. Anything else is read as a
    // paid refund.
    const isUnpaid = refund.refundType === RefundType.EAttest || isAwaited(refund.refundDetails);
    this.load(isUnpaid ? this.readEAttest(refund) : this.readRefund(refund), {
      label: 'RefundDetailsPage - init() - err',
      next: fill,
      // Wrapped in an arrow function so that the failure isn't passed to fill, which would take it
      // for details.
      error: () => fill(),
    });
  }

  protected saveAndOpenPdf(): void {
    const { affiliateNiss, uniqueIdentifier } = this.refund!;
    // Set only for a refund that came through readRefund, so this method must not be called for an
    // e-attest or an unavailable refund.
    const { date, id } = this.refundDetails!;
    // The download is counted in the same function that makes the request, so the two go together
    // when loadOnTap runs it.
    const askForReceipt = () => {
      this.track({ ToolCategory: GtmToolCategory.DOWNLOAD, ToolStepName: GtmToolStepName.RECEIPT });
      return this.refundsService.getRefundReceipt(affiliateNiss, uniqueIdentifier);
    };
    this.loadOnTap(askForReceipt, {
      label: 'RefundDetailsPage - saveAndOpenPdf - err',
      setLoading: isLoading => (this.refundDetailsTemplate.footerButtonIsLoading = isLoading),
      ...this.pdfHandlers(receiptFileName(date, id, this.translateService)),
    });
  }

  protected presentModalInfo(): void {
    this.track({
      ToolCategory: GtmToolCategory.INFORM,
      ToolStepName: GtmToolStepName.HELP,
      ToolSubstepName: 'Timeframe for receiving a refund',
    });
    // Until a refund is known, the general explanation of the refund period is the one shown.
    const isEAttest = this.refund?.refundType === RefundType.EAttest;
    void this.mobileRefundsService.explain(isEAttest ? EATTEST_EXPLANATION : REFUND_PERIOD_EXPLANATION);
  }

  /** The e-attest of an old notification has been paid since, and the list is where the member finds it. */
  protected leaveUnavailableDetail(): void {
    // The event has an effect only in the "not available" view, where fill has set this flag. With
    // a loaded refund nothing happens here.
    if (this.refundDetailsTemplate.navBarDetailsData?.showNoActionBackButton) {
      void this.navigateBack('/refunds/refunds-list');
    }
  }

  /**
   * Details that came along with the navigation are used as they are, and the request is made only
   * without them. An empty answer is passed on without building a view, which makes fill show the
   * "not available" one.
   */
  private readEAttest(data: RefundDetailsNavigationData): Observable<Details | undefined> {
    const eAttest = data.refundDetails
      ? of(data.refundDetails)
      : this.refundsService.getEAttest(data.affiliateNiss, data.uniqueIdentifier);
    return eAttest.pipe(map(refund => refund && { view: buildEAttestView(refund, this.translateService) }));
  }

  /**
   * An answer without usable content becomes undefined and so ends like a failed request.
   * Otherwise the raw details travel with the view, because the receipt needs their date and id.
   */
  private readRefund({
    affiliateNiss,
    uniqueIdentifier,
  }: RefundDetailsNavigationData): Observable<Details | undefined> {
    return this.refundsService
      .getRefundDetail(affiliateNiss, uniqueIdentifier)
      .pipe(
        map(detail =>
          hasContent(detail)
            ? { view: buildRefundView(detail, this.translateService), refundDetails: detail }
            : undefined,
        ),
      );
  }
}

/**
 * One of the two fields is enough. The loose comparison rules out null and undefined but keeps
 * zero: a total of 0 without an id counts as content, while an empty object doesn't.
 */
function hasContent(detail: Partial<RefundDetailData>): detail is RefundDetailData {
  return detail.id != null || detail.totalAmount != null;
}

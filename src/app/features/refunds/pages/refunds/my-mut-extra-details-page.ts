/*
 * Shows a single line of a statement from data that RefundsService already holds, with no request
 * of its own. Once init has checked that data, it fills a new frame and counts the visit. Without
 * a line it goes home and leaves the blank frame as it was.
 */
import { Component, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { GtmToolCategory, GtmToolFunctionality, GtmToolName, injectTracker } from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { RefundDetailsTemplateComponent } from '@ui/templates/refund-details/refund-details-template-component';
import { HELP_BUTTON, buildDetailsFrame, fillDetailsFrame } from '../../data/details-frame';
import { MobileRefundsService } from '../../data/mobile-refunds-service';
import { buildLineView } from '../../data/my-mut-details';
import { RefundsService } from '../../data/refunds-service';

/**
 * The back address stands after the spread so that it wins over one that HELP_BUTTON might bring
 * along.
 */
const HEADER = { ...HELP_BUTTON, defaultBackUrl: '/refunds/my-mut-details' };

/** One line of a statement: the provider, the fund's share and the member's. */
@Component({
  selector: 'app-my-mut-extra-details',
  imports: [RefundDetailsTemplateComponent],
  template: `
    <app-refund-details-template
      [refundDetailsTemplateData]="refundDetailsTemplate"
      (infoEvent)="navRightBtnClicked()"
    />
  `,
})
export class MyMutExtraDetailsPage extends BasePage {
  private readonly mobileRefundsService = inject(MobileRefundsService);
  private readonly refundsService = inject(RefundsService);
  private readonly translateService = inject(TranslateService);
  private readonly track = injectTracker({
    ToolName: GtmToolName.REFUND,
    ToolFunctionality: GtmToolFunctionality.MY_MUT_EXTRA_DETAILS,
    ToolCategory: GtmToolCategory.CONSULT,
  });

  /**
   * Built with the same header as the frame in init, so the help button and the back address are
   * there from the start and only the member's name and the content come later.
   */
  protected refundDetailsTemplate = buildDetailsFrame(undefined, HEADER);

  constructor() {
    super('refunds/my-mut-extra-details');
  }

  override init(): void {
    const data = this.refundsService.getMyMutExtraDetailsNavigationData();
    // Checked before anything is built, because buildLineView needs a line to work on. Leaving
    // here also skips the tracking.
    if (!data?.myMutDetail) {
      void this.navigateRoot('/home');
      return;
    }
    const frame = buildDetailsFrame(data.affiliateName, HEADER);
    this.refundDetailsTemplate = fillDetailsFrame(frame, buildLineView(data, this.translateService));
    this.track();
  }

  protected navRightBtnClicked(): void {
    this.mobileRefundsService.goToThirdPartyPayment();
  }
}

import { Component, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { of } from 'rxjs';
import { RefundsTab } from '@core/model/refund/refunds-tab';
import {
  GtmToolCategory,
  GtmToolFunctionality,
  GtmToolName,
  GtmToolStepName,
  injectTracker,
} from '@shell/analytics/gtm-tracker';
import { DialogService } from '@shell/modal-pages/dialog-service';
import { ErrorCardsService } from '@shell/modal-pages/error-cards-service';
import { BasePage } from '@shell/page/base-page';
import { RefundDetailsTemplateComponent } from '@ui/templates/refund-details/refund-details-template-component';
import { NOT_AVAILABLE, buildDetailsFrame, fillDetailsFrame } from '../../data/details-frame';
import { CLAIM_PERIOD_EXPLANATION } from '../../data/explanations';
import { MobileRefundsService } from '../../data/mobile-refunds-service';
import { RefundsService } from '../../data/refunds-service';
import { buildSinisterView } from '../../data/sinister-details';

/** One claim of the insurance branch. */
@Component({
  selector: 'app-sinister-details',
  imports: [RefundDetailsTemplateComponent],
  template: `
    <app-refund-details-template [refundDetailsTemplateData]="refundDetailsTemplate" (infoEvent)="presentModalInfo()" />
  `,
})
export class SinisterDetailsPage extends BasePage {
  private readonly dialogService = inject(DialogService);
  private readonly errorCardsService = inject(ErrorCardsService);
  private readonly mobileRefundsService = inject(MobileRefundsService);
  private readonly refundsService = inject(RefundsService);
  private readonly translateService = inject(TranslateService);
  private readonly track = injectTracker({
    ToolName: GtmToolName.REFUND,
    ToolFunctionality: GtmToolFunctionality.REFUNDS_DETAILS,
    ToolCategory: GtmToolCategory.INFORM,
    ToolStepName: GtmToolStepName.DETAILS,
    ToolSubstepName: 'Assurances',
  });

  protected refundDetailsTemplate = buildDetailsFrame();

  constructor() {
    super('refunds/sinister-details');
  }

  override init(): void {
    const data = this.refundsService.getSinisterDetailsNavigationData();
    if (!data?.uniqueIdentifier) {
      void this.navigateRoot('/home');
      return;
    }
    const { uniqueIdentifier, affiliateNiss, affiliateName, sinisterDetails } = data;
    const paidForYou = this.refundsService.getRefundsListTypeEnum() === RefundsTab.MY_MUT;
    const frame = buildDetailsFrame(affiliateName);
    const request =
      sinisterDetails || !affiliateNiss
        ? of(sinisterDetails)
        : this.refundsService.getSinisterDetails(uniqueIdentifier, affiliateNiss);
    this.refundDetailsTemplate = frame;
    this.track();
    this.load(request, {
      label: 'SinisterDetailsPage - init() - err',
      next: claim => {
        // An answer such as "{}" maps to a claim in which nothing is known.
        if (claim?.id || claim?.statusDate) {
          this.refundDetailsTemplate = fillDetailsFrame(
            frame,
            buildSinisterView(claim, paidForYou, this.translateService),
          );
        } else {
          void this.leaveForHome();
        }
      },
      error: () => void this.leaveForHome(),
    });
  }

  protected presentModalInfo(): void {
    void this.mobileRefundsService.explain(CLAIM_PERIOD_EXPLANATION);
    this.track({ ToolStepName: GtmToolStepName.HELP });
  }

  /** The explanation opens over home, because a change of page closes every dialog. */
  private async leaveForHome(): Promise<void> {
    this.refundDetailsTemplate = fillDetailsFrame(this.refundDetailsTemplate, NOT_AVAILABLE);
    await this.errorCardsService.untilClosed();
    if (await this.navigateRoot('/home')) {
      await this.dialogService.openInfoModal({
        pictogram: './assets/icons/icon_info_accent.svg',
        title: NOT_AVAILABLE.title,
      });
    }
  }
}

import { Component, inject } from '@angular/core';
import {
  GtmToolCategory,
  GtmToolFunctionality,
  GtmToolName,
  GtmToolStepName,
  injectTracker,
} from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { EFormsCoreService } from '@features/eforms/data/e-forms-core-service';
import { RefundRequestComponent } from '../../components/refund-request-component';
import type { RefundRequestVariant } from '../../data/refund-request';

/** Opens from the list of forms, for a benefit that the fund refunds only on paper. */
@Component({
  selector: 'app-e-forms-refund-request',
  imports: [RefundRequestComponent],
  template: `<app-refund-request-steps [variant]="variant" (eattestLinkFollowed)="trackEattest()" />`,
})
export class EFormsRefundRequestPage extends BasePage {
  private readonly benefit = inject(EFormsCoreService).getCurrentNotRefoundableForm();
  private readonly track = injectTracker({
    ToolName: GtmToolName.EFORMS,
    ToolFunctionality: GtmToolFunctionality.EFORMS_ASK_REFUND,
    ToolCategory: GtmToolCategory.INFORM,
  });

  protected readonly variant: RefundRequestVariant = {
    textGroup: 'EFORMS.REFUND-REQUEST-PAGE',
    introduction: {
      mainTitle: 'EFORMS.REFUND-REQUEST-PAGE.CONTENT-TITLE',
      subtitle: 'EFORMS.REFUND-REQUEST-PAGE.CONTENT-SUBTITLE',
    },
  };

  constructor() {
    // It shares this page name with its twin, so that one maintenance closes both.
    super('refunds/refund-request');
    this.track({ ToolStepName: GtmToolStepName.PAPER, ToolSubstepName: this.benefit?.id });
  }

  protected trackEattest(): void {
    this.track({ ToolFunctionality: GtmToolFunctionality.EATTEST });
  }
}

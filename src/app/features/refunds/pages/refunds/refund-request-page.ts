/*
 * Shows the steps for a paper certificate by giving a fixed variant to a shared component. It
 * loads nothing and keeps no state; the visit and the opening of the e-attest part are tracked.
 */
import { Component } from '@angular/core';
import { GtmToolCategory, GtmToolFunctionality, GtmToolName, injectTracker } from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { RefundRequestComponent } from '../../components/refund-request-component';
import type { RefundRequestVariant } from '../../data/refund-request';

/** How to get a paper care certificate refunded. */
@Component({
  selector: 'app-refund-request',
  imports: [RefundRequestComponent],
  template: `<app-refund-request-steps [variant]="variant" (eattestOpened)="trackEattest()" />`,
})
export class RefundRequestPage extends BasePage {
  private readonly track = injectTracker({
    ToolName: GtmToolName.REFUND,
    ToolFunctionality: GtmToolFunctionality.ASK_REFUND,
    ToolCategory: GtmToolCategory.INFORM,
  });

  /**
   * The component gets its texts through this object. The group name is also the prefix of the
   * introduction's key, so the two should be renamed together.
   */
  protected readonly variant: RefundRequestVariant = {
    textGroup: 'REFUND-REQUEST-PAGE',
    introduction: {
      contactBlocks: [
        { text: 'REFUND-REQUEST-PAGE.HEADER.DESCRIPTION', pictogram: './assets/icons/icon_dmg_accent.svg' },
      ],
    },
  };

  constructor() {
    super('refunds/refund-request');
    this.track();
  }

  protected trackEattest(): void {
    this.track({ ToolStepName: GtmToolFunctionality.EATTEST });
  }
}

/*
 * Offers a fixed choice between two routes into the refund process. The rows sit in a module
 * constant, so there is nothing to load and no state to keep. The list template hands back the id
 * of the tapped row, and that id alone decides where the member goes next.
 */
import { Component, inject } from '@angular/core';
import { GtmToolCategory, GtmToolFunctionality, GtmToolName, injectTracker } from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import type { ListRegularData } from '@ui/templates/list-regular/list-regular-data';
import { ListRegularTemplateComponent } from '@ui/templates/list-regular/list-regular-template-component';
import { MobileRefundsService } from '../../data/mobile-refunds-service';

/**
 * The same two constants label the rows and are tested in rowClicked, so a row and its route can't
 * drift apart.
 */
const ONLINE = 'ASK_ONLINE_AC';
const ON_PAPER = 'ASK_ASD';

const WAYS: ListRegularData = {
  navBarDetailsData: { title: 'ASK-REFUNDS.TITLE', defaultBackUrl: '/home' },
  listRegularGroups: [
    {
      dividerTitle: 'ASK-REFUNDS.DIVIDER',
      rowsRegularData: [
        {
          rowId: ONLINE,
          text: 'ASK-REFUNDS.ASK-ONLINE-AC.TITLE',
          description: 'ASK-REFUNDS.ASK-ONLINE-AC.DESCRIPTION',
          leftPictogram: './assets/icons/icon_remboursements_accent.svg',
          rightPictogram: './assets/icons/icon_arrow-right_dark.svg',
        },
        {
          rowId: ON_PAPER,
          text: 'ASK-REFUNDS.ASK-ASD.TITLE',
          description: 'ASK-REFUNDS.ASK-ASD.DESCRIPTION',
          leftPictogram: './assets/icons/icon_dmg_accent.svg',
          rightPictogram: './assets/icons/icon_arrow-right_dark.svg',
        },
      ],
    },
  ],
};

/** The two ways to ask for a refund: a form for an advantage, or the post for a paper certificate. */
@Component({
  selector: 'app-ask-refunds',
  imports: [ListRegularTemplateComponent],
  template: `<app-list-regular-template [listRegularData]="ways" (rowClickedEvent)="rowClicked($event)" />`,
})
export class AskRefundsPage extends BasePage {
  private readonly mobileRefundsService = inject(MobileRefundsService);
  private readonly track = injectTracker({
    ToolName: GtmToolName.ASK_REFUND,
    ToolFunctionality: GtmToolFunctionality.ADVANTAGE_OR_REFUND,
    ToolCategory: GtmToolCategory.INFORM,
  });

  /**
   * Each instance of the page binds the same module-level object, so a change made to it would
   * still be there on the next visit.
   */
  protected readonly ways = WAYS;

  constructor() {
    super('refunds/ask-refunds');
    this.track();
  }

  /**
   * The comparison is strict and has no default branch: an id that matches neither constant, such
   * as a number, leaves the member where they are.
   */
  protected rowClicked(rowId: string | number): void {
    if (rowId === ONLINE) {
      this.mobileRefundsService.goToRefundForms('/me-and-my-family');
    } else if (rowId === ON_PAPER) {
      void this.navigateForward('/refunds/refund-request');
    }
  }
}

/*
 * Requests this year's figures and shows either a timeline or a "no data" list. An answer with a
 * person for the selected member gives the spending-limit timeline, and a NO_DATA failure gives
 * the timeline for a household without a ceiling. Any other failure, or an answer without that
 * person, fills listLargeData, which the template prefers over the timeline. Timeline buttons open
 * an explanation or follow a link, and the loaded year is stored for the next page first.
 */
import { Component, inject } from '@angular/core';
import { firstGatewayDetail } from '@core/gateway/gateway-error';
import { Logger } from '@core/logging/logger';
import { ButtonAction, type ButtonActionData } from '@core/model/app/button-action';
import type { MafDetails } from '@core/model/maf/maf-details';
import { belgianNow } from '@core/rules/belgian-time';
import { GtmToolCategory, GtmToolFunctionality, GtmToolName, injectTracker } from '@shell/analytics/gtm-tracker';
import { DialogService } from '@shell/modal-pages/dialog-service';
import { BasePage } from '@shell/page/base-page';
import { MemberContextService } from '@shell/session/member-context-service';
import type { ListLargeData } from '@ui/templates/list-large/list-large-data';
import { ListLargeTemplateComponent } from '@ui/templates/list-large/list-large-template-component';
import { TimelineTemplateComponent } from '@ui/templates/timeline/timeline-template-component';
import type { TimelineTemplateData } from '@ui/templates/timeline/timeline-template-data';
import { injectTranslate } from '@ui/translate';
import { noMafList } from '../../../data/maf-lists';
import { MafService } from '../../../data/maf-service';
import {
  MAF_CALCULATION,
  type MafView,
  SPENDING_LIMIT_HEADER,
  noCeilingTimeline,
  spendingLimitTimeline,
} from '../../../data/maf-timeline';
import { type MafYear, MobileMafService } from '../../../data/mobile-maf-service';
import { followAction } from '../follow-action';

/** How far the selected member's household is from this year's ceiling. */
@Component({
  selector: 'app-spending-limit',
  imports: [ListLargeTemplateComponent, TimelineTemplateComponent],
  template: `
    @if (listLargeData) {
      <app-list-large-template [listLargeData]="listLargeData" />
    } @else {
      <app-timeline-template
        [timelineTemplateData]="timelineTemplateData"
        (tertiaryBottomBtnClicked)="seeHistory()"
        (clickOnAButtonActionEvent)="contactButtonClicked($event)"
      />
    }
  `,
})
export class SpendingLimitPage extends BasePage {
  private readonly dialogService = inject(DialogService);
  private readonly mafService = inject(MafService);
  private readonly memberContextService = inject(MemberContextService);
  private readonly mobileMafService = inject(MobileMafService);
  private readonly track = injectTracker({ ToolName: GtmToolName.MAF, ToolFunctionality: GtmToolFunctionality.MAF });
  private readonly translate = injectTranslate();

  protected timelineTemplateData?: TimelineTemplateData;
  protected listLargeData?: ListLargeData;
  /**
   * Kept from show until a button is tapped, because the year is not put in MobileMafService
   * before then.
   */
  private thisYear?: MafYear;

  constructor() {
    super('personal-data/maf/spending-limit');
  }

  override init(): void {
    this.track({ ToolCategory: GtmToolCategory.CONSULT });
    const context = this.memberContextService.requireMember('SpendingLimitPage - init()');
    if (!context) {
      return;
    }
    // The year is taken once and shared by the request, the lookup in the answer and the timeline.
    // If a request leaves just before midnight on 31 December, its answer is still read as the old
    // year.
    const view = { ...context, year: belgianNow().getFullYear(), translate: this.translate };
    this.load(this.mafService.getMafDetails(context.user.userId, view.year), {
      label: 'SpendingLimitPage - getMafDetails() - err',
      next: answer => this.show(answer, context.member.userId, view),
      error: failure => this.showUnavailable(failure, view),
    });
  }

  protected async contactButtonClicked(action: ButtonActionData | undefined): Promise<void> {
    if (action?.action === ButtonAction.MODAL) {
      // The modal's result is itself an action, for instance a link chosen inside it, and is
      // followed in turn. Closing it with undefined does nothing, thanks to the default in
      // followAction.
      followAction(this, await this.dialogService.openInfoModal(MAF_CALCULATION));
    } else {
      // Must precede followAction, since the route it opens may be a page that reads the stored
      // year. After a NO_DATA failure on the first load thisYear is undefined, and that is what
      // gets stored.
      this.mobileMafService.setYear(this.thisYear);
      followAction(this, action);
    }
  }

  protected seeHistory(): void {
    void this.navigateForward('/personal-data/maf/history-maf');
  }

  private show(answer: MafDetails | undefined, niss: string, view: MafView): void {
    // An empty answer leaves thisYear undefined, so it takes the same path as an answer in which
    // the member has no person entry.
    this.thisYear = answer && this.mobileMafService.yearOf(answer, view.year, niss);
    if (this.thisYear?.person) {
      this.timelineTemplateData = spendingLimitTimeline(this.thisYear.person, view);
    } else {
      Logger.log('SpendingLimitPage - getMafDetails() - no data for the selected member');
      // Setting this field is enough to switch the template from the timeline to the list.
      this.listLargeData = noMafList(SPENDING_LIMIT_HEADER);
    }
  }

  private showUnavailable(failure: unknown, view: MafView): void {
    // NO_DATA arrives as a failure but is a valid outcome, so it gets a timeline of its own. Other
    // codes, and failures with no gateway detail, fall through to the "no data" list.
    if (firstGatewayDetail(failure)?.errorCode === 'NO_DATA') {
      this.timelineTemplateData = noCeilingTimeline(view);
    } else {
      this.listLargeData = noMafList(SPENDING_LIMIT_HEADER);
    }
  }
}

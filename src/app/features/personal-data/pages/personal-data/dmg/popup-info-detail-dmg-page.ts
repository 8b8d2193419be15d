/*
 * Shows the selected member's files on a timeline and, when one of its buttons is tapped, opens a
 * modal about the covers lost in the period that the button carries. The template data starts with
 * just titles and a back route, and init fills in the timelines or a subtitle once the request
 * answers. A tap starts a second request, for the member's advantages, whose answer is combined
 * with the period and the context that init stored. That context must therefore be set before a
 * tap can be handled.
 */
import { Component, inject } from '@angular/core';
import type { ButtonActionData } from '@core/model/app/button-action';
import {
  GtmToolCategory,
  GtmToolFunctionality,
  GtmToolName,
  GtmToolStepName,
  injectTracker,
} from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { type MemberContext, MemberContextService } from '@shell/session/member-context-service';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import { TimelineTemplateComponent } from '@ui/templates/timeline/timeline-template-component';
import type { TimelineTemplateData } from '@ui/templates/timeline/timeline-template-data';
import { injectTranslate } from '@ui/translate';
import { type PeriodWithoutCover, lostCovers, sortAndFormatDmgsAsTimelines } from '../../../data/dmg-history';
import { type DmgAdvantage, DmgService } from '../../../data/dmg-service';
import { CoverBlockModalPage } from './cover-block-modal-page';

/** The selected member's global medical files, with the periods between them in which covers were lost. */
@Component({
  selector: 'app-popup-info-detail-dmg',
  imports: [TimelineTemplateComponent],
  template: `
    <app-timeline-template
      [timelineTemplateData]="timelineTemplateData"
      (clickOnAButtonActionEvent)="timelineButtonTapped($event)"
    />
  `,
})
export class PopupInfoDetailDmgPage extends BasePage {
  private readonly dmgService = inject(DmgService);
  private readonly memberContextService = inject(MemberContextService);
  private readonly multiModalBaseService = inject(MultiModalBaseService);
  private readonly translate = injectTranslate();
  private readonly track = injectTracker({
    ToolName: GtmToolName.MY_FOLDER,
    ToolFunctionality: GtmToolFunctionality.DMG,
    ToolCategory: GtmToolCategory.CONSULT,
  });

  /**
   * Fields are initialized in order of declaration and this call reads memberContextService, so
   * the line must stay below that injection. The object is created once and then changed in place
   * by init.
   */
  protected readonly timelineTemplateData = this.initializeTimelineTemplateData();
  /**
   * Undefined until init finds a member. The handlers read it without a check, which holds because
   * the timelines come from the load that init starts after setting it.
   */
  private context!: MemberContext;

  constructor() {
    super('personal-data/dmg/popup-info-detail-dmg');
  }

  override init(): void {
    const context = this.memberContextService.requireMember('PopupInfoDetailDmgPage - init()');
    if (!context) {
      return;
    }
    this.context = context;
    this.track({ ToolStepName: GtmToolStepName.DETAILS });
    this.load(this.dmgService.getAllDmgs(context.member.userId), {
      label: 'PopupInfoDetailDmgPage - init() - err',
      next: files => {
        this.timelineTemplateData.timelinesData = sortAndFormatDmgsAsTimelines(files, this.translate);
        // An empty list puts a message in the subtitle, while one or more files reset it to
        // undefined, so a message from an earlier load does not remain.
        this.timelineTemplateData.subtitle = files.length > 0 ? undefined : 'COVER.DMG.DMG-POPUP-INFO.NO-FILE';
      },
      error: () => (this.timelineTemplateData.subtitle = 'SHARED.INFORMATION-UNAVAILABLE'),
    });
  }

  protected timelineButtonTapped(action: ButtonActionData | undefined): void {
    this.submit(() => this.dmgService.getSortedBasicCoveragesAdvantages(this.context.member), {
      label: 'PopupInfoDetailDmgPage - timelineButtonTapped() - err',
      // The answer can arrive after the user has left, so the modal opens only if the page is
      // still on screen and at least one advantage came back.
      next: advantages => advantages.length > 0 && this.isOnScreen && this.showLostCovers(advantages, action?.args),
      error: failure => this.showFailure(failure),
    });
  }

  private initializeTimelineTemplateData(): TimelineTemplateData {
    // With no member context yet, isSelf reads as undefined and the TITLE-PACH variant is chosen,
    // the same as for a member who is not the user.
    const title = this.memberContextService.memberContext()?.isSelf
      ? 'COVER.DMG.DMG-POPUP-INFO.TITLE'
      : 'COVER.DMG.DMG-POPUP-INFO.TITLE-PACH';
    return {
      navBarDetailsData: { title, defaultBackUrl: '/personal-data/dmg/velora-advantages' },
      mainTitle: title,
      isCenter: true,
    };
  }

  private async showLostCovers(advantages: DmgAdvantage[], period: PeriodWithoutCover): Promise<void> {
    const dataToShow = lostCovers(advantages, period, this.context, this.translate);
    await this.multiModalBaseService.openModalStep({ component: CoverBlockModalPage, componentProps: { dataToShow } });
    // Tracked after the awaited modal call, so a modal that fails to open is not counted as a
    // viewed step.
    this.track({ ToolStepName: GtmToolStepName.INFORMATIONS });
  }
}

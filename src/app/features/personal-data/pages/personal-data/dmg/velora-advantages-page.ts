/*
 * Looks up the member's last valid file, derives a status from it and shows one of three
 * explanations. An inOrder status fills contentTextData, which the template renders as a text
 * page; the other statuses fill timelineTemplateData, which it renders as a timeline with two
 * bottom buttons. Both templates can lead on to the detail page, and the timeline can also go
 * back. Loading ends in show whether the request succeeds or fails.
 */
import { Component, inject } from '@angular/core';
import { DmgStatus } from '@core/model/member/dmg-status';
import type { Dmg } from '@core/model/member/member-data';
import {
  GtmToolCategory,
  GtmToolFunctionality,
  GtmToolName,
  GtmToolStepName,
  injectTracker,
} from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { type MemberContext, MemberContextService } from '@shell/session/member-context-service';
import type { ContentTextData } from '@ui/templates/content-text/content-text-data';
import { ContentTextTemplateComponent } from '@ui/templates/content-text/content-text-template-component';
import { TimelineTemplateComponent } from '@ui/templates/timeline/timeline-template-component';
import type { TimelineTemplateData } from '@ui/templates/timeline/timeline-template-data';
import { injectTranslate } from '@ui/translate';
import { daysLeft } from '../../../data/dmg-days';
import { howToActivateDmg, howToExtendDmg, whatIsDmg } from '../../../data/dmg-explanations';
import { DmgService } from '../../../data/dmg-service';

/** Why the global medical file matters, or how to extend or activate it. */
@Component({
  selector: 'app-velora-advantages',
  imports: [ContentTextTemplateComponent, TimelineTemplateComponent],
  template: `
    @if (contentTextData) {
      <app-content-text-template
        [contentTextData]="contentTextData"
        (primaryButtonclickedEvent)="goToInfoPopUpDetailDmg()"
      />
    } @else {
      <app-timeline-template
        [timelineTemplateData]="timelineTemplateData"
        (primaryBottomBtnClicked)="understood()"
        (secondaryBottomBtnClicked)="goToInfoPopUpDetailDmg()"
      />
    }
  `,
})
export class VeloraAdvantagesPage extends BasePage {
  private readonly dmgService = inject(DmgService);
  private readonly memberContextService = inject(MemberContextService);
  private readonly translate = injectTranslate();
  private readonly track = injectTracker({
    ToolName: GtmToolName.MY_FOLDER,
    ToolFunctionality: GtmToolFunctionality.DMG,
  });

  /**
   * The template tests this field first, so once it is set the timeline is hidden whatever
   * timelineTemplateData holds. Until the request answers both are undefined and the timeline
   * branch is rendered without data.
   */
  protected contentTextData?: ContentTextData;
  protected timelineTemplateData?: TimelineTemplateData;

  constructor() {
    super('personal-data/dmg/velora-advantages');
  }

  override init(): void {
    const context = this.memberContextService.requireMember('VeloraAdvantagesPage - init()');
    if (!context) {
      return;
    }
    // The category is given here because the tracker above was created without one.
    this.track({ ToolCategory: GtmToolCategory.INFORM, ToolStepName: GtmToolStepName.DMG });
    this.load(this.dmgService.getLastValidDmg(context.member.userId), {
      label: 'VeloraAdvantagesPage - init() - err',
      next: file => this.show(context, file),
      // A failed request is handled like a member without a valid file, so the user still gets an
      // explanation instead of an error message.
      error: () => this.show(context, undefined),
    });
  }

  protected understood(): void {
    void this.navigateBack();
  }

  protected goToInfoPopUpDetailDmg(): void {
    void this.navigateForward('/personal-data/dmg/popup-info-detail-dmg');
  }

  private show({ member, isSelf }: MemberContext, lastValidDmg: Dmg | undefined): void {
    // The stored order goes through unlessProlonged together with the end date of the file just
    // loaded. If that gives null or undefined, the status is worked out afresh from the file and
    // the member on the next line.
    const storedStatus = this.dmgService.unlessProlonged(this.dmgService.getDmgOrder(), member, lastValidDmg?.endDate);
    const dmgStatus = storedStatus ?? this.dmgService.defineDmgOrder(lastValidDmg, member);
    // Used by the soonExpired case alone. Without a file the end date passed on is undefined.
    const numberOfDaysBeforeExpiration = daysLeft(lastValidDmg?.endDate);
    switch (dmgStatus) {
      case DmgStatus.inOrder:
        this.contentTextData = whatIsDmg(isSelf);
        break;
      case DmgStatus.soonExpired:
        this.timelineTemplateData = howToExtendDmg(isSelf, numberOfDaysBeforeExpiration, this.translate);
        break;
      // Takes any status other than the two above. The double negation turns the file into a
      // boolean, so howToActivateDmg learns whether there is a valid file but not its dates.
      default:
        this.timelineTemplateData = howToActivateDmg(isSelf, !!lastValidDmg);
    }
  }
}

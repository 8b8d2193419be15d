/*
 * Shows the finished draft for a last check, opens a step for changes and sends the declaration.
 * The summary is rebuilt from the shared draft on entry, so changes made in the steps appear
 * without being passed along. Sending first looks for an incomplete step, then submits; a success
 * empties the draft, shows the confirmation and leads back to the entry page if the member is
 * still in the flow.
 */
import { Component, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/standalone';
import { Logger } from '@core/logging/logger';
import { SummaryGroupName } from '@core/model/app/summary-group-name';
import type { MemberData } from '@core/model/member/member-data';
import { CurrentUserService } from '@core/store/current-user-service';
import { NavigationService } from '@core/store/navigation-service';
import { injectContactStep } from '@features/appointments/data/contact-step';
import { GtmToolStep, GtmToolStepName, injectTracker } from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { ClosingStep } from '@shell/page/closing-step';
import { LateWrites } from '@shell/page/late-writes';
import { takeBackButton } from '@shell/page/take-back-button';
import { MemberContextService } from '@shell/session/member-context-service';
import { SummarizedInfosTemplateComponent } from '../../components/summarized-infos-template-component';
import { type SmaHospitalisationDeclaration, emptyDeclaration } from '../../data/declaration-draft';
import { completeDeclaration } from '../../data/declaration-rules';
import { DECLARATION_TOOL } from '../../data/declaration-steps';
import {
  type SummarizedInfosTemplateData,
  buildConfirmation,
  buildSummary,
  firstIncompleteStep,
} from '../../data/declaration-summary';
import { SMAService } from '../../data/sma-service';

const ENTRY_ROUTE = '/hospitalization-declaration/in-case-of-illness-or-accident';

/**
 * Contact data have no entry because modifyBtnClicked deals with them before the lookup.
 */
const STEP_ROUTES = {
  [SummaryGroupName.hospitalizationInformations]: '/hospitalization-declaration/hospitalization-informations',
  [SummaryGroupName.hospitalizationContext]: '/hospitalization-declaration/hospitalization-context',
};

/** The member checks the declaration, changes a step if need be, and sends it. */
@Component({
  selector: 'app-summarized-hospi-infos',
  imports: [SummarizedInfosTemplateComponent],
  template: `
    <app-summarized-infos-template
      [summarizedInfosTemplateData]="record"
      (modifyBtnClickedEvent)="modifyBtnClicked($event)"
      (rightBtnClickedEvent)="sendDeclaration()"
    />
  `,
})
export class SummarizedHospiInfosPage extends BasePage implements ViewWillEnter {
  private readonly closingStep = inject(ClosingStep);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly lateWrites = inject(LateWrites);
  private readonly memberContextService = inject(MemberContextService);
  private readonly navigationService = inject(NavigationService);
  private readonly smaService = inject(SMAService);
  private readonly track = injectTracker({ ...DECLARATION_TOOL, ToolStepName: GtmToolStepName.SUMMARY });

  protected record?: SummarizedInfosTemplateData;
  private readonly changeContactData = injectContactStep(this, () => this.ionViewWillEnter());

  constructor() {
    super('hospitalization-declaration/summarized-hospi-infos');
    // The condition holds while the declaration is being sent, so the back button is taken for
    // that time.
    takeBackButton(this, () => this.isSubmitting);
  }

  ionViewWillEnter(): void {
    // Without a member nothing is drawn or tracked, and `record` keeps its value.
    const context = this.memberContextService.requireMember('SummarizedHospiInfosPage - ionViewWillEnter()');
    if (context) {
      this.initializeSummarizedInfosTemplateData(context.member);
      this.track({ ToolStep: GtmToolStep.FIVE });
    }
  }

  protected modifyBtnClicked(groupName: SummaryGroupName): void {
    if (groupName === SummaryGroupName.contactInfo) {
      this.changeContactData();
      return;
    }
    // Set before the navigation, because the step reads the flag to draw itself and to decide that
    // submitting leads back here.
    this.navigationService.setIsFromSummarizedDatasPage(true);
    void this.navigateForward(STEP_ROUTES[groupName]);
  }

  protected sendDeclaration(): void {
    const { record } = this;
    const draft = this.smaService.getISMAHospitalisationDeclaration();
    const member = this.currentUserService.getSelectedMember();
    // Also ignores a second tap while the first one is still sending.
    if (!record || !member || this.isSubmitting) {
      return;
    }
    const incompleteStep = firstIncompleteStep(draft.hospitalization);
    if (incompleteStep) {
      // An incomplete step is opened just as if the member had asked to modify it: for
      // hospitalizationContext the flag is set and
      // '/hospitalization-declaration/hospitalization-context' opens, from where the way leads
      // back here.
      this.modifyBtnClicked(incompleteStep);
      return;
    }
    this.track({ ToolSubstepName: 'Declaration sent' });
    this.submit(() => this.smaService.sendHospitalisationDeclaration(completeDeclaration(draft, member)), {
      label: "SummarizedHospiInfosPage - sendDeclaration() - Can't send the hospitalization declaration",
      // Uses the record from the start of the sending, because a new entry replaces `this.record`
      // and the flag would end up on a different object.
      setLoading: isLoading => (record.navBardDetailsData.serviceIsLoading = isLoading),
      next: () => this.finish(draft, member),
      receipt: () => ({ result: buildConfirmation(member) }),
      error: failure => this.showFailure(failure),
    });
  }

  private initializeSummarizedInfosTemplateData(member: MemberData): void {
    const { hospitalization } = this.smaService.getISMAHospitalisationDeclaration();
    // The start date tells a used draft from an empty one, since the first form step fills it in
    // as soon as it is opened.
    this.record = hospitalization.startDate ? buildSummary(hospitalization, member) : undefined;
    if (!this.record) {
      Logger.error(
        'SummarizedHospiInfosPage - initializeSummarizedInfosTemplateData() - No iSMAHospitalisationDeclaration',
      );
      // The steps below share the draft, so they are empty too: it was sent, and then a notification led away.
      void this.navigateBack(ENTRY_ROUTE);
    }
  }

  /** All pages of the flow share the draft. It is emptied at once, so that no way back can send it again. */
  private async finish(sent: SmaHospitalisationDeclaration, member: MemberData): Promise<void> {
    // Object.assign writes the empty values into the object that was sent, so a page still holding
    // that same object sees them too.
    this.smaService.setISMAHospitalisationDeclaration(Object.assign(sent, emptyDeclaration()));
    // A member who has gone elsewhere meanwhile is told too, and stays there.
    // A browser's back button can also have brought them to an earlier step, whose draft is now empty.
    const isInFlow = this.isAreaOnScreen;
    // `isInFlow` was taken before this wait, while `isOnScreen` below is read after it, as the
    // member can move in the meantime.
    await this.lateWrites.showTaken(buildConfirmation(member));
    if (isInFlow) {
      await (this.isOnScreen ? this.navigateForward(ENTRY_ROUTE) : this.closingStep.leave(this, ENTRY_ROUTE));
    }
  }
}

/*
 * Shows what the member can declare and starts the flow that fits the chosen row. On opening, it
 * reads the policies of the user and the dependent members together and then swaps the loading
 * list for the insured or the uninsured one. A hospital stay starts a new declaration through
 * MemberContextService, while redirection rows carry their own address to go to.
 */
import { Component, inject } from '@angular/core';
import { type Observable, catchError, forkJoin, of } from 'rxjs';
import { Logger } from '@core/logging/logger';
import { ButtonAction, type ButtonActionData } from '@core/model/app/button-action';
import { FlowName } from '@core/model/app/flow-name';
import type { SmaPolicies } from '@core/model/policy/sma-policies';
import { CurrentUserService } from '@core/store/current-user-service';
import {
  GtmToolCategory,
  GtmToolFunctionality,
  GtmToolName,
  GtmToolStep,
  GtmToolStepName,
  injectTracker,
} from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { MemberContextService } from '@shell/session/member-context-service';
import { ListRegularTemplateComponent } from '@ui/templates/list-regular/list-regular-template-component';
import { holdsHospitalization } from '../../data/declaration-rules';
import { createListRegularData } from '../../data/illness-or-accident-list';
import { SMAService } from '../../data/sma-service';

const POLICIES_FAILURE = 'InCaseOfIllnessOrAccidentPage - getPoliciesWithNiss() - err';

/** The member says what they want to declare. A hospital stay is offered when somebody of the household is insured. */
@Component({
  selector: 'app-in-case-of-illness-or-accident',
  imports: [ListRegularTemplateComponent],
  template: `
    <app-list-regular-template
      [listRegularData]="listRegularData"
      (rowClickedEventButtonAction)="rowClickedEventButtonAction($event)"
    />
  `,
})
export class InCaseOfIllnessOrAccidentPage extends BasePage {
  private readonly currentUserService = inject(CurrentUserService);
  private readonly memberContextService = inject(MemberContextService);
  private readonly smaService = inject(SMAService);
  private readonly track = injectTracker({
    ToolName: GtmToolName.DECLARATION,
    ToolFunctionality: GtmToolFunctionality.GLOBAL_VIEW,
    ToolCategory: GtmToolCategory.CONTACT,
    ToolStep: GtmToolStep.START,
  });

  protected listRegularData = createListRegularData('loading');

  constructor() {
    super('hospitalization-declaration/in-case-of-illness-or-accident');
  }

  override init(): void {
    const user = this.currentUserService.getUser();
    const household = user ? [user, ...user.dependentMembers] : [];
    // forkJoin answers once, when all reads are done, so the list changes a single time and not
    // person by person.
    this.load(forkJoin(household.map(({ userId }) => this.getPoliciesWithNiss(userId))), {
      label: POLICIES_FAILURE,
      // One insured person is enough: for a household of three where just the second holds a
      // hospitalization policy, the list is the insured one. A failed read is an undefined entry
      // here, which holdsHospitalization has to accept.
      next: answers =>
        (this.listRegularData = createListRegularData(answers.some(holdsHospitalization) ? 'insured' : 'uninsured')),
    });
    this.track();
  }

  protected rowClickedEventButtonAction({ action, redirection, args }: ButtonActionData): void {
    const isHospitalization = action === ButtonAction.OTHER;
    if (isHospitalization) {
      this.startDeclaration();
    } else if (action === ButtonAction.REDIRECTION && redirection) {
      void this.navigateForward(redirection, { queryParams: args });
    } else {
      Logger.error('InCaseOfIllnessOrAccidentPage - rowClickedEventButtonAction() - buttonAction non géré', action);
    }
    this.track({
      ToolStepName: GtmToolStepName.CHOICE,
      ToolSubstepName: isHospitalization ? 'Hospitalization' : 'Indemnity',
    });
  }

  /** A failed read counts for that person only. */
  private getPoliciesWithNiss(niss: string): Observable<SmaPolicies | undefined> {
    // The error is caught inside each read, because forkJoin fails as a whole as soon as one of
    // its sources fails.
    return this.smaService.getPolicies(niss).pipe(
      catchError(failure => {
        Logger.failure(POLICIES_FAILURE, failure);
        return of(undefined);
      }),
    );
  }

  private startDeclaration(): void {
    // The reset stands before the new flow, because the draft is shared and could still hold
    // answers from an earlier declaration.
    this.smaService.resetSmaHospiValues();
    const route = this.memberContextService.beginFamilyFlow(
      FlowName.hospitalizationDeclaration,
      '/me-and-my-family',
      '/contact-information',
    );
    void this.navigateForward(route);
  }
}

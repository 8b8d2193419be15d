/*
 * Lets the member fill in the reason for the stay, an accident and another insurance, and moves on
 * to the summary once the form is complete. Most template events become changes to the shared
 * draft through the DeclarationStep, which then rebuilds the record that the template shows. The
 * insurance switch is the exception: it writes to the draft through SMAService and asks for the
 * redraw itself.
 */
import { Component, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/standalone';
import { belgianNow } from '@core/rules/belgian-time';
import { DateUtils } from '@core/rules/date-utils';
import { GtmToolStepName, injectTracker } from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import type { RowIonToggleData } from '@ui/components/row-ion-toggle/row-ion-toggle-data';
import { HospitalizationContextTemplateComponent } from '../../components/hospitalization-context-template-component';
import { checkIfFormIsFilled, needsComment } from '../../data/declaration-rules';
import { DECLARATION_TOOL, initializeHospitalizationContextTemplateData } from '../../data/declaration-steps';
import { HospitalizationDeclarationService } from '../../data/hospitalization-declaration-service';
import { SMAService } from '../../data/sma-service';
import { DeclarationStep } from './declaration-step';

/** The second form step of the declaration: the reason, an accident and another insurance. */
@Component({
  selector: 'app-hospitalization-context',
  imports: [HospitalizationContextTemplateComponent],
  template: `
    <app-hospitalization-context-template
      [hospitalizationContextTemplateData]="step.record"
      (reasonSelectionClickedEvent)="reasonSelectionClicked()"
      (reasonInputEvent)="reasonInput($event)"
      (toggleAccidentEnvironnementEvent)="toggleAccidentEnvironment($event)"
      (environmentRadioDataChangedEvent)="environmentRadioDataChanged($event)"
      (dateRowLargeClickedEvent)="openDateTimeModal()"
      (otherInsuranceToggledEvent)="otherInsuranceToggled($event)"
      (rightBtnClickedEvent)="submitForm()"
      (closePageEvent)="step.goToSummary()"
    />
  `,
})
export class HospitalizationContextPage extends BasePage implements ViewWillEnter {
  private readonly declarationService = inject(HospitalizationDeclarationService);
  private readonly smaService = inject(SMAService);
  private readonly track = injectTracker({ ...DECLARATION_TOOL, ToolStepName: GtmToolStepName.INFORMATIONS_HOSPI_TWO });

  /**
   * The function runs at each refresh, so it reads the draft afresh instead of holding a copy.
   * `choices` is undefined until the accident types have been read, and an empty array after a
   * failed first read.
   */
  protected readonly step = new DeclarationStep(this, (choices, isFromSummary) =>
    initializeHospitalizationContextTemplateData(
      this.smaService.getISMAHospitalisationDeclaration(),
      choices,
      isFromSummary,
    ),
  );

  constructor() {
    super('hospitalization-declaration/hospitalization-context');
  }

  /**
   * Ionic runs this at each entry, so also on the way back from the reason list, whose pick is in
   * the draft by then. The first refresh shows it at once, without waiting for the accident types.
   */
  ionViewWillEnter(): void {
    this.step.refresh();
    this.completeHospitalizationContextRadio();
    this.track();
  }

  protected reasonSelectionClicked(): void {
    void this.navigateForward('/hospitalization-declaration/select-reason');
  }

  protected reasonInput(comment: string): void {
    this.step.change({ hospitalizationReasonComment: comment });
  }

  protected environmentRadioDataChanged(accidentType: string): void {
    this.step.change({ hospitalizationContext: accidentType });
  }

  /**
   * Both directions clear the accident type, so a type chosen for an earlier accident does not
   * outlive the switch. Switching on fills in today's date in Belgium; switching off sets the date
   * to null.
   */
  protected toggleAccidentEnvironment({ isChecked }: RowIonToggleData): void {
    this.step.change({
      accidentDate: isChecked ? DateUtils.toNumericDate(belgianNow()) : null,
      hospitalizationContext: null,
    });
  }

  protected openDateTimeModal(): void {
    this.submit(() => this.declarationService.openDateTimeModal(-3, 0), {
      label: 'HospitalizationContextPage - openDateTimeModal() - err',
      // A result without a date leaves the draft and the screen as they were.
      next: accidentDate => accidentDate && this.step.change({ accidentDate }),
    });
  }

  protected otherInsuranceToggled({ isChecked = false }: RowIonToggleData): void {
    this.track({ ToolSubstepName: 'Insurance' });
    const draft = this.smaService.getISMAHospitalisationDeclaration();
    // The flag belongs to the declaration and not to the stay that `change` takes, so it is set on
    // the draft directly.
    draft.hasExternalInsurance = isChecked;
    this.smaService.setISMAHospitalisationDeclaration(draft);
    this.step.refresh();
  }

  protected submitForm(): void {
    if (checkIfFormIsFilled(this.declarationService.stay)) {
      // The reset comes before the navigation, so the summary is built from a draft without the
      // leftover comment.
      this.potentiallyResetComment();
      this.step.goToSummary();
    }
  }

  private completeHospitalizationContextRadio(): void {
    this.track({ ToolSubstepName: 'Accident' });
    this.step.loadChoices(
      this.smaService.getHospitalisationDeclarationAccidents(),
      'HospitalizationContextPage - completeHospitalizationContextRadio() - err',
    );
  }

  /** A comment may be left from a reason that was chosen earlier. */
  private potentiallyResetComment(): void {
    if (!needsComment(this.declarationService.stay)) {
      this.step.change({ hospitalizationReasonComment: null });
    }
  }
}

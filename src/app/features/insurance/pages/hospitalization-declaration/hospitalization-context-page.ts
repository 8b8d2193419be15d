import { Component } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/standalone';
import { DateUtils } from '@core/rules/date-utils';
import { GtmToolStepName, injectTracker } from '@shell/analytics/gtm-tracker';
import type { RowIonToggleData } from '@ui/components/row-ion-toggle/row-ion-toggle-data';
import { HospitalizationContextTemplateComponent } from '../../components/hospitalization-context-template-component';
import { checkIfFormIsFilled, needsComment } from '../../data/declaration-rules';
import {
  DECLARATION_TOOL,
  type HospitalizationContextTemplateData,
  initializeHospitalizationContextTemplateData,
} from '../../data/declaration-steps';
import { DeclarationStepPage } from './declaration-step-page';

/** The second form step of the declaration: the reason, an accident and another insurance. */
@Component({
  selector: 'app-hospitalization-context',
  imports: [HospitalizationContextTemplateComponent],
  template: `
    <app-hospitalization-context-template
      [hospitalizationContextTemplateData]="record"
      (reasonSelectionClickedEvent)="reasonSelectionClicked()"
      (reasonInputEvent)="reasonInput($event)"
      (toggleAccidentEnvironnementEvent)="toggleAccidentEnvironment($event)"
      (environmentRadioDataChangedEvent)="environmentRadioDataChanged($event)"
      (dateRowLargeClickedEvent)="openDateTimeModal()"
      (otherInsuranceToggledEvent)="otherInsuranceToggled($event)"
      (rightBtnClickedEvent)="submitForm()"
      (closePageEvent)="goToSummary()"
    />
  `,
})
export class HospitalizationContextPage extends DeclarationStepPage implements ViewWillEnter {
  private readonly track = injectTracker({ ...DECLARATION_TOOL, ToolStepName: GtmToolStepName.INFORMATIONS_HOSPI_TWO });

  protected record?: HospitalizationContextTemplateData;

  constructor() {
    super('hospitalization-declaration/hospitalization-context');
  }

  ionViewWillEnter(): void {
    this.refresh();
    this.completeHospitalizationContextRadio();
    this.track();
  }

  protected reasonSelectionClicked(): void {
    void this.navigateForward('/hospitalization-declaration/select-reason');
  }

  protected reasonInput(comment: string): void {
    this.change({ hospitalizationReasonComment: comment.trim() });
  }

  protected environmentRadioDataChanged(accidentType: string): void {
    this.change({ hospitalizationContext: accidentType });
  }

  protected toggleAccidentEnvironment({ isChecked }: RowIonToggleData): void {
    this.change({ accidentDate: isChecked ? DateUtils.toNumericDate(new Date()) : null, hospitalizationContext: null });
  }

  protected openDateTimeModal(): void {
    this.submit(() => this.declarationService.openDateTimeModal(-3, 0), {
      label: 'HospitalizationContextPage - openDateTimeModal() - err',
      next: accidentDate => accidentDate && this.change({ accidentDate }),
    });
  }

  protected otherInsuranceToggled({ isChecked = false }: RowIonToggleData): void {
    this.track({ ToolSubstepName: 'Insurance' });
    const draft = this.smaService.getISMAHospitalisationDeclaration();
    draft.hasExternalInsurance = isChecked;
    this.smaService.setISMAHospitalisationDeclaration(draft);
    this.refresh();
  }

  protected submitForm(): void {
    if (checkIfFormIsFilled(this.declarationService.stay)) {
      this.potentiallyResetComment();
      this.goToSummary();
    }
  }

  protected refresh(): void {
    const draft = this.smaService.getISMAHospitalisationDeclaration();
    this.record = initializeHospitalizationContextTemplateData(draft, this.choices, this.isFromSummary);
  }

  private completeHospitalizationContextRadio(): void {
    this.track({ ToolSubstepName: 'Accident' });
    this.loadChoices(
      this.smaService.getHospitalisationDeclarationAccidents(),
      'HospitalizationContextPage - completeHospitalizationContextRadio() - err',
    );
  }

  /** A comment may be left from a reason that was chosen earlier. */
  private potentiallyResetComment(): void {
    if (!needsComment(this.declarationService.stay)) {
      this.change({ hospitalizationReasonComment: null });
    }
  }
}

import { Component } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/standalone';
import { DateUtils } from '@core/rules/date-utils';
import { GtmToolStepName, injectTracker } from '@shell/analytics/gtm-tracker';
import type { RowIonToggleData } from '@ui/components/row-ion-toggle/row-ion-toggle-data';
import { HospitalizationContextTemplateComponent } from '../../components/hospitalization-context-template-component';
import { hasWholeContext, needsComment } from '../../data/declaration-rules';
import {
  DECLARATION_TOOL,
  type HospitalizationContextTemplateData,
  buildContextStep,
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
      (reasonInputEvent)="change({ hospitalizationReasonComment: $event.trim() })"
      (toggleAccidentEnvironnementEvent)="toggleAccidentEnvironment($event)"
      (environmentRadioDataChangedEvent)="change({ hospitalizationContext: $event })"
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
    this.track({ ToolSubstepName: 'Accident' });
    this.loadChoices(
      this.smaService.getHospitalisationDeclarationAccidents(),
      'HospitalizationContextPage - completeHospitalizationContextRadio() - err',
    );
    this.track();
  }

  protected reasonSelectionClicked(): void {
    void this.navigateForward('/hospitalization-declaration/select-reason');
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
    const { stay } = this.declarationService;
    if (hasWholeContext(stay)) {
      if (!needsComment(stay)) {
        this.change({ hospitalizationReasonComment: null });
      }
      this.goToSummary();
    }
  }

  protected refresh(): void {
    const draft = this.smaService.getISMAHospitalisationDeclaration();
    this.record = buildContextStep(draft, this.choices, this.isFromSummary);
  }
}

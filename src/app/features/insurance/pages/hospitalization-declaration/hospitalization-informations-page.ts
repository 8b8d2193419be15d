import { Component } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/standalone';
import type { RoomType } from '@core/model/policy/sma-hospitalisation-declaration';
import { DateUtils } from '@core/rules/date-utils';
import { GtmToolStepName, injectTracker } from '@shell/analytics/gtm-tracker';
import { HospitalizationInformationsTemplateComponent } from '../../components/hospitalization-informations-template-component';
import { hasAllInformations } from '../../data/declaration-rules';
import {
  DECLARATION_TOOL,
  type HospitalizationInformationsTemplateData,
  SUMMARY_ROUTE,
  initializeHospiInfoSecondTemplateData,
} from '../../data/declaration-steps';
import { DeclarationStepPage } from './declaration-step-page';

/** The first form step of the declaration: room, entry date, hospital and length of the stay. */
@Component({
  selector: 'app-hospitalization-informations',
  imports: [HospitalizationInformationsTemplateComponent],
  template: `
    <app-hospitalization-informations-template
      [hospitalizationInformationsTemplateData]="record"
      (roomTypeRadioChangedEvent)="roomTypeRadioChanged($event)"
      (dateRowLargeClickedEvent)="openDateTimeModal()"
      (hospiRowLargeClickedEvent)="hospiRowLargeClicked()"
      (hospiDurationRadioChangedEvent)="hospiDurationRadioChanged($event)"
      (rightBtnClickedEvent)="submitForm()"
      (closePageEvent)="goToSummary()"
    />
  `,
})
export class HospitalizationInformationsPage extends DeclarationStepPage implements ViewWillEnter {
  private readonly track = injectTracker({ ...DECLARATION_TOOL, ToolStepName: GtmToolStepName.INFORMATIONS_HOSPI_ONE });

  protected record?: HospitalizationInformationsTemplateData;

  constructor() {
    super('hospitalization-declaration/hospitalization-informations');
  }

  ionViewWillEnter(): void {
    this.initializeNewStartDate();
    this.initializeHospitalizationDurations();
    this.track();
  }

  protected roomTypeRadioChanged(roomType: RoomType): void {
    this.track({ ToolSubstepName: 'Choice room' });
    this.change({ roomType });
  }

  protected hospiDurationRadioChanged(duration: string): void {
    this.track({ ToolSubstepName: 'Choice duration' });
    this.change({ duration });
  }

  protected hospiRowLargeClicked(): void {
    void this.navigateForward('/hospitalization-declaration/select-hospital');
  }

  protected openDateTimeModal(): void {
    this.submit(() => this.declarationService.openDateTimeModal(-3, 1), {
      label: 'HospitalizationInformationsPage - openDateTimeModal() - err',
      next: startDate => {
        if (startDate) {
          this.track({ ToolSubstepName: 'Choice date' });
          this.change({ startDate });
        }
      },
    });
  }

  protected submitForm(): void {
    if (this.checkFormAndIfHospitalPartnerAndSetData()) {
      void this.navigateForward(
        this.isFromSummary ? SUMMARY_ROUTE : '/hospitalization-declaration/hospitalization-context',
      );
    }
  }

  protected refresh(): void {
    this.record = initializeHospiInfoSecondTemplateData(this.declarationService.stay, this.choices, this.isFromSummary);
  }

  /** The stay begins today, unless the member has chosen a day. */
  private initializeNewStartDate(): void {
    this.change({ startDate: this.declarationService.stay.startDate || DateUtils.toNumericDate(new Date()) });
  }

  private initializeHospitalizationDurations(): void {
    this.loadChoices(
      this.smaService.getHospitalisationDeclarationDurations(),
      'HospitalizationInformationsPage - initializeHospitalizationDurations() - err',
    );
  }

  /** Judges the partner rule once more, because its 60 days may have run out while the form was open. */
  private checkFormAndIfHospitalPartnerAndSetData(): boolean {
    this.change({});
    return hasAllInformations(this.declarationService.stay);
  }
}

/*
 * Collects the room type, the start date, the hospital and the duration of the stay. Answers go
 * through the DeclarationStep into the shared draft, and each change redraws the template from
 * `stay`; the hospital is picked on a page of its own that writes to the same draft. A complete
 * form leads on to the context step, or back to the summary if the member came from there.
 */
import { Component, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/standalone';
import type { RoomType } from '@core/model/policy/sma-hospitalisation-declaration';
import { belgianNow } from '@core/rules/belgian-time';
import { DateUtils } from '@core/rules/date-utils';
import { GtmToolStepName, injectTracker } from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { HospitalizationInformationsTemplateComponent } from '../../components/hospitalization-informations-template-component';
import { hasAllInformations } from '../../data/declaration-rules';
import { DECLARATION_TOOL, initializeHospiInfoSecondTemplateData } from '../../data/declaration-steps';
import { HospitalizationDeclarationService } from '../../data/hospitalization-declaration-service';
import { SMAService } from '../../data/sma-service';
import { DeclarationStep } from './declaration-step';

/** The first form step of the declaration: room, entry date, hospital and length of the stay. */
@Component({
  selector: 'app-hospitalization-informations',
  imports: [HospitalizationInformationsTemplateComponent],
  template: `
    <app-hospitalization-informations-template
      [hospitalizationInformationsTemplateData]="step.record"
      (roomTypeRadioChangedEvent)="roomTypeRadioChanged($event)"
      (dateRowLargeClickedEvent)="openDateTimeModal()"
      (hospiRowLargeClickedEvent)="hospiRowLargeClicked()"
      (hospiDurationRadioChangedEvent)="hospiDurationRadioChanged($event)"
      (rightBtnClickedEvent)="submitForm()"
      (closePageEvent)="step.goToSummary()"
    />
  `,
})
export class HospitalizationInformationsPage extends BasePage implements ViewWillEnter {
  private readonly declarationService = inject(HospitalizationDeclarationService);
  private readonly smaService = inject(SMAService);
  private readonly track = injectTracker({ ...DECLARATION_TOOL, ToolStepName: GtmToolStepName.INFORMATIONS_HOSPI_ONE });

  protected readonly step = new DeclarationStep(this, (choices, isFromSummary) =>
    initializeHospiInfoSecondTemplateData(this.declarationService.stay, choices, isFromSummary),
  );

  constructor() {
    super('hospitalization-declaration/hospitalization-informations');
  }

  ionViewWillEnter(): void {
    // This goes first because its change also draws the step, so the form is there while the
    // durations are still being read.
    this.initializeNewStartDate();
    this.initializeHospitalizationDurations();
    this.track();
  }

  protected roomTypeRadioChanged(roomType: RoomType): void {
    this.track({ ToolSubstepName: 'Choice room' });
    this.step.change({ roomType });
  }

  protected hospiDurationRadioChanged(duration: string): void {
    this.track({ ToolSubstepName: 'Choice duration' });
    this.step.change({ duration });
  }

  protected hospiRowLargeClicked(): void {
    void this.navigateForward('/hospitalization-declaration/select-hospital');
  }

  protected openDateTimeModal(): void {
    this.submit(() => this.declarationService.openDateTimeModal(-3, 1), {
      label: 'HospitalizationInformationsPage - openDateTimeModal() - err',
      // Without a date there is no choice to track, and the earlier start date stays.
      next: startDate => {
        if (startDate) {
          this.track({ ToolSubstepName: 'Choice date' });
          this.step.change({ startDate });
        }
      },
    });
  }

  protected submitForm(): void {
    if (!this.checkFormAndIfHospitalPartnerAndSetData()) {
      return;
    }
    // The flag tells the two ways in apart: a member who came to correct something goes straight
    // back to the summary and skips the context step.
    if (this.step.isFromSummary) {
      this.step.goToSummary();
    } else {
      void this.navigateForward('/hospitalization-declaration/hospitalization-context');
    }
  }

  /** The stay begins today, unless the member has chosen a day. */
  private initializeNewStartDate(): void {
    // An earlier choice survives coming back to the page, as today's date in Belgium fills in for
    // an empty value only. The change runs even when the date stays the same, since its redraw is
    // what shows a hospital picked meanwhile.
    this.step.change({ startDate: this.declarationService.stay.startDate || DateUtils.toNumericDate(belgianNow()) });
  }

  private initializeHospitalizationDurations(): void {
    this.step.loadChoices(
      this.smaService.getHospitalisationDeclarationDurations(),
      'HospitalizationInformationsPage - initializeHospitalizationDurations() - err',
    );
  }

  /** Judges the partner rule once more, because its 60 days may have run out while the form was open. */
  private checkFormAndIfHospitalPartnerAndSetData(): boolean {
    // The empty object alters no answer; the call is made for what changeStay works out from the
    // stay, and it has to come before the check that reads the result.
    this.step.change({});
    return hasAllInformations(this.declarationService.stay);
  }
}

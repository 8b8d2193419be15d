import { Component, input, output } from '@angular/core';
import { TitleCasePipe } from '@core/rules/pipes/title-case-pipe';
import { ButtonComponent } from '../../components/button-component';
import { ChoiceComponent } from '../../components/choices/choice-component';
import { ChoicesComponent } from '../../components/choices/choices-component';
import { PageComponent } from '../../components/page-component';
import { SelectLengthPeriodComponent } from '../../components/select-length-period/select-length-period-component';
import type { PeriodDateChange } from '../../components/select-length-period/select-length-period-data';
import { PeriodGate } from '../period-gate';
import type { SystemFormChoice, SystemFormData } from './system-form-data';

/**
 * A form with checkboxes and an optional period. The primary button is enabled once a box is ticked and the period is
 * complete.
 */
@Component({
  selector: 'app-system-form-template',
  imports: [
    ButtonComponent,
    ChoiceComponent,
    ChoicesComponent,
    PageComponent,
    SelectLengthPeriodComponent,
    TitleCasePipe,
  ],
  template: `
    @let data = systemFormData();
    <app-page isGrey [header]="data?.navBarDetailsData" [isWaiting]="!data">
      <app-select-length-period
        [selectLengthPeriodData]="data?.selectLengthPeriod"
        (ionDateTimeChangedEvent)="ionDateTimeChanged($event)"
      />
      @if (choices.length > 1) {
        <app-choices [title]="data?.title" [explanation]="data?.description">
          @for (choice of choices; track choice) {
            <app-choice
              kind="checkbox"
              isPlainText
              [text]="choice.text | titleCase"
              [isChecked]="choice.isChecked"
              (tapped)="itemClicked(choice)"
            />
          }
        </app-choices>
      }
      <div footer>
        <app-button look="C08C" [text]="data?.secondaryButtonText" (tapped)="secondaryBtnClickedEvent.emit()" />
        <app-button
          [text]="data?.primaryButtonText"
          [isDisabled]="!checkIfButtonIsDisabled()"
          (tapped)="primaryBtnClickedEvent.emit()"
        />
      </div>
    </app-page>
  `,
  host: { class: 'ion-page' },
})
export class SystemFormTemplateComponent {
  readonly systemFormData = input<SystemFormData | null>();
  readonly primaryBtnClickedEvent = output();
  readonly secondaryBtnClickedEvent = output();
  readonly ionDateTimeChangedEvent = output<PeriodDateChange>();

  private readonly periodGate = new PeriodGate();

  protected get choices(): SystemFormChoice[] {
    return this.systemFormData()?.selectChoices ?? [];
  }

  /** Despite its name, this returns true when the primary button is enabled. */
  checkIfButtonIsDisabled(): boolean {
    const isChosen = this.choices.length <= 1 || this.choices.some(choice => choice.isChecked);
    return isChosen && !this.periodGate.lacksDate(this.systemFormData()?.selectLengthPeriod);
  }

  protected itemClicked(choice: SystemFormChoice): void {
    choice.isChecked = !choice.isChecked;
  }

  protected ionDateTimeChanged(change: PeriodDateChange): void {
    this.periodGate.note(change);
    this.ionDateTimeChangedEvent.emit(change);
  }
}

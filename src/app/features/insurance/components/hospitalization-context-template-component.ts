/*
 * Draws one step of the declaration from a single record and reports what the member does through
 * outputs. Nothing is stored here: a tap, a toggle or typed text goes up as an event, and the
 * screen changes when the parent hands down a new record. The record also decides which optional
 * parts are present, so the rules for showing them are split between its flags and the template.
 * The outer page and title come from the step frame, whose two events are forwarded.
 */
import { Component, input, output } from '@angular/core';
import { RadioComponent } from '@ui/components/radio/radio-component';
import { RowGroupComponent } from '@ui/components/row-group-component';
import { RowIonToggleComponent } from '@ui/components/row-ion-toggle/row-ion-toggle-component';
import type { RowIonToggleData } from '@ui/components/row-ion-toggle/row-ion-toggle-data';
import { RowLargeComponent } from '@ui/components/row-large/row-large-component';
import { TextPipe } from '@ui/components/text-pipe';
import { TextareaDirective } from '@ui/ionic/textarea-directive';
import type { HospitalizationContextTemplateData } from '../data/declaration-steps';
import { DeclarationStepFrameComponent } from './declaration-step-frame-component';

/** The form for the reason of a stay, the accident and another insurance. */
@Component({
  selector: 'app-hospitalization-context-template',
  imports: [
    DeclarationStepFrameComponent,
    RadioComponent,
    RowGroupComponent,
    RowIonToggleComponent,
    RowLargeComponent,
    TextPipe,
    TextareaDirective,
  ],
  template: `
    @let record = hospitalizationContextTemplateData();
    <app-declaration-step-frame
      [record]="record"
      (rightBtnClickedEvent)="rightBtnClickedEvent.emit()"
      (closePageEvent)="closePageEvent.emit()"
    >
      @if (record) {
        <app-row-group label="HOSPITALIZATION-CONTEXT.REASON">
          <app-row-large
            isTappable
            [rowLargeData]="record.reasonRowLargeData"
            (click)="reasonSelectionClickedEvent.emit()"
          />
        </app-row-group>
        @if (record.showTextArea) {
          <div class="field">
            <ion-textarea
              required
              name="inputReason"
              labelPlacement="stacked"
              [label]="'SHARED.MORE-INFORMATION' | text"
              [placeholder]="'HOSPITALIZATION-CONTEXT.MORE-INFORMATION' | text"
              [rows]="6"
              [maxlength]="999"
              [value]="record.comment"
              (ionInput)="reasonInputEvent.emit($event.detail.value ?? '')"
            />
            @if (!record.comment.trim()) {
              <p role="alert" class="C05AO">{{ 'HOSPITALIZATION-CONTEXT.MORE-INFORMATION-PLEASE' | text }}</p>
            }
          </div>
        }
        <app-row-group label="SHARED.ACCIDENT">
          <app-row-ion-toggle
            [rowIonToggleData]="record.rowsIonToggleAccidentData"
            (ionToggleChangedEvent)="toggleAccidentEnvironnementEvent.emit($event)"
          />
        </app-row-group>
        @if (record.rowsIonToggleAccidentData.isChecked) {
          <app-radio
            class="accident-types"
            [radioData]="record.environmentRadioData"
            (radioGroupChangeEvent)="environmentRadioDataChangedEvent.emit($event)"
          />
        }
        @if (record.accidentDateRowLargeData; as row) {
          <app-row-group label="SHARED.ACCIDENT-DATE">
            <app-row-large isTappable [rowLargeData]="row" (click)="dateRowLargeClickedEvent.emit()" />
          </app-row-group>
        }
        <app-row-group label="HOSPITALIZATION-CONTEXT.OTHER-INSURANCE">
          <app-row-ion-toggle
            [rowIonToggleData]="record.rowsIonToggleAnotherInsurance"
            (ionToggleChangedEvent)="otherInsuranceToggledEvent.emit($event)"
          />
        </app-row-group>
      }
    </app-declaration-step-frame>
  `,
  styleUrl: './declaration-step.scss',
  host: { class: 'ion-page' },
})
export class HospitalizationContextTemplateComponent {
  /**
   * Undefined until the data is there; the frame then shows its waiting state and no field is
   * drawn. Pass a new object for a change, because a signal input does not notice a mutation of
   * the same one.
   */
  readonly hospitalizationContextTemplateData = input<HospitalizationContextTemplateData>();
  readonly rightBtnClickedEvent = output();
  readonly closePageEvent = output();
  /**
   * Comes from a tap on the reason row. The text area below that row depends on showTextArea in
   * the record, so a chosen reason that needs more words must come back with that flag set.
   */
  readonly reasonSelectionClickedEvent = output();
  /**
   * Sends the whole text at each input, with an empty string in place of null. The alert under the
   * field tests the comment of the record and not the typed text, so the parent has to write the
   * text back or the alert stays. A comment of three spaces trims to nothing and still shows it.
   */
  readonly reasonInputEvent = output<string>();
  /**
   * The environment choices are drawn while isChecked is true in the accident row of the record,
   * so the parent must store the new toggle state for them to appear or go.
   */
  readonly toggleAccidentEnvironnementEvent = output<RowIonToggleData>();
  readonly environmentRadioDataChangedEvent = output<string>();
  /**
   * The date row hangs on accidentDateRowLargeData alone and not on the accident toggle. A parent
   * that wants no date without an accident has to leave that row out of the record itself.
   */
  readonly dateRowLargeClickedEvent = output();
  readonly otherInsuranceToggledEvent = output<RowIonToggleData>();
}

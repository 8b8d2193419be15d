/*
 * Draws the step about the stay itself from one record, inside the shared step frame, and sends
 * each choice up as an event. The date and the hospital are rows that only report a tap, so the
 * picking happens outside and the result returns in a new record. The block about a partner
 * follows the record too and sits between the hospital and the length of the stay.
 */
import { Component, input, output } from '@angular/core';
import type { RoomType } from '@core/model/policy/sma-hospitalisation-declaration';
import { CtContactUsComponent } from '@ui/components/ct-contact-us/ct-contact-us-component';
import { RadioComponent } from '@ui/components/radio/radio-component';
import { RowGroupComponent } from '@ui/components/row-group-component';
import { RowLargeComponent } from '@ui/components/row-large/row-large-component';
import type { HospitalizationInformationsTemplateData } from '../data/declaration-steps';
import { DeclarationStepFrameComponent } from './declaration-step-frame-component';

/** The form for the room, the entry date, the hospital and the length of a stay. */
@Component({
  selector: 'app-hospitalization-informations-template',
  imports: [CtContactUsComponent, DeclarationStepFrameComponent, RadioComponent, RowGroupComponent, RowLargeComponent],
  template: `
    @let record = hospitalizationInformationsTemplateData();
    <app-declaration-step-frame
      [record]="record"
      (rightBtnClickedEvent)="rightBtnClickedEvent.emit()"
      (closePageEvent)="closePageEvent.emit()"
    >
      @if (record) {
        <app-radio
          [radioData]="record.roomTypeRadioData"
          (radioGroupChangeEvent)="roomTypeRadioChangedEvent.emit($event)"
        />
        <app-row-group label="SHARED.ENTRY-DATE">
          <app-row-large
            isTappable
            [rowLargeData]="record.entryDateRowLargeData"
            (click)="dateRowLargeClickedEvent.emit()"
          />
        </app-row-group>
        <app-row-group label="SHARED.HOSPITAL">
          <app-row-large
            isTappable
            [rowLargeData]="record.hospiRowLargeData"
            (click)="hospiRowLargeClickedEvent.emit()"
          />
        </app-row-group>
        <div role="status">
          @if (record.partnerInformation; as partner) {
            <div class="field">
              <app-ct-contact-us
                [ctContactUsData]="{
                  pictogram: partner.pictogram,
                  text: partner.title,
                  description: partner.description,
                  backgroundColor: 'white',
                }"
              />
            </div>
          }
        </div>
        <app-radio
          [radioData]="record.hospiDurationRadioData"
          (radioGroupChangeEvent)="hospiDurationRadioChangedEvent.emit($event)"
        />
      }
    </app-declaration-step-frame>
  `,
  styleUrl: './declaration-step.scss',
  host: { class: 'ion-page' },
})
export class HospitalizationInformationsTemplateComponent {
  /**
   * No field is drawn while this is undefined. The partner block depends on partnerInformation,
   * but the status element around it is there from the first record on, even when empty: a screen
   * reader announces a change inside a live region more dependably than a region that arrives
   * together with its text.
   */
  readonly hospitalizationInformationsTemplateData = input<HospitalizationInformationsTemplateData>();
  readonly rightBtnClickedEvent = output();
  readonly closePageEvent = output();
  /**
   * Typed as RoomType, while the length of the stay below is a plain string. Both carry the value
   * that the radio group emits, unchanged, so the choices in roomTypeRadioData must hold RoomType
   * values.
   */
  readonly roomTypeRadioChangedEvent = output<RoomType>();
  readonly dateRowLargeClickedEvent = output();
  /**
   * Carries no value. The parent opens the choice of a hospital and then updates both
   * hospiRowLargeData and partnerInformation, since this component does not derive one from the
   * other.
   */
  readonly hospiRowLargeClickedEvent = output();
  readonly hospiDurationRadioChangedEvent = output<string>();
}

/*
 * Shows a day picker with its own two buttons and hands the result to the modal service. The
 * confirm button calls `confirm()` on the picker, which reports its value through `ionChange`, and
 * that event closes the step. The cancel button skips the picker and goes back without a value.
 */
import { Component, inject, input } from '@angular/core';
import { IonButton, IonButtons, IonContent } from '@ionic/angular/standalone';
import { parseISO } from 'date-fns';
import { MultiModalBaseService } from '../../modal/multi-modal-base-service';
import { DayPickerDirective } from '../day-picker-directive';
import type { DateTimeData } from './date-time-data';

/** A modal step in which the member chooses a day. It closes with that day, or with no value when they cancel. */
@Component({
  selector: 'app-date-time',
  imports: [DayPickerDirective, IonButton, IonButtons, IonContent],
  template: `
    @let data = dateTimeData();
    <ion-content class="grey">
      <ion-datetime
        appDayPicker
        #picker
        [min]="data?.dateMin"
        [max]="data?.dateMax"
        (ionChange)="choose($event.detail.value)"
      >
        <ion-buttons slot="buttons">
          <ion-button color="danger" (click)="multiModalBaseService.goBack()">{{ data?.cancelText }}</ion-button>
          <ion-button color="primary" (click)="picker.confirm()">{{ data?.doneText }}</ion-button>
        </ion-buttons>
      </ion-datetime>
    </ion-content>
  `,
  styles: `
    /* The picker is centred on the screen, within reach of the thumb. */
    ion-content::part(scroll) {
      display: grid;
      align-content: center;
    }
    ion-datetime {
      width: auto;
      margin: var(--vl-gap);
    }
    /* With large text the buttons wrap onto separate lines. */
    ion-buttons {
      flex-wrap: wrap;
      justify-content: end;
    }
  `,
  host: { class: 'ion-page' },
})
export class DateTimeComponent {
  /**
   * Without a `dateMax` the picker directive falls back to its own last day, 31 December a hundred
   * years ahead.
   */
  readonly dateTimeData = input<DateTimeData | null>();
  protected readonly multiModalBaseService = inject(MultiModalBaseService);

  protected choose(day: string | string[] | null | undefined): void {
    // `parseISO` reads a day without a time zone as local time, so "2026-03-05" is midnight on 5
    // March here; `new Date` would take it as UTC, which is still 4 March west of Greenwich. An
    // empty value ends like a cancel. `String` only satisfies the event's type, since the picker
    // isn't set to choose multiple days.
    this.multiModalBaseService.goBack(day ? parseISO(String(day)) : undefined);
  }
}

import { Component, inject, input, output, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationStart, Router } from '@angular/router';
import { type DatetimeCustomEvent, IonModal } from '@ionic/angular/standalone';
import { parseISO } from 'date-fns';
import { filter } from 'rxjs';
import { MobileDataService } from '@core/device/mobile-data-service';
import { DateUtils } from '@core/rules/date-utils';
import { ButtonComponent } from '../button-component';
import { DateFieldComponent } from '../date-field-component';
import { DayPickerDirective } from '../day-picker-directive';
import { TextPipe } from '../text-pipe';
import type { PeriodDateChange, SelectLengthPeriodData } from './select-length-period-data';

const FIELDS = [
  { bounds: 'startDate', label: 'BILATERAL-CONVENTION.BEGINNING', elementId: 'open-date-input-1' },
  { bounds: 'endDate', label: 'BILATERAL-CONVENTION.END', elementId: 'open-date-input-2' },
] as const;

type Field = (typeof FIELDS)[number];

/**
 * The first and the last day of a period, each chosen in a sheet of its own. The component does not relate the two: a
 * caller that wants the end after the start narrows the bounds in its record on each change.
 */
@Component({
  selector: 'app-select-length-period',
  imports: [ButtonComponent, DateFieldComponent, DayPickerDirective, IonModal, TextPipe],
  templateUrl: './select-length-period-component.html',
  styleUrl: './select-length-period-component.scss',
})
export class SelectLengthPeriodComponent {
  readonly selectLengthPeriodData = input<SelectLengthPeriodData | null>();
  /** The shown days. The component writes them into the caller's own record, if it has one. */
  readonly chosenDates = input<{ startDate?: Date; endDate?: Date }>({});
  readonly ionDateTimeChangedEvent = output<PeriodDateChange>();

  protected readonly fields = FIELDS;
  protected readonly iosDevice = inject(MobileDataService).platformIsIOS();
  protected readonly openField = signal<Field | undefined>(undefined);

  protected readonly toText = DateUtils.toWeekdayNumericDate;

  constructor() {
    // Ionic attaches the sheet to the app's root, where it would stay open above the next page.
    inject(Router)
      .events.pipe(
        filter(event => event instanceof NavigationStart),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.openField.set(undefined));
  }

  protected choose({ detail: { value } }: DatetimeCustomEvent, { bounds }: Field): void {
    if (typeof value !== 'string' || !value) {
      return;
    }
    const date = parseISO(value);
    this.chosenDates()[bounds] = date;
    this.ionDateTimeChangedEvent.emit({ date, isStartDate: bounds === 'startDate' });
  }
}

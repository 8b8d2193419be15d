import { Component, type DoCheck, viewChild } from '@angular/core';
import { DateUtils } from '@core/rules/date-utils';
import type { DateTimeData } from '@ui/components/date-time/date-time-data';
import { BaseEFormsFieldType } from '../base-e-forms-field-type';
import { DateInputComponent, convertToDate } from '../inputs/date-input-component';
import { rememberLast } from '../remember-last';

/** The error of a text that is no day. The date input explains it to the member. */
export const UNREADABLE = 'unreadable';

/** Holds a day as the text dd/mm/yyyy, in which `minDate` and `maxDate` are written too. */
@Component({
  selector: 'app-e-forms-datetime-field',
  imports: [DateInputComponent],
  template: `
    <app-date-input
      [field]="field"
      [label]="props.label"
      [placeholder]="props.placeholder"
      [required]="props.required"
      [disabled]="props.disabled"
      [invalid]="isInvalid"
      [value]="dateValue"
      [datetimePickerData]="DatePickerModel"
      (valueChange)="onDateChange($event)"
    />
  `,
})
export class EFormsDatetimeFieldComponent extends BaseEFormsFieldType implements DoCheck {
  private readonly dateInput = viewChild(DateInputComponent);
  private readonly dayOf = rememberLast(readDay);
  private readonly boundsOf = rememberLast(toPickerBounds);

  protected get dateValue(): Date | undefined {
    return this.dayOf(this.answer);
  }

  protected get DatePickerModel(): DateTimeData | undefined {
    return this.boundsOf(this.props['minDate'], this.props['maxDate']);
  }

  /**
   * Angular forgets the error when it judges the field again, as when another answer makes the date optional. An event here
   * could start a script that has the field judged once more, for ever.
   */
  ngDoCheck(): void {
    if (this.formControl.enabled && !this.formControl.hasError(UNREADABLE) && this.dateInput()?.hasBadFormat()) {
      this.formControl.setErrors({ [UNREADABLE]: true }, { emitEvent: false });
    }
  }

  /** The text goes with its box, so that the member could no longer correct it. */
  override ngOnDestroy(): void {
    super.ngOnDestroy();
    if (this.formControl?.hasError(UNREADABLE)) {
      this.formControl.updateValueAndValidity({ emitEvent: false });
    }
  }

  /**
   * While the text is incomplete, the field keeps its previous value. Like a wrong account number, the text must be
   * corrected before its block is locked or the form is sent.
   */
  protected onDateChange(date: Date | undefined | false): void {
    if (date === false) {
      this.formControl.setErrors({ [UNREADABLE]: true });
    } else {
      this.storeAnswer(date ? DateUtils.toNumericDate(date) : '');
    }
  }
}

/** A definition may leave out the zero of a day or a month. */
function readDay(text: unknown): Date | undefined {
  return convertToDate(String(text ?? '').replace(/\b\d\b/g, '0$&')) || undefined;
}

function toPickerBounds(minDate: unknown, maxDate: unknown): DateTimeData | undefined {
  const [dateMin, dateMax] = [minDate, maxDate]
    .map(readDay)
    .map(day => day && DateUtils.changeDateForISO8601DatetimeFormat(day));
  return dateMin || dateMax ? { dateMin, dateMax } : undefined;
}

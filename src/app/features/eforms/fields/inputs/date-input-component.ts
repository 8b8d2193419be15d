import {
  Component,
  type ElementRef,
  type OnChanges,
  type SimpleChanges,
  booleanAttribute,
  computed,
  inject,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { subYears } from 'date-fns';
import { belgianNow } from '@core/rules/belgian-time';
import { DateUtils } from '@core/rules/date-utils';
import { InputMasks } from '@core/rules/input-masks';
import { MaskedInputDirective } from '@core/rules/masked-input-directive';
import { DateTimeComponent } from '@ui/components/date-time/date-time-component';
import type { DateTimeData } from '@ui/components/date-time/date-time-data';
import { PictoComponent } from '@ui/components/picto-component';
import { TextPipe } from '@ui/components/text-pipe';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import { BaseInput } from './base-input';
import { FieldBoxDirective } from './field-box-directive';
import { FieldShellComponent } from './field-shell-component';

const YEARS_OFFERED = 200;

/** The local day of a text dd/mm/yyyy, with or without its slashes. Nothing for no text, false for a bad format. */
export function convertToDate(text: unknown): Date | undefined | false {
  if (!text) {
    return undefined;
  }
  const [, day, month, year] = (/^(\d\d)(\d\d)([1-9]\d{3})/.exec(withoutSlashes(String(text))) ?? []).map(Number);
  const date = new Date(year, month - 1, day);
  // The 31st of April would run over into May.
  return date.getMonth() === month - 1 && date;
}

/** A day, typed as dd/mm/yyyy or chosen in a calendar. */
@Component({
  selector: 'app-date-input',
  imports: [FieldBoxDirective, FieldShellComponent, MaskedInputDirective, PictoComponent, TextPipe],
  template: `
    <app-field-shell
      [field]="field()"
      [label]="label()"
      [placeholder]="placeholder()"
      [required]="required()"
      [invalid]="isInvalid()"
      [disabled]="disabled()"
      [isClearable]="dateInputValue() !== ''"
      (cleared)="onDeleteValue()"
    >
      <input
        #box
        appFieldBox
        type="text"
        inputmode="numeric"
        autocomplete="off"
        maxlength="10"
        [appTextMask]="dateMask"
        [disabled]="disabled()"
        (input)="completeNumbers(box, $event); onDateInput(box.value)"
        (maskSanitized)="onDateInput(box.value)"
        (blur)="onBlur()"
      />
      @if (!disabled()) {
        <button
          end
          type="button"
          class="field-button"
          [attr.aria-label]="'DATE-INPUT.OPEN-CALENDAR' | text"
          (click)="openDatePicker()"
        >
          <app-picto icon="./assets/icons/icon_calendrier_accent.svg" />
        </button>
      }
    </app-field-shell>
    <div aria-live="polite">
      @if (hasBadFormat() && showValidationMessage()) {
        <p class="C05AO">{{ 'DATE-INPUT.INVALID' | text }}</p>
      }
    </div>
  `,
  styles: `
    p {
      padding: 0.375rem 0.25rem 0;
    }
  `,
})
export class DateInputComponent extends BaseInput implements OnChanges {
  readonly value = input<Date>();
  /** The bounds of the calendar; a typed day may lie outside them. Without it the calendar offers the past. */
  readonly datetimePickerData = input<DateTimeData>();
  readonly showValidationMessage = input(true, { transform: booleanAttribute });
  /** A day; nothing for an empty box; false while the text is no complete day. */
  readonly valueChange = output<Date | undefined | false>();

  private readonly multiModalBaseService = inject(MultiModalBaseService);
  private readonly translateService = inject(TranslateService);
  private readonly box = viewChild.required<ElementRef<HTMLInputElement>>('box');

  protected readonly dateMask = InputMasks.DATE_MASK;
  protected readonly dateInputValue = signal('');
  readonly hasBadFormat = computed(() => convertToDate(this.dateInputValue()) === false);
  protected readonly isInvalid = computed(() => this.invalid() || this.hasBadFormat());

  ngOnChanges(changes: SimpleChanges): void {
    // A half-typed text stays, unless the box is locked and the member could no longer finish it.
    if (this.disabled() || (changes['value'] && !this.hasBadFormat())) {
      this.show(this.value());
    }
  }

  /** People write "5/3/2025", of which the mask would make "53/20/25". A number at the caret may still get its second digit. */
  protected completeNumbers(box: HTMLInputElement, event: Event): void {
    const caret = box.selectionStart ?? box.value.length;
    const text = box.value.slice(0, caret).replace(/\b\d\//g, '0$&') + box.value.slice(caret);
    if (text !== box.value && !(event as InputEvent).isComposing) {
      box.value = text;
    }
  }

  protected onDateInput(text: string): void {
    this.dateInputValue.set(text);
    this.valueChange.emit(convertToDate(text));
  }

  /** The day of before is no longer on screen, and must not be sent in the place of a text that is no day. */
  protected onBlur(): void {
    if (this.hasBadFormat()) {
      this.valueChange.emit(undefined);
      this.valueChange.emit(false);
    }
  }

  protected onDeleteValue(): void {
    this.show(undefined);
    this.valueChange.emit(undefined);
  }

  /** A calendar that is cancelled or left changes nothing. */
  protected async openDatePicker(): Promise<void> {
    const dateTimeData: DateTimeData = {
      doneText: this.translateService.instant('SHARED.CONFIRM'),
      cancelText: this.translateService.instant('SHARED.CANCEL'),
      ...(this.datetimePickerData() ?? defaultPickerModel()),
    };
    const step = { component: DateTimeComponent, componentProps: { dateTimeData } };
    const date = await this.multiModalBaseService.openStepOnTap(step, value => value instanceof Date);
    if (date) {
      this.show(date);
      this.valueChange.emit(date);
    }
  }

  /**
   * Writes the box itself, because the mask does too: a binding would not notice that. Only the mask adds slashes to a
   * typed day, since it knows when the keyboard allows it.
   */
  private show(date: Date | undefined): void {
    const text = date ? DateUtils.toNumericDate(date) : '';
    const box = this.box().nativeElement;
    this.dateInputValue.set(text);
    if (withoutSlashes(box.value) !== withoutSlashes(text)) {
      box.value = text;
    }
  }
}

function withoutSlashes(text: string): string {
  return text.replaceAll('/', '');
}

function defaultPickerModel(): DateTimeData {
  const today = belgianNow();
  const [dateMin, dateMax] = [subYears(today, YEARS_OFFERED), today].map(day =>
    DateUtils.changeDateForISO8601DatetimeFormat(day),
  );
  return { dateMin, dateMax };
}

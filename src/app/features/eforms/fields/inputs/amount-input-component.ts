import {
  Component,
  type ElementRef,
  type OnChanges,
  type SimpleChanges,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { NumberUtils } from '@core/rules/number-utils';
import { withoutBlanks } from '@core/rules/split-in-groups';
import { BaseInput } from './base-input';
import { FieldBoxDirective } from './field-box-directive';
import { FieldShellComponent } from './field-shell-component';

/**
 * A sum in euros. The box is a text box that takes a comma as well as a point: a number box in an English browser drops
 * the comma, and "12,5" would become 125.
 */
@Component({
  selector: 'app-amount-input',
  imports: [FieldBoxDirective, FieldShellComponent],
  template: `
    <app-field-shell
      [field]="field()"
      [label]="label()"
      [placeholder]="placeholder()"
      [required]="required()"
      [invalid]="invalid()"
      [disabled]="disabled()"
      [isClearable]="amountValue() !== ''"
      (cleared)="onDeleteValue()"
    >
      <input
        #box
        appFieldBox
        type="text"
        inputmode="decimal"
        autocomplete="off"
        [disabled]="disabled()"
        (input)="onAmountInputChange(box.value)"
        (blur)="onBlur()"
      />
      <span class="C05AFM">€</span>
    </app-field-shell>
  `,
})
export class AmountInputComponent extends BaseInput implements OnChanges {
  readonly value = input<number>();
  readonly min = input<number>();
  readonly max = input<number>();
  readonly maxDecimals = input(2);
  readonly valueChange = output<number | undefined>();

  protected readonly amountValue = signal('');
  private readonly box = viewChild.required<ElementRef<HTMLInputElement>>('box');
  private isEdited = false;

  ngOnChanges(changes: SimpleChanges): void {
    if (changes['value']) {
      this.showAmount(this.value() || undefined);
    }
  }

  protected onAmountInputChange(text: string): void {
    this.isEdited = true;
    this.amountValue.set(text);
    const typed = readAmount(text);
    if (text === '') {
      this.valueChange.emit(undefined);
    } else if (typed !== undefined) {
      this.show(text.replace(new RegExp(`([.,]\\d{${this.maxDecimals()}})\\d+`), '$1'));
      this.accept(Math.min(this.withoutSurplusDecimals(typed), this.max() ?? Infinity));
    }
  }

  /** The minimum applies only now. At each key, a minimum of 10 would turn the "1" of "15" into 10, and give 105. */
  protected onBlur(): void {
    const amount = readAmount(this.amountValue());
    if (amount === undefined) {
      this.show(String(this.value() || ''));
    } else if (this.isEdited && amount < (this.min() ?? -Infinity)) {
      this.accept(Number(this.min()));
    }
    this.isEdited = false;
  }

  protected onDeleteValue(): void {
    this.show('');
    this.valueChange.emit(undefined);
  }

  /** Rounds two decimals further first, because 0.29 is 0.28999… to a computer. */
  private withoutSurplusDecimals(amount: number): number {
    return Number(amount.toFixed(this.maxDecimals() + 2).slice(0, -2));
  }

  private accept(amount: number): void {
    this.showAmount(amount);
    if (amount !== this.value()) {
      this.valueChange.emit(amount);
    }
  }

  /** A text that already says the amount stays as typed: "12,50", or the "0" with which "0,5" begins. */
  private showAmount(amount: number | undefined): void {
    if (readAmount(this.amountValue()) !== (amount ?? 0)) {
      this.show(String(amount ?? ''));
    }
  }

  /** Writes the box itself: a binding would not notice a correction that leads back to the text before. */
  private show(text: string): void {
    this.amountValue.set(text);
    if (this.box().nativeElement.value !== text) {
      this.box().nativeElement.value = text;
    }
  }
}

/** A receipt writes "1 250,50". */
function readAmount(text: string): number | undefined {
  const digits = withoutBlanks(text);
  return (/^-?\d*[.,]?\d*$/.test(digits) ? NumberUtils.toNumber(digits) : null) ?? undefined;
}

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

/** Also the dash of "50,-". */
const CURRENCY = /^\s*(€|eur)?\s*|([.,]-+)?\s*(€|e(ur(os?)?)?)?\s*$/gi;
/** Belgians part thousands with a point, so "1.250" is one; a comma does so only before a point or a second comma. */
const THOUSANDS = /^-?[1-9]\d{0,2}((\.\d{3})+(?=,|$)|(,\d{3})+(?=\.)|(,\d{3}){2,}$)/;
/** A number of more digits would lose its cents. */
const READABLE = /^-?(\d{0,12}|\d{1,3}( \d{3}){1,3})([.,]\d*)?$/;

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

  /** The text stays as typed until the member leaves the box: "1.25" may become "1.250,50". */
  protected onAmountInputChange(text: string): void {
    this.isEdited = true;
    this.amountValue.set(text);
    const typed = this.readAmount(text);
    if (typed === undefined) {
      this.valueChange.emit(undefined);
    } else {
      this.accept(typed);
    }
  }

  /**
   * Shows how the text was read, without blanks, which would be in the way of a correction. One that cannot be read is no
   * answer, so the field asks again. The bounds apply only now: at each key, a minimum of 10 would turn the "1" of "15"
   * into 10, and give 105, and a maximum would leave nothing to correct of a text with one digit too many.
   */
  protected onBlur(): void {
    const amount = this.readAmount(this.amountValue());
    if (!this.isEdited) {
      return;
    }
    this.isEdited = false;
    const allowed = Math.max(Math.min(amount ?? 0, this.max() ?? Infinity), this.min() ?? -Infinity);
    if (amount === undefined) {
      this.show('');
    } else if (amount !== allowed) {
      this.accept(allowed);
    } else {
      const digits = withoutBlanks(tidy(this.amountValue()));
      this.show(digits.replace(/[.,]\d*$/, decimals => decimals.slice(0, this.maxDecimals() + 1)));
      this.showAmount(amount);
    }
  }

  protected onDeleteValue(): void {
    this.show('');
    this.valueChange.emit(undefined);
  }

  private readAmount(text: string): number | undefined {
    const digits = READABLE.test(tidy(text)) ? withoutBlanks(tidy(text)) : '';
    const amount = NumberUtils.toNumber(digits);
    return amount === null ? undefined : this.withoutSurplusDecimals(amount);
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

  /**
   * A text that already says the amount stays as typed: "12,50", or the "0" with which "0,5" begins. A script may work out
   * 3.125, which would be read as three thousand.
   */
  private showAmount(amount: number | undefined): void {
    const shown = this.withoutSurplusDecimals(amount ?? 0);
    if ((this.readAmount(this.amountValue()) ?? 0) !== shown) {
      this.show(amount === undefined ? '' : String(shown));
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

/** Parts the thousands by blanks only: "€ 1.250,50", "1'250,50" and "1.250€50" all become "1 250,50". */
function tidy(text: string): string {
  return text
    .replace(/(\d)\s*€\s*(\d\d)\s*$/, '$1,$2')
    .replace(CURRENCY, '')
    .replace(/[\s'’]/g, ' ')
    .replace(THOUSANDS, digits => digits.replace(/[.,]/g, ' '));
}

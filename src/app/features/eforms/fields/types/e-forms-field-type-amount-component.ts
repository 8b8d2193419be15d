/*
 * Connects the amount input to a form control that holds text. On the way in `readAmount` turns
 * the answer into a number or undefined; on the way out `onValueChange` writes the number as text
 * again.
 */
import { Component } from '@angular/core';
import { tryToParseValue } from '../../data/stored-value';
import { BaseEFormsFieldType } from '../base-e-forms-field-type';
import { AmountInputComponent } from '../inputs/amount-input-component';
import { rememberLast } from '../remember-last';

/** Holds a sum as a text with a decimal point, such as "12.5". A sum of 0 counts as none, which is the empty text. */
@Component({
  selector: 'app-e-forms-field-type-amount',
  imports: [AmountInputComponent],
  template: `
    <app-amount-input
      [field]="field"
      [label]="props.label"
      [placeholder]="props.placeholder"
      [required]="props.required"
      [disabled]="props.disabled"
      [invalid]="isInvalid"
      [min]="props.min"
      [max]="props.max"
      [value]="value"
      (valueChange)="onValueChange($event)"
    />
  `,
})
export class EFormsFieldTypeAmountComponent extends BaseEFormsFieldType {
  private readonly amountOf = rememberLast(readAmount);

  protected get value(): number | undefined {
    return this.amountOf(this.answer);
  }

  /**
   * Both undefined and 0 are falsy and become the empty text; 12.5 becomes "12.5".
   */
  protected onValueChange(amount: number | undefined): void {
    this.storeAnswer(amount ? String(amount) : '');
  }
}

function readAmount(value: unknown): number | undefined {
  const parsed = tryToParseValue(value);
  // `Number` gives NaN for a text such as "12,5", and `||` turns that, like 0, into undefined. The
  // check of the type keeps out true, which `Number` would make 1.
  return (['number', 'string'].includes(typeof parsed) && Number(parsed)) || undefined;
}

/*
 * Shows the control's value in a box of several lines and stores the whole text at each input
 * event, without waiting for the box to be left. The box is bound by value and event, not by a
 * form directive, so `text` and `onChange` are its two directions.
 */
import { Component } from '@angular/core';
import { BaseEFormsFieldType } from '../base-e-forms-field-type';
import { FieldBoxDirective } from '../inputs/field-box-directive';
import { FieldShellComponent } from '../inputs/field-shell-component';
import { ForceUppercaseDirective } from '../inputs/force-uppercase-directive';

/** Several lines of text. */
@Component({
  selector: 'app-e-forms-textarea-field',
  imports: [FieldBoxDirective, FieldShellComponent, ForceUppercaseDirective],
  template: `
    <app-field-shell
      [field]="field"
      [label]="props.label"
      [placeholder]="props.placeholder"
      [required]="props.required"
      [disabled]="props.disabled"
      [invalid]="isInvalid"
    >
      <textarea
        #box
        appFieldBox
        rows="10"
        maxlength="5000"
        [attr.autocapitalize]="props['forceUppercase'] ? 'characters' : null"
        [value]="text"
        [disabled]="formControl.disabled"
        [forceUppercase]="props['forceUppercase']"
        (input)="onChange(box.value)"
      ></textarea>
    </app-field-shell>
  `,
})
export class EFormsTextareaFieldComponent extends BaseEFormsFieldType {
  /**
   * Null and undefined give an empty box; without the fallback `String` would show the words
   * "null" or "undefined".
   */
  protected get text(): string {
    return String(this.formControl.value ?? '');
  }

  protected onChange(text: string): void {
    this.storeAnswer(text);
  }
}

import { Component } from '@angular/core';
import { BaseEFormsFieldType } from '../base-e-forms-field-type';
import { FieldBoxDirective } from '../inputs/field-box-directive';
import { FieldShellComponent } from '../inputs/field-shell-component';
import { ForceUppercaseDirective } from '../inputs/force-uppercase-directive';

/** Several lines of text, which become the field's value when the member leaves the box. */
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
        (blur)="onChange(box.value)"
        (uppercaseApplied)="onChange(box.value)"
      ></textarea>
    </app-field-shell>
  `,
})
export class EFormsTextareaFieldComponent extends BaseEFormsFieldType {
  protected get text(): string {
    return String(this.formControl.value ?? '');
  }

  /** Not at the "change" event: browsers leave it out after the text was turned into capitals. */
  protected onChange(text: string): void {
    if (text !== this.text) {
      this.storeAnswer(text);
    }
  }
}

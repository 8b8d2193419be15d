import { Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { FormlyAttributes, FormlyField } from '@ngx-formly/core';
import { isIbanFieldValue } from '../../data/field-options';
import { BaseEFormsFieldType } from '../base-e-forms-field-type';
import { FieldBoxDirective } from '../inputs/field-box-directive';
import { FieldShellComponent } from '../inputs/field-shell-component';
import { ForceUppercaseDirective } from '../inputs/force-uppercase-directive';
import { IbanMaskDirective } from '../inputs/iban-mask-directive';

/** The keyboard of a phone for the `type` that a definition may give. The value is a text in every case. */
const KEYBOARDS = new Map<string | undefined, string>([
  ['email', 'email'],
  ['number', 'decimal'],
  ['tel', 'tel'],
  ['url', 'url'],
]);

/** One line of text. */
@Component({
  selector: 'app-e-forms-label-field',
  imports: [
    FieldBoxDirective,
    FieldShellComponent,
    ForceUppercaseDirective,
    FormlyAttributes,
    IbanMaskDirective,
    ReactiveFormsModule,
  ],
  // `formlyAttributes` would take the section for its field, which then follows all its boxes anew for each new one.
  viewProviders: [{ provide: FormlyField, useValue: null }],
  template: `
    <app-field-shell
      [field]="field"
      [label]="props.label"
      [placeholder]="props.placeholder"
      [required]="props.required"
      [disabled]="props.disabled"
      [invalid]="isInvalid"
      [isClearable]="!!formControl.value"
      (cleared)="onDeleteValue()"
    >
      <input
        appFieldBox
        type="text"
        [attr.inputmode]="keyboard"
        [attr.autocapitalize]="isIbanInput || props['forceUppercase'] ? 'characters' : null"
        [attr.spellcheck]="isIbanInput ? false : null"
        [formControl]="formControl"
        [attr.pattern]="anyText"
        [formlyAttributes]="field"
        [forceUppercase]="props['forceUppercase']"
        [ibanMask]="isIbanInput"
      />
    </app-field-shell>
  `,
})
export class EFormsLabelFieldComponent extends BaseEFormsFieldType {
  protected get isIbanInput(): boolean {
    return isIbanFieldValue(this.field);
  }

  protected get keyboard(): string | undefined {
    return KEYBOARDS.get(this.props.type);
  }

  protected onDeleteValue(): void {
    this.storeAnswer('');
  }
}

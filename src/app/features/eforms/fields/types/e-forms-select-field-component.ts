/*
 * Connects the select input to the form control: options and value go in, and a choice comes back
 * through `storeAnswer` with the type its option has.
 */
import { Component } from '@angular/core';
import { followOptions } from '../../data/field-options';
import { BaseEFormsFieldType } from '../base-e-forms-field-type';
import { SelectInputComponent } from '../inputs/select-input-component';

@Component({
  selector: 'app-e-forms-select-field',
  imports: [SelectInputComponent],
  template: `
    <app-select-input
      [field]="field"
      [label]="props.label"
      [placeholder]="props.placeholder"
      [required]="props.required"
      [disabled]="props.disabled"
      [invalid]="isInvalid"
      [options]="optionsOf(props.options)"
      [value]="formControl.value"
      (valueChange)="storeAnswer($event)"
    />
  `,
})
export class EFormsSelectFieldComponent extends BaseEFormsFieldType {
  /**
   * Takes `props.options` at each refresh, so options given or altered later by a script are still
   * listed.
   */
  protected readonly optionsOf = followOptions();
}

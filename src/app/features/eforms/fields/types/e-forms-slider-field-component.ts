import { Component } from '@angular/core';
import { FormlyAttributes } from '@ngx-formly/core';
import { BaseEFormsFieldType } from '../base-e-forms-field-type';
import { FieldBoxDirective } from '../inputs/field-box-directive';
import { FieldShellComponent } from '../inputs/field-shell-component';

/** A number between `min` and `max`. Without an answer the knob stands at the minimum, and no number shows. */
@Component({
  selector: 'app-e-forms-slider-field',
  imports: [FieldBoxDirective, FieldShellComponent, FormlyAttributes],
  template: `
    <app-field-shell
      [field]="field"
      [label]="props.label"
      [required]="props.required"
      [disabled]="props.disabled"
      [invalid]="isInvalid"
    >
      <input
        #knob
        appFieldBox
        type="range"
        [min]="props.min ?? 0"
        [max]="props.max ?? 100"
        [value]="answer ?? props.min ?? 0"
        [disabled]="formControl.disabled"
        [attr.pattern]="anyText"
        [formlyAttributes]="field"
        (input)="storeAnswer(knob.valueAsNumber)"
      />
      <!-- Without the blank this place would open only at the first touch, and move the knob away from the finger. -->
      <span end class="C05AL" aria-hidden="true">{{ answer ?? '&nbsp;' }}</span>
    </app-field-shell>
  `,
  styles: `
    input {
      min-height: 2rem;
      accent-color: var(--vl-primary);
    }
    span {
      align-self: center;
      min-width: 3rem;
      text-align: center;
    }
  `,
})
export class EFormsSliderFieldComponent extends BaseEFormsFieldType {
  /** The fund may send the empty text for a field that has none. */
  protected override get answer(): unknown {
    return super.answer === '' ? undefined : super.answer;
  }
}

/*
 * Draws a group of radio buttons in a fieldset, so that the label, the error state and the
 * messages belong to the group as a whole. The options pass through `optionsOf` and then, with the
 * current value, through `radioDataOf` to the shared radio component; a choice goes straight to
 * `storeAnswer`.
 */
import { Component } from '@angular/core';
import { RadioComponent } from '@ui/components/radio/radio-component';
import type { RadioData } from '@ui/components/radio/radio-data';
import { type FieldOption, followOptions } from '../../data/field-options';
import { BaseEFormsFieldType } from '../base-e-forms-field-type';
import { messagesIdOf } from '../field-messages-component';
import { rememberLast } from '../remember-last';

@Component({
  selector: 'app-e-forms-radio-field',
  imports: [RadioComponent],
  template: `
    <fieldset
      role="radiogroup"
      [disabled]="props.disabled"
      [attr.aria-label]="props.label ? null : props['invisibleLabel']"
      [attr.aria-required]="props.required || null"
      [attr.aria-invalid]="isInvalid || null"
      [attr.aria-describedby]="messagesIdOf(field)"
    >
      @if (props.label) {
        <legend class="C05AL">{{ props.label }}{{ props.required ? '&nbsp;*' : '' }}</legend>
      }
      <div>
        <app-radio
          [radioData]="radioDataOf(optionsOf(props.options), formControl.value)"
          (radioGroupChangeEvent)="storeAnswer($event)"
        />
      </div>
    </fieldset>
  `,
  styles: `
    fieldset {
      min-width: 0;
      margin: 0;
      padding: 0;
      border: 0;
    }
    legend {
      padding: 0 0.25rem 0.5rem;
    }
    div {
      overflow: hidden;
      border: 1.5px solid var(--vl-edge);
      border-radius: var(--vl-radius-small);
      background: var(--vl-card);
    }
    [aria-invalid] div {
      border-color: var(--vl-primary);
      box-shadow: 0 0 0 1px var(--vl-primary);
    }
    :disabled div {
      border-color: var(--vl-line);
    }
    /* The shared group keeps its distance from the edge of a screen; here the frame is its edge. */
    app-radio {
      display: block;
      margin-inline: calc(-1 * var(--vl-gap));
    }
  `,
})
export class EFormsRadioFieldComponent extends BaseEFormsFieldType {
  /**
   * A template reaches only members of its class, so the imported function needs this field.
   */
  protected readonly messagesIdOf = messagesIdOf;
  /**
   * Called once for each field, and the function it returns is used at each refresh. It also has
   * to notice options that a script changes inside the same array.
   */
  protected readonly optionsOf = followOptions();
  protected readonly radioDataOf = rememberLast(toRadioData);
}

/**
 * The values are compared strictly: with the answer false an option of value 0 stays unmarked. If
 * none matches, no button is marked.
 */
function toRadioData(options: readonly FieldOption[], chosen: unknown): RadioData {
  return {
    selectItemsData: options.map(({ value, label }) => ({
      value,
      text: label,
      isChecked: value === chosen,
    })),
  };
}

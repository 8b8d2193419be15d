import { Directive, booleanAttribute, input } from '@angular/core';
import type { FormlyFieldConfig } from '@ngx-formly/core';

/** What every input of a form is told about itself. */
@Directive()
export abstract class BaseInput {
  /** The field that the input stands for: screen readers are told its invisible label and its messages. */
  readonly field = input<FormlyFieldConfig>();
  readonly label = input<string>();
  readonly placeholder = input<string>();
  readonly invalid = input(false, { transform: booleanAttribute });
  readonly disabled = input(false, { transform: booleanAttribute });
  readonly required = input(false, { transform: booleanAttribute });
}

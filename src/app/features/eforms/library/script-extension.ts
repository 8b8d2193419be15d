import { Component } from '@angular/core';
import { type ConfigOption, FieldType, type FormlyFieldConfig } from '@ngx-formly/core';
import { wrapValidators } from './field-scripts';
import { secureField } from './secured-field';

/** Replaces the forms library's own, which passes over Angular's sanitiser for a field with `props.safeHtml`. */
@Component({ selector: 'app-e-forms-sanitized-template', template: '<div [innerHTML]="markup"></div>' })
class SanitizedTemplateType extends FieldType {
  protected get markup(): string {
    return String(this.field.template ?? '');
  }
}

function prePopulate(field: FormlyFieldConfig): void {
  secureField(field);
  wrapValidators(field);
}

/** For `provideFormlyCore([...])` of a page that shows a definition of the gateway. */
export const scriptExtensionConfig: ConfigOption = {
  extensions: [{ name: 'e-forms-scripts', extension: { prePopulate } }],
  types: [{ name: 'formly-template', component: SanitizedTemplateType }],
};

import type { ConfigOption } from '@ngx-formly/core';
import { EFormsCheckboxFieldComponent } from './types/e-forms-checkbox-field-component';
import { EFormsSliderFieldComponent } from './types/e-forms-slider-field-component';
import { EFormsFieldWrapperComponent } from './wrappers/e-forms-field-wrapper-component';

const NUMERIC = { props: { type: 'number' } };

/**
 * Definitions may also use the names of Formly's binding to Ionic. Our own fields answer to them: that package needs
 * Ionic's lazy-loading build, which would put a second copy of every Ionic element into the app.
 */
export const ionicNamesConfig: ConfigOption = {
  types: [
    { name: 'toggle', component: EFormsCheckboxFieldComponent, wrappers: ['form-field'] },
    { name: 'slider', component: EFormsSliderFieldComponent, wrappers: ['form-field'] },
    { name: 'range', extends: 'slider' },
    { name: 'boolean', extends: 'checkbox' },
    { name: 'enum', extends: 'select' },
    { name: 'string', extends: 'input' },
    { name: 'number', extends: 'input', defaultOptions: NUMERIC },
    { name: 'integer', extends: 'input', defaultOptions: NUMERIC },
  ],
  wrappers: [{ name: 'form-field', component: EFormsFieldWrapperComponent }],
};

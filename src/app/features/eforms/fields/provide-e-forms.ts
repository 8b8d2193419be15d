import type { Provider } from '@angular/core';
import { FormlyFormBuilder } from '@ngx-formly/core';
import { provideFormlyForScripts } from '../library/script-extension';
import { eFormsConfig } from './e-forms-config';
import { ionicNamesConfig } from './ionic-names-config';

/** Formly with everything that a definition may name, for the `providers` of the component that shows a form. */
export function provideEForms(): Provider[] {
  return [provideFormlyForScripts([eFormsConfig, ionicNamesConfig]), FormlyFormBuilder];
}

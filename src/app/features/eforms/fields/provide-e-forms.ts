import type { Provider } from '@angular/core';
import { defineCustomElement as defineIonItem } from '@ionic/core/components/ion-item.js';
import { defineCustomElement as defineIonLabel } from '@ionic/core/components/ion-label.js';
import { defineCustomElement as defineIonRange } from '@ionic/core/components/ion-range.js';
import { defineCustomElement as defineIonText } from '@ionic/core/components/ion-text.js';
import { FormlyFormBuilder } from '@ngx-formly/core';
import { withFormlyIonic } from '@ngx-formly/ionic';
import { withFormlyFieldSlider } from '@ngx-formly/ionic/slider';
import { withFormlyFieldToggle } from '@ngx-formly/ionic/toggle';
import { provideFormlyForScripts } from '../library/script-extension';
import { eFormsConfig } from './e-forms-config';

/** Formly with everything that a definition may name, for the `providers` of the component that shows a form. */
export function provideEForms(): Provider[] {
  // Formly's Ionic fields use these elements, and register none.
  [defineIonItem, defineIonLabel, defineIonRange, defineIonText].forEach(define => define());
  return [
    // For a name that both register, the later entry wins.
    provideFormlyForScripts([
      ...withFormlyIonic(),
      withFormlyFieldToggle(),
      withFormlyFieldSlider(),
      { types: [{ name: 'slider', defaultOptions: { props: { labelPosition: 'stacked' } } }] },
      eFormsConfig,
    ]),
    FormlyFormBuilder,
  ];
}

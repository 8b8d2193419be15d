import { Directive, input } from '@angular/core';
import { defineCustomElement } from '@ionic/core/components/ion-toggle.js?apart';
import { IonicElement } from './ionic-element';

defineCustomElement();

@Directive({ selector: 'ion-toggle' })
export class ToggleDirective extends IonicElement {
  readonly checked = input<boolean>();
  readonly color = input<string>();
  readonly disabled = input<boolean>();
}

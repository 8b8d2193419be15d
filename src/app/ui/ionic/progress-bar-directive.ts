import { Directive } from '@angular/core';
import { defineCustomElement } from '@ionic/core/components/ion-progress-bar.js?apart';

defineCustomElement();

// eslint-disable-next-line @angular-eslint/directive-selector -- the element is Ionic's
@Directive({ selector: 'ion-progress-bar' })
export class ProgressBarDirective {}

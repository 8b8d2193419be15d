import { Directive } from '@angular/core';
import { defineCustomElement } from '@ionic/core/components/ion-progress-bar.js?apart';

defineCustomElement();

@Directive({ selector: 'ion-progress-bar' })
export class ProgressBarDirective {}

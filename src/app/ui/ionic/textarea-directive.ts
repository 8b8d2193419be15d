import { Directive, booleanAttribute, input } from '@angular/core';
import { defineCustomElement } from '@ionic/core/components/ion-textarea.js?apart';
import { IonicElement } from './ionic-element';

defineCustomElement();

@Directive({ selector: 'ion-textarea' })
export class TextareaDirective extends IonicElement {
  readonly label = input<string>();
  readonly labelPlacement = input<HTMLIonTextareaElement['labelPlacement']>();
  readonly maxlength = input<number>();
  readonly placeholder = input<string>();
  readonly required = input(false, { transform: booleanAttribute });
  readonly rows = input<number>();
  readonly value = input<string | null>();
}

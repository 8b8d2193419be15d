import { Component } from '@angular/core';
import { FieldWrapper } from '@ngx-formly/core';
import { FieldMessagesComponent } from '../field-messages-component';

/** A field with its error messages. */
@Component({
  selector: 'app-e-forms-field-wrapper',
  imports: [FieldMessagesComponent],
  template: `
    <ng-container #fieldComponent />
    <app-field-messages [field]="field" />
  `,
})
export class EFormsFieldWrapperComponent extends FieldWrapper {}

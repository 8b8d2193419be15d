import { Component } from '@angular/core';
import type { Dto } from '@core/model/readers';
import { FieldMessagesComponent } from '../field-messages-component';
import { HelpLinkComponent } from '../help-link-component';
import { injectHelpModal, toHelpItems } from '../help-modal';
import { EFormsFieldWrapperComponent } from './e-forms-field-wrapper-component';

/** A field with its error messages, and a link to the explanation in its `props.help`. */
@Component({
  selector: 'app-e-forms-help-wrapper',
  imports: [FieldMessagesComponent, HelpLinkComponent],
  template: `
    <ng-container #fieldComponent />
    @if (!isFramedTwice) {
      <app-field-messages [field]="field" />
    }
    <app-help-link [label]="help['label']" [pictogram]="help['pictogram']" (tapped)="showHelpModal()" />
  `,
})
export class EFormsHelpWrapperComponent extends EFormsFieldWrapperComponent {
  private readonly openHelpModal = injectHelpModal();

  protected get help(): Dto {
    return this.props['help'] ?? {};
  }

  /** Only a field with the plain wrapper is listed in the summary, so a definition may name both. */
  protected get isFramedTwice(): boolean {
    return !!this.field.wrappers?.includes('eFormsFieldWrapper');
  }

  protected showHelpModal(): void {
    void this.openHelpModal(this.help['title'], toHelpItems(this.help['items']));
  }
}

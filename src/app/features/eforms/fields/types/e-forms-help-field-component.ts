/*
 * Draws a link, and on a tap records the use of the help and then opens a modal. The items are
 * made from the control's value at that moment, so a value changed since the drawing is the one
 * explained.
 */
import { Component } from '@angular/core';
import { GtmToolCategory, injectTracker } from '@shell/analytics/gtm-tracker';
import { BaseEFormsFieldType } from '../base-e-forms-field-type';
import { EFORMS_DETAILS_TOOL } from '../e-forms-tool';
import { HelpLinkComponent } from '../help-link-component';
import { injectHelpModal, toHelpItems } from '../help-modal';

/** A link to an explanation, whose items are the field's value. */
@Component({
  selector: 'app-e-forms-help-field',
  imports: [HelpLinkComponent],
  template: `<app-help-link [label]="props.label" [pictogram]="props['pictogram']" (tapped)="showHelpModal()" />`,
})
export class EFormsHelpFieldComponent extends BaseEFormsFieldType {
  private readonly track = injectTracker(EFORMS_DETAILS_TOOL);
  private readonly openHelpModal = injectHelpModal();

  protected showHelpModal(): void {
    this.track({ ToolCategory: GtmToolCategory.INFORM, ToolStepName: this.props['title'] });
    // `void` drops the promise, as nothing here waits for the modal to close.
    void this.openHelpModal(this.props['title'], toHelpItems(this.formControl.value, { hasSections: true }));
  }
}

/*
 * Shows when a notice period ends, using the end date received through DelayExplanation. The init
 * method asks for the record, and the template then reads it from the same object. One button goes
 * back, and the other starts a contact message about the notice period.
 */
import { Component } from '@angular/core';
import { BasePage } from '@shell/page/base-page';
import { InfoPictoTemplateComponent } from '@ui/templates/info-picto/info-picto-template-component';
import { initInfoPictoTextTemplateData } from '../../data/delay-pages';
import { DelayExplanation } from './delay-explanation';

/** Explains the notice period of an insurance that ends. */
@Component({
  selector: 'app-preavis',
  imports: [InfoPictoTemplateComponent],
  template: `
    <app-info-picto-template
      [infoPictoTextData]="delay.record"
      (primaryBottomBtnClickedEvent)="primaryBottomBtnClicked()"
      (secondaryBottomBtnClickedEvent)="delay.contactVelora('CONTACT.CRM-MESSAGE.SMA-NOTICE-PERIOD')"
    />
  `,
})
export class PreavisPage extends BasePage {
  /**
   * The end date is the only value needed. Without it the builder gives undefined, so no page is
   * built around a missing date.
   */
  protected readonly delay = new DelayExplanation(this, ({ endDate }) =>
    endDate ? initInfoPictoTextTemplateData(endDate) : undefined,
  );

  constructor() {
    super('personal-data/sma/preavis');
  }

  override init(): void {
    this.delay.show();
  }

  protected primaryBottomBtnClicked(): void {
    void this.navigateBack();
  }
}

/*
 * Shows a waiting period as a timeline between two dates received through DelayExplanation. The
 * init method asks for the record, and the template reads it from the same object. One button goes
 * back, and the other starts a contact message about the waiting period.
 */
import { Component } from '@angular/core';
import { BasePage } from '@shell/page/base-page';
import { TimelineTemplateComponent } from '@ui/templates/timeline/timeline-template-component';
import { initTimeLineTemplateDate } from '../../data/delay-pages';
import { DelayExplanation } from './delay-explanation';

/** Explains a waiting period, from the subscription to the start of the cover. */
@Component({
  selector: 'app-stage',
  imports: [TimelineTemplateComponent],
  template: `
    <app-timeline-template
      [timelineTemplateData]="delay.record"
      (primaryBottomBtnClicked)="understood()"
      (secondaryBottomBtnClicked)="delay.contactVelora('CONTACT.CRM-MESSAGE.SMA-WAITING-PERIOD')"
    />
  `,
})
export class StagePage extends BasePage {
  /**
   * All three values are required, although only the dates go into the timeline. Two dates without
   * a coverage type give undefined.
   */
  protected readonly delay = new DelayExplanation(this, ({ startDate, endDate, coverageType }) =>
    startDate && endDate && coverageType ? initTimeLineTemplateDate(startDate, endDate) : undefined,
  );

  constructor() {
    super('personal-data/sma/stage');
  }

  override init(): void {
    this.delay.show();
  }

  protected understood(): void {
    void this.navigateBack();
  }
}

import { Component } from '@angular/core';
import { TimelineTemplateComponent } from '@ui/templates/timeline/timeline-template-component';
import type { TimelineTemplateData } from '@ui/templates/timeline/timeline-template-data';
import { type SmaStageQueryParams, initTimeLineTemplateDate } from '../../data/delay-pages';
import { DelayPage } from './delay-page';

/** Explains a waiting period, from the subscription to the start of the cover. */
@Component({
  selector: 'app-stage',
  imports: [TimelineTemplateComponent],
  template: `
    <app-timeline-template
      [timelineTemplateData]="record"
      (primaryBottomBtnClicked)="understood()"
      (secondaryBottomBtnClicked)="contactVelora('CONTACT.CRM-MESSAGE.SMA-WAITING-PERIOD')"
    />
  `,
})
export class StagePage extends DelayPage<TimelineTemplateData> {
  constructor() {
    super('personal-data/sma/stage');
  }

  protected build({ startDate, endDate, coverageType }: SmaStageQueryParams): TimelineTemplateData | undefined {
    return startDate && endDate && coverageType ? initTimeLineTemplateDate(startDate, endDate) : undefined;
  }
}

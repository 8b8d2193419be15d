import { Component, inject } from '@angular/core';
import { ContactFormType } from '@core/model/demand/contact-form-type';
import {
  GtmToolCategory,
  GtmToolFunctionality,
  GtmToolName,
  GtmToolStep,
  GtmToolStepName,
  injectTracker,
} from '@shell/analytics/gtm-tracker';
import { BaseContactPageService } from '@shell/contact/base-contact-page-service';
import { BasePage } from '@shell/page/base-page';
import type { TimelineData } from '@ui/components/timeline/timeline-data';
import { TimelineTemplateComponent } from '@ui/templates/timeline/timeline-template-component';
import type { TimelineTemplateData } from '@ui/templates/timeline/timeline-template-data';
import { flowHeader } from '../../data/flow-header';

const STEPS: readonly TimelineData[] = [
  { text: 'COMPLAINT-INFO.TEXT-COL.1', pictogram: './assets/icons/icon_thumb_down_accent.svg', pictoStyle: 'start' },
  { text: 'COMPLAINT-INFO.TEXT-COL.2', pictogram: './assets/icons/icon_enveloppe_accent.svg', pictoStyle: 'between' },
  { text: 'COMPLAINT-INFO.TEXT-COL.3', pictogram: './assets/icons/icon_processing_accent.svg', pictoStyle: 'between' },
  { text: 'COMPLAINT-INFO.TEXT-COL.4', pictogram: './assets/icons/icon_calendrier_accent.svg', pictoStyle: 'between' },
  { text: 'COMPLAINT-INFO.TEXT-COL.5', pictogram: './assets/icons/icon_thumb_accent.svg', pictoStyle: 'end' },
];

/** How the fund handles a complaint. */
@Component({
  selector: 'app-complaint-help',
  imports: [TimelineTemplateComponent],
  template: `
    <app-timeline-template [timelineTemplateData]="timelineTemplateData" (primaryBottomBtnClicked)="writeComplaint()" />
  `,
})
export class ComplaintHelpPage extends BasePage {
  private readonly baseContactPageService = inject(BaseContactPageService);
  private readonly track = injectTracker({
    ToolName: GtmToolName.CONTACT,
    ToolFunctionality: GtmToolFunctionality.COMPLAINT,
  });

  protected readonly timelineTemplateData: TimelineTemplateData = {
    navBarDetailsData: flowHeader('SHARED.COMPLAINT', { defaultBackUrl: '/demands/complaint-introduce' }),
    mainTitle: 'COMPLAINT-INFO.TITLE',
    isCenter: true,
    pictogram: './assets/icons/icon_help_alt_accent.svg',
    timelinesData: STEPS.map(step => ({ ...step, backgroundColor: 'light-accent' })),
    primaryBottomBtnContent: 'COMPLAINT-INFO.BUTTON',
  };

  constructor() {
    super('demands/complaint-help');
  }

  override init(): void {
    this.track({ ToolCategory: GtmToolCategory.INFORM, ToolStep: GtmToolStep.TWO, ToolStepName: GtmToolStepName.HELP });
  }

  protected writeComplaint(): void {
    this.track({
      ToolCategory: GtmToolCategory.CONTACT,
      ToolStep: GtmToolStep.THREE,
      ToolStepName: GtmToolStepName.WRITING,
    });
    void this.baseContactPageService.goToCrmForm({ formType: ContactFormType.COMPLAINT });
  }
}

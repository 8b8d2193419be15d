import { Component, input, output } from '@angular/core';
import type { ButtonActionData } from '@core/model/app/button-action';
import { ButtonComponent } from '../../components/button-component';
import { ContactCardsComponent } from '../../components/ct-contact-us/contact-cards-component';
import { MessageComponent } from '../../components/message-component';
import { PageComponent } from '../../components/page-component';
import { PictoComponent } from '../../components/picto-component';
import { TextPipe } from '../../components/text-pipe';
import { TimelineComponent } from '../../components/timeline/timeline-component';
import type { TimelineTemplateData } from './timeline-template-data';

/** A procedure or a situation, step by step. */
@Component({
  selector: 'app-timeline-template',
  imports: [
    ButtonComponent,
    ContactCardsComponent,
    MessageComponent,
    PageComponent,
    PictoComponent,
    TextPipe,
    TimelineComponent,
  ],
  templateUrl: './timeline-template-component.html',
  styles: `
    hr {
      height: 1px;
      margin: var(--vl-gap) var(--vl-gap) 0;
      background: var(--vl-line);
    }
    .steps {
      padding: 1.5rem var(--vl-gap) 0;
    }
  `,
  host: { class: 'ion-page' },
})
export class TimelineTemplateComponent {
  readonly timelineTemplateData = input<TimelineTemplateData | null>();
  readonly primaryBottomBtnClicked = output<ButtonActionData | undefined>();
  readonly secondaryBottomBtnClicked = output<ButtonActionData | undefined>();
  readonly tertiaryBottomBtnClicked = output<ButtonActionData | undefined>();
  /** Emitted by a step. Its link and its button have the same action. */
  readonly clickOnAButtonActionEvent = output<ButtonActionData | undefined>();
  readonly contactButtonClickedEvent = output<ButtonActionData | undefined>();
}

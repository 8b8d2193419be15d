import { NgTemplateOutlet } from '@angular/common';
import { Component, input, output } from '@angular/core';
import { ButtonComponent } from '../../components/button-component';
import { MessageComponent } from '../../components/message-component';
import { PageComponent } from '../../components/page-component';
import { PictoComponent } from '../../components/picto-component';
import { TextPipe } from '../../components/text-pipe';
import type { CommunicationTemplateButton, CommunicationTemplateData } from './communication-template-data';

/**
 * A message of one or more pages, one under the other. The buttons of a single page stand in the footer; those of
 * several pages each stand under their own text.
 */
@Component({
  selector: 'app-communication-template',
  imports: [ButtonComponent, MessageComponent, NgTemplateOutlet, PageComponent, PictoComponent, TextPipe],
  templateUrl: './communication-template-component.html',
  styles: `
    section {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 0.75rem;
      justify-items: center;
      width: 100%;
      &:not(:last-child) {
        padding-bottom: 1.5rem;
        border-bottom: 1px solid var(--vl-line);
      }
    }
  `,
  host: { class: 'ion-page' },
})
export class CommunicationTemplateComponent {
  readonly communicationData = input<CommunicationTemplateData | null>();
  readonly pictogramTappedEvent = output();
  readonly buttonTappedEvent = output<CommunicationTemplateButton>();
  readonly primaryBottomBtnContentTappedEvent = output();
}

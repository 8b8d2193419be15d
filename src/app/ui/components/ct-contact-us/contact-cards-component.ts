/*
 * Lists contact cards under a label and passes the event of each card's button on unchanged. It
 * keeps no state, and the look of the cards depends on whether an ancestor has the `grey` class.
 */
import { Component, input, output } from '@angular/core';
import type { ButtonActionData } from '@core/model/app/button-action';
import { TextPipe } from '../text-pipe';
import { CtContactUsComponent } from './ct-contact-us-component';
import type { CtContactUsData } from './ct-contact-us-data';

/** Cards of `app-ct-contact-us` one under the other, white on a grey page, under their label. */
@Component({
  selector: 'app-contact-cards',
  imports: [CtContactUsComponent, TextPipe],
  template: `
    <h2 class="C05AJ">{{ title() | text }}</h2>
    @for (contact of contacts(); track contact) {
      <app-ct-contact-us [ctContactUsData]="contact" (buttonClickedEvent)="buttonClickedEvent.emit($event)" />
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--vl-gap);
      padding: var(--vl-gap) var(--vl-gap) 0;
    }
    h2 {
      margin: 0.5rem 0.25rem -0.5rem;
    }
    :host-context(.grey) app-ct-contact-us {
      padding: var(--vl-gap);
      border-radius: var(--vl-radius);
      &:not(.grey) {
        background: var(--vl-card);
      }
    }
  `,
})
export class ContactCardsComponent {
  readonly title = input<string>();
  /**
   * Cards are tracked by object identity: the same objects keep their elements, while a list
   * rebuilt from new objects redraws its cards. Without a list only the heading remains.
   */
  readonly contacts = input<CtContactUsData[]>();
  /**
   * Carries the action of the tapped card, or undefined if that card has none, and doesn't tell
   * which card it was.
   */
  readonly buttonClickedEvent = output<ButtonActionData | undefined>();
}

/*
 * Wraps the shared notice card in the accent colour, hands it the data with its button label, and
 * passes each tap on to the parent.
 */
import { Component, input, output } from '@angular/core';
import type { CardAlertData } from '@ui/components/cards/card-alert-data';
import { NoticeCardComponent } from '@ui/components/cards/notice-card-component';
import type { TileActionData } from '@ui/components/cards/tile-action-data';

/** Something that is good to know. */
@Component({
  selector: 'app-card-info',
  imports: [NoticeCardComponent],
  template: `
    <app-notice-card [data]="data()" [buttonLabel]="data()?.buttonLabel" (tapped)="cardInfoClickedEvent.emit($event)" />
  `,
  styles: `
    :host {
      --rule: var(--vl-accent);
    }
  `,
})
export class CardInfoComponent {
  /**
   * While this is unset, the notice card gets no button label either.
   */
  readonly data = input<CardAlertData | null>();
  readonly cardInfoClickedEvent = output<TileActionData>();
}

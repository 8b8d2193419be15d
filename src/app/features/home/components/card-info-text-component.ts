/*
 * Hands its data to the shared notice card without a button label, and passes the card's taps on
 * to the parent with their action.
 */
import { Component, input, output } from '@angular/core';
import type { CardAlertData } from '@ui/components/cards/card-alert-data';
import { NoticeCardComponent } from '@ui/components/cards/notice-card-component';
import type { TileActionData } from '@ui/components/cards/tile-action-data';

/** A suggestion: texts alone, without a button of its own. */
@Component({
  selector: 'app-card-info-text',
  imports: [NoticeCardComponent],
  template: `<app-notice-card [data]="data()" (tapped)="cardInfoTextClickedEvent.emit($event)" />`,
})
export class CardInfoTextComponent {
  /**
   * May stay unset; the notice card gets the value as it is.
   */
  readonly data = input<CardAlertData | null>();
  readonly cardInfoTextClickedEvent = output<TileActionData>();
}

import { Component, input, output } from '@angular/core';
import type { CardAlertData } from './card-alert-data';
import { NoticeCardComponent } from './notice-card-component';
import type { TileActionData } from './tile-action-data';

/** A suggestion: texts alone, without a button of its own. */
@Component({
  selector: 'app-card-info-text',
  imports: [NoticeCardComponent],
  template: `<app-notice-card [data]="data()" (tapped)="cardInfoTextClickedEvent.emit($event)" />`,
})
export class CardInfoTextComponent {
  readonly data = input<CardAlertData | null>();
  readonly cardInfoTextClickedEvent = output<TileActionData>();
}

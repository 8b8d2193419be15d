import { Component, input, output } from '@angular/core';
import type { CardAlertData } from './card-alert-data';
import { NoticeCardComponent } from './notice-card-component';
import type { TileActionData } from './tile-action-data';

/** Something that the member has to do. */
@Component({
  selector: 'app-card-alert',
  imports: [NoticeCardComponent],
  template: `
    <app-notice-card
      [data]="data()"
      [buttonLabel]="data()?.buttonLabel"
      (tapped)="cardAlertClickedEvent.emit($event)"
    />
  `,
  styles: `
    :host {
      --rule: var(--vl-primary);
    }
  `,
})
export class CardAlertComponent {
  readonly data = input<CardAlertData | null>();
  readonly cardAlertClickedEvent = output<TileActionData>();
}

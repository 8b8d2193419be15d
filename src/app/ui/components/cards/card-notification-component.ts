import { Component, input } from '@angular/core';
import { PictoComponent } from '../picto-component';
import { TextPipe } from '../text-pipe';
import type { CardNotificationData } from './card-notification-data';

/** The texts of a card, beside its pictogram. */
@Component({
  selector: 'app-card-notification',
  imports: [PictoComponent, TextPipe],
  template: `
    @if (data(); as data) {
      <app-picto [icon]="data.pictogram" [disc]="data.pictogramStyle === '-accent' ? 'C04A' : ''" />
      <span class="texts">
        <span class="C05AC" [class]="data.titleStyle" [innerHTML]="data.title | text"></span>
        <span class="C05AD" [innerHTML]="data.boldTitle | text"></span>
        <span class="C05AF" [innerHTML]="data.description | text"></span>
      </span>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: 0.25rem 0.875rem;
      align-items: start;
    }
    /* As wide as a disc, so that the texts of all cards begin on one line. */
    .C04C {
      box-sizing: content-box;
      padding: 0.5rem;
    }
    span {
      display: block;
    }
    .texts {
      flex: 1 1 9rem;
      min-width: 0;
    }
  `,
})
export class CardNotificationComponent {
  readonly data = input<CardNotificationData | null>();
}

import { Component, input, output } from '@angular/core';
import { ButtonComponent } from '../button-component';
import type { CardAlertData } from './card-alert-data';
import { CardNotificationComponent } from './card-notification-component';
import type { TileActionData } from './tile-action-data';

let numberOfCards = 0;

/**
 * What the alert, info and info-text cards have in common. A tap anywhere on the card counts; for keys and screen readers
 * the button is its own one, or the whole card when it has none. `--rule` colours the line at its top.
 */
@Component({
  selector: 'app-notice-card',
  imports: [ButtonComponent, CardNotificationComponent],
  template: `
    @if (data(); as data) {
      @if (buttonLabel()) {
        <div role="group" [attr.aria-labelledby]="textsId">
          <app-card-notification [id]="textsId" [data]="data" />
          <app-button [text]="buttonLabel()" />
        </div>
      } @else {
        <button type="button"><app-card-notification [data]="data" /></button>
      }
    }
  `,
  styleUrl: './card.scss',
  styles: `
    :host(.card) {
      background: linear-gradient(var(--rule, var(--vl-card)) 4px, var(--vl-card) 0);
    }
    div {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 0.75rem;
      padding: 1.25rem var(--vl-gap) var(--vl-gap);
      cursor: pointer;
    }
    app-button {
      justify-self: end;
      min-width: 50%;
    }
  `,
  host: { class: 'card', '(click)': 'tap()' },
})
export class NoticeCardComponent {
  readonly data = input<CardAlertData | null>();
  readonly buttonLabel = input<string>();
  readonly tapped = output<TileActionData>();

  /** Home may have several buttons "Payer": with the texts as the name of their group, screen readers say what each is for. */
  protected readonly textsId = `notice-card-${++numberOfCards}`;

  protected tap(): void {
    const data = this.data();
    if (data) {
      this.tapped.emit(data.tileActionData);
    }
  }
}

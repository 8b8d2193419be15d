/*
 * Draws the whole card as one button that leads to the address given in its data. Until the data
 * arrives the template renders nothing. The count and its text appear together, or not at all.
 * Unlike the menu entries of home, this card navigates by itself instead of emitting an action.
 */
import { Component, inject, input } from '@angular/core';
import { NavController } from '@ionic/angular/standalone';
import { Logger } from '@core/logging/logger';
import { PictoComponent } from '@ui/components/picto-component';
import { TextPipe } from '@ui/components/text-pipe';
import type { CardRefundData } from './card-refund-data';

/** The card that opens the refunds and shows how many are in progress. */
@Component({
  selector: 'app-card-refund',
  imports: [PictoComponent, TextPipe],
  template: `
    @if (data(); as data) {
      <button type="button" class="card line" (click)="redirectTo(data.redirectionUrl)">
        <app-picto icon="./assets/icons/icon_remboursements_accent.svg" />
        <span class="texts">
          <span class="C05AC">{{ data.title | text }}</span>
          <span class="C05AG">{{ data.description | text }}</span>
        </span>
        @if (data.numberInQueue) {
          <span class="queue">
            <span class="C05AV">{{ data.numberInQueue }}</span>
            <span class="C05AG">{{ data.queueDescription | text }}</span>
          </span>
        }
      </button>
    }
  `,
  styleUrls: ['../../../ui/components/cards/card.scss', './card-line.scss'],
  styles: `
    .line {
      padding-block: var(--vl-gap);
    }
    .queue {
      flex: 1 1 min-content;
      max-width: 7.5rem;
      padding: 0.75rem 0.25rem;
      border-radius: var(--vl-radius-small);
      background: var(--vl-page);
      text-align: center;
      line-height: 1.2;
    }
  `,
})
export class CardRefundComponent {
  private readonly navController = inject(NavController);
  /**
   * Null, as AppMenuService gives without a user, hides the card.
   */
  readonly data = input<CardRefundData | null>();

  protected redirectTo(url: string): void {
    // An empty address is only logged as an error, so the tap leaves the user where they are.
    if (url) {
      // Nothing here waits for the navigation to end, so its promise is dropped.
      void this.navController.navigateForward(url);
    } else {
      Logger.error('CardMenuComponent - goToNextPage() - chemin vide');
    }
  }
}

/*
 * Presents the cover of one country from a record that its parent supplies, and hands taps back
 * through outputs. The class injects no service and keeps no state, so acting on a tap is the
 * parent's work. The record only says whether the European cards are shown:
 * `OrderCeamListComponent` finds the family members itself.
 */
import { Component, booleanAttribute, input, output } from '@angular/core';
import type { ButtonActionData } from '@core/model/app/button-action';
import { ButtonComponent } from '@ui/components/button-component';
import { CoverBlockComponent } from '@ui/components/cover-block/cover-block-component';
import { ContactCardsComponent } from '@ui/components/ct-contact-us/contact-cards-component';
import { MessageComponent } from '@ui/components/message-component';
import { PageComponent } from '@ui/components/page-component';
import { TextPipe } from '@ui/components/text-pipe';
import type { CeamCardEvent, CoverAbroadData } from './cover-abroad-data';
import { OrderCeamListComponent } from './order-ceam-list-component';

/** What a member is covered for in one country, and the family's European cards. */
@Component({
  selector: 'app-cover-abroad-template',
  imports: [
    ButtonComponent,
    ContactCardsComponent,
    CoverBlockComponent,
    MessageComponent,
    OrderCeamListComponent,
    PageComponent,
    TextPipe,
  ],
  templateUrl: './cover-abroad-template-component.html',
  styles: `
    app-button {
      margin: 0.5rem var(--vl-gap) 0;
    }
  `,
  host: { class: 'ion-page' },
})
export class CoverAbroadTemplateComponent {
  readonly coverAbroadData = input<CoverAbroadData | null>();
  /**
   * A bare `showSpinner` attribute arrives as an empty string, which `booleanAttribute` turns into
   * true.
   */
  readonly showSpinner = input(false, { transform: booleanAttribute });

  readonly clickOnAButtonActionEvent = output<ButtonActionData>();
  readonly showAllCover = output();
  readonly showOrOrderCeamCardEvent = output<CeamCardEvent>();

  /**
   * An undefined action is dropped here, so the parent's handler always receives one.
   */
  protected clickOnAButtonAction(action: ButtonActionData | undefined): void {
    if (action) {
      this.clickOnAButtonActionEvent.emit(action);
    }
  }
}

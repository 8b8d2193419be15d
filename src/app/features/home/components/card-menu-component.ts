/*
 * Draws an entry as one button with a pictogram and two texts. A tap only emits the action from
 * the data; the parent has to carry it out.
 */
import { Component, input, output } from '@angular/core';
import type { ButtonActionData } from '@core/model/app/button-action';
import { PictoComponent } from '@ui/components/picto-component';
import { TextPipe } from '@ui/components/text-pipe';
import type { CardMenuData } from './card-menu-data';

/** A menu entry that opens one of the app's main areas. */
@Component({
  selector: 'app-card-menu',
  imports: [PictoComponent, TextPipe],
  template: `
    <button type="button" class="line" (click)="buttonActionClickedEvent.emit(data()?.buttonActionData)">
      <app-picto [icon]="data()?.picto" />
      <span class="texts">
        <span class="C05AC">{{ data()?.title | text }}</span>
        <span class="C05AG">{{ data()?.description | text }}</span>
      </span>
    </button>
  `,
  styleUrls: ['../../../ui/components/cards/card.scss', './card-line.scss'],
})
export class CardMenuComponent {
  readonly data = input<CardMenuData | null>();
  /**
   * The button is drawn even without data, and a tap then emits undefined, so a listener must
   * allow for it.
   */
  readonly buttonActionClickedEvent = output<ButtonActionData | undefined>();
}

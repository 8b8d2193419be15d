/*
 * Renders one contact record as a card and emits the record's action when its button is tapped.
 * The texts are bound as HTML, so markup in them takes effect. Classes on the host element reflect
 * the record's width and background, and the list of cards styles itself by the `grey` one.
 */
import { Component, input, output } from '@angular/core';
import type { ButtonActionData } from '@core/model/app/button-action';
import { ButtonComponent, type ButtonLook } from '../button-component';
import { PictoComponent } from '../picto-component';
import { TextPipe } from '../text-pipe';
import type { CtContactUsData } from './ct-contact-us-data';

/** A card with a pictogram, up to four texts and one button. */
@Component({
  selector: 'app-ct-contact-us',
  imports: [ButtonComponent, PictoComponent, TextPipe],
  template: `
    @if (ctContactUsData(); as data) {
      <app-picto [icon]="data.pictogram" [disc]="data.pictoStyle || 'C04A'" />
      <div>
        <p class="C05AD" [innerHTML]="data.text | text"></p>
        <p class="C05AF" [innerHTML]="data.description | text"></p>
        <p class="C05AD subtitle" [innerHTML]="data.subtitle | text"></p>
        <p class="C05AF" [innerHTML]="data.biggerDescription | text"></p>
        <app-button
          [class.text-alone]="data.buttonType === 'C08D'"
          [text]="data.button"
          [look]="lookOf(data.buttonType)"
          (tapped)="buttonClickedEvent.emit(data.buttonAction)"
        />
      </div>
    }
  `,
  styleUrl: './ct-contact-us-component.scss',
  host: {
    '[class.full-width]': 'ctContactUsData()?.fullWidth',
    '[class.coloured]': 'ctContactUsData()?.backgroundColor',
    '[class.grey]': "ctContactUsData()?.backgroundColor === 'grey'",
  },
})
export class CtContactUsComponent {
  /**
   * With null the card is empty, though its host element stays. A background of "grey" sets both
   * `coloured` and `grey`; any other non-empty word sets `coloured` alone.
   */
  readonly ctContactUsData = input<CtContactUsData | null>();
  readonly buttonClickedEvent = output<ButtonActionData | undefined>();

  /** A white button would vanish on a white card. */
  protected lookOf(type: ButtonLook | undefined): ButtonLook {
    // "C08B" becomes the empty look, and a missing or empty type becomes "C08A". Other looks pass
    // unchanged, for example "C08D".
    return type === 'C08B' ? '' : type || 'C08A';
  }
}

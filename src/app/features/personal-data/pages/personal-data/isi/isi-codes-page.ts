/*
 * Displays the data matrix and the barcode of the card held by MobileIsiService, each in a white
 * frame. The page requests nothing itself: IsiDetailsPage must store the card before navigating
 * here. A card with just one code shows that one, and a card with neither shows the unavailable
 * line.
 */
import { Component, inject } from '@angular/core';
import { BasePage } from '@shell/page/base-page';
import { PageComponent } from '@ui/components/page-component';
import { TextPipe } from '@ui/components/text-pipe';
import { UnavailableLineComponent } from '@ui/components/unavailable-line-component';
import { MobileIsiService } from '../../../data/mobile-isi-service';

const CARD_PAGE = '/personal-data/isi/isi-details';

/** The two codes of the ISI+ card that was just shown, for the scanner of a pharmacy or a hospital. */
@Component({
  selector: 'app-isi-codes',
  imports: [PageComponent, TextPipe, UnavailableLineComponent],
  template: `
    <app-page isGrey [header]="navBarDetailsData" [isWaiting]="!card">
      @if (card?.dataMatrix; as source) {
        <div><img class="matrix" [src]="source" [alt]="'ISI-CODES.DATA-MATRIX' | text" /></div>
      }
      @if (card?.barcode; as source) {
        <div><img [src]="source" [alt]="'ISI-CODES.BARCODE' | text" /></div>
      }
      @if (!card?.dataMatrix && !card?.barcode) {
        <app-unavailable-line />
      }
    </app-page>
  `,
  styles: `
    /* A scanner needs a white margin around a code, so the frame stays white in the dark theme too. */
    div {
      margin: var(--vl-gap) var(--vl-gap) 0;
      padding: 32px 24px;
      border-radius: var(--vl-radius);
      background: white;
    }
    img {
      display: block;
      width: min(100%, 500px);
      margin-inline: auto;
      image-rendering: pixelated;
    }
    .matrix {
      width: min(100%, 250px);
    }
  `,
})
export class IsiCodesPage extends BasePage {
  protected readonly navBarDetailsData = { title: 'ISI-CODES.HEADER-TITLE', defaultBackUrl: CARD_PAGE };
  /**
   * Read once, at construction, so a card stored later would not appear on a page that is already
   * open.
   */
  protected readonly card = inject(MobileIsiService).getIsiCard();

  constructor() {
    super('personal-data/isi/isi-codes');
  }

  override init(): void {
    // Happens when the page is opened with no card stored. The template keeps its waiting state
    // while the card is missing, so the user sees no empty frames before being sent back to the
    // card page.
    if (!this.card) {
      void this.navigateBack(CARD_PAGE);
    }
  }
}

/*
 * Turns one record into a line of texts that ends in either an amount or a pictogram button. A
 * flagged amount goes through the text pipe as a word, with grey taking precedence over blue; an
 * unflagged one is split by AmountPartsPipe, which blanks a text with a dot that is no plain
 * decimal. The button is a sibling of the main line, so a key pressed on it does not have the line
 * as its target, and BaseRow does not turn it into a click on the row.
 */
import { Component, input, output } from '@angular/core';
import { IonSkeletonText } from '@ionic/angular/standalone';
import { TitleCasePipe } from '@core/rules/pipes/title-case-pipe';
import { BaseRow } from '../row/base-row';
import { RowControlDirective } from '../row/row-control-directive';
import { SkeletonLinesComponent } from '../skeleton-lines-component';
import { TagComponent } from '../tag-component';
import { TextPipe } from '../text-pipe';
import { AmountPartsPipe } from './amount-parts-pipe';
import type { RowAmountData } from './row-amount-data';

/** What something cost or brought in. Without its record the row is a placeholder. */
@Component({
  selector: 'app-row-amount',
  imports: [
    AmountPartsPipe,
    IonSkeletonText,
    RowControlDirective,
    SkeletonLinesComponent,
    TagComponent,
    TextPipe,
    TitleCasePipe,
  ],
  template: `
    @if (rowAmountData(); as row) {
      <div class="line texts" [attr.role]="isTappable() ? 'button' : null" [attr.tabindex]="isTappable() ? 0 : null">
        <div class="words">
          @if (row.text || row.tag) {
            <p class="C05AL">
              {{ row.textParams ? (row.text | text: row.textParams | titleCase) : (row.text | text) }}
              @if (row.tag) {
                <app-tag color="accent" [description]="row.tag" />
              }
            </p>
          }
          @if (row.description) {
            <p class="C05AF">{{ row.description | text: row.descriptionParams }}</p>
          }
          @if (row.subDescription) {
            <p class="C05AF">{{ row.subDescription | text: row.subDescriptionParams }}</p>
          }
        </div>
        @if (row.amount && !row.pictogram) {
          @if (row.amountIsGreyText) {
            <p class="C05AT end">{{ row.amount | text }}</p>
          } @else if (row.amountIsBlueText) {
            <p class="C05AP end word">{{ row.amount | text }}</p>
          } @else {
            @let amount = row.amount | amountParts;
            <p class="C05AP end">
              {{ amount.euros }}<span class="C05BC">{{ amount.cents }}</span>
            </p>
          }
        }
      </div>
      @if (row.pictogram && !row.amountIsGreyText) {
        <button
          appRowControl
          [attr.aria-label]="row.text || 'SHARED.MORE-OPTIONS' | text: row.textParams"
          [repeatsRow]="isTappable()"
          (click)="pictoBtnClickedEvent.emit()"
        >
          <img class="C04C" alt="" [src]="row.pictogram" />
        </button>
      }
    } @else {
      <div class="line texts">
        <app-skeleton-lines [widths]="[100, 75]" />
        <ion-skeleton-text animated class="amount" />
      </div>
    }
  `,
  styleUrl: '../row/row.scss',
  styles: `
    .amount {
      width: 12.5%;
      height: 1.75rem;
      margin-inline-start: 12.5%;
    }
    .word {
      white-space: normal;
    }
  `,
})
export class RowAmountComponent extends BaseRow {
  /**
   * Null and undefined both lead to the skeleton, so a caller can bind a record that is still
   * loading. Inside a record, an empty amount counts as absent and leaves the end of the line
   * free, while "0" is shown.
   */
  readonly rowAmountData = input<RowAmountData | null>();
  /**
   * Carries no value, so the listener must know from its own context which row was meant. It
   * cannot fire while amountIsGreyText is set, since the button is then not rendered.
   */
  readonly pictoBtnClickedEvent = output();
}

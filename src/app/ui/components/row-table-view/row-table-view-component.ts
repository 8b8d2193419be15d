/*
 * Shows a settings entry with an arrow and reports taps through an output. The line has the button
 * role whatever isTappable says, so BaseRow turns Enter and Space into a click on it, which
 * bubbles to the host handler just like a tap.
 */
import { Component, input, output } from '@angular/core';
import { IonSpinner } from '@ionic/angular/standalone';
import type { ButtonActionData } from '@core/model/app/button-action';
import { BaseRow } from '../row/base-row';
import { TextPipe } from '../text-pipe';
import type { RowTableViewData } from './row-table-view-data';

/** A row of a settings screen: it opens a page, and may say what is chosen there. */
@Component({
  selector: 'app-row-table-view',
  imports: [IonSpinner, TextPipe],
  template: `
    @let row = rowData();
    <div class="line" role="button" tabindex="0">
      @if (row?.picto) {
        <img class="C04C" alt="" [src]="row?.picto" />
      }
      <div class="texts">
        <p class="C05AL words">{{ row?.content | text }}</p>
        <p class="C05AF end">{{ row?.contentRight | text }}</p>
      </div>
      @if (row?.contentRightIsLoading) {
        <ion-spinner role="status" aria-label="Chargement" />
      }
      <img class="C04C" alt="" src="./assets/icons/icon_arrow-right_dark.svg" />
    </div>
  `,
  styleUrl: '../row/row.scss',
  styles: `
    ion-spinner {
      margin-inline-start: 0.5rem;
    }
  `,
  host: { '(click)': 'rowTableViewClicked()' },
})
export class RowTableViewComponent extends BaseRow {
  /**
   * The template reads it with optional chaining, so a missing record still gives a line with its
   * arrow, and it can still be tapped.
   */
  readonly rowData = input<RowTableViewData | null>();
  readonly rowTableViewClickedEvent = output<ButtonActionData | undefined>();

  protected rowTableViewClicked(): void {
    // Emits undefined when the record or its buttonActionData is missing, so listeners must allow
    // for that.
    this.rowTableViewClickedEvent.emit(this.rowData()?.buttonActionData);
  }
}

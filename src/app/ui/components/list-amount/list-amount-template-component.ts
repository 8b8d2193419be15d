/*
 * Lists amount rows and narrows them as the member types. The search field writes the lowercased
 * input into a signal, and the template compares it with each row's translated text, so the search
 * matches what is on screen and not the key. Tapping a row emits that row's action to the parent.
 */
import { Component, input, output, signal } from '@angular/core';
import type { ButtonActionData } from '@core/model/app/button-action';
import { RowAmountComponent } from '../row-amount/row-amount-component';
import type { RowAmountData } from '../row-amount/row-amount-data';
import { RowGroupComponent } from '../row-group-component';
import { SearchFieldComponent } from '../search-field-component';
import { TextPipe } from '../text-pipe';
import type { ListAmountData } from './list-amount-data';

/** Amount rows under a title, with a field to find one by its name. */
@Component({
  selector: 'app-list-amount-template',
  imports: [RowAmountComponent, RowGroupComponent, SearchFieldComponent, TextPipe],
  template: `
    @if (listAmountData(); as data) {
      @if (data.search) {
        <app-search-field [placeholder]="'SHARED.RESEARCH'" (typed)="searched.set($event?.toLowerCase() ?? '')" />
      }
      @if (data.rowsAmountData?.length) {
        <app-row-group [label]="data.listTitle">
          @for (row of data.rowsAmountData; track $index) {
            @if (isAmount(row) && (row.text | text).toLowerCase().includes(searched())) {
              <app-row-amount [isTappable]="!!row.buttonActionData" [rowAmountData]="row" (click)="amountClick(row)" />
            }
          }
        </app-row-group>
      }
    }
  `,
})
export class ListAmountTemplateComponent {
  readonly listAmountData = input<ListAmountData | null>();
  readonly amountClickEvent = output<ButtonActionData | undefined>();

  /**
   * Kept in lower case because the row text is lowercased before the comparison: typing "Pen"
   * stores "pen", which finds "Pension". The empty start value is contained in every text, so all
   * amount rows show at first.
   */
  protected readonly searched = signal('');

  /**
   * The type guard lets the template read row fields after the check.
   */
  protected isAmount(entry: RowAmountData | string): entry is RowAmountData {
    return typeof entry !== 'string';
  }

  /**
   * Also runs for a row without an action, and then emits undefined, which listeners must expect.
   */
  protected amountClick(row: RowAmountData): void {
    this.amountClickEvent.emit(row.buttonActionData);
  }
}

import { Component, input, output } from '@angular/core';
import { IonItemDivider, IonList, IonSearchbar } from '@ionic/angular/standalone';
import type { ButtonActionData } from '../../../core/model/app/button-action';
import { RowAmountComponent } from '../row-amount/row-amount-component';
import type { RowAmountData } from '../row-amount/row-amount-data';
import { TextPipe } from '../text-pipe';
import type { ListAmountData } from './list-amount-data';

/** Amount rows under a title. */
@Component({
  selector: 'app-list-amount-template',
  imports: [IonItemDivider, IonList, IonSearchbar, RowAmountComponent, TextPipe],
  template: `
    @if (listAmountData(); as data) {
      @if (data.search) {
        <ion-searchbar [placeholder]="'SHARED.RESEARCH' | text" />
      }
      @if (data.rowsAmountData?.length) {
        <ion-list>
          <ion-item-divider>
            <p class="C05AJ">{{ data.listTitle | text }}</p>
          </ion-item-divider>
          @for (row of data.rowsAmountData; track row) {
            @if (isAmount(row)) {
              <app-row-amount [isTappable]="!!row.buttonActionData" [rowAmountData]="row" (click)="amountClick(row)" />
            }
          }
        </ion-list>
      }
    }
  `,
})
export class ListAmountTemplateComponent {
  readonly listAmountData = input<ListAmountData | null>();
  readonly amountClickEvent = output<ButtonActionData | undefined>();

  protected isAmount(entry: RowAmountData | string): entry is RowAmountData {
    return typeof entry !== 'string';
  }

  protected amountClick(row: RowAmountData): void {
    this.amountClickEvent.emit(row.buttonActionData);
  }
}

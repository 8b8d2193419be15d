/*
 * Shows up to three lists of amounts and passes a tapped amount to the parent with its action. The
 * lists that have rows are picked on each rendering, and the same result decides whether the page
 * says that there is nothing to pay. That sentence needs a finished load and an available service,
 * since empty lists prove nothing before that.
 */
import { Component, input, output } from '@angular/core';
import type { ButtonActionData } from '@core/model/app/button-action';
import type { ListAmountData } from '@ui/components/list-amount/list-amount-data';
import { ListAmountTemplateComponent } from '@ui/components/list-amount/list-amount-template-component';
import { MessageComponent } from '@ui/components/message-component';
import { PageComponent } from '@ui/components/page-component';
import { TextPipe } from '@ui/components/text-pipe';
import { UnavailableLineComponent } from '@ui/components/unavailable-line-component';
import type { SmaPaymentData } from '../data/payment-list-data';

/** The transfers of the household, the most urgent first. */
@Component({
  selector: 'app-sma-payment-template',
  imports: [ListAmountTemplateComponent, MessageComponent, PageComponent, TextPipe, UnavailableLineComponent],
  template: `
    @let record = smaPaymentData();
    <app-page
      isGrey
      [header]="record.navBarDetailsData"
      [showHeaderSkeleton]="record.isLoading"
      [isLoading]="record.isLoading"
    >
      <app-message class="start">
        <h2 class="C05AA">{{ 'PAYMENT-HUB.SMA-PAYMENT.TITLE' | text }}</h2>
        @if (!record.isLoading && !record.isUnavailable && filledLists().length === 0) {
          <p class="C05AC">{{ 'PAYMENT-HUB.SMA-PAYMENT.NOTHING-TO-PAY' | text }}</p>
        }
      </app-message>
      @for (list of filledLists(); track list.listTitle) {
        <app-list-amount-template [listAmountData]="list" (amountClickEvent)="amountClickedEvent.emit($event)" />
      }
      @if (record.isUnavailable) {
        <app-unavailable-line />
      }
    </app-page>
  `,
  host: { class: 'ion-page' },
})
export class SmaPaymentTemplateComponent {
  /**
   * Required, with its own flags for loading and for an unavailable service. Rows that are known
   * stay visible above the unavailable line.
   */
  readonly smaPaymentData = input.required<SmaPaymentData>();
  readonly amountClickedEvent = output<ButtonActionData | undefined>();

  /**
   * Called twice by the template, for the sentence and for the loop, so it must stay cheap and
   * free of side effects.
   */
  protected filledLists(): ListAmountData[] {
    const { formalNotice, reminderOrInOrder, isWaiting } = this.smaPaymentData().listAmounts;
    // The order of this array is the order on the screen. A list with absent rows is dropped like
    // one with zero: with 0, 2 and undefined rows, only the second remains. The loop tracks by
    // listTitle, so the titles of the remaining lists must differ.
    return [formalNotice, reminderOrInOrder, isWaiting].filter(({ rowsAmountData }) => rowsAmountData?.length);
  }
}

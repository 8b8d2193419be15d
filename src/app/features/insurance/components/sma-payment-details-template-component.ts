/*
 * Shows the rows of one transfer and reports taps on two of them and on the footer button. The
 * record is required and carries its own loading flags, so the page is drawn from the first
 * moment, with skeletons while templateDataIsLoading is true. The communication and the payee
 * account rows are fixed parts; amount, deadline and status are drawn when the record has them.
 */
import { Component, input, output } from '@angular/core';
import { ButtonComponent } from '@ui/components/button-component';
import { MessageComponent } from '@ui/components/message-component';
import { PageComponent } from '@ui/components/page-component';
import { RowAmountComponent } from '@ui/components/row-amount/row-amount-component';
import { RowGroupComponent } from '@ui/components/row-group-component';
import { TextPipe } from '@ui/components/text-pipe';
import type { SmaPaymentDetailsData } from '../data/payment-details-data';

/** All that the member must enter at their bank for one transfer. */
@Component({
  selector: 'app-sma-payment-details-template',
  imports: [ButtonComponent, MessageComponent, PageComponent, RowAmountComponent, RowGroupComponent, TextPipe],
  template: `
    @let record = smaPaymentDetailsData();
    <app-page
      isGrey
      [header]="record.navBarDetailsData"
      [showHeaderSkeleton]="record.templateDataIsLoading"
      [isLoading]="record.templateDataIsLoading"
    >
      <app-message class="start">
        <h2 class="C05AA" [innerHTML]="record.title | text"></h2>
        <p class="C05AC">{{ record.subtitle | text }}</p>
      </app-message>
      <app-row-group>
        @if (record.amount) {
          <app-row-amount [rowAmountData]="record.amount" />
        }
        <app-row-amount
          isTappable
          [rowAmountData]="record.communication"
          (click)="communicationIonItemClickedEvent.emit(record.communication.amount)"
        />
        <app-row-amount isTappable [rowAmountData]="record.payOn" (click)="payOnIonItemClickedEvent.emit()" />
        @if (record.beforeThe) {
          <app-row-amount [rowAmountData]="record.beforeThe" />
        }
        @if (record.paymentStatus) {
          <app-row-amount [rowAmountData]="record.paymentStatus" />
        }
      </app-row-group>
      @if (!record.paymentIsInWaitingStatus) {
        <div footer>
          <p class="C05AF" [innerHTML]="'PAYMENT-HUB.SMA-PAYMENT-DETAILS.FOOTER' | text"></p>
          <app-button
            text="PAYMENT-HUB.SMA-PAYMENT-DETAILS.BUTTON-FOOTER"
            [isDisabled]="record.serviceIsLoading"
            [isLoading]="record.serviceIsLoading"
            (tapped)="footerButtonClickedEvent.emit()"
          />
        </div>
      }
    </app-page>
  `,
  styles: `
    [footer] p {
      margin-bottom: 0.5rem;
      text-align: center;
    }
  `,
  host: { class: 'ion-page' },
})
export class SmaPaymentDetailsTemplateComponent {
  /**
   * Must hold communication and payOn even during loading, because their rows are drawn without a
   * check. The title is bound as innerHTML, so markup in its translation becomes elements after
   * Angular has sanitized it.
   */
  readonly smaPaymentDetailsData = input.required<SmaPaymentDetailsData>();
  /**
   * The whole footer is left out when paymentIsInWaitingStatus is true. While serviceIsLoading is
   * true the button is disabled as well as loading, which keeps a second tap from sending the
   * event again.
   */
  readonly footerButtonClickedEvent = output();
  /** The communication as it is shown. */
  readonly communicationIonItemClickedEvent = output<string | undefined>();
  /**
   * Carries no value, unlike the event of the communication row, so the listener has to take what
   * it needs from its own data.
   */
  readonly payOnIonItemClickedEvent = output();
}

/*
 * Turns one record into a page with a title, contact cards and up to three blocks of advantages.
 * The cards for payment come before those with additional information, and an empty list draws
 * nothing. The advantages follow in a fixed order: those of the waiting stage, those of the
 * insurance, then the complementary ones. Taps go up with the action that the record attached to
 * the button, so this component does not decide where they lead.
 */
import { Component, input, output } from '@angular/core';
import type { ButtonActionData } from '@core/model/app/button-action';
import { ButtonComponent } from '@ui/components/button-component';
import { CoverBlockComponent } from '@ui/components/cover-block/cover-block-component';
import { ContactCardsComponent } from '@ui/components/ct-contact-us/contact-cards-component';
import { MessageComponent } from '@ui/components/message-component';
import { PageComponent } from '@ui/components/page-component';
import { TextPipe } from '@ui/components/text-pipe';
import type { InsuranceDetailsData } from '../data/insurance-details-data';

/** One insurance: whether it covers, what is due, and its advantages. */
@Component({
  selector: 'app-insurance-details-template',
  imports: [ButtonComponent, ContactCardsComponent, CoverBlockComponent, MessageComponent, PageComponent, TextPipe],
  template: `
    @let record = insuranceDetailsData();
    <app-page isGrey [header]="record?.navBarDetailsData" [isWaiting]="!record">
      @if (record) {
        <app-message class="start">
          <h2 class="C05AA">{{ record.title | text }}</h2>
          @if (record.contractBlock; as contract) {
            <app-button
              [look]="contract.buttonType ?? 'C08A'"
              [text]="contract.button"
              (tapped)="titleRightButtonClickedEvent.emit(contract.buttonAction)"
            />
          }
        </app-message>
        @for (cards of [record.paymentBlocks, record.additionalInformationBlocks]; track $index) {
          @if (cards.length > 0) {
            <app-contact-cards [contacts]="cards" (buttonClickedEvent)="contactBtnTappedEvent.emit($event)" />
          }
        }
        <!-- A new record makes new blocks, which show their first rows only. -->
        @for (shown of [record]; track shown) {
          @for (
            block of [shown.stageBasicAndPlenaAdvantages, shown.insuranceAdvantages, shown.complementaryAdvantages];
            track $index
          ) {
            @if (block) {
              <app-cover-block [data]="block" (buttonClickedEvent)="advantagesButtonClickedEvent.emit()" />
            }
          }
        }
      }
    </app-page>
  `,
  styles: `
    /* The label of the text button is aligned with the title above it. */
    app-button {
      margin: -0.25rem 0 -0.5rem calc(-1.25 * var(--vl-gap));
    }
  `,
  host: { class: 'ion-page' },
})
export class InsuranceDetailsTemplateComponent {
  /**
   * The identity of this object matters. The blocks of advantages are tracked by it, so a copy
   * with equal content still destroys and rebuilds them, and what the member had unfolded is
   * folded again. Keep the same object when nothing has changed.
   */
  readonly insuranceDetailsData = input<InsuranceDetailsData>();
  /**
   * Carries the action of the contract block, which may be undefined, so the listener must handle
   * that case. The button is absent without a contract block and takes the look C08A when the
   * block names none.
   */
  readonly titleRightButtonClickedEvent = output<ButtonActionData | undefined>();
  /**
   * Shared by the payment cards and the information cards; the action is all that tells them
   * apart.
   */
  readonly contactBtnTappedEvent = output<ButtonActionData | undefined>();
  /** A block has been unfolded or folded. */
  readonly advantagesButtonClickedEvent = output();
}

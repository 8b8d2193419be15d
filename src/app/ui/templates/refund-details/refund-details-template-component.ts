/*
 * Shows one record and passes taps on to the page. The component keeps no state and decides
 * nothing: the record comes in through a single input, the HTML template draws it, and the outputs
 * tell the page what was tapped, so that navigation and loading stay with the page.
 */
import { Component, input, output } from '@angular/core';
import type { ButtonActionData } from '@core/model/app/button-action';
import { ButtonComponent } from '../../components/button-component';
import { PageComponent } from '../../components/page-component';
import { RowAmountComponent } from '../../components/row-amount/row-amount-component';
import { RowGroupComponent } from '../../components/row-group-component';
import { TextPipe } from '../../components/text-pipe';
import type { RefundDetailsTemplateData } from './refund-details-template-data';

/** One movement of money: a refund, a claim, an indemnity. */
@Component({
  selector: 'app-refund-details-template',
  imports: [ButtonComponent, PageComponent, RowAmountComponent, RowGroupComponent, TextPipe],
  templateUrl: './refund-details-template-component.html',
  styles: `
    /* On a wide screen the colour still goes from edge to edge. */
    header {
      padding: 0.5rem var(--vl-gap) 1.5rem;
      border-image: linear-gradient(var(--vl-card) 0 0) fill 0;
      border-image-outset: 0 100vw;
    }
    h3,
    p:not(header p) {
      padding: var(--vl-gap) calc(var(--vl-gap) + 0.25rem) 0;
    }
    .centered {
      text-align: center;
    }
  `,
  host: { class: 'ion-page' },
})
export class RefundDetailsTemplateComponent {
  /**
   * Until detailIsLoaded is true in the record, its titles and rows stay hidden.
   */
  readonly refundDetailsTemplateData = input<RefundDetailsTemplateData | null>();
  readonly infoEvent = output();
  readonly closePageEvent = output();
  readonly footerButtonEvent = output();
  readonly footerLinkEvent = output();
  /**
   * Carries the action of the tapped row. A row without one still emits, so a listener must expect
   * undefined.
   */
  readonly amountListsClickEvent = output<ButtonActionData | undefined>();
}

/*
 * Lists the transfers of the active policy and opens the details of the one that is tapped. Each
 * entry puts the page back into its loading state and reads the policies, then the invoices, so a
 * transfer reported meanwhile does not leave an old list on screen. A failure is shown first and
 * then closes the page.
 */
import { Component, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/standalone';
import { type Observable, map, switchMap } from 'rxjs';
import type { ButtonActionData } from '@core/model/app/button-action';
import { BasePage } from '@shell/page/base-page';
import { readAgainAfterLateWrites } from '@shell/page/read-again-after-late-writes';
import { SmaPaymentTemplateComponent } from '../../components/sma-payment-template-component';
import { type SmaPaymentData, buildPaymentList, policiesToPay } from '../../data/payment-list-data';
import { SMAService } from '../../data/sma-service';

/** The member chooses one of several transfers. */
@Component({
  selector: 'app-sma-payment',
  imports: [SmaPaymentTemplateComponent],
  template: `<app-sma-payment-template
    [smaPaymentData]="smaPaymentData"
    (amountClickedEvent)="amountClicked($event)"
  />`,
})
export class SmaPaymentPage extends BasePage implements ViewWillEnter {
  private readonly smaService = inject(SMAService);

  protected smaPaymentData = initializeSmaPaymentData();

  constructor() {
    super('personal-data/sma/sma-payment');
    readAgainAfterLateWrites(this);
  }

  ionViewWillEnter(): void {
    this.smaPaymentData = initializeSmaPaymentData();
    this.loadWhileShown(this.readPayments(), {
      label: 'SmaPaymentPage - ionViewWillEnter() - err',
      next: record => (this.smaPaymentData = record),
      error: async failure => {
        // Replaces the loading state before the failure is shown, so the page does not seem busy
        // behind the message.
        this.smaPaymentData = { ...buildPaymentList(), isUnavailable: true };
        await this.showFailure(failure);
        await this.navigateBack();
      },
    });
  }

  protected amountClicked(button: ButtonActionData | undefined): void {
    // The arguments travel as query parameters. The details page goes home if the policy number or
    // the communication is missing.
    void this.navigateForward('/personal-data/sma/sma-payment-details', { queryParams: button?.args });
  }

  private readPayments(): Observable<SmaPaymentData> {
    return this.smaService.getPoliciesToPay().pipe(
      switchMap(policies => {
        // The number is passed on only if at least one policy is to be paid. With active policy 12
        // and an empty list, undefined is passed.
        const contractNumber = policiesToPay(policies).length > 0 ? policies?.activePolicyNum : undefined;
        return this.smaService
          .getInvoicesInformation(contractNumber)
          .pipe(map(invoices => buildPaymentList(policies, invoices)));
      }),
    );
  }
}

/**
 * Gives a new object at each call, with the flag set over the empty list.
 */
function initializeSmaPaymentData(): SmaPaymentData {
  return { ...buildPaymentList(), isLoading: true };
}

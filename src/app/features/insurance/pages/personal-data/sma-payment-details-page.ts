/*
 * Shows the details of one bank transfer, lets the member copy them, and reports the transfer as
 * done. The URL supplies the policy number and the communication, which pick the request out of
 * the invoices read in init. From then on show keeps the request and the displayed record in step.
 * A report sends the communication and waiting amount of that request, shows it as waiting, and
 * then goes back after the confirmation.
 */
import { Component, inject, viewChild } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { catchError, forkJoin, of } from 'rxjs';
import { NativeClipboard } from '@core/device/native-clipboard';
import { PaymentType } from '@core/model/policy/payment-type';
import type { SmaCoverageType } from '@core/model/policy/sma-coverage-type';
import { type SuffixAndCommunicationsAssociation, WaitingStatus } from '@core/model/policy/sma-invoices';
import { StructuredCommunicationPipe } from '@core/rules/pipes/structured-communication-pipe';
import { BasePage } from '@shell/page/base-page';
import { LateWrites } from '@shell/page/late-writes';
import { injectTranslate } from '@ui/translate';
import { SmaPaymentDetailsTemplateComponent } from '../../components/sma-payment-details-template-component';
import { ToastComponent } from '../../components/toast-component';
import {
  ACCOUNT,
  buildPaymentDetails,
  intializeSmaPaymentDetailsData,
  readPaymentQueryParams,
} from '../../data/payment-details-data';
import { coveragesPaidBy } from '../../data/payment-list-data';
import { SMAService } from '../../data/sma-service';

/**
 * Used both for the confirmation after a report and for its receipt, so both carry the same texts.
 */
const TRANSFER_REPORTED = {
  pictogram: './assets/icons/icon_validation.svg',
  title: 'SHARED.REPORTED-AS-DONE',
  primaryBottomBtnContent: 'SHARED.UNDERSTOOD',
};

/** One transfer. The URL only says which: the amount comes from the invoices, and the names from the policies. */
@Component({
  selector: 'app-sma-payment-details',
  imports: [SmaPaymentDetailsTemplateComponent, ToastComponent],
  template: `
    <app-sma-payment-details-template
      [smaPaymentDetailsData]="smaPaymentDetailsData"
      (communicationIonItemClickedEvent)="communicationIonItemClicked($event)"
      (payOnIonItemClickedEvent)="payOnIonItemClicked()"
      (footerButtonClickedEvent)="footerButtonClicked()"
    />
    <app-toast />
  `,
})
export class SmaPaymentDetailsPage extends BasePage {
  private readonly lateWrites = inject(LateWrites);
  private readonly nativeClipboard = inject(NativeClipboard);
  private readonly smaService = inject(SMAService);
  private readonly structuredCommunicationPipe = inject(StructuredCommunicationPipe);
  private readonly translate = injectTranslate();

  /**
   * A required view query throws when it is read before the view exists, so it is read only when a
   * toast is to be shown.
   */
  private readonly toast = viewChild.required(ToastComponent);
  private readonly query = readPaymentQueryParams(inject(ActivatedRoute).snapshot.queryParams);
  /**
   * Set only by show. The report relies on it, so it cannot be sent before the invoices have
   * arrived.
   */
  private request!: SuffixAndCommunicationsAssociation;
  private coverages: SmaCoverageType[] = [];
  protected smaPaymentDetailsData = intializeSmaPaymentDetailsData();

  constructor() {
    super('personal-data/sma/sma-payment-details');
  }

  override init(): void {
    const { policyNum, communication } = this.query;
    if (!policyNum || !communication) {
      void this.navigateRoot('/home');
      return;
    }
    // The policies only name the insurances, and a member can pay without these names.
    const policiesToPay = this.smaService.getPoliciesToPay().pipe(catchError(() => of(undefined)));
    // Only the policies have a fallback. If the invoices fail, the whole load fails and the error
    // branch runs.
    this.load(forkJoin([this.smaService.getInvoicesInformation(policyNum), policiesToPay]), {
      label: 'SmaPaymentDetailsPage - init() - err',
      next: ([invoices, policies]) => {
        const request = invoices?.suffixAndCommunicationsAssociation.find(one => one.communication === communication);
        // This also covers a communication that is not found, because the method is then
        // undefined. A request with another payment method cannot be shown here either.
        if (request?.paymentMethod !== PaymentType.bankTransfer) {
          return this.navigateRoot('/home');
        }
        // The policy number of the URL replaces the active one, so the names belong to the policy
        // being paid. With 12 in the URL and 34 as active policy, 12 is used. The coverages must
        // be set before show, which reads them.
        this.coverages = coveragesPaidBy(request, policies && { ...policies, activePolicyNum: policyNum });
        return this.show(request);
      },
      error: async failure => {
        // The member is sent home only after the failure has been shown.
        await this.showFailure(failure);
        await this.navigateRoot('/home');
      },
    });
  }

  protected communicationIonItemClicked(communication: string | undefined): void {
    if (communication) {
      this.copy(this.structuredCommunicationPipe.transform(communication, true));
    }
  }

  protected payOnIonItemClicked(): void {
    this.copy(this.translate(ACCOUNT));
  }

  protected footerButtonClicked(): void {
    // The amount is taken from the invoice request and not from the URL, so a changed URL cannot
    // alter what is reported.
    const { communication, waitingAmount } = this.request;
    this.submit(() => this.smaService.sendWaitingTransfer(this.query.policyNum, communication, waitingAmount), {
      label: 'SmaPaymentDetailsPage - footerButtonClicked() - err',
      // Looks the record up at each call, because show replaces it in between. The final value
      // then lands on the record that is displayed.
      setLoading: isLoading => (this.smaPaymentDetailsData.serviceIsLoading = isLoading),
      next: async () => {
        // The button goes at once, so that it cannot be tapped again while the page slides away.
        this.show({ ...this.request, waitingStatus: WaitingStatus.waiting });
        // Awaited, so that the page does not go back before the confirmation is done.
        await this.lateWrites.showTaken(TRANSFER_REPORTED);
        await this.navigateBack();
      },
      receipt: () => ({ result: TRANSFER_REPORTED }),
      // The request is left as it was, and the member stays on the page.
      error: failure => this.showFailure(failure),
    });
  }

  private show(request: SuffixAndCommunicationsAssociation): void {
    this.request = request;
    this.smaPaymentDetailsData = buildPaymentDetails(request, this.coverages, this.translate);
  }

  private copy(text: string): void {
    this.load(this.nativeClipboard.write(text), {
      label: 'SmaPaymentDetailsPage - copy() - err',
      // The toast confirms a copy, so it waits until the clipboard write has succeeded.
      next: () => this.presentToast(),
    });
  }

  private presentToast(): void {
    this.toast().present('SHARED.COPIED-TO-CLIPBOARD');
  }
}

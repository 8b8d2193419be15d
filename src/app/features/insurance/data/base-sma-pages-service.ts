/*
 * Decides from the invoices whether a pay bar is shown and which page or dialog a tap on it opens.
 * Both decisions share the test for a refused direct debit: it makes such a request count as open
 * for the bar, and it selects the explanation after the tap. The service keeps no invoices itself,
 * so callers should pass the same ones to both methods or the bar and its target may disagree.
 */
import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/standalone';
import type { BeneficiariesCoveragesByContract } from '@core/model/policy/beneficiaries-coverages';
import { PaymentType } from '@core/model/policy/payment-type';
import type { SmaInvoices, SuffixAndCommunicationsAssociation } from '@core/model/policy/sma-invoices';
import { DateUtils } from '@core/rules/date-utils';
import { NumberUtils } from '@core/rules/number-utils';
import { DialogService } from '@shell/modal-pages/dialog-service';
import type { ScrollDownButtonData } from '@ui/components/scroll-down-button/scroll-down-button-data';
import { injectTranslate } from '@ui/translate';
import {
  getValidSuffixAndCommunicationsAssociations,
  isPaid,
  isReported,
  roundedAmount,
  toCents,
} from './invoice-rules';
import type { SmaPaymentDetailsQueryParams } from './payment-details-data';
import { SmaContactService } from './sma-contact-service';

/** The pay bar of the two hub screens, and where a tap on it leads. */
@Injectable({ providedIn: 'root' })
export class BaseSmaPagesService {
  private readonly dialogService = inject(DialogService);
  private readonly navController = inject(NavController);
  private readonly smaContactService = inject(SmaContactService);
  private readonly translate = injectTranslate();

  /**
   * The number of valid transfers is tested first, so a refused direct debit is explained only
   * when there is none. Missing invoices count as no transfers and end at the contact options.
   */
  async redirectsToRightPaymentPage(invoices: SmaInvoices | undefined): Promise<void> {
    const transfers = invoices ? getValidSuffixAndCommunicationsAssociations(invoices) : [];
    if (transfers.length === 1) {
      const [{ communication }] = transfers;
      // The policy number and the communication together tell the details page which transfer to
      // show. With one transfer the list is skipped; from two on the member chooses there.
      const queryParams: SmaPaymentDetailsQueryParams = { policyNum: invoices?.policyNum, communication };
      await this.navController.navigateForward('/personal-data/sma/sma-payment-details', { queryParams });
    } else if (transfers.length > 1) {
      await this.navController.navigateForward('/personal-data/sma/sma-payment');
    } else if (invoices && isRefusedDirectDebit(invoices)) {
      await this.showBankDirectDebitPaymentModal();
    } else {
      await this.smaContactService.openMailAndPhone();
    }
  }

  /**
   * There is no bar without an amount and a deadline, nor when the member has nothing to do: every transfer has been
   * reported or has arrived, or the bank pays. Only a refused direct debit has an explanation.
   */
  getScrollDownButton(
    { waitingAmount, deadline }: BeneficiariesCoveragesByContract,
    invoices: SmaInvoices | undefined,
    positionIsRelative = false,
  ): ScrollDownButtonData | null {
    const date = DateUtils.toNumericDate(deadline);
    // Stays undefined without invoices, which does no harm because the test below returns null in
    // that case.
    const canBeDebited = invoices && !isRefusedDirectDebit(invoices);
    // A request is open when it is neither reported nor paid and the bank will not collect it.
    // With one reported request and one direct debit that was not refused, none is open and there
    // is no bar. If the debit was refused, that second request is open and the bar appears.
    const isOpen = (request: SuffixAndCommunicationsAssociation) =>
      !isReported(request) &&
      !isPaid(request.waitingAmount) &&
      !(canBeDebited && request.paymentMethod === PaymentType.bankDirectDebit);
    // The optional chaining makes missing invoices give undefined, which the negation turns into a
    // reason for no bar. An empty list of requests has the same result.
    if (toCents(waitingAmount) <= 0 || !date || !invoices?.suffixAndCommunicationsAssociation.some(isOpen)) {
      return null;
    }
    return {
      text: this.translate('HUB-PEOPLE-SUFFIXES.PAY-INSURANCES', { date }),
      button: NumberUtils.toPlainAmount(roundedAmount(waitingAmount)),
      positionIsRelative,
    };
  }

  async showBankDirectDebitPaymentModal(): Promise<void> {
    await this.dialogService.openInfoModal({
      pictogram: './assets/icons/icon_help_alt_accent.svg',
      title: 'BANK-DIRECT-DEBIT-MODAL.TITLE',
      subtitle: 'BANK-DIRECT-DEBIT-MODAL.TEXT',
    });
  }
}

/**
 * The refusal is inferred, not read from a field: nothing is waiting for a transfer, yet the first
 * unpaid request is by direct debit. Later unpaid requests are not looked at, so their order
 * matters. With a transfer total of 0 and a paid request before an unpaid direct debit, the result
 * is true; with no unpaid request it is false.
 */
function isRefusedDirectDebit(invoices: SmaInvoices): boolean {
  return (
    roundedAmount(invoices.totalWaitingAmountForTransfer) === 0 &&
    invoices.suffixAndCommunicationsAssociation.find(one => !isPaid(one.waitingAmount))?.paymentMethod ===
      PaymentType.bankDirectDebit
  );
}

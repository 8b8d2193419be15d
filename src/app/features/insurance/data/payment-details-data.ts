/*
 * Prepares what the payment details page shows for one transfer. The values in the link are
 * checked for their form, a loading state fills the page first, and the payment request with its
 * coverages then replaces it. The final data is built on top of that loading state, so labels set
 * there carry over. A request that pays one insurance, or holds a formal notice, gets a different
 * layout from one that pays several.
 */
import type { Params } from '@angular/router';
import { FinancialStatement } from '@core/model/policy/financial-statement';
import type { SmaCoverageType } from '@core/model/policy/sma-coverage-type';
import type { SuffixAndCommunicationsAssociation } from '@core/model/policy/sma-invoices';
import { DateUtils } from '@core/rules/date-utils';
import { NumberUtils } from '@core/rules/number-utils';
import { StructuredCommunicationPipe } from '@core/rules/pipes/structured-communication-pipe';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import type { RowAmountData } from '@ui/components/row-amount/row-amount-data';
import type { Translate } from '@ui/translate';
import { combinationLabel } from './insurance-kinds';
import { isReported, roundedAmount } from './invoice-rules';
import { COMMUNICATION, POLICY_NUMBER, textMatching } from './query-values';

/**
 * Fills the amount slot of the payOn row, so that row holds a key and not a sum.
 */
export const ACCOUNT = 'PAYMENT-HUB.SMA-PAYMENT-DETAILS.ACCOUNT';

export interface SmaPaymentDetailsQueryParams {
  /**
   * Rows of the payment list may put null here; readPaymentQueryParams gives undefined instead.
   */
  policyNum?: string | null;
  communication?: string;
}

export interface SmaPaymentDetailsData {
  navBarDetailsData: NavBarDetailsData;
  templateDataIsLoading: boolean;
  serviceIsLoading: boolean;
  /** May hold markup. */
  title?: string;
  subtitle?: string;
  amount?: RowAmountData;
  communication: RowAmountData;
  payOn: RowAmountData;
  /**
   * Left out once the request is known to have no deadline to show.
   */
  beforeThe?: RowAmountData;
  paymentStatus?: RowAmountData;
  /** There is no transfer to report, so the footer is hidden. */
  paymentIsInWaitingStatus: boolean;
}

/** Anybody can write a link, so a value of another form counts as missing. */
export function readPaymentQueryParams(query: Params): SmaPaymentDetailsQueryParams {
  // The number needs exactly 7 digits and the communication 12. Angular gives a repeated parameter
  // as an array, which is not a string and so counts as missing too.
  return {
    policyNum: textMatching(POLICY_NUMBER, query['policyNum']),
    communication: textMatching(COMMUNICATION, query['communication']),
  };
}

export function intializeSmaPaymentDetailsData(): SmaPaymentDetailsData {
  // The waiting status starts as true, which keeps the footer hidden until a request shows that
  // there is something to report.
  return {
    navBarDetailsData: { defaultBackUrl: '/home' },
    templateDataIsLoading: true,
    serviceIsLoading: false,
    communication: row('PAYMENT-HUB.SMA-PAYMENT-DETAILS.COMMUNICATION'),
    payOn: row('PAYMENT-HUB.SMA-PAYMENT-DETAILS.PAY-ON', ACCOUNT),
    beforeThe: row('PAYMENT-HUB.SMA-PAYMENT-DETAILS.BEFORE-THE'),
    paymentIsInWaitingStatus: true,
  };
}

export function buildPaymentDetails(
  request: SuffixAndCommunicationsAssociation,
  coverages: SmaCoverageType[],
  translate: Translate,
): SmaPaymentDetailsData {
  const { suffixList, communication, deadline, waitingAmount } = request;
  const start = intializeSmaPaymentDetailsData();
  // If this text is empty, the first layout falls back to the general title and the second leaves
  // out its amount row.
  const amount = NumberUtils.toPlainAmount(roundedAmount(waitingAmount));
  const date = DateUtils.toNumericDate(deadline);
  // Shared by both layouts. The footer is hidden for a reported transfer, and also when the amount
  // is unreadable or rounds to 0, as 0.004 does.
  const common: SmaPaymentDetailsData = {
    ...start,
    templateDataIsLoading: false,
    title: 'PAYMENT-HUB.SMA-PAYMENT-DETAILS.PAY-BY-TRANSFER',
    communication: { ...start.communication, amount: new StructuredCommunicationPipe().transform(communication) },
    beforeThe: date ? { ...start.beforeThe, amount: date } : undefined,
    paymentIsInWaitingStatus: isReported(request) || !roundedAmount(waitingAmount),
  };

  // One insurance under formal notice is enough, even when the same transfer pays others that are
  // in order.
  const isUrgent = suffixList.some(suffix => suffix.activeFinancialStatement === FinancialStatement.formalNotice);
  if (suffixList.length === 1 || isUrgent) {
    return {
      ...common,
      navBarDetailsData: { ...start.navBarDetailsData, title: combinationLabel(coverages) },
      title: amount ? translate('PAYMENT-HUB.SMA-PAYMENT-DETAILS.YOU-HAVE-TO-PAY') + amount : common.title,
      paymentStatus: row(
        'PAYMENT-HUB.SMA-PAYMENT-DETAILS.PAYMENT-STATUS',
        isReported(request) ? 'SHARED.IS-WAITING' : 'SHARED.REMINDER',
      ),
    };
  }
  // Several insurances without a formal notice: their names move to the subtitle, the amount gets
  // its own row, and there is no payment status.
  return {
    ...common,
    navBarDetailsData: { ...start.navBarDetailsData, title: 'PAYMENT-HUB.SMA-PAYMENT.NAV-TITLE' },
    subtitle: combinationLabel(coverages),
    amount: amount ? row('SHARED.AMOUNT', amount) : undefined,
  };
}

/**
 * Without an amount the row carries its label alone, as the communication row does while loading.
 */
function row(text: string, amount?: string): RowAmountData {
  return { text, amount, amountIsGreyText: true };
}

/*
 * Turns the policies and their invoices into the three lists of the payment page: formal notices,
 * reminders or payments in order, and transfers already reported. Policies still to be paid are
 * paired with the requests that pay them, each pair is put in a group, and each group becomes rows
 * that lead to the payment details. The same choice of policies also serves to name the coverages
 * that one transfer pays.
 */
import { ButtonAction } from '@core/model/app/button-action';
import { FinancialStatement } from '@core/model/policy/financial-statement';
import { PaymentType } from '@core/model/policy/payment-type';
import type { SmaCoverageType } from '@core/model/policy/sma-coverage-type';
import {
  type SmaInvoices,
  type SuffixAndCommunicationsAssociation,
  WaitingStatus,
} from '@core/model/policy/sma-invoices';
import type { SmaPolicies, SmaPolicy } from '@core/model/policy/sma-policies';
import type { ListAmountData } from '@ui/components/list-amount/list-amount-data';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import type { RowAmountData } from '@ui/components/row-amount/row-amount-data';
import { isActivePolicy } from './coverage-cards';
import { combinationLabel } from './insurance-kinds';
import {
  type PolicyInvoiceAssociation,
  getPolicyInvoicesSuffixAndCommunicationsAssociation,
  roundedAmount,
} from './invoice-rules';
import type { SmaPaymentDetailsQueryParams } from './payment-details-data';

/**
 * These names are the keys of listAmounts, so a group added here needs a list in buildPaymentList
 * as well.
 */
type PaymentGroup = 'formalNotice' | 'reminderOrInOrder' | 'isWaiting';

export interface SmaPaymentData {
  navBarDetailsData: NavBarDetailsData;
  isLoading: boolean;
  /** The read has failed, so an empty list does not mean that nothing is due. */
  isUnavailable?: boolean;
  listAmounts: Record<PaymentGroup, ListAmountData>;
}

/** A policy in its notice period is still to be paid. */
export function policiesToPay(answer: SmaPolicies | undefined): SmaPolicy[] {
  // Without an answer there are no policies, and the lists come out empty.
  return (answer?.policies ?? []).filter(policy => isActivePolicy(policy, answer?.activePolicyNum));
}

/** One row for each of these policies and each transfer that pays it. */
export function buildPaymentList(answer?: SmaPolicies, invoices?: SmaInvoices): SmaPaymentData {
  // A request that pays two policies gives two entries, one under each insurance. Missing invoices
  // give undefined, which becomes no entry.
  const entries = policiesToPay(answer).flatMap(
    policy => getPolicyInvoicesSuffixAndCommunicationsAssociation(policy, invoices) ?? [],
  );
  // An entry for which groupOf finds no group matches none of the names and appears in no list.
  const list = (group: PaymentGroup, listTitle: string): ListAmountData => ({
    listTitle,
    search: false,
    rowsAmountData: entries
      .filter(entry => groupOf(entry) === group)
      .map(entry => getInsuranceToPay(entry, answer?.activePolicyNum)),
  });
  return {
    navBarDetailsData: { title: 'PAYMENT-HUB.SMA-PAYMENT.NAV-TITLE', defaultBackUrl: '/home' },
    isLoading: false,
    listAmounts: {
      formalNotice: list('formalNotice', 'SHARED.FORMAL-NOTICE'),
      reminderOrInOrder: list('reminderOrInOrder', 'SHARED.REMINDER'),
      isWaiting: list('isWaiting', 'SHARED.REPORTED-AS-DONE'),
    },
  };
}

function groupOf({ suffixAndCommunicationsAssociation: request }: PolicyInvoiceAssociation): PaymentGroup | undefined {
  // Looks at all insurances of the request, not just the policy of the row. A policy in order is
  // therefore listed under formal notice when it shares its transfer with one that has such a
  // notice.
  const has = (statement: FinancialStatement) =>
    request.suffixList.some(({ activeFinancialStatement }) => activeFinancialStatement === statement);
  if (!request.communication || request.paymentMethod !== PaymentType.bankTransfer) {
    return undefined;
  }
  // This test must come before the statements: a reported transfer belongs with the reported ones
  // even under formal notice. Any status other than notWaiting counts, a missing one included.
  if (request.waitingStatus !== WaitingStatus.notWaiting) {
    return 'isWaiting';
  }
  // Formal notice goes before reminder, so a request that holds both lands in the more urgent
  // list.
  if (has(FinancialStatement.formalNotice)) {
    return 'formalNotice';
  }
  // If the statements are all unknown or missing, the request has no group.
  return has(FinancialStatement.reminder) || has(FinancialStatement.inOrder) ? 'reminderOrInOrder' : undefined;
}

/** One transfer may pay several insurances. */
export function coveragesPaidBy(
  { suffixList }: SuffixAndCommunicationsAssociation,
  answer: SmaPolicies | undefined,
): SmaCoverageType[] {
  // The result follows the order of the policies, not of the suffixes, and a type found in two
  // policies is listed twice.
  return policiesToPay(answer)
    .filter(policy => suffixList.some(({ suffix }) => suffix === policy.suffix))
    .flatMap(coverageTypesOf);
}

function coverageTypesOf({ coverages }: SmaPolicy): SmaCoverageType[] {
  // A coverage without a type is skipped.
  return (coverages ?? []).flatMap(({ type }) => type ?? []);
}

function getInsuranceToPay(entry: PolicyInvoiceAssociation, policyNum: string | null | undefined): RowAmountData {
  const { suffixList, communication } = entry.suffixAndCommunicationsAssociation;
  // The row shows this policy's share, not the sum of the whole transfer: 30 of 50 if another
  // insurance takes 20. An unreadable share becomes an empty text, not 0.
  const own = suffixList.find(({ suffix }) => suffix === entry.policy.suffix);
  // These values identify the whole transfer, so two rows paid by the same request lead to the
  // same details.
  const args: SmaPaymentDetailsQueryParams = { policyNum, communication };
  return {
    text: combinationLabel(coverageTypesOf(entry.policy)),
    amount: String(roundedAmount(own?.suffixWaitingAmount) ?? ''),
    buttonActionData: { action: ButtonAction.SMA_PAYMENT_DETAILS, args },
  };
}

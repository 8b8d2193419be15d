import { isValid } from 'date-fns';
import { PaymentType } from '@core/model/policy/payment-type';
import {
  type SmaInvoices,
  type SuffixAndCommunicationsAssociation,
  WaitingStatus,
} from '@core/model/policy/sma-invoices';
import type { SmaPolicy } from '@core/model/policy/sma-policies';
import { DateUtils } from '@core/rules/date-utils';

export interface PolicyInvoiceAssociation {
  suffixAndCommunicationsAssociation: SuffixAndCommunicationsAssociation;
  policy: SmaPolicy;
  invoices: SmaInvoices;
}

/** Sums are made in cents, because 30.3 - 10.1 - 20.2 is not 0 in decimals. An unreadable amount counts as 0. */
export function toCents(amount: number | undefined): number {
  return Math.round((amount || 0) * 100);
}

/** The amount with two decimals at most; none when it is missing or unreadable. */
export function roundedAmount(amount: number | undefined): number | undefined {
  return Number.isFinite(amount) ? toCents(amount) / 100 : undefined;
}

/** Whole days, negative once the deadline has passed; none without a readable deadline. */
export function daysUntil(deadline: Date | undefined, now: Date): number | undefined {
  return deadline && isValid(deadline) ? DateUtils.daysBetween(now, deadline) : undefined;
}

/** The member has reported the transfer, and the fund waits for the money. */
export function isReported({ waitingStatus }: SuffixAndCommunicationsAssociation): boolean {
  return waitingStatus === WaitingStatus.waiting;
}

/** The money has arrived, though the gateway may still list the request. An unreadable amount is not paid. */
export function isPaid(amountDue: number | undefined): boolean {
  return roundedAmount(amountDue) === 0;
}

/** The payment requests that pay this policy. */
export function getPolicyInvoicesSuffixAndCommunicationsAssociation(
  policy: SmaPolicy | undefined,
  invoices: SmaInvoices | undefined,
): PolicyInvoiceAssociation[] | undefined {
  if (!policy || !invoices) {
    return undefined;
  }
  return invoices.suffixAndCommunicationsAssociation
    .filter(({ suffixList }) =>
      suffixList.some(({ suffix, suffixWaitingAmount }) => suffix === policy.suffix && !isPaid(suffixWaitingAmount)),
    )
    .map(suffixAndCommunicationsAssociation => ({ suffixAndCommunicationsAssociation, policy, invoices }));
}

/** The payment requests that can be paid by transfer: both the request and the contract must say so. */
export function getValidSuffixAndCommunicationsAssociations(
  invoices: SmaInvoices,
): SuffixAndCommunicationsAssociation[] {
  return invoices.suffixAndCommunicationsAssociation.filter(
    ({ communication, paymentMethod, suffixList, waitingAmount }) =>
      communication &&
      !isPaid(waitingAmount) &&
      paymentMethod === PaymentType.bankTransfer &&
      suffixList.every(suffix => suffix.contractPaymentMethod === PaymentType.bankTransfer),
  );
}

import { isValid } from 'date-fns';
import { millisecondsInDay } from 'date-fns/constants';
import { PaymentType } from '@core/model/policy/payment-type';
import {
  type LastInvoice,
  type SmaInvoices,
  type SuffixAndCommunicationsAssociation,
  WaitingStatus,
} from '@core/model/policy/sma-invoices';
import type { SmaPolicy } from '@core/model/policy/sma-policies';

export interface PolicyInvoiceAssociation {
  suffixAndCommunicationsAssociation: SuffixAndCommunicationsAssociation;
  policy: SmaPolicy;
  invoices: SmaInvoices;
}

export interface SuffixLastInvoice {
  lastInvoice?: LastInvoice;
  suffix: string;
  amount?: number;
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
  return deadline && isValid(deadline) ? Math.trunc((+deadline - +now) / millisecondsInDay) : undefined;
}

/** The member has reported the transfer, and the fund waits for the money. */
export function isReported({ waitingStatus }: SuffixAndCommunicationsAssociation): boolean {
  return waitingStatus === WaitingStatus.waiting;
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
    .filter(({ suffixList }) => suffixList.some(({ suffix }) => suffix === policy.suffix))
    .map(suffixAndCommunicationsAssociation => ({ suffixAndCommunicationsAssociation, policy, invoices }));
}

/** The payment requests that can be paid by transfer. */
export function getValidSuffixAndCommunicationsAssociations(
  invoices: SmaInvoices,
): SuffixAndCommunicationsAssociation[] {
  return invoices.suffixAndCommunicationsAssociation.filter(
    ({ communication, suffixList }) =>
      communication && suffixList.every(suffix => suffix.contractPaymentMethod === PaymentType.bankTransfer),
  );
}

/** The sum of a policy's reported transfers. It is 0 unless the policy has at least two payment requests. */
export function getWaitingAmounts(policy: SmaPolicy | undefined, invoices: SmaInvoices | undefined): number {
  const requests = (getPolicyInvoicesSuffixAndCommunicationsAssociation(policy, invoices) ?? []).map(
    entry => entry.suffixAndCommunicationsAssociation,
  );
  const reported = requests.length > 1 ? requests.filter(isReported) : [];
  return reported.reduce((cents, { waitingAmount }) => cents + toCents(waitingAmount), 0) / 100;
}

/** For each suffix the invoice of the latest period, in the order in which the suffixes first appear. */
export function getLastInvoicesWithTheirSuffixAndAmount(invoices: SmaInvoices | undefined): SuffixLastInvoice[] {
  const entries = new Map<string, SuffixLastInvoice>();
  const suffixes = invoices?.suffixAndCommunicationsAssociation.flatMap(({ suffixList }) => suffixList) ?? [];
  for (const { suffix, suffixWaitingAmount: amount, invoicingList } of suffixes) {
    for (const { lastInvoice } of invoicingList) {
      const heldPeriod = entries.get(suffix)?.lastInvoice?.referencePeriod;
      const period = lastInvoice?.referencePeriod;
      if (!entries.has(suffix) || (heldPeriod && period && period > heldPeriod)) {
        entries.set(suffix, { lastInvoice, suffix, amount });
      }
    }
  }
  return [...entries.values()];
}

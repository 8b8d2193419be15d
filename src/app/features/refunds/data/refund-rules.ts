import { type ClaimInvoiceDetailNissData, ClaimInvoiceStatus } from '@core/model/policy/claim-invoice';
import type { GroupedRefundData } from '@core/model/refund/grouped-refund-data';
import type { RefundData } from '@core/model/refund/refund-data';
import { RefundStatus } from '@core/model/refund/refund-status';
import { RefundType } from '@core/model/refund/refund-type';
import { isKnownDate } from './values';

type Entries = readonly GroupedRefundData[];

const IN_PROGRESS = [
  RefundStatus.New,
  RefundStatus.Create,
  RefundStatus.Running,
  RefundStatus.Accepted,
  RefundStatus.WaitGuic,
];
const EATTEST_PROBLEMS = [RefundStatus.WaitProb, RefundStatus.WaitRefu, RefundStatus.WaitAssu];

export function refundIsInProgress(refund: RefundData | undefined): boolean {
  return !!refund && IN_PROGRESS.includes(refund.status);
}

export function checkRefundIsPayed(refund: RefundData | undefined): boolean {
  return refund?.status === RefundStatus.Payed;
}

export function checkEAttestProblemStatus(refund: RefundData): boolean {
  return EATTEST_PROBLEMS.includes(refund.status);
}

export function sinisterIsInProgressOrReceived(claim: ClaimInvoiceDetailNissData | undefined): boolean {
  return claim?.status === ClaimInvoiceStatus.IN_PROGRESS || claim?.status === ClaimInvoiceStatus.RECEIVED;
}

export function sinisterIsPayed(claim: ClaimInvoiceDetailNissData | undefined): boolean {
  return claim?.status === ClaimInvoiceStatus.PAYED;
}

export function getInProgressRefunds(entries: Entries): GroupedRefundData[] {
  return entries.filter(isListedAsInProgress);
}

export function getDoneRefunds(entries: Entries): GroupedRefundData[] {
  return entries.filter(entry => !isListedAsInProgress(entry));
}

export function deleteDuplicateRefunds(refunds: readonly RefundData[] | null | undefined): RefundData[] {
  return firstOfEach(refunds ?? [], ({ refundId }) => refundId);
}

export function deleteDuplicateGroupedRefunds(entries: Entries): GroupedRefundData[] {
  return firstOfEach(entries, ({ ID }) => ID);
}

/** Keeps the entries of the current calendar year and of the `years` before it. */
export function filterGroupedRefundsByYears(entries: Entries | null | undefined, years: number): GroupedRefundData[] {
  const firstYear = new Date().getFullYear() - years;
  return (entries ?? []).filter(
    ({ groupedDate }) => isKnownDate(groupedDate) && groupedDate.getFullYear() >= firstYear,
  );
}

/** The type decides, not the status: the gateway gives an e-attest another type once it is paid. */
function isListedAsInProgress({ mutualityRefund, sinisterRefund }: GroupedRefundData): boolean {
  return mutualityRefund?.refundType === RefundType.EAttest || sinisterIsInProgressOrReceived(sinisterRefund);
}

function firstOfEach<T>(list: readonly T[], idOf: (entry: T) => string): T[] {
  const seen = new Set<string>();
  return list.filter(entry => !seen.has(idOf(entry)) && seen.add(idOf(entry)));
}

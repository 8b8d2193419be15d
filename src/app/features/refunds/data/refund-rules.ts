import { startOfYear, subYears } from 'date-fns';
import { type ClaimInvoiceDetailNissData, ClaimInvoiceStatus } from '@core/model/policy/claim-invoice';
import type { GroupedRefundData } from '@core/model/refund/grouped-refund-data';
import type { RefundData } from '@core/model/refund/refund-data';
import { RefundStatus } from '@core/model/refund/refund-status';
import { RefundType } from '@core/model/refund/refund-type';
import { belgianNow } from '@core/rules/belgian-time';
import { DateUtils } from '@core/rules/date-utils';
import { isAboveZero, isKnownDate } from './values';

type Entries = readonly GroupedRefundData[];

/** How many calendar years before the current one the app shows refunds of. */
export const YEARS_TO_GO_BACK = 2;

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

/** Not paid yet: the fund is still handling it, or something keeps the money from being paid. */
export function isAwaited(refund: RefundData | undefined): boolean {
  return !!refund && (refundIsInProgress(refund) || checkEAttestProblemStatus(refund));
}

export function sinisterIsInProgressOrReceived(claim: ClaimInvoiceDetailNissData | undefined): boolean {
  return claim?.status === ClaimInvoiceStatus.IN_PROGRESS || claim?.status === ClaimInvoiceStatus.RECEIVED;
}

export function sinisterIsPayed(claim: ClaimInvoiceDetailNissData | undefined): boolean {
  return claim?.status === ClaimInvoiceStatus.PAYED;
}

/** Paid by the insurance to the provider, in whole or in part. */
export function sinisterIsPaidForYou(claim: ClaimInvoiceDetailNissData | undefined): boolean {
  return !!claim?.thirdPartyPayment?.active && isAboveZero(claim.thirdPartyPayment.amount);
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

/** The period of the refunds list and of the count on the home page, as days such as "2026-03-05". */
export function listedPeriod(): [begindate: string, enddate: string] {
  const today = belgianNow();
  const toText = DateUtils.changeDateForISO8601DatetimeFormat;
  return [toText(startOfYear(subYears(today, YEARS_TO_GO_BACK))), toText(today)];
}

/** Keeps the entries of the current calendar year and of the `years` before it. */
export function filterGroupedRefundsByYears(entries: Entries | null | undefined, years: number): GroupedRefundData[] {
  const firstYear = belgianNow().getFullYear() - years;
  return (entries ?? []).filter(
    ({ groupedDate }) => isKnownDate(groupedDate) && groupedDate.getFullYear() >= firstYear,
  );
}

/** An e-attest is in progress whatever its status: the gateway gives it another type once it is paid. */
function isListedAsInProgress({ mutualityRefund, sinisterRefund }: GroupedRefundData): boolean {
  return (
    mutualityRefund?.refundType === RefundType.EAttest ||
    isAwaited(mutualityRefund) ||
    sinisterIsInProgressOrReceived(sinisterRefund)
  );
}

function firstOfEach<T>(list: readonly T[], idOf: (entry: T) => string): T[] {
  const seen = new Set<string>();
  return list.filter(entry => !seen.has(idOf(entry)) && seen.add(idOf(entry)));
}

/*
 * Describes the costs of a contract as a tree: payment communications hold policy suffixes, which
 * hold invoicings, which hold a period and a last invoice. `SmaMapper` fills it from the top down.
 * The lists are required and may be empty, while most amounts and dates are absent when the
 * gateway sends none.
 */
import { memberOf } from '../readers';
import type { FinancialStatement } from './financial-statement';
import type { PaymentType } from './payment-type';

/** Whether an amount still has to be paid. */
export enum WaitingStatus {
  waiting = 'waiting',
  notWaiting = 'notWaiting',
}

/** What a contract costs: one entry for each payment communication. */
export interface SmaInvoices {
  policyNum: string | null;
  suffixAndCommunicationsAssociation: SuffixAndCommunicationsAssociation[];
  totalWaitingAmount?: number;
  totalWaitingAmountForTransfer?: number;
}

/** A structured payment communication and the policy suffixes that it pays. */
export interface SuffixAndCommunicationsAssociation {
  communication?: string;
  deadline?: Date;
  paymentMethod?: PaymentType;
  waitingAmount?: number;
  waitingStatus?: WaitingStatus;
  suffixList: SmaSuffix[];
}

export interface SmaSuffix {
  activeFinancialStatement?: FinancialStatement;
  invoicingList: SmaInvoicing[];
  contractPaymentMethod?: PaymentType;
  suffix: string;
  suffixWaitingAmount?: number;
}

export interface SmaInvoicing {
  contributionsPeriod?: ContributionsPeriod;
  lastInvoice?: LastInvoice;
  invoiceNum?: string;
  paidAmount?: number;
  /**
   * Read from the gateway's `financialStatement`; the name differs on this side.
   */
  financialStatus?: FinancialStatement;
  totalAmount?: number;
}

/**
 * Months are numbers as people count them, so '01' is read as 1, unlike the months of a JavaScript
 * `Date`, which start at 0.
 */
export interface ContributionsPeriod {
  endMonth?: number;
  startMonth?: number;
  year?: number;
}

export interface LastInvoice {
  amount?: number;
  creationDate?: Date;
  deadline?: Date;
  referencePeriod?: Date;
  type: string;
}

/**
 * Undefined means that the gateway gave no status known here, which is not the same as
 * `notWaiting`.
 */
export function getTypeOfWaitingStatus(text: unknown): WaitingStatus | undefined {
  return memberOf(WaitingStatus, text);
}

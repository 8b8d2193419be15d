import type { ClaimInvoiceDetailsData } from '../policy/claim-invoice';
import type { RefundData } from './refund-data';

/** One page of the family's refunds and insurance claims. */
export interface AggregateRefundsData {
  claimInvoiceDetails: ClaimInvoiceDetailsData[];
  refunds: RefundData[];
}

/** How many are still being handled. */
export interface AggregateRefundsCount {
  claimSMAInvoicesInTreatmentCount: number;
  eattestCount: number;
}

import type { ClaimInvoiceDetailNissData } from '../policy/claim-invoice';
import type { RefundData } from './refund-data';

/** One row of the list that shows refunds and insurance claims together: it holds one or the other. */
export interface GroupedRefundData {
  niss: string | null;
  ID: string;
  /** The list is sorted on this date, newest first. */
  groupedDate?: Date | null;
  amount: number;
  mutualityRefund?: RefundData;
  sinisterRefund?: ClaimInvoiceDetailNissData;
}

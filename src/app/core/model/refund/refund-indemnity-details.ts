/*
 * Describes one payment in which any field can be null; `info` is null as a whole, but when
 * present it has its `benefits`.
 */
import type { RefundBenefitInfo } from './refund-data';
import type { RefundStatus } from './refund-status';
import type { RefundType } from './refund-type';

/** A payment made within an incapacity file. */
export interface RefundIndemnityDetails {
  refundId: string | null;
  affiliateName: string | null;
  refundDate: Date | null;
  amount: number | null;
  info: { benefits: RefundBenefitInfo } | null;
  status: RefundStatus | null;
  refundType: RefundType | null;
  niss: string | null;
}

import type { PrestationType } from './prestation-type';
import type { RefundStatus } from './refund-status';
import type { RefundType } from './refund-type';

/** What the fund paid to a member. */
export interface RefundData {
  refundId: string;
  amount: number;
  refundType: RefundType;
  affiliateNiss: string;
  affiliateName: string;
  refundDate?: Date;
  prestationType: PrestationType;
  status: RefundStatus;
  info: RefundInfo;
}

export interface RefundInfo {
  benefits: RefundBenefitInfo | null;
  consult: RefundPrestationInfo | null;
  healthcare: RefundPrestationInfo | null;
  refund: RefundPrestationInfo | null;
}

export interface RefundBenefitInfo {
  durationInDays: number;
  /** The month that the benefit pays for, such as "03-2024". Empty when the gateway does not name it. */
  receivedMonth: string;
}

export interface RefundPrestationInfo {
  healthCareProviderName: string;
  prestationDate?: Date;
}

import { Injectable, inject } from '@angular/core';
import type { ClaimInvoiceStatus } from '../../../core/model/policy/claim-invoice';
import type { RefundType } from '../../../core/model/refund/refund-type';
import { MemberState } from '../../../core/store/member-state';

/** Which refund the details page shows. */
export interface RefundDetailsNavigationData {
  uniqueIdentifier: string;
  refundType: RefundType;
  affiliateNiss: string;
}

/** Which claim of the insurance branch its details page shows. */
export interface SinisterDetailsNavigationData {
  uniqueIdentifier: string;
  claimInvoiceStatus: ClaimInvoiceStatus;
  affiliateNiss: string;
}

/** What the refunds screens hand to each other. */
@Injectable({ providedIn: 'root' })
export class RefundsService {
  private readonly memberState = inject(MemberState);
  private readonly refundDetails = this.memberState.value<RefundDetailsNavigationData>('refund-detail-navigation');
  private readonly sinisterDetails =
    this.memberState.value<SinisterDetailsNavigationData>('sinister-detail-navigation');

  getRefundDetailsNavigationData(): RefundDetailsNavigationData | null {
    return this.refundDetails.get();
  }

  setRefundDetailsNavigationData(data: RefundDetailsNavigationData): void {
    this.refundDetails.set(data);
  }

  getSinisterDetailsNavigationData(): SinisterDetailsNavigationData | null {
    return this.sinisterDetails.get();
  }

  setSinisterDetailsNavigationData(data: SinisterDetailsNavigationData): void {
    this.sinisterDetails.set(data);
  }
}

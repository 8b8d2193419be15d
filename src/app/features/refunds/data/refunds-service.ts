import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { ConstantsService } from '@core/config/constants-service';
import { JSON_HEADERS } from '@core/gateway/json-headers';
import type { ClaimInvoiceStatus } from '@core/model/policy/claim-invoice';
import type { AggregateRefundsCount } from '@core/model/refund/aggregate-refunds';
import { RefundCategory } from '@core/model/refund/refund-category';
import { RefundMapper } from '@core/model/refund/refund-mapper';
import type { RefundType } from '@core/model/refund/refund-type';
import { buildAddress } from '@core/gateway/build-address';
import { MemberState } from '@core/store/member-state';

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

/** The family's refunds at the gateway, and what the refunds screens hand to each other. */
@Injectable({ providedIn: 'root' })
export class RefundsService {
  private readonly http = inject(HttpClient);
  private readonly constantsService = inject(ConstantsService);
  private readonly memberState = inject(MemberState);
  private readonly refundDetails = this.memberState.value<RefundDetailsNavigationData>('refund-detail-navigation');
  private readonly sinisterDetails =
    this.memberState.value<SinisterDetailsNavigationData>('sinister-detail-navigation');

  /** The mutuality's refunds and the insurance branch's claims. Both dates are days such as "2026-03-05". */
  getAggregateRefundsCount(
    niss: string,
    category = RefundCategory.All,
    begindate?: string,
    enddate?: string,
  ): Observable<AggregateRefundsCount | undefined> {
    const address = buildAddress(
      this.constantsService.configuration.DATA_POWER_URL_WAL,
      ['v2', 'health-io-family', niss, 'refunds', 'count'],
      { refundType: RefundCategory[category], begindate, enddate },
    );
    return this.http
      .get(address, { headers: JSON_HEADERS })
      .pipe(map(RefundMapper.aggregateRefundsCountDTOToIAggregateRefundsCount));
  }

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

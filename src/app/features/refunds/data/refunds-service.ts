import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { type Observable, distinct, filter, find, map, mergeMap, of, throwError, toArray } from 'rxjs';
import { ConstantsService } from '@core/config/constants-service';
import { JSON_HEADERS } from '@core/gateway/json-headers';
import { pdfOf } from '@core/gateway/pdf-of';
import type { ClaimInvoiceStatus } from '@core/model/policy/claim-invoice';
import { mapEach, unwrap } from '@core/model/readers';
import type { AggregateRefundsCount } from '@core/model/refund/aggregate-refunds';
import { RefundCategory } from '@core/model/refund/refund-category';
import type { RefundData } from '@core/model/refund/refund-data';
import { RefundMapper } from '@core/model/refund/refund-mapper';
import type { RefundType } from '@core/model/refund/refund-type';
import { buildAddress } from '@core/gateway/build-address';
import { MemberState } from '@core/store/member-state';
import { getUnencryptedRefundId, isSameRefund } from './refund-id';
import { readRefundPages } from './refund-pages';

const PDF_HEADERS = { Accept: 'application/pdf', 'Content-Type': 'application/pdf' };

/** Which refund the details page shows. */
export interface RefundDetailsNavigationData {
  uniqueIdentifier: string;
  refundType: RefundType;
  affiliateNiss: string;
  /** The name to show. A link brings neither this nor the refund itself. */
  affiliateName?: string;
  refundDetails?: RefundData;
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

  /** One page as the gateway sends it. `offset` is the id of the last refund of the page before. */
  getRefundsData(niss: string, categoryName: string, offset?: string, nissList?: string[]): Observable<unknown> {
    const query = { refundType: categoryName, niss: nissList, offset: offset || undefined };
    return this.http.get(this.address(['health-io-family', niss, 'refunds'], query), { headers: JSON_HEADERS });
  }

  /** The refunds of the whole family. When one page fails, nothing is delivered. */
  getAllRefunds(niss: string, category = RefundCategory.All): Observable<RefundData[]> {
    return this.readRefunds(niss, category).pipe(toArray());
  }

  /** Absent when the family has no such refund. The pages after the one that holds it are not read. */
  getRefund(niss: string, refundId: string): Observable<RefundData | undefined> {
    return this.readRefunds(niss, RefundCategory.All).pipe(find(refund => isSameRefund(refund.refundId, refundId)));
  }

  /** The official receipt as a PDF. `niss` is that of the member whom the refund concerns. */
  getRefundReceipt(niss: string, refundId: string): Observable<Blob> {
    const address = this.address(['members', niss, 'refunds', refundId, 'receipt']);
    return this.http.get(address, { headers: PDF_HEADERS, responseType: 'blob' }).pipe(
      map(pdfOf),
      mergeMap(receipt => (receipt ? of(receipt) : throwError(() => 'NO-REFUND-RECEIPT-FOUND'))),
    );
  }

  getUnencryptedRefundId(refundId: string): string {
    return getUnencryptedRefundId(refundId);
  }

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

  /** Emits each refund once, as its page arrives. Only an e-attest may be without an amount yet. */
  private readRefunds(niss: string, category: RefundCategory): Observable<RefundData> {
    const entriesOf = (page: unknown) => unwrap(page, 'refunds', 'refund');
    const readPage = (offset?: string) => this.getRefundsData(niss, RefundCategory[category], offset);
    return readRefundPages('getAllRefunds', readPage, entriesOf).pipe(
      mergeMap(page => mapEach(entriesOf(page), RefundMapper.refundDTOtoRefundData, 'RefundsService')),
      filter(({ amount }) => category === RefundCategory.EAttest || amount > 0),
      distinct(({ refundId }) => refundId),
    );
  }

  private address(segments: string[], query?: Parameters<typeof buildAddress>[2]): string {
    return buildAddress(this.constantsService.configuration.DATA_POWER_URL, ['v1', ...segments], query);
  }
}

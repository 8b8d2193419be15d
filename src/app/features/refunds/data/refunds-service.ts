import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { type Observable, defer, filter, find, map, mergeMap, of, throwError, toArray } from 'rxjs';
import { ConstantsService } from '@core/config/constants-service';
import { buildAddress } from '@core/gateway/build-address';
import { CachingService } from '@core/gateway/caching-service';
import { JSON_HEADERS } from '@core/gateway/json-headers';
import { pdfOf } from '@core/gateway/pdf-of';
import type { ClaimInvoiceDetailNissData, ClaimInvoiceStatus } from '@core/model/policy/claim-invoice';
import { SmaMapper } from '@core/model/policy/sma-mapper';
import { type Dto, mapEach, unwrap } from '@core/model/readers';
import type { AggregateRefundsCount } from '@core/model/refund/aggregate-refunds';
import type { GroupedRefundData } from '@core/model/refund/grouped-refund-data';
import type { MyMutDetail, MyMutInvoice } from '@core/model/refund/my-mut-invoice';
import { RefundCategory } from '@core/model/refund/refund-category';
import type { RefundData } from '@core/model/refund/refund-data';
import type { RefundDetailData } from '@core/model/refund/refund-detail-data';
import { RefundMapper } from '@core/model/refund/refund-mapper';
import type { RefundType } from '@core/model/refund/refund-type';
import type { RefundsTab } from '@core/model/refund/refunds-tab';
import { MemberState } from '@core/store/member-state';
import { isSameRefund } from './refund-id';
import { readRefundPages } from './refund-pages';
import {
  checkRefundIsPayed,
  deleteDuplicateGroupedRefunds,
  deleteDuplicateRefunds,
  isAwaited,
  sinisterIsInProgressOrReceived,
  sinisterIsPayed,
} from './refund-rules';
import { newestFirst } from './values';

type Query = Parameters<typeof buildAddress>[2];
/** Both dates are days such as "2026-03-05". */
type AggregateQuery = [niss: string, category?: RefundCategory, begindate?: string, enddate?: string];

/** Everything that the refunds screens and the documents library read. */
const AREA_URLS = [
  /\/refunds/,
  /\/aggregatedrefunds/,
  /\/claims\/invoices\//,
  /\/ssgzinvoices/,
  /\/affiliatedocuments\?/,
];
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
  affiliateNiss: string | null;
  /** The name to show. A link brings neither this nor the claim itself. */
  affiliateName?: string;
  sinisterDetails?: ClaimInvoiceDetailNissData;
}

/** Which statement of care paid in the member's place its screens show. */
export interface MyMutDetailsNavigationData {
  uniqueIdentifier: string;
  careType: string | null;
  affiliateNiss: string | null;
  affiliateName: string;
  myMut: MyMutInvoice;
}

/** Which line of a statement its details page shows. */
export interface MyMutExtraDetailsNavigationData {
  myMutDetail: MyMutDetail;
  affiliateName: string;
  processingDate: Date | null;
}

/** The family's refunds at the gateway, and what the refunds screens hand to each other. */
@Injectable({ providedIn: 'root' })
export class RefundsService {
  private readonly http = inject(HttpClient);
  private readonly cachingService = inject(CachingService);
  private readonly constantsService = inject(ConstantsService);
  private readonly memberState = inject(MemberState);
  private readonly refundDetails = this.memberState.value<RefundDetailsNavigationData>('refund-detail-navigation', {
    isSubject: true,
  });
  private readonly sinisterDetails = this.memberState.value<SinisterDetailsNavigationData>(
    'sinister-detail-navigation',
    { isSubject: true },
  );
  private readonly myMutDetails = this.memberState.value<MyMutDetailsNavigationData>('my-mut-details-navigation', {
    isSubject: true,
  });
  private readonly myMutExtraDetails = this.memberState.value<MyMutExtraDetailsNavigationData>(
    'my-mut-extra-details-navigation',
    { isSubject: true },
  );
  private readonly refundsListType = this.memberState.value<RefundsTab>('refunds-list', { isSubject: true });

  /** Call it when a visit begins. The cache would otherwise repeat the first answers until the sign-off. */
  forgetAnswers(): void {
    this.cachingService.invalidateCachedUrls(AREA_URLS);
  }

  /** One page as the gateway sends it. `offset` is the id of the last refund of the page before. */
  getRefundsData(niss: string, categoryName: string, offset?: string, nissList?: string[]): Observable<unknown> {
    const query = { refundType: categoryName, niss: nissList, offset: offset || undefined };
    return this.read(this.address(['health-io-family', niss, 'refunds'], query));
  }

  /** The refunds of the whole family. When one page fails, nothing is delivered. */
  getAllRefunds(niss: string, category = RefundCategory.All): Observable<RefundData[]> {
    return this.readRefunds(niss, category).pipe(toArray(), map(deleteDuplicateRefunds));
  }

  /** With `nissFilter`, only the refunds of these members. */
  getRefunds(niss: string, category = RefundCategory.All, nissFilter?: string[]): Observable<RefundData[]> {
    return this.getAllRefunds(niss, category).pipe(
      map(refunds => refunds.filter(({ affiliateNiss }) => !nissFilter || nissFilter.includes(affiliateNiss))),
    );
  }

  /** Absent when the family has no such refund. The pages after the one that holds it are not read. */
  getRefund(niss: string, refundId: string): Observable<RefundData | undefined> {
    return this.readRefunds(niss, RefundCategory.All).pipe(find(refund => isSameRefund(refund.refundId, refundId)));
  }

  /** The e-attest with exactly this id. It is absent once it has been paid. */
  getEAttest(niss: string, refundId: string): Observable<RefundData | undefined> {
    return this.readRefunds(niss, RefundCategory.EAttest).pipe(find(refund => refund.refundId === refundId));
  }

  getRefundsCount(niss: string, category = RefundCategory.All): Observable<number> {
    const query = { refundType: RefundCategory[category], niss };
    return this.read(this.address(['health-io-family', niss, 'refunds', 'count'], query)).pipe(
      map(answer => Number(answer?.count) || 0),
    );
  }

  /** An empty record when the answer holds no detail. A link may bring an id that makes no URL, which fails the read. */
  getRefundDetail(niss: string, refundId: string): Observable<Partial<RefundDetailData>> {
    return defer(() => this.read(this.address(['members', niss, 'refunds', refundId]))).pipe(
      map(answer => RefundMapper.refundDetailDTOtoRefundDetailData(answer?.refundDetail) ?? {}),
    );
  }

  /** The official receipt as a PDF. `niss` is that of the member whom the refund concerns. */
  getRefundReceipt(niss: string, refundId: string): Observable<Blob> {
    const address = this.address(['members', niss, 'refunds', refundId, 'receipt']);
    return this.http.get(address, { headers: PDF_HEADERS, responseType: 'blob' }).pipe(
      map(answer => pdfOf(answer)),
      mergeMap(receipt => (receipt ? of(receipt) : throwError(() => 'NO-REFUND-RECEIPT-FOUND'))),
    );
  }

  /** One page of refunds and claims as the gateway sends it. */
  getAggregateRefundsData(
    niss: string,
    categoryName: string,
    begindate?: string,
    enddate?: string,
    offset?: string,
    nissList?: string[],
  ): Observable<Dto | null> {
    const query = { refundType: categoryName, begindate, enddate, offset, niss: nissList };
    return this.read(this.aggregateAddress([niss, 'aggregatedrefunds'], query));
  }

  /** The mutuality's refunds and the insurance branch's claims, each once and the newest first. */
  getAllAggregateRefunds(
    ...[niss, category = RefundCategory.All, begindate, enddate]: AggregateQuery
  ): Observable<GroupedRefundData[]> {
    const readPage = (offset?: string) =>
      this.getAggregateRefundsData(niss, RefundCategory[category], begindate, enddate, offset);
    return readRefundPages('getAllAggregateRefunds', readPage, page => unwrap(page, 'refunds')).pipe(
      mergeMap(toGroupedRefunds),
      toArray(),
      map(entries => newestFirst(deleteDuplicateGroupedRefunds(entries), ({ groupedDate }) => groupedDate)),
    );
  }

  getPayedOrInProgressAggregateRefunds(...query: AggregateQuery): Observable<GroupedRefundData[]> {
    return this.getAllAggregateRefunds(...query).pipe(map(all => all.filter(one => isPayed(one) || isInProgress(one))));
  }

  getInProgressAggregateRefunds(...query: AggregateQuery): Observable<GroupedRefundData[]> {
    return this.getAllAggregateRefunds(...query).pipe(map(all => all.filter(isInProgress)));
  }

  getDoneAggregateRefunds(...query: AggregateQuery): Observable<GroupedRefundData[]> {
    return this.getAllAggregateRefunds(...query).pipe(map(all => all.filter(isPayed)));
  }

  /** Counts the mutuality's refunds and the insurance branch's claims. Both dates are days such as "2026-03-05". */
  getAggregateRefundsCount(
    niss: string,
    category = RefundCategory.All,
    begindate?: string,
    enddate?: string,
    otherNiss?: string,
  ): Observable<AggregateRefundsCount | undefined> {
    const query = { refundType: RefundCategory[category], begindate, enddate, niss: otherNiss };
    return this.read(this.aggregateAddress([niss, 'refunds', 'count'], query)).pipe(
      map(answer => RefundMapper.aggregateRefundsCountDTOToIAggregateRefundsCount(answer)),
    );
  }

  /** The answer does not say whose claim it is, so `niss` is attached to it. */
  getSinisterDetails(claimId: string, niss: string): Observable<ClaimInvoiceDetailNissData | undefined> {
    return defer(() => this.read(this.address(['claims', 'invoices', claimId]))).pipe(
      map(answer => SmaMapper.claimInvoiceDetailNissDtoToClaimInvoiceDetailNissData(answer, niss)),
    );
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

  getMyMutDetailsNavigationData(): MyMutDetailsNavigationData | null {
    return this.myMutDetails.get();
  }

  setMyMutDetailsNavigationData(data: MyMutDetailsNavigationData): void {
    this.myMutDetails.set(data);
  }

  getMyMutExtraDetailsNavigationData(): MyMutExtraDetailsNavigationData | null {
    return this.myMutExtraDetails.get();
  }

  setMyMutExtraDetailsNavigationData(data: MyMutExtraDetailsNavigationData): void {
    this.myMutExtraDetails.set(data);
  }

  /** The tab decides which amount a claim shows. Whoever opens a claim stores it first. */
  getRefundsListTypeEnum(): RefundsTab | null {
    return this.refundsListType.get();
  }

  setRefundsListTypeEnum(tab: RefundsTab): void {
    this.refundsListType.set(tab);
  }

  /** Emits each refund as its page arrives. Only an e-attest may be without an amount yet. */
  private readRefunds(niss: string, category: RefundCategory): Observable<RefundData> {
    const entriesOf = (page: unknown) => unwrap(page, 'refunds', 'refund');
    const readPage = (offset?: string) => this.getRefundsData(niss, RefundCategory[category], offset);
    return readRefundPages('getAllRefunds', readPage, entriesOf).pipe(
      mergeMap(page => mapEach(entriesOf(page), RefundMapper.refundDTOtoRefundData, 'RefundsService')),
      filter(({ amount }) => category === RefundCategory.EAttest || amount > 0),
    );
  }

  private read(address: string): Observable<Dto | null> {
    return this.http.get<Dto | null>(address, { headers: JSON_HEADERS });
  }

  /** Empty texts and empty lists are left out of the query. */
  private aggregateAddress(segments: string[], query: Record<string, string | string[] | undefined>): string {
    return buildAddress(
      this.constantsService.configuration.DATA_POWER_URL_WAL,
      ['v2', 'health-io-family', ...segments],
      Object.fromEntries(Object.entries(query).filter(([, value]) => value?.length)),
    );
  }

  private address(segments: string[], query?: Query): string {
    return buildAddress(this.constantsService.configuration.DATA_POWER_URL, ['v1', ...segments], query);
  }
}

/** The claims of a page come before its refunds. */
function toGroupedRefunds(page: Dto | null): GroupedRefundData[] {
  const { claimInvoiceDetails = [], refunds = [] } = RefundMapper.aggregateRefundsDtoToAggregateRefundsData(page) ?? {};
  const claims = claimInvoiceDetails.flatMap(person => person.claimInvoiceDetailNiss);
  return [
    ...claims.map(SmaMapper.claimInvoiceDetailNissDataToGroupedRefundData),
    ...refunds.map(RefundMapper.refundDataToGroupedRefundData),
  ];
}

function isInProgress({ mutualityRefund, sinisterRefund }: GroupedRefundData): boolean {
  return isAwaited(mutualityRefund) || sinisterIsInProgressOrReceived(sinisterRefund);
}

function isPayed({ mutualityRefund, sinisterRefund }: GroupedRefundData): boolean {
  return checkRefundIsPayed(mutualityRefund) || sinisterIsPayed(sinisterRefund);
}

import { HttpClient, type HttpResponse } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { EMPTY, type Observable, expand, map, mergeMap, toArray } from 'rxjs';
import { ConstantsService } from '@core/config/constants-service';
import { buildAddress } from '@core/gateway/build-address';
import { ACCEPT_JSON, JSON_HEADERS } from '@core/gateway/json-headers';
import { pdfOf } from '@core/gateway/pdf-of';
import { DocumentDelivery } from '@core/model/demand/document-delivery';
import { ProfessionalStatus } from '@core/model/demand/professional-status';
import type { AffiliateDocument } from '@core/model/document/affiliate-document';
import { AffiliateDocumentMapper } from '@core/model/document/affiliate-document-mapper';
import type { Country } from '@core/model/member/country';
import type { MemberData } from '@core/model/member/member-data';
import { type Dto, mapEach, textOrAbsent } from '@core/model/readers';
import { DateUtils } from '@core/rules/date-utils';

const PAGE_SIZE = '20';

/** Orders documents at the gateway, and reads the family's library. Failures reach the caller unchanged. */
@Injectable({ providedIn: 'root' })
export class DocumentsService {
  private readonly http = inject(HttpClient);
  private readonly constantsService = inject(ConstantsService);

  /** Orders the pink stickers that go on paper refund claims. `niss` is the signed-in member's. */
  getStickers(niss: string, members: readonly MemberData[]): Observable<true> {
    const vignets = { members: this.transformToMemberObject(members.map(({ userId }) => userId)) };
    return this.order(niss, 'pinkvignets', { vignets });
  }

  /**
   * Orders or downloads the form of the incapacity certificate. `addressType` is 1 for the legal address and 2 for the
   * secondary one. The result is absent when the answer has no body.
   */
  getCIT(
    niss: string,
    addressType: number,
    transferType: DocumentDelivery,
    professionalStatus?: ProfessionalStatus,
  ): Observable<Blob | undefined> {
    const form = professionalStatus === ProfessionalStatus.INDEPENDENT ? 'cit-self-employed' : 'cit';
    const body = { cit: { niss, addressType, transferType } };
    return (
      this.http
        .post(this.orderAddress(niss, form), body, {
          headers: { 'Content-Type': 'application/json' },
          responseType: 'blob',
        })
        // A form that comes by post is confirmed in JSON.
        .pipe(map(answer => pdfOf(answer, transferType === DocumentDelivery.POST ? /html/ : undefined)))
    );
  }

  /** The screens order travel documents through `MobileDemandsService` instead. */
  getTravelDocuments(
    niss: string,
    countryId: Country['code'],
    nissList: readonly string[],
    startDate?: Date,
    endDate?: Date,
  ): Observable<true> {
    const travelDocument = {
      startDate: startDate && DateUtils.changeDateForISO8601DatetimeFormat(startDate),
      endDate: endDate && DateUtils.changeDateForISO8601DatetimeFormat(endDate),
      countryId,
      members: this.transformToMemberObject(nissList),
    };
    return this.order(niss, 'traveldocument', { travelDocument });
  }

  transformToMemberObject(nissList: readonly string[]): { member: { niss: string }[] } {
    return { member: nissList.map(niss => ({ niss })) };
  }

  /** The documents of the whole family, in the gateway's order. When one page fails, nothing is delivered. */
  getAllAffiliateDocuments(niss: string): Observable<AffiliateDocument[]> {
    const readPage = (offset?: number) =>
      this.getAffiliateFamilyDocuments(niss, PAGE_SIZE, offset?.toString()).pipe(
        map(({ body, headers }) => ({ body, next: nextOffset(headers.get('Content-Range'), offset ?? 0) })),
      );
    return readPage().pipe(
      expand(({ next }) => (next === undefined ? EMPTY : readPage(next))),
      mergeMap(({ body }) =>
        mapEach(body, AffiliateDocumentMapper.affiliateDocumentDtoToAffiliateDocument, 'DocumentsService'),
      ),
      toArray(),
      map(documents => documents.filter(({ id }) => textOrAbsent(id))),
    );
  }

  /** One page, with its headers. */
  getAffiliateFamilyDocuments(niss: string, limit: string, offset?: string): Observable<HttpResponse<unknown>> {
    const address = this.address(['health-io-family', niss, 'affiliatedocuments'], { limit, offset });
    return this.http.get(address, { headers: ACCEPT_JSON, observe: 'response' });
  }

  /** The gateway's own answer: one document when `id` is given, else the member's list. */
  getAffiliateDocuments(niss: string, id?: string): Observable<Dto | null> {
    const address = this.address(['members', niss, 'affiliatedocuments', ...(id ? [id] : [])]);
    return this.http.get<Dto | null>(address, { headers: ACCEPT_JSON });
  }

  /** The PDF as Base64 text. `niss` is that of the member to whom the document belongs. */
  getAffiliateDocumentByID(niss: string, id: string): Observable<string | undefined> {
    return this.getAffiliateDocuments(niss, id).pipe(map(answer => textOrAbsent(answer?.content)));
  }

  private order(niss: string, document: string, body: object): Observable<true> {
    return this.http.post(this.orderAddress(niss, document), body, { headers: JSON_HEADERS }).pipe(map(() => true));
  }

  private orderAddress(niss: string, document: string): string {
    return this.address(['health-io-family', niss, 'documents', document]);
  }

  private address(segments: string[], query?: Record<string, string | undefined>): string {
    return buildAddress(this.constantsService.configuration.DATA_POWER_URL_WAL, ['v1', ...segments], query);
  }
}

/**
 * Reads a "Content-Range" such as "20,20/57": offset, count and total. A page that does not move the offset forward is
 * the last one, or the same page would be asked for without end.
 */
function nextOffset(contentRange: string | null, askedOffset: number): number | undefined {
  const [offset, count, total] = (contentRange ?? '').split(/[,/]/).map(Number);
  const next = offset + count;
  return next > askedOffset && next < total ? next : undefined;
}

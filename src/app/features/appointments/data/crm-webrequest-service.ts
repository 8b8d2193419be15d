import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { type Observable, mergeMap, of, throwError } from 'rxjs';
import { ConstantsService } from '@core/config/constants-service';
import { buildAddress } from '@core/gateway/build-address';
import { JSON_HEADERS } from '@core/gateway/json-headers';
import { CrmRequestTag } from '@core/model/demand/crm-request-tag';
import type { WebRequestOrigin } from '@core/model/demand/web-request-origin';
import { belgianNow } from '@core/rules/belgian-time';
import { DateUtils } from '@core/rules/date-utils';

/** The gateway knows the sender by the token, so the request holds no national number and no e-mail address. */
interface CrmWebRequest {
  stickerRequestTag: CrmRequestTag;
  webRequest: {
    closeDate: '';
    dateCreated: string;
    description: string;
    isComplaint: boolean;
    isMedical: false;
    origin: WebRequestOrigin;
    replyMode: '';
    siNumber: 0;
    status: 'OPEN';
    title: string;
  };
  oa: number | null;
}

/** Files questions, complaints and orders with the fund's customer desk. */
@Injectable({ providedIn: 'root' })
export class CrmWebrequestService {
  private readonly http = inject(HttpClient);
  private readonly constantsService = inject(ConstantsService);

  /**
   * `description` is sent as it is: build one of several lines with `escapedLines`. `oa` is the federation of the
   * signed-in member. An answer without a body confirms nothing, and fails with the text "ERROR".
   */
  sendICrmWebRequest(
    title: string,
    description: string,
    oa: number | null,
    isComplaint: boolean,
    origin: WebRequestOrigin,
    stickerRequestTag?: CrmRequestTag,
  ): Observable<true> {
    const request: CrmWebRequest = {
      stickerRequestTag: stickerRequestTag ?? (isComplaint ? CrmRequestTag.KELO_PLMUT : CrmRequestTag.KELO_QUEST),
      webRequest: {
        closeDate: '',
        dateCreated: DateUtils.toNumericDate(belgianNow()),
        description,
        isComplaint,
        isMedical: false,
        origin,
        replyMode: '',
        siNumber: 0,
        status: 'OPEN',
        title,
      },
      oa,
    };
    const address = buildAddress(this.constantsService.configuration.DATA_POWER_URL, ['v1', 'icrm', 'web-requests']);
    return this.http
      .post(address, request, { headers: JSON_HEADERS })
      .pipe(mergeMap(answer => (answer ? of(true as const) : throwError(() => 'ERROR'))));
  }
}

import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { type Observable, map, mergeMap, of, throwError } from 'rxjs';
import { ConstantsService } from '@core/config/constants-service';
import { buildAddress } from '@core/gateway/build-address';
import { ACCEPT_JSON } from '@core/gateway/json-headers';
import type { MemberData } from '@core/model/member/member-data';
import { type Dto, dateOrAbsent, mapEach } from '@core/model/readers';
import { PdfBusinessService } from '@core/rules/pdf-business-service';
import { MemberState } from '@core/store/member-state';

const BIM_SESSION_STORAGE_KEY = 'BIM';

export interface BimStatus {
  hasBIM?: boolean;
  /** In one of the years asked for. */
  hadBIM?: boolean;
  /** Only the first one is shown. */
  periods?: BimPeriod[];
}

interface BimPeriod {
  beginDate?: Date;
  endDate?: Date;
}

/** The status that gives a member higher refunds and social advantages ("bénéficiaire d'interventions majorées"). */
@Injectable({ providedIn: 'root' })
export class BimService {
  private readonly http = inject(HttpClient);
  private readonly constantsService = inject(ConstantsService);
  private readonly pdfBusinessService = inject(PdfBusinessService);

  private readonly bim = inject(MemberState).value<BimStatus>(BIM_SESSION_STORAGE_KEY, { isSubject: true });

  getActualBimData(niss: string): Observable<BimStatus> {
    return this.readStatus(niss, 'hasBim');
  }

  /** The status now and in the last years. With 0 years or fewer, the gateway chooses the period. */
  getOldBimData(niss: string, lastYears = 3): Observable<BimStatus> {
    return this.readStatus(niss, 'hadBim', lastYears > 0 ? lastYears : undefined);
  }

  getBimCertificate({ userId }: MemberData): Observable<Blob> {
    return this.readCertificate(userId, 'bim-certificate');
  }

  /** The certificate for reduced fares on public transport. */
  getSNCBCertificate({ userId }: MemberData): Observable<Blob> {
    return this.readCertificate(userId, 'sncb-certificate');
  }

  /** The status that the status page has handed to the certificates. */
  getStoredBim(): BimStatus | null {
    return this.bim.get();
  }

  setStoredBim(status: BimStatus | null | undefined): void {
    if (status) {
      this.bim.set(status);
    }
  }

  private readCertificate(niss: string, name: string): Observable<Blob> {
    const { DATA_POWER_KELO_SERVICES } = this.constantsService.configuration;
    const address = buildAddress(DATA_POWER_KELO_SERVICES, ['v4', 'generate-document', niss, name]);
    const headers = { Accept: 'text/plain', 'Content-Type': 'application/json' };
    return this.http.get(address, { headers, responseType: 'text' }).pipe(
      mergeMap(base64 => (base64?.trim() ? of(base64) : throwError(() => 'NO-CERTIFICATE-FOUND'))),
      map(base64 => this.pdfBusinessService.convertBase64StringToBlobForPDF(base64)),
    );
  }

  /** An answer without a body is a failure, so that no screen takes it for "no BIM". */
  private readStatus(niss: string, question: string, lastYears?: number): Observable<BimStatus> {
    const { DATA_POWER_KELO_SERVICES } = this.constantsService.configuration;
    const address = buildAddress(DATA_POWER_KELO_SERVICES, ['v4', 'account', niss, question], { lastYears });
    return this.http
      .get<Dto | null>(address, { headers: ACCEPT_JSON })
      .pipe(mergeMap(answer => (answer ? of(toStatus(answer)) : throwError(() => 'NO-BIM-DATA-FOUND'))));
  }
}

function toStatus({ hasBIM, hadBIM, periods }: Dto): BimStatus {
  const toPeriod = (dto: Dto) => ({ beginDate: dateOrAbsent(dto.beginDate), endDate: dateOrAbsent(dto.endDate) });
  return { hasBIM, hadBIM, periods: periods && mapEach(periods, toPeriod, 'BimService') };
}

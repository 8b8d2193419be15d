import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { ConstantsService } from '@core/config/constants-service';
import { buildAddress } from '@core/gateway/build-address';
import { JSON_HEADERS } from '@core/gateway/json-headers';
import { mapEach } from '@core/model/readers';
import { type MyMutInvoice, MyMutSource } from '@core/model/refund/my-mut-invoice';
import { MyMutMapper } from '@core/model/refund/my-mut-mapper';
import { PdfBusinessService } from '@core/rules/pdf-business-service';

const RECEIPT_HEADERS = { Accept: 'text/plain', 'Content-Type': 'application/json' };

/** The statements of care that the fund paid to the provider, in the member's place. */
@Injectable({ providedIn: 'root' })
export class MyMutService {
  private readonly http = inject(HttpClient);
  private readonly constantsService = inject(ConstantsService);
  private readonly pdfBusinessService = inject(PdfBusinessService);

  /** The list as the gateway sends it. */
  getMyMut(niss: string): Observable<unknown> {
    const { DATA_POWER_URL_WAL } = this.constantsService.configuration;
    return this.http.get(buildAddress(DATA_POWER_URL_WAL, ['v2', 'ssgzinvoices'], { niss }), { headers: JSON_HEADERS });
  }

  /** Only the statements of eFac and Carenet, in the gateway's order. */
  getMyMutRefunds(niss: string): Observable<MyMutInvoice[]> {
    return this.getMyMut(niss).pipe(
      map(answer => mapEach(answer, MyMutMapper.myMutDtoToMyMut, 'MyMutService')),
      map(statements =>
        statements.filter(({ source }) => source === MyMutSource.eFac || source === MyMutSource.Carenet),
      ),
    );
  }

  /** The official receipt as a PDF. An answer that is empty or no Base64 text fails. */
  getMyMutReceipt(niss: string, invoiceId?: string | number | null, source?: string | null): Observable<Blob> {
    const { DATA_POWER_KELO_SERVICES } = this.constantsService.configuration;
    const address = buildAddress(DATA_POWER_KELO_SERVICES, ['v4', 'generate-document', niss, 'receipt-my-mut']);
    const body = { id: encoded(invoiceId), source: encoded(source) };
    return this.http.post(address, body, { headers: RECEIPT_HEADERS, responseType: 'text' }).pipe(
      map(base64 => {
        if (!base64?.trim()) {
          throw new Error('The receipt has no content');
        }
        return this.pdfBusinessService.convertBase64StringToBlobForPDF(base64);
      }),
    );
  }
}

function encoded(value: string | number | null | undefined): string | undefined {
  return value ? encodeURIComponent(value) : undefined;
}

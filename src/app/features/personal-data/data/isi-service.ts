/*
 * Requests ISI+ cards over HTTP and turns the answers into cards or a PDF blob. The three calls
 * share one address helper, and the two that ask for JSON share one mapper. Nothing is sent before
 * the caller subscribes, and no answer is kept, so a second subscription sends a second request.
 */
import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { ConstantsService } from '@core/config/constants-service';
import { buildAddress } from '@core/gateway/build-address';
import { ACCEPT_JSON } from '@core/gateway/json-headers';
import { pdfOf } from '@core/gateway/pdf-of';
import type { IsiCard } from '@core/model/isi/isi-card';
import { IsiMapper } from '@core/model/isi/isi-mapper';
import { type Dto, mapEach, unwrap } from '@core/model/readers';

/** The sizes in pixels of the barcode, the data matrix and the QR code. The app does not show the last one. */
const IMAGE_SIZES = {
  bcwidth: 500,
  bcheight: 100,
  bcmargin: 1,
  dmwidth: 250,
  dmheight: 250,
  dmmargin: 1,
  qrwidth: 100,
  qrheight: 100,
  qrmargin: 10,
};

const PDF_HEADERS = { Accept: 'application/pdf', 'Content-Type': 'application/pdf' };

/** ISI+ cards at the gateway. Failures reach the caller unchanged. */
@Injectable({ providedIn: 'root' })
export class IsiService {
  private readonly http = inject(HttpClient);
  private readonly constantsService = inject(ConstantsService);

  /**
   * The image sizes travel as query parameters. An answer that yields no card comes out as
   * undefined, which callers must handle apart from an error.
   */
  getIsiCard(niss: string): Observable<IsiCard | undefined> {
    return this.http
      .get<Dto | null>(this.address(['members', niss, 'isipluscards'], IMAGE_SIZES), { headers: ACCEPT_JSON })
      .pipe(map(answer => IsiMapper.isiDtoToIsi(answer)));
  }

  getPdfIsiCard(niss: string, cardNumber: string): Observable<Blob> {
    const address = this.address(['members', niss, 'isipluscards', cardNumber, 'pdf']);
    // Without the blob type HttpClient would try to parse the body as JSON.
    return this.http.get(address, { headers: PDF_HEADERS, responseType: 'blob' }).pipe(
      map(body => {
        const pdf = pdfOf(body);
        if (!pdf) {
          // This is a bare string, not an Error, so callers must compare the value itself and will
          // find no message or status on it.
          throw 'NO-ISI-CARD-FOUND';
        }
        return pdf;
      }),
    );
  }

  /** `niss` is the signed-in member's; the answer covers the whole family. */
  getFamilyIsiCards(niss: string): Observable<IsiCard[]> {
    return this.http
      .get(this.address(['health-io-family', niss, 'isipluscards']), { headers: ACCEPT_JSON })
      .pipe(map(answer => mapEach(unwrap(answer, 'cardsList'), IsiMapper.isiDtoToIsi, 'IsiService')));
  }

  private address(segments: string[], query?: Record<string, number>): string {
    // The configuration is read at each call, not once when the service is created.
    return buildAddress(this.constantsService.configuration.DATA_POWER_URL_WAL, ['v1', ...segments], query);
  }
}

import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { ConstantsService } from '@core/config/constants-service';
import { buildAddress } from '@core/gateway/build-address';
import { ACCEPT_JSON } from '@core/gateway/json-headers';
import { type IsiCard, IsiMapper } from '@core/model/isi/isi-card';
import { mapEach, unwrap } from '@core/model/readers';

/** ISI+ cards at the gateway. Failures reach the caller unchanged. */
@Injectable({ providedIn: 'root' })
export class IsiService {
  private readonly http = inject(HttpClient);
  private readonly constantsService = inject(ConstantsService);

  /** `niss` is the signed-in member's; the answer covers the whole family. */
  getFamilyIsiCards(niss: string): Observable<IsiCard[]> {
    return this.http
      .get(this.address('health-io-family', niss, 'isipluscards'), { headers: ACCEPT_JSON })
      .pipe(map(answer => mapEach(unwrap(answer, 'cardsList'), IsiMapper.isiDtoToIsi, 'IsiService')));
  }

  private address(...segments: string[]): string {
    return buildAddress(this.constantsService.configuration.DATA_POWER_URL_WAL, ['v1', ...segments]);
  }
}

import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { ConstantsService } from '@core/config/constants-service';
import { buildAddress } from '@core/gateway/build-address';
import { ACCEPT_JSON } from '@core/gateway/json-headers';
import type { MafDetails, MafPerson } from '@core/model/maf/maf-details';
import { MafMapper } from '@core/model/maf/maf-mapper';

/** The yearly ceiling on what a household pays itself for care ("maximum à facturer"). */
@Injectable({ providedIn: 'root' })
export class MafService {
  private readonly http = inject(HttpClient);
  private readonly constantsService = inject(ConstantsService);

  /** Absent when the answer has no body. While the year has no ceiling, the gateway fails with the code "NO_DATA". */
  getMafDetails(niss: string, year: number): Observable<MafDetails | undefined> {
    const { DATA_POWER_KELO_SERVICES } = this.constantsService.configuration;
    const address = buildAddress(DATA_POWER_KELO_SERVICES, ['v4', 'account', niss, 'maf'], { year });
    return this.http.get(address, { headers: ACCEPT_JSON }).pipe(map(MafMapper.MafDetailsDtoToMafDetails));
  }

  getSelectedMafPerson(details: MafDetails | null | undefined, niss: string): MafPerson | undefined {
    return details?.persons.find(person => person.niss === niss);
  }
}

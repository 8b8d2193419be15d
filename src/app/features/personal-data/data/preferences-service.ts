/*
 * Reads and changes a member's mail preferences at the gateway. Two resources are used:
 * "communicationtype" holds a form of delivery, for the legal documents or for one type, and
 * "contactpreferences" holds whether a type may be sent. Reads are plain GET requests, while the
 * writes share one private method that sends a PATCH and then deals with the cache. The methods
 * return cold Observables, so no request leaves until a caller subscribes.
 */
import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { ConstantsService } from '@core/config/constants-service';
import { CachingService, PREFERENCES_URLS } from '@core/gateway/caching-service';
import { ACCEPT_JSON } from '@core/gateway/json-headers';
import type { CommunicationChannel } from '@core/model/member/communication-channel';
import type { ContactPreferenceName } from '@core/model/member/contact-preference-name';
import { unwrap } from '@core/model/readers';
import { buildAddress } from '@core/gateway/build-address';

interface DigitalPreference {
  status?: CommunicationChannel;
  /** Only in the answer for one type: whether the member receives it at all. */
  canBeSent?: boolean;
}

export interface ContactPreference {
  name: ContactPreferenceName;
  canBeSent?: boolean;
}

/** Which letters of the fund a member wants, and in which form. */
@Injectable({ providedIn: 'root' })
export class PreferencesService {
  private readonly http = inject(HttpClient);
  private readonly constantsService = inject(ConstantsService);
  private readonly cachingService = inject(CachingService);

  /** How the legal documents arrive. */
  getDigitalPreference(niss: string): Observable<DigitalPreference | null> {
    return this.http.get<DigitalPreference | null>(this.address(niss, 'communicationtype'), { headers: ACCEPT_JSON });
  }

  patchDigitalPreference(niss: string, body: { status: CommunicationChannel }): Observable<unknown> {
    return this.change(this.address(niss, 'communicationtype'), body);
  }

  getDigitalPreferenceByType(niss: string, type: ContactPreferenceName): Observable<DigitalPreference | null> {
    return this.http.get<DigitalPreference | null>(this.address(niss, 'communicationtype', type), {
      headers: ACCEPT_JSON,
    });
  }

  /** A status of false means that the member does not want this type at all. */
  patchDigitalPreferenceByType(
    niss: string,
    body: { status: CommunicationChannel | false },
    type: ContactPreferenceName,
  ): Observable<unknown> {
    return this.change(this.address(niss, 'communicationtype', type), body);
  }

  getAllContactPreferences(niss: string): Observable<ContactPreference[]> {
    // The answer is unwrapped to a list and empty entries are dropped, so callers can read "name"
    // without a null check. The cast is not verified at runtime.
    return this.http
      .get(this.address(niss, 'contactpreferences'), { headers: ACCEPT_JSON })
      .pipe(map(answer => unwrap(answer).filter(Boolean) as ContactPreference[]));
  }

  patchPreferences(niss: string, name: ContactPreferenceName, body: { canBeSent: boolean }): Observable<unknown> {
    return this.change(this.address(niss, 'contactpreferences', name), body);
  }

  /**
   * New writes should go through here: the operator ties the change to the cached answers under
   * PREFERENCES_URLS, which a bare PATCH would leave out.
   */
  private change(address: string, body: object): Observable<unknown> {
    return this.http
      .patch(address, body, { headers: ACCEPT_JSON })
      .pipe(this.cachingService.invalidateAround(PREFERENCES_URLS));
  }

  /**
   * Puts the resource segments after the member. For example, address(niss, 'contactpreferences',
   * name) passes the segments v4, members, niss, contactpreferences and name.
   */
  private address(niss: string, ...resource: string[]): string {
    const { DATA_POWER_KELO_SERVICES } = this.constantsService.configuration;
    return buildAddress(DATA_POWER_KELO_SERVICES, ['v4', 'members', niss, ...resource]);
  }
}

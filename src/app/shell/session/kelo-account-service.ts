import { HttpClient, type HttpContext } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ConstantsService } from '@core/config/constants-service';
import { ACCEPT_JSON, JSON_HEADERS, JSON_REQUEST } from '@core/gateway/json-headers';
import { SILENTLY } from '@core/gateway/silence';
import type { Dto } from '@core/model/readers';
import { buildAddress } from '@core/gateway/build-address';

/** The placeholder in URLs for the signed-in member while the app does not know their national number. */
export const UNKNOWN_NISS = '00000000000';

/** The one address with nine zeros. */
const REFRESH_NISS = '000000000';

/** Either may be missing: a sign-in by password brings no refresh token. */
export interface TokenAnswer {
  token?: string;
  refreshToken?: string;
}

/** The gateway spells the name of the date field in two ways. */
export interface AgreementAnswer {
  token?: string;
  agreementdate?: string;
  agreementDate?: string;
}

export interface OnboardingAnswer {
  onboardingDate?: string | null;
}

/** The gateway's account and token services, one operation each; their answers are handed on as they come. */
@Injectable({ providedIn: 'root' })
export class KeloAccountService {
  private readonly http = inject(HttpClient);
  private readonly constantsService = inject(ConstantsService);

  token(niss: string, password: string, deviceId: string): Observable<TokenAnswer> {
    const body = { userId: niss, pwd: password, deviceId, internalUser: '/' };
    return this.http.post<TokenAnswer>(this.v3VeloraWalApiURL('keloaccounts', niss, 'token'), body, JSON_REQUEST);
  }

  /** For the fund's own terminals, which have identified the member themselves. */
  tokenBasedOnNiss(niss: string): Observable<TokenAnswer> {
    const body = { keloAccount: { userId: niss } };
    return this.http.post<TokenAnswer>(this.v2ApiURL('keloaccounts', niss, 'terminaltoken'), body, JSON_REQUEST);
  }

  itsMeToken(code: string, deviceId: string): Observable<TokenAnswer> {
    const body = { itsmeAccount: { code, deviceId, source: 'Mobile' } };
    const address = this.v3VeloraWalApiURL('itsmeaccounts', UNKNOWN_NISS, 'token');
    return this.http.post<TokenAnswer>(address, body, JSON_REQUEST);
  }

  refreshToken(refreshToken: string, deviceId: string, context?: HttpContext): Observable<TokenAnswer> {
    const address = this.v2ApiURL('keloaccounts', REFRESH_NISS, 'token');
    return this.http.put<TokenAnswer>(address, { refreshToken, deviceId }, { ...JSON_REQUEST, context });
  }

  getUserInformation(id: string, context?: HttpContext): Observable<Dto> {
    return this.http.get<Dto>(this.v2ApiURL('keloaccounts', id), { ...JSON_REQUEST, context });
  }

  putAgreementDate(niss: string): Observable<AgreementAnswer> {
    return this.http.post<AgreementAnswer>(this.v4KeloServicesApiURL('agreement-date', niss), {}, JSON_REQUEST);
  }

  /** `authorization` is the access token alone. The member is signing off, so a failure of this request is not shown. */
  deleteDeviceData(niss: string, authorization: string, deviceId: string, deviceName: string): Observable<unknown> {
    return this.http.delete(this.v2ApiURL('keloaccounts', niss, 'token'), {
      headers: { ...JSON_HEADERS, Authorization: authorization },
      body: { logoutRequest: { deviceId, deviceName } },
      context: SILENTLY,
    });
  }

  getOnboarding(niss: string): Observable<OnboardingAnswer> {
    const address = this.v4KeloServicesApiURL('account', niss, 'onboarding');
    return this.http.get<OnboardingAnswer>(address, { headers: ACCEPT_JSON });
  }

  patchOnboarding(niss: string, body: OnboardingAnswer): Observable<unknown> {
    return this.http.patch(this.v4KeloServicesApiURL('account', niss, 'onboarding'), body, { headers: ACCEPT_JSON });
  }

  private v2ApiURL(...segments: string[]): string {
    return buildAddress(this.constantsService.configuration.DATA_POWER_URL, ['v2', ...segments]);
  }

  private v3VeloraWalApiURL(...segments: string[]): string {
    return buildAddress(this.constantsService.configuration.DATA_POWER_URL_WAL, ['v3', ...segments]);
  }

  private v4KeloServicesApiURL(...segments: string[]): string {
    return buildAddress(this.constantsService.configuration.DATA_POWER_KELO_SERVICES, ['v4', ...segments]);
  }
}

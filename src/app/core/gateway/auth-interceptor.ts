import type { HttpEvent, HttpHandler, HttpInterceptor, HttpRequest } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { type Observable, catchError, defer, switchMap, throwError, using } from 'rxjs';
import { ConstantsService } from '../config/constants-service';
import { ACCESS_PERSISTANT_MEMORY_SHARED_SERVICE } from '../store/access-persistant-memory-shared-service';
import { MemberState } from '../store/member-state';
import { type GatewayError, NOT_AN_AUTHORIZED_ACTION, UNKNOWN_GATEWAY_ERROR } from './gateway-error';
import { isUnderBase } from './is-under-base';
import { IS_SILENT } from './silence';

/**
 * Requests that fetch or revoke a token. They get the client identifier only, and set their own Authorization header if
 * they need one.
 */
const TOKEN_REQUEST = /\/(token|registryLetter|terminaltoken|fasaccounts)/;

/**
 * Adds the gateway's credentials.
 *
 * | request                | client identifier | member's token | failures |
 * | elsewhere              | no                | no             | pass     |
 * | gateway, about a token | yes               | no             | pass     |
 * | gateway, any other     | yes               | yes            | wrapped  |
 */
@Injectable()
export class AuthInterceptor implements HttpInterceptor {
  private readonly accessPersistantMemorySharedService = inject(ACCESS_PERSISTANT_MEMORY_SHARED_SERVICE);
  private readonly constantsService = inject(ConstantsService);
  private readonly memberState = inject(MemberState);

  intercept(request: HttpRequest<unknown>, next: HttpHandler): Observable<HttpEvent<unknown>> {
    if (!this.isGatewayRequest(request)) {
      return next.handle(request);
    }
    const { DATA_POWER_CLIENT_ID, DATA_POWER_SECRET } = this.constantsService.configuration;
    const headers = request.headers.append('x-ibm-client-id', DATA_POWER_CLIENT_ID);
    if (TOKEN_REQUEST.test(request.url)) {
      return next.handle(request.clone({ headers }));
    }
    const answer = this.accessToken().pipe(
      switchMap(accessToken => {
        const authorized = headers.append('Authorization', `Bearer ${accessToken}`);
        return next.handle(
          request.clone({
            headers: DATA_POWER_SECRET ? authorized.append('x-ibm-client-secret', DATA_POWER_SECRET) : authorized,
          }),
        );
      }),
      catchError(failure => throwError((): GatewayError => ({ ...UNKNOWN_GATEWAY_ERROR, moreInformation: failure }))),
    );
    // The gateway refuses requests that are in flight at sign-off. A member who has just left must not see "session
    // expired".
    return using(
      () => this.memberState.sessionEnd.subscribe(() => request.context.set(IS_SILENT, true)),
      () => answer,
    );
  }

  /** `DATA_POWER_KELO_SERVICES` is not listed, because its URL starts with the second base URL. */
  private isGatewayRequest(request: HttpRequest<unknown>): boolean {
    const { DATA_POWER_URL, DATA_POWER_URL_WAL, DATA_POWER_URL_WAL_SIT, DATA_POWER_FILE_POST_URL } =
      this.constantsService.configuration;
    return [DATA_POWER_URL, DATA_POWER_URL_WAL, DATA_POWER_URL_WAL_SIT, DATA_POWER_FILE_POST_URL].some(base =>
      isUnderBase(request.url, base),
    );
  }

  private accessToken(): Observable<string> {
    return defer(() => this.accessPersistantMemorySharedService.getTokensInMemory()).pipe(
      switchMap(tokens =>
        tokens?.accessToken?.trim() ? [tokens.accessToken] : throwError(() => new Error(NOT_AN_AUTHORIZED_ACTION)),
      ),
    );
  }
}

import { HttpClient, type HttpContext } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { type Observable, catchError, defer, map, of, shareReplay, switchMap, takeUntil, tap, throwError } from 'rxjs';
import { ConstantsService } from '@core/config/constants-service';
import { CachingService } from '@core/gateway/caching-service';
import { Logger } from '@core/logging/logger';
import { toJson } from '@core/logging/to-json';
import { MemberMapper } from '@core/model/member/member-mapper';
import type { UserInformationConnection } from '@core/model/member/user-information-connection';
import { dateOrAbsent } from '@core/model/readers';
import { buildAddress } from '@core/gateway/build-address';
import { belgianNow } from '@core/rules/belgian-time';
import {
  ACCESS_PERSISTANT_MEMORY_SHARED_SERVICE,
  type TokenPair,
} from '@core/store/access-persistant-memory-shared-service';
import type { CurrentUser } from '@core/store/current-user';
import { CurrentUserService } from '@core/store/current-user-service';
import { MemberState } from '@core/store/member-state';
import { LockState } from '@core/store/lock-state';
import { DataLayerService } from './data-layer-service';
import { submitFederalForm } from './federal-form';
import { KeloAccountService, type TokenAnswer, UNKNOWN_NISS } from './kelo-account-service';
import { MembersService } from './members-service';

export interface LoginCredentials {
  /** With or without separators. */
  niss: string;
  password: string;
  deviceId: string;
}

/**
 * The ways to a signed-in member. Each turns something that the member holds into tokens, stores them, and then reads
 * who it is:
 *
 * | from                           | operation                               | refresh token |
 * | national number and password   | `logUserWithCredentials`                | none          |
 * | a national number alone        | `logUserWithoutCredentials`             | none          |
 * | an access token                | `logUserWithToken`                      | none          |
 * | the code that itsme hands back | `logUserWithItsMeAndGetUserInformation` | new           |
 * | a stored refresh token         | `refreshTokenAndGetUserInformation`     | new           |
 * | the federal service's tokens   | `logUserWithTokenOnMobile`              | that one      |
 *
 * A sign-in that a sign-off overtakes ends without a value and stores nothing.
 */
@Injectable({ providedIn: 'root' })
export class LoginService {
  private readonly http = inject(HttpClient);
  private readonly cachingService = inject(CachingService);
  private readonly constantsService = inject(ConstantsService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly dataLayerService = inject(DataLayerService);
  private readonly keloAccountService = inject(KeloAccountService);
  private readonly lockState = inject(LockState);
  private readonly membersService = inject(MembersService);
  private readonly memberState = inject(MemberState);
  private readonly accessPersistantMemoryService = inject(ACCESS_PERSISTANT_MEMORY_SHARED_SERVICE);

  private runningRefresh?: Observable<TokenPair>;

  prepareNiss(text: string): string {
    return text.replace(/\D/g, '');
  }

  prepareLoginData(credentials: LoginCredentials): LoginCredentials {
    return { ...credentials, niss: this.prepareNiss(credentials.niss) };
  }

  logUserWithCredentials(credentials: LoginCredentials): Observable<boolean> {
    const { niss, password, deviceId } = this.prepareLoginData(credentials);
    const failure = noTokenIn('logUserWithCredentials() - token()');
    const tokens = this.keloAccountService.token(niss, password, deviceId).pipe(map(accessTokenOr(failure)));
    // The account is read under the number as it was given.
    return this.signIn(tokens, credentials.niss).pipe(map(() => true));
  }

  logUserWithoutCredentials(niss: string): Observable<boolean> {
    const digits = this.prepareNiss(niss);
    const failure = noTokenIn('logUserWithoutCredentials() - tokenBasedOnNiss()');
    const tokens = this.keloAccountService.tokenBasedOnNiss(digits).pipe(map(accessTokenOr(failure)));
    return this.signIn(tokens, digits).pipe(map(() => true));
  }

  logUserWithItsMeAndGetUserInformation(code: string, deviceId: string): Observable<CurrentUser> {
    const failure = noTokenIn('logUserWithItsMeAndGetUserInformation() - itsMeToken()');
    return this.signIn(this.keloAccountService.itsMeToken(code, deviceId).pipe(map(bothTokensOr(failure))));
  }

  logUserWithToken(accessToken: string): Observable<CurrentUser> {
    return accessToken
      ? this.signIn(of({ accessToken, refreshToken: '' }))
      : throwError(() => new Error('LoginService - logUserWithToken() - accessToken vide'));
  }

  logUserWithTokenOnMobile(accessToken: string, refreshToken: string): Observable<CurrentUser> {
    return accessToken && refreshToken
      ? this.signIn(of({ accessToken, refreshToken }))
      : throwError(() => new Error('LoginService - logUserWithTokenOnMobile() - accessToken ou refreshToken vide'));
  }

  refreshTokenAndGetUserInformation(refreshToken: string, deviceId: string): Observable<CurrentUser> {
    return this.refreshToken(refreshToken, deviceId).pipe(
      switchMap(tokens => this.retrieveUserInformation(UNKNOWN_NISS, tokens.accessToken, tokens.refreshToken)),
      takeUntil(this.memberState.sessionEnd),
    );
  }

  /**
   * One refresh at a time, since the gateway takes each refresh token once. A second caller gets the running one's
   * tokens, and sends its own refresh only if that one fails.
   */
  refreshToken(refreshToken: string, deviceId: string, context?: HttpContext): Observable<TokenPair> {
    return defer(() => {
      if (this.runningRefresh) {
        return this.runningRefresh.pipe(catchError(() => this.refreshToken(refreshToken, deviceId, context)));
      }
      const end = () => (this.runningRefresh = undefined);
      this.runningRefresh = this.sendRefresh(refreshToken, deviceId, context).pipe(
        takeUntil(this.memberState.sessionEnd),
        tap({ error: end, complete: end }),
        // The request continues if its caller unsubscribes, because the gateway has already invalidated the old token.
        shareReplay(1),
      );
      return this.runningRefresh;
    });
  }

  /** Reads whose tokens these are, and makes that member the current user. */
  retrieveUserInformation(
    id = UNKNOWN_NISS,
    accessToken?: string | null,
    refreshToken?: string | null,
  ): Observable<CurrentUser> {
    return this.getUserInformationConnection(id).pipe(
      catchError(failure => throwError(() => toJson(failure))),
      switchMap(account => {
        if (!account?.niss) {
          throw new Error(
            'LoginService - retrieveUserInformation() - getUserInformation() - Error no user information',
          );
        }
        return this.membersService.getAllMemberInformation(account.niss).pipe(
          map((member): CurrentUser => ({
            ...member,
            userId: account.niss!,
            lastLoginDate: dateOrAbsent(account.lastLoginDate),
            agreementDate: dateOrAbsent(account.agreementDate),
            keloUserType: account.keloUserType,
            loginLevel: account.loginLevel,
            accessToken: { data: accessToken ?? '' },
            refreshToken: { data: refreshToken ?? '' },
            accessTokenDate: belgianNow(),
          })),
        );
      }),
      tap(user => this.currentUserService.setUser(user)),
      takeUntil(this.memberState.sessionEnd),
    );
  }

  getUserInformationConnection(id: string, context?: HttpContext): Observable<UserInformationConnection | undefined> {
    return this.keloAccountService
      .getUserInformation(id, context)
      .pipe(map(MemberMapper.getUserInformationResponseDtoToUserInformationConnection));
  }

  /** `authorization` is the access token alone. A refusal gives false: the sign-off goes on. */
  removeDeviceData(niss: string, authorization: string, deviceId: string, deviceName: string): Observable<boolean> {
    return this.keloAccountService.deleteDeviceData(niss, authorization, deviceId, deviceName).pipe(
      map(() => true),
      catchError(failure => {
        Logger.failure('LoginService - removeDeviceData() - err', failure);
        return of(false);
      }),
    );
  }

  /** Leaves the app for the federal authentication service. */
  getSamlAction(redirectTo: string, authLevel: string): Observable<null> {
    const headers = { Accept: 'application/json', 'X-Redirect-To': redirectTo, 'X-Auth-Level': authLevel };
    return this.http.get(this.apiURL('token'), { headers, responseType: 'text' }).pipe(
      map(page => {
        submitFederalForm(page);
        return null;
      }),
      catchError(failure => {
        const text = 'LoginService - getSamlAction() - Error getting SAML from data-power';
        return throwError(() => new Error(text + toJson(failure)));
      }),
    );
  }

  /** An address of the gateway's bridge to the federal authentication service. */
  apiURL(resource: string): string {
    return buildAddress(this.constantsService.configuration.DATA_POWER_URL, ['v1', 'fasaccounts', resource]);
  }

  private signIn(tokens: Observable<TokenPair>, niss = UNKNOWN_NISS): Observable<CurrentUser> {
    return defer(() => this.dataLayerService.whenReset()).pipe(
      // The URL of the family names nobody, so an answer for an earlier member would count for this one.
      tap(() => this.cachingService.clearAllCachedUrls()),
      switchMap(() =>
        tokens.pipe(
          switchMap(pair => this.save(pair)),
          // Not later: reading the member fails until the terms are accepted, and their page is behind the lock.
          tap(() => this.lockState.unlock()),
          switchMap(({ accessToken, refreshToken }) => this.retrieveUserInformation(niss, accessToken, refreshToken)),
          takeUntil(this.memberState.sessionEnd),
        ),
      ),
    );
  }

  private sendRefresh(refreshToken: string, deviceId: string, context?: HttpContext): Observable<TokenPair> {
    return this.keloAccountService.refreshToken(refreshToken, deviceId, context).pipe(
      map(bothTokensOr(`${noTokenIn('refreshToken()')} - token()`)),
      switchMap(pair => this.save(pair)),
      tap(() => {
        const user = this.currentUserService.getUser();
        this.currentUserService.setUser(user && Object.assign(user, { accessTokenDate: belgianNow() }));
      }),
    );
  }

  /** The requests that follow find the access token in the store. */
  private save(tokens: TokenPair): Observable<TokenPair> {
    return this.accessPersistantMemoryService.saveTokensInMemory(tokens).pipe(map(() => tokens));
  }
}

function noTokenIn(operation: string): string {
  return `LoginService - ${operation} - Error no token or/and no refreshToken`;
}

function accessTokenOr(failure: string): (answer: TokenAnswer | null) => TokenPair {
  return answer => {
    if (!answer?.token) {
      throw failure;
    }
    return { accessToken: answer.token, refreshToken: null };
  };
}

function bothTokensOr(failure: string): (answer: TokenAnswer | null) => TokenPair {
  return answer => {
    if (!answer?.token || !answer.refreshToken) {
      throw failure;
    }
    return { accessToken: answer.token, refreshToken: answer.refreshToken };
  };
}

import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/standalone';
import {
  type Observable,
  catchError,
  defer,
  exhaustMap,
  filter,
  interval,
  lastValueFrom,
  map,
  of,
  switchMap,
} from 'rxjs';
import { PhoneService } from '@core/device/phone-service';
import { SILENTLY } from '@core/gateway/silence';
import { Logger } from '@core/logging/logger';
import { belgianNow } from '@core/rules/belgian-time';
import type { TokenPair } from '@core/store/access-persistant-memory-shared-service';
import { CurrentUserService } from '@core/store/current-user-service';
import { StorageService, tokenOrNull } from '@core/store/storage-service';
import { DataLayerService } from './data-layer-service';
import { UNKNOWN_NISS } from './kelo-account-service';
import { LoginService } from './login-service';

/** Keeps the member signed in, and signs them off. No card tells the member when one of its requests fails. */
@Injectable({ providedIn: 'root' })
export class MobileUserService {
  private readonly intervalBeforeCheckingTokens = 60_000;
  private readonly delayBeforeRefreshingToken = 30 * 60_000;

  private readonly currentUserService = inject(CurrentUserService);
  private readonly dataLayerService = inject(DataLayerService);
  private readonly loginService = inject(LoginService);
  private readonly navController = inject(NavController);
  private readonly phoneService = inject(PhoneService);
  private readonly storageService = inject(StorageService);

  /** Signs the member off and opens the sign-in page, whatever fails. A failure is logged under `label`. */
  async signOffAndGoToSignIn(label: string): Promise<void> {
    await this.signOff(label);
    await this.navController.navigateRoot('/its-me-login');
  }

  /** For a caller that decides itself where the member goes next. Never fails. */
  async signOff(label: string): Promise<void> {
    try {
      await lastValueFrom(this.logOffUserAndRemoveDeviceData(), { defaultValue: null });
    } catch (failure) {
      Logger.failure(label, failure);
    }
  }

  /** Resets the store, memory, caches, push and theme, so that the app knows no member. Never fails. */
  resetSettings(): Observable<null> {
    return defer(() => {
      Logger.log("MobileUserService - resetSettings() - on reset l'ensemble des informations stockées");
      return this.dataLayerService.resetAll();
    }).pipe(map(() => null));
  }

  /**
   * Takes the device off the member's account, then resets everything, whatever the gateway says. With nobody to sign
   * off it ends without a value and resets nothing: the sign-in screen that follows does.
   */
  logOffUserAndRemoveDeviceData(): Observable<null> {
    return defer(() => {
      Logger.log(
        "MobileUserService - logOffUserAndRemoveDeviceData() - Si l'utilisateur est connecté, on le déco et on supprime son device de la base de données",
      );
      return this.storageService.getTokensInMemory();
    }).pipe(
      switchMap(tokens => {
        const niss = this.currentUserService.getUser()?.userId;
        return niss && tokens?.accessToken
          ? this.removeDeviceFromDatapower(niss, tokens.accessToken)
          : this.removeDeviceOfStoredSession();
      }),
      catchError(failure => {
        Logger.failure('MobileUserService - logOffUserAndRemoveDeviceData() - err', failure);
        return of(false);
      }),
      switchMap(() => this.resetSettings()),
    );
  }

  removeDeviceFromDatapower(niss: string, accessToken: string): Observable<boolean> {
    return this.phoneService
      .getDeviceDataNameAndUUID()
      .pipe(switchMap(({ guid, name }) => this.loginService.removeDeviceData(niss, accessToken, guid, name)));
  }

  /** Null after a failure, nothing when no refresh token is stored. */
  refreshUserToken(): Observable<TokenPair | null> {
    return this.refreshStoredToken().pipe(
      catchError(failure => {
        Logger.failure('MobileUserService - refreshUserToken() - err', failure);
        return of(null);
      }),
    );
  }

  /** Runs for as long as the app does. A failed refresh is tried again at the next tick. */
  refreshTokenAutomatically(): void {
    interval(this.intervalBeforeCheckingTokens)
      .pipe(
        filter(() => this.isAccessTokenOld()),
        exhaustMap(() => this.refreshUserToken()),
      )
      .subscribe();
  }

  private isAccessTokenOld(): boolean {
    const { agreementDate, accessTokenDate } = this.currentUserService.getUser() ?? {};
    return (
      this.currentUserService.hasAcceptedCGU(agreementDate) &&
      !!accessTokenDate &&
      accessTokenDate.getTime() + this.delayBeforeRefreshingToken < belgianNow().getTime()
    );
  }

  /** After a restart the tokens are known, but not yet whose they are. */
  private removeDeviceOfStoredSession(): Observable<boolean> {
    return this.refreshStoredToken().pipe(
      switchMap(({ accessToken }) =>
        this.loginService
          .getUserInformationConnection(UNKNOWN_NISS, SILENTLY)
          .pipe(
            switchMap(account =>
              account?.niss && accessToken ? this.removeDeviceFromDatapower(account.niss, accessToken) : of(false),
            ),
          ),
      ),
    );
  }

  private refreshStoredToken(): Observable<TokenPair> {
    return this.storageService.getTokensInMemory().pipe(
      map(tokens => tokenOrNull(tokens?.refreshToken)),
      filter(refreshToken => refreshToken !== null),
      switchMap(refreshToken =>
        defer(() => this.phoneService.getDeviceUUID()).pipe(
          filter(deviceId => !!deviceId),
          switchMap(deviceId => this.loginService.refreshToken(refreshToken, deviceId, SILENTLY)),
        ),
      ),
    );
  }
}

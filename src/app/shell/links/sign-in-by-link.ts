import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { AlertController, NavController } from '@ionic/angular/standalone';
import { TranslateService } from '@ngx-translate/core';
import { defer, firstValueFrom, lastValueFrom, switchMap, tap } from 'rxjs';
import { ConstantsService } from '@core/config/constants-service';
import { environment } from '@core/config/environment';
import { MobileDataService } from '@core/device/mobile-data-service';
import { NativeBrowser } from '@core/device/native-browser';
import { PhoneService } from '@core/device/phone-service';
import { DphttpInterceptorMockService } from '@core/gateway/dphttp-interceptor-mock-service';
import { firstGatewayDetail } from '@core/gateway/gateway-error';
import { Logger } from '@core/logging/logger';
import { StorageKey } from '@core/model/app/storage-key';
import { LoginLevel } from '@core/model/sign-in/login-level';
import { JsonDateParser } from '@core/rules/json-date-parser';
import { MemberState } from '@core/store/member-state';
import { StorageService } from '@core/store/storage-service';
import { OPENS_WHILE_LOCKED } from '@core/store/lock-state';
import { ExpectedReturn } from '../session/expected-return';
import { ItsmeLoginBusinessService } from '../session/itsme-login-business-service';
import { LoginService } from '../session/login-service';
import { MobileUserService } from '../session/mobile-user-service';
import { ErrorCardsService } from '../modal-pages/error-cards-service';
import { GatewayMessages } from '../modal-pages/gateway-messages';
import { ItsmeService } from './itsme-service';
import { splitDeepLink } from './split-deep-link';

const TEST_LOGIN_FAILURE =
  'NotificationService - openQRDeeplink() - Erreur lors de la connexion en mode test via deeplink : ';

/** These pages show nothing of a member, and a sign-in may run behind them. */
const NEUTRAL_PATHS = ['/', '/splash', '/its-me-login'];

/** What a test login carries. */
interface QrLoginPayload {
  niss: string;
  password: string;
  demo?: boolean;
}

/**
 * The sign-ins that end, or begin, with a link.
 *
 * | link                             | signed in, the member goes to          | refused          |
 * | back from itsme                  | the creation of a PIN                  | to itsme sign-in |
 * | back from the federal service    | home                                   | to itsme sign-in |
 * | test login, often from a QR code | the creation of a PIN; a browser: home | to itsme sign-in |
 *
 * A return counts only if this app has sent the member there. Codes, tokens and passwords stand in these links, so no
 * log line names one. The lines carry the name of `NotificationService`, through which every link arrives.
 */
@Injectable({ providedIn: 'root' })
export class SignInByLink {
  private readonly alertController = inject(AlertController);
  private readonly constantsService = inject(ConstantsService);
  private readonly dpHttpInterceptorMockService = inject(DphttpInterceptorMockService);
  private readonly errorCardsService = inject(ErrorCardsService);
  private readonly expectedReturn = inject(ExpectedReturn);
  private readonly gatewayMessages = inject(GatewayMessages);
  private readonly itsmeLoginBusinessService = inject(ItsmeLoginBusinessService);
  private readonly itsmeService = inject(ItsmeService);
  private readonly loginService = inject(LoginService);
  private readonly memberState = inject(MemberState);
  private readonly mobileDataService = inject(MobileDataService);
  private readonly mobileUserService = inject(MobileUserService);
  private readonly nativeBrowser = inject(NativeBrowser);
  private readonly navController = inject(NavController);
  private readonly phoneService = inject(PhoneService);
  private readonly router = inject(Router);
  private readonly storageService = inject(StorageService);
  private readonly translateService = inject(TranslateService);

  private current?: Promise<boolean>;

  /** The sign-in under way, if there is one. It gives whether the member has been led to another page. */
  get running(): Promise<boolean> | undefined {
    return this.current;
  }

  openItsMeDeeplink(link: string): Promise<boolean> {
    return this.follow(this.signInWithItsme(link));
  }

  openFASDeeplink(link: string): Promise<boolean> {
    return this.follow(this.signInWithFederalService(link));
  }

  openQRDeeplink(link: string): Promise<boolean> {
    return this.follow(this.signInForTest(link));
  }

  private follow(signIn: Promise<boolean>): Promise<boolean> {
    const current = signIn.finally(() => {
      if (this.current === current) {
        this.current = undefined;
      }
    });
    this.current = current;
    return current;
  }

  private async signInWithItsme(link: string): Promise<boolean> {
    const code = this.itsmeLoginBusinessService.getItsMeCodeFromDeepLink(link);
    if (!code) {
      Logger.error('NotificationService - openItsMeDeeplink() - INVALID_ITSME_TOKEN');
      return false;
    }
    if (!(await this.expectedReturn.isFromItsme(link))) {
      Logger.warning('NotificationService - openItsMeDeeplink() - a return from itsme that nobody waits for');
      return false;
    }
    let session: number | undefined;
    const signIn = defer(() => this.forgetMember()).pipe(
      tap(() => (session = this.memberState.sessionNumber)),
      switchMap(() => this.phoneService.getDeviceUUID()),
      switchMap(deviceId => this.loginService.logUserWithItsMeAndGetUserInformation(code, deviceId)),
    );
    try {
      const user = await this.itsmeService.connect(signIn);
      if (!user) {
        Logger.log('NotificationService - openItsMeDeeplink() - cancelled');
        // The tokens may be stored already. If another sign-in has overtaken this one, the store is no longer ours.
        if (session === this.memberState.sessionNumber) {
          await this.resetSettings();
        }
        return false;
      }
      void this.storageService.setKey(StorageKey.authenticationLevel, LoginLevel.itsme);
      return await this.navController.navigateRoot('/create-pin-code');
    } catch (failure) {
      Logger.failure('NotificationService - openItsMeDeeplink() - openItsMeLink Error : ', failure);
      return this.leaveAfter(failure);
    }
  }

  private async signInWithFederalService(link: string): Promise<boolean> {
    if (!(await this.expectedReturn.isFromFederalService())) {
      Logger.warning(
        'NotificationService - openFASDeeplink() - a return from the federal service that nobody waits for',
      );
      return false;
    }
    // On an iPhone the page of the federal service still lies over the app.
    void this.nativeBrowser.close();
    const query = new URLSearchParams(link.slice(link.indexOf('?')));
    const [accessToken, refreshToken] = [query.get('code'), query.get('refreshtoken')];
    if (!accessToken || !refreshToken) {
      Logger.error('NotificationService - openFASDeeplink() - INVALID_FAS_TOKEN');
      return this.navController.navigateRoot('/its-me-login');
    }
    this.mobileDataService.setGlobalSpinner(true);
    try {
      const signIn = this.loginService.logUserWithTokenOnMobile(accessToken, refreshToken);
      if (!(await firstValueFrom(signIn, { defaultValue: null }))) {
        // A sign-off has overtaken this sign-in. Another reset could erase the sign-in that follows it.
        Logger.error('NotificationService - openFASDeeplink() - Aucune donnée utilisateur retournée');
        return await this.navController.navigateRoot('/its-me-login');
      }
      return await this.navController.navigateRoot('/home');
    } catch (failure) {
      Logger.failure('NotificationService - openFASDeeplink() - err', failure);
      return this.leaveAfter(failure);
    } finally {
      this.mobileDataService.setGlobalSpinner(false);
    }
  }

  /** A member who is still signed in is signed off first. */
  private async signInForTest(link: string): Promise<boolean> {
    Logger.log('NotificationService - openQRDeeplink() - Activation du mode test via deeplink');
    const payload = this.readQrLoginPayload(link);
    if (!payload || (environment.production && !(await this.isTestConfirmed()))) {
      return false;
    }
    const { niss, password, demo } = payload;
    this.mobileDataService.setGlobalSpinner(true);
    try {
      await this.mobileUserService.signOff(TEST_LOGIN_FAILURE);
      // The sign-off resets nothing when it finds no member, so leftover data could reach the next one.
      await this.forgetMember();
      if (demo) {
        this.dpHttpInterceptorMockService.setIsMockActive(true);
      }
      const deviceId = await this.phoneService.getDeviceUUID();
      await firstValueFrom(this.loginService.logUserWithCredentials({ niss, password, deviceId }));
      const isDevice = this.mobileDataService.checkIfWeAreOnARealDevice();
      return await this.navController.navigateRoot(isDevice ? '/create-pin-code' : '/home');
    } catch (failure) {
      Logger.failure(TEST_LOGIN_FAILURE, failure);
      if (!this.isAboutTerms(failure)) {
        await this.resetSettings();
      }
      return false;
    } finally {
      this.mobileDataService.setGlobalSpinner(false);
    }
  }

  /** `JsonDateParser` is used because the error of `JSON.parse` would quote the payload, password included. */
  private readQrLoginPayload(link: string): QrLoginPayload | null {
    const [, payload] = splitDeepLink(link, this.constantsService.configuration);
    try {
      return JsonDateParser.parse<QrLoginPayload>(atob(decodeURIComponent(payload)));
    } catch (failure) {
      Logger.failure(TEST_LOGIN_FAILURE, failure);
      return null;
    }
  }

  /** Ionic keeps a member's pages alive until another page becomes the root, so erasing the data is not enough. */
  private async forgetMember(): Promise<void> {
    if (!NEUTRAL_PATHS.includes(this.router.url.split('?')[0])) {
      await this.navController.navigateRoot('/its-me-login');
    }
    // Last, so that it also waits for the reset that a new sign-in page begins.
    await this.resetSettings();
  }

  /** The sign-in page erases the tokens only when it is created, and it is usually on screen already. */
  private async leaveAfter(failure: unknown): Promise<boolean> {
    if (!this.isAboutTerms(failure)) {
      await this.resetSettings();
      await this.navController.navigateRoot('/its-me-login');
      void this.errorCardsService.showUnannouncedFailure(failure);
    }
    return true;
  }

  /** The root screen itself redirects a member who hasn't accepted the terms yet. Accepting them needs the tokens. */
  private isAboutTerms(failure: unknown): boolean {
    const detail = firstGatewayDetail(failure);
    return !!detail && this.gatewayMessages.isAboutTerms(detail);
  }

  private async resetSettings(): Promise<void> {
    await lastValueFrom(this.mobileUserService.resetSettings());
  }

  private async isTestConfirmed(): Promise<boolean> {
    const translate = (key: string) => this.translateService.instant(key) as string;
    const alert = await this.alertController.create({
      header: translate('TEST-LOGIN.TITLE'),
      message: translate('TEST-LOGIN.TEXT'),
      cssClass: OPENS_WHILE_LOCKED,
      buttons: [
        { text: translate('SHARED.CANCEL'), role: 'cancel' },
        { text: translate('TEST-LOGIN.CONTINUE'), role: 'confirm' },
      ],
    });
    await alert.present();
    return (await alert.onDidDismiss()).role === 'confirm';
  }
}

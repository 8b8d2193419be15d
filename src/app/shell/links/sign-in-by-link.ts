import { Injectable, inject } from '@angular/core';
import { AlertController, NavController } from '@ionic/angular/standalone';
import { TranslateService } from '@ngx-translate/core';
import { defer, firstValueFrom, lastValueFrom, switchMap } from 'rxjs';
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
import { StorageService } from '@core/store/storage-service';
import { OPENS_WHILE_LOCKED } from '@core/store/lock-state';
import { ExpectedReturn } from '../session/expected-return';
import { ItsmeLoginBusinessService } from '../session/itsme-login-business-service';
import { LoginService } from '../session/login-service';
import { MobileUserService } from '../session/mobile-user-service';
import { GatewayMessages } from '../modal-pages/gateway-messages';
import { ItsmeService } from './itsme-service';
import { splitDeepLink } from './split-deep-link';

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
 * | test login, often from a QR code | the creation of a PIN; a browser: home | nowhere          |
 *
 * A return counts only if this app has sent the member there. Codes, tokens and passwords stand in these links, so no
 * log line names one.
 */
@Injectable({ providedIn: 'root' })
export class SignInByLink {
  private readonly alertController = inject(AlertController);
  private readonly constantsService = inject(ConstantsService);
  private readonly dpHttpInterceptorMockService = inject(DphttpInterceptorMockService);
  private readonly expectedReturn = inject(ExpectedReturn);
  private readonly gatewayMessages = inject(GatewayMessages);
  private readonly itsmeLoginBusinessService = inject(ItsmeLoginBusinessService);
  private readonly itsmeService = inject(ItsmeService);
  private readonly loginService = inject(LoginService);
  private readonly mobileDataService = inject(MobileDataService);
  private readonly mobileUserService = inject(MobileUserService);
  private readonly nativeBrowser = inject(NativeBrowser);
  private readonly navController = inject(NavController);
  private readonly phoneService = inject(PhoneService);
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
      Logger.error('SignInByLink - openItsMeDeeplink() - INVALID_ITSME_TOKEN');
      return false;
    }
    if (!(await this.expectedReturn.isFromItsme(link))) {
      Logger.warning('SignInByLink - openItsMeDeeplink() - a return from itsme that nobody waits for');
      return false;
    }
    const signIn = this.mobileUserService.resetSettings().pipe(
      switchMap(() => defer(() => this.phoneService.getDeviceUUID())),
      switchMap(deviceId => this.loginService.logUserWithItsMeAndGetUserInformation(code, deviceId)),
    );
    try {
      const user = await this.itsmeService.connect(signIn);
      if (!user) {
        Logger.log('SignInByLink - openItsMeDeeplink() - cancelled');
        return false;
      }
      void this.storageService.setKey(StorageKey.authenticationLevel, LoginLevel.itsme);
      return await this.navController.navigateRoot('/create-pin-code');
    } catch (failure) {
      Logger.failure('SignInByLink - openItsMeDeeplink() - openItsMeLink Error : ', failure);
      return this.leaveAfter(failure);
    }
  }

  private async signInWithFederalService(link: string): Promise<boolean> {
    if (!(await this.expectedReturn.isFromFederalService())) {
      Logger.warning('SignInByLink - openFASDeeplink() - a return from the federal service that nobody waits for');
      return false;
    }
    // On an iPhone the page of the federal service still lies over the app.
    void this.nativeBrowser.close();
    const query = new URLSearchParams(link.slice(link.indexOf('?')));
    const [accessToken, refreshToken] = [query.get('code'), query.get('refreshtoken')];
    if (!accessToken || !refreshToken) {
      Logger.error('SignInByLink - openFASDeeplink() - INVALID_FAS_TOKEN');
      return this.navController.navigateRoot('/its-me-login');
    }
    this.mobileDataService.setGlobalSpinner(true);
    try {
      await firstValueFrom(this.loginService.logUserWithTokenOnMobile(accessToken, refreshToken));
      return await this.navController.navigateForward('/home');
    } catch (failure) {
      Logger.failure('SignInByLink - openFASDeeplink() - err', failure);
      return this.leaveAfter(failure);
    } finally {
      this.mobileDataService.setGlobalSpinner(false);
    }
  }

  /** A member who is still signed in is signed off first. */
  private async signInForTest(link: string): Promise<boolean> {
    Logger.log('SignInByLink - openQRDeeplink() - Activation du mode test via deeplink');
    try {
      const { niss, password, demo } = this.readQrLoginPayload(link);
      if (environment.production && !(await this.isTestConfirmed())) {
        return false;
      }
      this.mobileDataService.setGlobalSpinner(true);
      await lastValueFrom(this.mobileUserService.logOffUserAndRemoveDeviceData(), { defaultValue: null });
      // The sign-off resets nothing when it finds no member, so leftover data could reach the next one.
      await lastValueFrom(this.mobileUserService.resetSettings());
      if (demo) {
        this.dpHttpInterceptorMockService.setIsMockActive(true);
      }
      const deviceId = await this.phoneService.getDeviceUUID();
      await firstValueFrom(this.loginService.logUserWithCredentials({ niss, password, deviceId }));
      return await (this.mobileDataService.checkIfWeAreOnARealDevice()
        ? this.navController.navigateForward('/create-pin-code')
        : this.navController.navigateRoot('/home'));
    } catch (failure) {
      Logger.failure(
        'SignInByLink - openQRDeeplink() - Erreur lors de la connexion en mode test via deeplink : ',
        failure,
      );
      return false;
    } finally {
      this.mobileDataService.setGlobalSpinner(false);
    }
  }

  /** `JsonDateParser` is used because the error of `JSON.parse` would quote the payload, password included. */
  private readQrLoginPayload(link: string): QrLoginPayload {
    const [, payload] = splitDeepLink(link, this.constantsService.configuration);
    return JsonDateParser.parse<QrLoginPayload>(atob(decodeURIComponent(payload)))!;
  }

  /** The root screen itself redirects a member who hasn't accepted the terms yet. */
  private async leaveAfter(failure: unknown): Promise<boolean> {
    const detail = firstGatewayDetail(failure);
    if (!detail || !this.gatewayMessages.isAboutTerms(detail)) {
      await this.navController.navigateRoot('/its-me-login');
    }
    return true;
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

import { Component, inject, linkedSignal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslateService } from '@ngx-translate/core';
import { EMPTY, catchError, filter, firstValueFrom, lastValueFrom, switchMap } from 'rxjs';
import { MobileDataService } from '@core/device/mobile-data-service';
import { BiometryErrorType } from '@core/device/native-biometrics';
import { firstGatewayDetail, isOutage } from '@core/gateway/gateway-error';
import { Logger } from '@core/logging/logger';
import { StorageKey } from '@core/model/app/storage-key';
import type { CurrentUser } from '@core/store/current-user';
import { LockState } from '@core/store/lock-state';
import { StorageService } from '@core/store/storage-service';
import { ButtonComponent } from '@ui/components/button-component';
import { BubblesComponent } from '@ui/components/code-pin/bubbles-component';
import { CodePinComponent } from '@ui/components/code-pin/code-pin-component';
import { LogoComponent } from '@ui/components/logo-component';
import { PageComponent } from '@ui/components/page-component';
import { DialogService } from '../modal-pages/dialog-service';
import { LateWrites } from '../page/late-writes';
import { LoginService } from '../session/login-service';
import { MobileUserService } from '../session/mobile-user-service';
import { ErrorCardsService } from '../modal-pages/error-cards-service';
import { GatewayMessages } from '../modal-pages/gateway-messages';
import { BasePage } from '../page/base-page';
import { startBreakTimer } from './break-timer';
import { PinPad } from './pin-pad';

const MAX_WRONG_PIN_CODES = 5;
const PIN_CODE_LIFETIME_MS = 30 * 24 * 60 * 60 * 1000;

/** The phone has locked its sensor after too many attempts, or knows no finger or face any more. */
const SIGNS_OFF: (string | undefined)[] = [
  BiometryErrorType.biometryLockout,
  BiometryErrorType.biometryNotEnrolled,
  BiometryErrorType.passcodeNotSet,
];

/**
 * The member proves who they are, and their sign-in is renewed.
 *
 * | what happens                              | what follows                                             |
 * | the right PIN, or finger or face known    | the tokens and the member are loaded again, then home    |
 * | a wrong PIN                               | an alert; after the fifth in a row, signed off           |
 * | finger or face not known, or broken off   | the PIN and another try remain                           |
 * | the phone refuses its sensor to the app   | the PIN remains, the key for the sensor goes             |
 * | the sensor is locked, or knows nobody now | signed off                                               |
 * | the sign-in is refused                    | the sign-in page, everything stored forgotten            |
 * | no answer, or a gateway in trouble        | they stay here, and nothing stored is lost               |
 * | 30 days since the last unlocking          | signed off, once they have read why                      |
 */
@Component({
  selector: 'app-unlock',
  imports: [BubblesComponent, ButtonComponent, CodePinComponent, LogoComponent, PageComponent],
  template: `
    <app-page hasNoHeader isGrey>
      <div class="pin">
        <app-logo />
        <app-bubbles [maxBubbles]="pad.maxBubbles" [pinCode]="pad.pinCode()" />
        <app-code-pin
          [isDisabled]="pad.isDisabled()"
          [isPinCodeEmpty]="!pad.pinCode()"
          [biometricTypeSvg]="biometricType()"
          (buttonPressedEventEmitter)="pad.numberPressed($event)"
          (removeLastNumberEventEmitter)="pad.removeLastNumber()"
          (biometricsButtonClickedEventEmitter)="biometricsButtonClicked()"
        />
        <app-button
          look="C08D"
          text="UNLOCK.DONT-KNOW-MY-PIN"
          elementId="UnlockPage-Button-UnlockWithMyAccount"
          [isDisabled]="pad.isDisabled()"
          (tapped)="showLogOffPopup()"
        />
      </div>
    </app-page>
  `,
  styleUrl: './pin-page.scss',
  host: { class: 'ion-page' },
})
export class UnlockPage extends BasePage {
  private readonly dialogService = inject(DialogService);
  private readonly errorCardsService = inject(ErrorCardsService);
  private readonly gatewayMessages = inject(GatewayMessages);
  private readonly lateWrites = inject(LateWrites);
  private readonly lockState = inject(LockState);
  private readonly loginService = inject(LoginService);
  private readonly mobileDataService = inject(MobileDataService);
  private readonly mobileUserService = inject(MobileUserService);
  private readonly storageService = inject(StorageService);
  private readonly translateService = inject(TranslateService);

  /** Where the phone offers none, or cannot say, the pad has no such key. */
  protected readonly biometricType = linkedSignal(
    toSignal(
      this.phoneService.areBiometricsAvailable().pipe(
        filter(Boolean),
        switchMap(() => this.phoneService.whichBiometricShouldBeShown()),
        catchError(() => EMPTY),
      ),
    ),
  );
  protected readonly pad: PinPad = new PinPad(this, {
    onComplete: code => this.handleCompletePincodeEvent(code),
    secondAlertMessage: 'UnlockPage - displayPopOver() - Error another popover is already opened',
  });

  constructor() {
    super('unlock');
  }

  /** The check cannot run earlier, because the end of the navigation to this page closes every modal. */
  ionViewWillEnter(): void {
    void this.checkIfIPinCodeIsExpired();
  }

  /** The pad is locked meanwhile: codes that are checked side by side would count as one wrong code. */
  private async handleCompletePincodeEvent(code: string): Promise<void> {
    this.pad.isKeyboardLocked.set(true);
    const storedCode = await this.storageService.getKey(StorageKey.pinCode);
    this.pad.pinCode.set('');
    if (code === storedCode) {
      await this.removeKey(StorageKey.numberOfWrongPinCode);
      await this.attemptToLogin();
    } else {
      await this.wrongPinCode();
    }
  }

  protected async biometricsButtonClicked(): Promise<void> {
    if (this.pad.isDisabled()) {
      return;
    }
    this.changeLoadingStatus(true);
    const verification = this.phoneService.verifyIdentity({
      reason: this.translateService.instant('UNLOCK.FOR-BIOMETRIC-AUTHENTICATION'),
      title: this.translateService.instant('UNLOCK.AUTHENTICATE'),
      cancelTitle: this.translateService.instant('SHARED.CANCEL'),
    });
    const failure = await lastValueFrom(verification).then(
      () => null,
      (reason: { code?: string }) => reason,
    );
    if (failure?.code === BiometryErrorType.biometryNotAvailable) {
      this.biometricType.set(undefined);
    }
    // A link may have led elsewhere while the phone was asking.
    if (this.isOnScreen && !failure) {
      await this.attemptToLogin();
    } else if (this.isOnScreen && SIGNS_OFF.includes(failure?.code)) {
      await this.logOffAndRedirectToItsMeLoginPage();
    } else {
      this.changeLoadingStatus(false);
    }
  }

  protected showLogOffPopup(): Promise<void> {
    return this.pad.displayPopOver({
      subHeader: this.translateService.instant('SETTINGS.POPUP-LOGOFF-TITLE'),
      message: this.translateService.instant('SETTINGS.POPUP-PIN-FORGOTTEN-MESSAGE'),
      cssClass: 'popup',
      buttons: [
        { text: this.translateService.instant('SHARED.CANCEL'), role: 'cancel' },
        {
          text: this.translateService.instant('SHARED.DISCONNECTION'),
          handler: () => void this.logOffAndRedirectToItsMeLoginPage(),
        },
      ],
    });
  }

  private async attemptToLogin(): Promise<void> {
    const isProofStale = startBreakTimer();
    this.changeLoadingStatus(true);
    try {
      const user = await this.renewSignIn();
      if (!user) {
        this.changeLoadingStatus(false);
        return;
      }
      await Promise.all([
        this.storageService.setKey(StorageKey.authenticationLevel, user.loginLevel),
        this.storageService.setKey(StorageKey.timeWhenPinCodeWasSaved, String(Date.now())),
      ]);
    } catch (failure) {
      await this.manageErrorLogin(failure, isProofStale);
      return;
    }
    await this.letIn(isProofStale);
  }

  /** "Réessayer" can keep an attempt waiting for hours, and by then somebody else may hold the phone. */
  private async letIn(isProofStale: () => boolean): Promise<void> {
    await this.lateWrites.untilEnded();
    if (this.isOnScreen && !isProofStale()) {
      this.lockState.unlock();
      await this.pad.leaveFor('/home');
    } else {
      this.changeLoadingStatus(false);
    }
  }

  /** Nothing when a link has meanwhile signed somebody in or off: that sign-in must not be reset. */
  private async renewSignIn(): Promise<CurrentUser | null> {
    const [refreshToken, deviceIdentifier] = await this.getTokenAndDeviceUuid();
    const user = this.loginService.refreshTokenAndGetUserInformation(refreshToken, deviceIdentifier);
    return lastValueFrom(user, { defaultValue: null });
  }

  private async getTokenAndDeviceUuid(): Promise<[refreshToken: string, deviceIdentifier: string]> {
    const [tokens, deviceIdentifier] = await Promise.all([
      firstValueFrom(this.storageService.getTokensInMemory()),
      this.phoneService.getDeviceUUID(),
    ]);
    if (!tokens?.refreshToken || !deviceIdentifier) {
      throw new Error('UUID or TOKENS are undefined');
    }
    return [tokens.refreshToken, deviceIdentifier];
  }

  /** The count survives a restart of the app. */
  private async wrongPinCode(): Promise<void> {
    const storedCount = await this.storageService.getKey(StorageKey.numberOfWrongPinCode);
    const count = parseInt(storedCount ?? '0', 10) + 1;
    // A stored text that is no number counts as the limit. So does a count that cannot be stored: it would never rise.
    if (count < MAX_WRONG_PIN_CODES && (await this.storeWrongCount(count))) {
      await this.displayWrongPinCodePopup();
      this.pad.isKeyboardLocked.set(false);
      return;
    }
    // The sign-off waits for the gateway. The PIN goes first, so that killing the app meanwhile gives no more tries.
    await this.removeKey(StorageKey.pinCode);
    void this.displayTooManyWrongPinCodePopup();
    await this.logOffAndRedirectToItsMeLoginPage();
  }

  private async storeWrongCount(count: number): Promise<boolean> {
    return (await this.storageService.setKey(StorageKey.numberOfWrongPinCode, String(count))) !== null;
  }

  private async manageErrorLogin(failure: unknown, isProofStale: () => boolean): Promise<void> {
    const detail = firstGatewayDetail(failure);
    Logger.log('UnlockPage - manageErrorLogin() - dataPowerErrorMessageInformations', detail);
    if (detail && this.gatewayMessages.isAboutTerms(detail)) {
      return this.letIn(isProofStale); // Home leads on to the terms.
    }
    if (isOutage(failure)) {
      this.changeLoadingStatus(false);
    } else {
      await lastValueFrom(this.mobileUserService.resetSettings());
      await this.pad.leaveFor('/its-me-login');
    }
    await this.errorCardsService.showUnannouncedFailure(failure);
  }

  private async logOffAndRedirectToItsMeLoginPage(caller = 'logOffAndRedirectToItsMeLoginPage'): Promise<void> {
    this.changeLoadingStatus(true);
    await this.mobileUserService.signOffAndGoToSignIn(
      `UnlockPage - ${caller}() - logOffUserAndRemoveDeviceData() - err`,
    );
    this.changeLoadingStatus(false);
  }

  private async checkIfIPinCodeIsExpired(): Promise<void> {
    const savedAt = await this.storageService.getKey(StorageKey.timeWhenPinCodeWasSaved);
    if (!savedAt || !(Number(savedAt) <= Date.now() - PIN_CODE_LIFETIME_MS)) {
      return;
    }
    this.pad.isKeyboardLocked.set(true);
    await this.dialogService.openInfoPictoTextModal(
      {
        navBarDetailsData: { hideBackButtons: true },
        pictogram: './assets/icons/icon_logout.svg',
        iconIsError: true,
        title: 'UNLOCK.EXPIRED-PIN-CODE-TITLE',
        subtitle: 'UNLOCK.EXPIRED-PIN-CODE-SUBTITLE',
        primaryBottomBtnContent: 'SHARED.OK',
      },
      { opensWhileLocked: true },
    );
    await this.logOffAndRedirectToItsMeLoginPage('checkIfIPinCodeIsExpired');
  }

  private displayWrongPinCodePopup(): Promise<void> {
    return this.displayAlert('UNLOCK.WRONG-PIN');
  }

  private displayTooManyWrongPinCodePopup(): Promise<void> {
    return this.displayAlert('UNLOCK.TOO-MANY-WRONG-PIN');
  }

  private displayAlert(text: string): Promise<void> {
    return this.pad.displayPopOver({
      subHeader: this.translateService.instant(text),
      buttons: [this.translateService.instant('SHARED.OK')],
    });
  }

  private changeLoadingStatus(isLoading: boolean): void {
    this.mobileDataService.setGlobalSpinner(isLoading);
    this.pad.isKeyboardLocked.set(isLoading);
  }

  /** What cannot be removed now goes with the next sign-off. */
  private async removeKey(key: StorageKey): Promise<void> {
    await this.storageService.removeKey(key).catch(() => undefined);
  }
}

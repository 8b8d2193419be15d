import { Component, inject, signal, viewChildren } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { IonInput } from '@ionic/angular/standalone';
import { lastValueFrom } from 'rxjs';
import { accessCodeOf } from '@core/config/access-code';
import { environment } from '@core/config/environment';
import { MobileDataService } from '@core/device/mobile-data-service';
import { DphttpInterceptorMockService } from '@core/gateway/dphttp-interceptor-mock-service';
import { belgianNow } from '@core/rules/belgian-time';
import type { Mask } from '@core/rules/mask';
import { MaskedInputDirective } from '@core/rules/masked-input-directive';
import { NissUtils } from '@core/rules/niss-utils';
import { ButtonComponent } from '@ui/components/button-component';
import { LogoComponent } from '@ui/components/logo-component';
import { PageComponent } from '@ui/components/page-component';
import { TextPipe } from '@ui/components/text-pipe';
import { LoginService } from '../session/login-service';
import { MobileUserService } from '../session/mobile-user-service';
import { BasePage } from '../page/base-page';

const SHORTEST_ACCESS_CODE = 13;
const TAPS_FOR_DEMO = 5;
const nissMask: Mask = [...'dd.dd.dd-ddd.dd'].map(position => (position === 'd' ? /\d/ : position));

interface LoginField {
  control: FormControl<string>;
  label: string;
  type: 'tel' | 'password' | 'text';
  autocomplete: 'username' | 'current-password' | 'off';
  length: number;
  mask?: Mask;
  onEnter: () => void;
}

/**
 * Signs a member in by national number and password: the way in from a desktop browser, hidden on a phone. Opening it
 * forgets whoever was signed in. Five taps on the logo offer the demo mode, which hides the members' personal data.
 */
@Component({
  selector: 'app-login',
  imports: [
    ButtonComponent,
    IonInput,
    LogoComponent,
    MaskedInputDirective,
    PageComponent,
    ReactiveFormsModule,
    TextPipe,
  ],
  templateUrl: './password-login-page.html',
  styleUrl: './password-login-page.scss',
  host: { class: 'ion-page' },
})
export class PasswordLoginPage extends BasePage {
  private readonly dphttpInterceptorMockService = inject(DphttpInterceptorMockService);
  private readonly loginService = inject(LoginService);
  private readonly mobileDataService = inject(MobileDataService);

  protected readonly form = new FormGroup({
    inputLoginNiss: field('SHARED.NISS_INVALID', NissUtils.isValidNISS),
    inputLoginPassword: field('SHARED.PASS_BAD_LENGTH', password => password.length <= 20),
    inputLoginSecurityCode: field('SHARED.SECURITY_CODE_BAD_LENGTH', code => code.length >= SHORTEST_ACCESS_CODE),
  });
  /** The fields in screen order, with the hints for the phone's keyboard and for password managers. */
  protected readonly fields: LoginField[] = [
    {
      control: this.form.controls.inputLoginNiss,
      label: 'PASSWORD-LOGIN.NISS',
      type: 'tel',
      autocomplete: 'username',
      length: 15,
      mask: nissMask,
      onEnter: () => this.setFocusOnPasswordInput(),
    },
    {
      control: this.form.controls.inputLoginPassword,
      label: 'PASSWORD-LOGIN.PASSWORD',
      type: 'password',
      autocomplete: 'current-password',
      length: 20,
      onEnter: () => this.setFocusOnSecurityCodeInput(),
    },
    {
      control: this.form.controls.inputLoginSecurityCode,
      label: 'PASSWORD-LOGIN.SECURITY-CODE',
      type: 'text',
      autocomplete: 'off',
      length: 14,
      onEnter: () => this.logUser(),
    },
  ];
  protected readonly serviceIsLoading = signal(false);
  protected readonly showDemoButtonCount = signal(0);
  protected readonly tapsForDemo = TAPS_FOR_DEMO;
  private readonly inputs = viewChildren(IonInput);

  constructor() {
    super('password-login');
    inject(MobileUserService).resetSettings().subscribe();
    this.form.valueChanges.pipe(takeUntilDestroyed()).subscribe(() => this.leaveCompleteNiss());
  }

  /** Whether the sign-in may start. */
  protected checkIfLogUserButtonIsDisabled(): boolean {
    const { inputLoginNiss, inputLoginPassword, inputLoginSecurityCode } = this.form.getRawValue();
    return (
      !this.serviceIsLoading() &&
      NissUtils.isValidNISS(inputLoginNiss) &&
      inputLoginPassword.length > 0 &&
      inputLoginSecurityCode.length >= SHORTEST_ACCESS_CODE
    );
  }

  /** A field's error message disappears as soon as the member returns to the field. */
  protected resetErrorMessage(control: FormControl): void {
    control.markAsUntouched();
    control.updateValueAndValidity({ emitEvent: false });
  }

  protected logUser(): void {
    if (this.checkIfLogUserButtonIsDisabled() && this.checkSecurityCode()) {
      this.submit(() => this.signIn(), {
        label: 'PasswordLoginPage - logUser() - err',
        setLoading: isLoading => this.showLoading(isLoading),
        error: failure => void this.showFailure(failure),
      });
    }
  }

  protected showDemoButton(): void {
    this.showDemoButtonCount.update(count => count + 1);
  }

  protected logUserInDemoMode(): void {
    this.dphttpInterceptorMockService.setIsMockActive(true);
    this.logUser();
  }

  /** Navigates itself: the reset that this page starts may end meanwhile, and `submit` would then call no `next`. */
  private async signIn(): Promise<void> {
    const { inputLoginNiss, inputLoginPassword: password } = this.form.getRawValue();
    const niss = this.loginService.prepareNiss(inputLoginNiss);
    const deviceId = await this.phoneService.getDeviceUUID();
    const signIn = this.loginService.logUserWithCredentials({ niss, password, deviceId });
    if (await lastValueFrom(signIn, { defaultValue: false })) {
      await this.openNextPage();
    }
  }

  private setFocusOnPasswordInput(): void {
    void this.inputs()[1].setFocus();
  }

  private setFocusOnSecurityCodeInput(): void {
    void this.inputs()[2].setFocus();
  }

  private leaveCompleteNiss(): void {
    const { inputLoginNiss, inputLoginPassword, inputLoginSecurityCode } = this.form.getRawValue();
    if (!inputLoginPassword && !inputLoginSecurityCode && NissUtils.isValidNISS(inputLoginNiss)) {
      this.setFocusOnPasswordInput();
    }
  }

  /** Phones like to write "_" or a small letter where the code has "-" and capitals. */
  private checkSecurityCode(): boolean {
    const control = this.form.controls.inputLoginSecurityCode;
    const isRight =
      control.value.replaceAll('_', '-').toLowerCase() ===
      accessCodeOf(belgianNow(), environment.accessCodePrefix).toLowerCase();
    if (!isRight) {
      control.setErrors({ message: 'SHARED.SECURITY_CODE_BAD' });
      control.markAsTouched();
    }
    return isRight;
  }

  private showLoading(isLoading: boolean): void {
    this.serviceIsLoading.set(isLoading);
    this.form[isLoading ? 'disable' : 'enable']({ emitEvent: false });
  }

  /** The next page takes this page's place, also in the browser's history: going back to it would forget the member. */
  private openNextPage(): Promise<unknown> {
    const isDevice = this.mobileDataService.checkIfWeAreOnARealDevice();
    return this.navigateRoot(isDevice ? '/create-pin-code' : '/home', { replaceUrl: true });
  }
}

/** An empty field has no message. */
function field(message: string, isValid: (text: string) => boolean): FormControl<string> {
  return new FormControl('', {
    nonNullable: true,
    validators: ({ value }) => (!value || isValid(value) ? null : { message }),
  });
}

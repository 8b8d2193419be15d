import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { take } from 'rxjs';
import { environment } from '@core/config/environment';
import { NativeBrowser } from '@core/device/native-browser';
import { Logger } from '@core/logging/logger';
import { DELAY, RapidSequenceDetector, SEQUENCE_SIZE } from '@core/rules/rapid-sequence-detector';
import { ButtonComponent } from '@ui/components/button-component';
import { LogoComponent } from '@ui/components/logo-component';
import { PageComponent } from '@ui/components/page-component';
import { TextPipe } from '@ui/components/text-pipe';
import { ExpectedReturn } from '../session/expected-return';
import { LoginService } from '../session/login-service';
import { MobileUserService } from '../session/mobile-user-service';
import { BasePage } from '../page/base-page';
import { ItsmeButtonComponent } from './itsme-button-component';

/**
 * Where everybody who is signed out arrives: opening it forgets whoever was signed in. The member proves who they are in
 * another app, which leads back here through a link. Ten quick taps on the logo open the password screen.
 */
@Component({
  selector: 'app-its-me-login',
  imports: [ButtonComponent, ItsmeButtonComponent, LogoComponent, PageComponent, TextPipe],
  providers: [RapidSequenceDetector, { provide: SEQUENCE_SIZE, useValue: 10 }, { provide: DELAY, useValue: 500 }],
  template: `
    <app-page isGrey hasLeaves hasNoHeader>
      <div class="sign-in">
        <app-logo (click)="rapidSequenceDetector.triggerEvent()" />
        @if (!isProd) {
          <p class="C05AF">{{ 'SHARED.ACC-VERSION' | text }}</p>
        }
      </div>
      <div footer>
        @if (!isProd) {
          <app-button look="C08C" text="ITSME-LOGIN.TO-CONNECT" (tapped)="openFasRedirect()" />
        }
        <app-itsme-button />
      </div>
    </app-page>
  `,
  styles: `
    .sign-in {
      padding-top: 18vh;
      text-align: center;
    }
  `,
  host: { class: 'ion-page' },
})
export class ItsMeLoginPage extends BasePage {
  private readonly expectedReturn = inject(ExpectedReturn);
  private readonly loginService = inject(LoginService);
  private readonly nativeBrowser = inject(NativeBrowser);
  protected readonly rapidSequenceDetector = inject(RapidSequenceDetector);
  protected readonly isProd = environment.production;

  constructor() {
    super('its-me-login');
    inject(MobileUserService).resetSettings().subscribe();
    this.rapidSequenceDetector
      .sequence$()
      .pipe(take(1), takeUntilDestroyed())
      .subscribe(() => void this.navigateRoot('/password-login', { replaceUrl: true }));
  }

  /** The gateway's page leads to the federal authentication service. */
  protected async openFasRedirect(): Promise<void> {
    const address = this.loginService.apiURL('token');
    Logger.info(address);
    try {
      await this.expectedReturn.expectFederalService();
      await this.nativeBrowser.open(address, { presentationStyle: 'popover' });
    } catch (failure) {
      Logger.failure("ItsMeLoginPage - openFasRedirect() - Erreur lors de l'ouverture du browser:", failure);
      await this.showFailure(failure);
    }
  }
}

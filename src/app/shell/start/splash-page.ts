import { type AfterViewInit, Component, inject } from '@angular/core';
import { IonContent, IonSpinner } from '@ionic/angular/standalone';
import { firstValueFrom, switchMap, timer } from 'rxjs';
import { MobileDataService } from '@core/device/mobile-data-service';
import { NativeSplashScreen } from '@core/device/native-splash-screen';
import { Logger } from '@core/logging/logger';
import type { MaintenanceWarning } from '@core/model/warning/maintenance-warning';
import { SignInByLink } from '../links/sign-in-by-link';
import { MobileWarningService } from '../warnings/mobile-warning-service';
import { BasePage } from '../page/base-page';
import { StartRouteService } from '../page/start-route-service';

const SPLASH_MS = 5000;
/**
 * Early enough for a usual answer to arrive during the wait. The root screen's own read has given up by then, after
 * three seconds: an earlier question would share that read, and be no second try on a slow network.
 */
const ASK_ABOUT_MAINTENANCE_MS = 3500;
const HIDE_MS = 400;

/** The first page of every start: five seconds under the phone's own splash screen, then the way to the first screen. */
@Component({
  selector: 'app-splash',
  imports: [IonContent, IonSpinner],
  template: `
    <ion-content class="leaves"><ion-spinner class="global" role="status" aria-label="Chargement" /></ion-content>
  `,
})
export class SplashPage extends BasePage implements AfterViewInit {
  private readonly mobileWarningService = inject(MobileWarningService);
  private readonly mobileDataService = inject(MobileDataService);
  private readonly nativeSplashScreen = inject(NativeSplashScreen);
  private readonly signInByLink = inject(SignInByLink);
  private readonly startRouteService = inject(StartRouteService);

  constructor() {
    super('splash');
  }

  ngAfterViewInit(): void {
    const earlyAnswer = firstValueFrom(
      timer(ASK_ABOUT_MAINTENANCE_MS).pipe(switchMap(() => this.mobileWarningService.findWarningOfApp())),
    );
    // A failure is dealt with at the end of the wait.
    earlyAnswer.catch(() => undefined);
    setTimeout(() => void this.leave(earlyAnswer), SPLASH_MS);
  }

  private async leave(answer: Promise<MaintenanceWarning | undefined>): Promise<void> {
    const signIn = this.signInByLink.running;
    if (signIn) {
      // The sign-in navigates by itself. The member is still here only after a failed test login.
      void signIn.then(hasLedOn => (hasLedOn ? undefined : this.leave(answer)));
    } else if (this.isOnScreen) {
      // The member may be elsewhere by now, on the maintenance page for example.
      await this.redirectToFirstPageToDisplay(answer);
    }
    this.hideSplashScreen();
  }

  private hideSplashScreen(): void {
    setTimeout(() => void this.nativeSplashScreen.hide(), HIDE_MS);
  }

  private async redirectToFirstPageToDisplay(answer: Promise<MaintenanceWarning | undefined>): Promise<void> {
    this.mobileDataService.setGlobalSpinner(true);
    try {
      const warning = await answer;
      this.mobileDataService.setGlobalSpinner(false);

      if (warning) {
        Logger.log('SplashPage - redirectToFirstPageToDisplay - Maintenance générale en cours');
        await this.mobileWarningService.navigateRootToWarningPage(warning);
      } else if (this.mobileDataService.checkIfWeAreOnARealDevice()) {
        Logger.log("SplashPage - redirectToFirstPageToDisplay - il n'y a pas de maintenance général en cours");
        await this.startRouteService.redirectToUnlockOrItsMeLoginPage();
      } else {
        Logger.log('SplashPage - redirectToFirstPageToDisplay - Affichage de la PasswordLoginPage');
        await this.navigateRoot('/password-login', { replaceUrl: true });
      }
    } catch (failure) {
      Logger.failure('SplashPage - redirectToFirstPageToDisplay - catchError => ', failure);
      this.mobileDataService.setGlobalSpinner(false);
      await this.startRouteService.redirectToUnlockOrItsMeLoginPage();
    }
  }
}

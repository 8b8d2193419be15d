import { Injectable, inject, signal } from '@angular/core';
import { AlertController } from '@ionic/angular/standalone';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, type Subscription, finalize, firstValueFrom } from 'rxjs';
import { ConstantsService } from '../../core/config/constants-service';
import { MobileDataService } from '../../core/device/mobile-data-service';
import { NativeLauncher } from '../../core/device/native-launcher';
import { openExternal } from '../../core/device/open-external';
import { PhoneService } from '../../core/device/phone-service';
import { Logger } from '../../core/logging/logger';
import { toJson } from '../../core/logging/to-json';
import { Channel } from '../../core/model/sign-in/channel';
import type { MaintenanceWarning } from '../../core/model/warning/maintenance-warning';
import { ExpectedReturn } from '../session/expected-return';
import { WarningService } from '../warnings/warning-service';

/** How maintenance warnings name the sign-in with itsme, which is no page of the app. */
const PAGE_NAME = 'itsMe';

/** The way to the itsme app. The member comes back by a link: see `SignInByLink`. */
@Injectable({ providedIn: 'root' })
export class ItsmeService {
  private readonly alertController = inject(AlertController);
  private readonly constantsService = inject(ConstantsService);
  private readonly expectedReturn = inject(ExpectedReturn);
  private readonly mobileDataService = inject(MobileDataService);
  private readonly nativeLauncher = inject(NativeLauncher);
  private readonly phoneService = inject(PhoneService);
  private readonly translateService = inject(TranslateService);
  private readonly warningService = inject(WarningService);

  /** True from the return of the member until they are signed in. */
  readonly connectionWithItsMe = signal(false);
  private readonly connectionWithItsMeServices: Subscription[] = [];

  async launchItsMe(): Promise<void> {
    if (!this.mobileDataService.checkIfWeAreOnARealDevice()) {
      Logger.log('ItsmeService - launchItsMe() - NOT A REAL DEVICE');
      return;
    }
    const warning = await this.findWarning();
    if (warning) {
      await this.showWarning(warning);
    } else {
      await this.openItsmeApp();
    }
  }

  /** Without the app, the phone's browser shows the same page. */
  async openItsmeApp(): Promise<void> {
    const state = await this.expectedReturn.expectItsme();
    const address = encodeURI(`${this.constantsService.configuration.ITS_ME}&state=${state}`);
    if (!(await this.nativeLauncher.open(address))) {
      openExternal(address, '_blank');
    }
  }

  /** Follows a sign-in that the member can cancel; it then gives nothing. */
  connect<T>(signIn: Observable<T>): Promise<T | undefined> {
    this.connectionWithItsMe.set(true);
    return new Promise<T | undefined>((resolve, reject) => {
      const end = finalize<T>(() => resolve(undefined));
      this.connectionWithItsMeServices.push(signIn.pipe(end).subscribe({ next: resolve, error: reject }));
    }).finally(() => this.connectionWithItsMe.set(false));
  }

  cancelConnectionWithItsMe(): void {
    this.connectionWithItsMeServices.splice(0).forEach(service => service.unsubscribe());
  }

  /** A question that fails closes nothing. */
  private async findWarning(): Promise<MaintenanceWarning | undefined> {
    try {
      const version = await this.phoneService.getAppVersion();
      const warnings = await firstValueFrom(
        this.warningService.getActiveWarningsPage(version, Channel.MOBILE, PAGE_NAME),
      );
      return warnings.at(-1);
    } catch (failure) {
      Logger.error('ItsmeService - findWarning() - err', toJson(failure));
      return undefined;
    }
  }

  private async showWarning({ customTitle, description }: MaintenanceWarning): Promise<void> {
    const alert = await this.alertController.create({
      header: customTitle || this.translate('SHARED.SERVICE-UNAVAILABLE'),
      message: description || this.translate('SHARED.ITSME-UNAVAILABLE'),
      cssClass: 'popup',
      buttons: [this.translate('SHARED.SHUT')],
    });
    await alert.present();
  }

  private translate(key: string): string {
    return this.translateService.instant(key) as string;
  }
}

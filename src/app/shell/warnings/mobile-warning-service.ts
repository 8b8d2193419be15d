import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/standalone';
import { firstValueFrom } from 'rxjs';
import { MobileDataService } from '@core/device/mobile-data-service';
import { PhoneService } from '@core/device/phone-service';
import { Logger } from '@core/logging/logger';
import { Channel } from '@core/model/sign-in/channel';
import type { MaintenanceWarning } from '@core/model/warning/maintenance-warning';
import { WarningService } from './warning-service';

/** What the warnings mean for this phone, or for this browser. */
@Injectable({ providedIn: 'root' })
export class MobileWarningService {
  private readonly warningService = inject(WarningService);
  private readonly mobileDataService = inject(MobileDataService);
  private readonly navController = inject(NavController);
  private readonly phoneService = inject(PhoneService);

  /** Every screen waits for the maintenances. Asking the phone first would hold their request up until it is drawn. */
  private appVersion?: string;

  /**
   * The maintenance that closes the whole app. In a browser the flag alone opens the back door; a phone must also be
   * listed, which `isAppDisabled` has looked at.
   */
  async findWarningOfApp(): Promise<MaintenanceWarning | undefined> {
    const version = await this.phoneService.getAppVersion();
    const identifier = await this.phoneService.getDeviceUUID();
    const [warning] = await firstValueFrom(this.warningService.isAppDisabled(version, Channel.MOBILE, identifier));
    const isLetIn = warning?.backDoorIsEnabled && !this.mobileDataService.checkIfWeAreOnARealDevice();
    return isLetIn ? undefined : warning;
  }

  /** The maintenances that close this page. If they cannot be read, the page stays open. */
  async findWarningsOfPage(page: string): Promise<MaintenanceWarning[]> {
    try {
      const version = (this.appVersion ??= await this.phoneService.getAppVersion());
      return await firstValueFrom(this.warningService.getActiveWarningsPage(version, Channel.MOBILE, page));
    } catch (failure) {
      Logger.failure('MobileWarningService - findWarningsOfPage() - err', failure);
      return [];
    }
  }

  /** Shows the warning, with no way back. */
  navigateRootToWarningPage(warning: MaintenanceWarning): Promise<boolean> {
    this.warningService.setWarning(warning);
    return this.navController.navigateRoot('/warnings');
  }
}

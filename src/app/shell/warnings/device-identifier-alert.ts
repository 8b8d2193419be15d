import { Injectable, inject } from '@angular/core';
import { AlertController } from '@ionic/angular/standalone';
import { TranslateService } from '@ngx-translate/core';
import { NativeClipboard } from '../../core/device/native-clipboard';
import { PhoneService } from '../../core/device/phone-service';
import { Logger } from '../../core/logging/logger';
import { toJson } from '../../core/logging/to-json';

/** Offers to copy the device identifier: the fund lists it in a warning to let this phone in during a maintenance. */
@Injectable({ providedIn: 'root' })
export class DeviceIdentifierAlert {
  private readonly alertController = inject(AlertController);
  private readonly nativeClipboard = inject(NativeClipboard);
  private readonly phoneService = inject(PhoneService);
  private readonly translateService = inject(TranslateService);

  async open(): Promise<void> {
    const alert = await this.alertController.create({
      message: this.translateService.instant('SHARED.COPY-UUID') as string,
      buttons: [
        { text: this.translateService.instant('SHARED.CANCEL') as string, role: 'cancel' },
        { text: this.translateService.instant('SHARED.CONFIRM') as string, handler: () => void this.copy() },
      ],
    });
    await alert.present();
  }

  private async copy(): Promise<void> {
    try {
      await this.nativeClipboard.write(await this.phoneService.getDeviceUUID());
    } catch (failure) {
      Logger.error('DeviceIdentifierAlert - copy() - err', toJson(failure));
    }
  }
}

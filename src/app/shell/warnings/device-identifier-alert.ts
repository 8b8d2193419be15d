import { Injectable, inject } from '@angular/core';
import { PhoneService } from '@core/device/phone-service';
import { CopyAlert } from '@ui/components/copy-alert';

/** Offers to copy the device identifier: the fund lists it in a warning to let this phone in during a maintenance. */
@Injectable({ providedIn: 'root' })
export class DeviceIdentifierAlert {
  private readonly copyAlert = inject(CopyAlert);
  private readonly phoneService = inject(PhoneService);

  open(): Promise<void> {
    return this.copyAlert.open('SHARED.COPY-UUID', () => this.phoneService.getDeviceUUID());
  }
}

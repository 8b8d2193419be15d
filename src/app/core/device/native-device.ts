import { Injectable } from '@angular/core';
import { Device, type DeviceInfo } from '@capacitor/device';

/** Wraps Capacitor's Device plugin. A browser reports what it knows about itself. */
@Injectable({ providedIn: 'root' })
export class NativeDevice {
  async getIdentifier(): Promise<string> {
    return (await Device.getId()).identifier;
  }

  getInformation(): Promise<DeviceInfo> {
    return Device.getInfo();
  }
}

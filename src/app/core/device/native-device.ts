import { Injectable } from '@angular/core';
import { Device, type DeviceInfo } from '@capacitor/device';

/** The phone's own description; a browser gives what it knows of itself. */
@Injectable({ providedIn: 'root' })
export class NativeDevice {
  async getIdentifier(): Promise<string> {
    return (await Device.getId()).identifier;
  }

  getInformation(): Promise<DeviceInfo> {
    return Device.getInfo();
  }
}

/*
 * Sends the phone's push settings to the gateway and asks it for the list of notification types.
 * Every address is built around the device's guid, and both writes carry the body made by
 * toDeviceRecord. The methods return cold observables: nothing is sent until the caller
 * subscribes, and a second subscription sends the request again.
 */
import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ConstantsService } from '@core/config/constants-service';
import type { MobileDeviceData } from '@core/device/mobile-device-data';
import { JSON_HEADERS } from '@core/gateway/json-headers';
import { SILENTLY } from '@core/gateway/silence';
import { buildAddress } from '@core/gateway/build-address';

/** The app sends these requests in the background, so their failures are not shown to the member. */
const REQUEST = { headers: JSON_HEADERS, context: SILENTLY };

/** The phone and its push choices at the gateway. */
@Injectable({ providedIn: 'root' })
export class MobileDeviceService {
  private readonly http = inject(HttpClient);
  private readonly constantsService = inject(ConstantsService);

  getPushNotificationsList(guid: string): Observable<unknown> {
    return this.http.get(this.address(guid, 'pushnotificationtypes'), REQUEST);
  }

  /** For a phone that the gateway doesn't know yet. */
  addPushNotification(device: MobileDeviceData): Observable<unknown> {
    return this.http.post(this.address(device.guid, 'pushnotification'), toDeviceRecord(device), REQUEST);
  }

  /**
   * Differs from addPushNotification only in using PUT instead of POST, so the caller must know
   * whether the gateway already has this phone.
   */
  updatePushNotification(device: MobileDeviceData): Observable<unknown> {
    return this.http.put(this.address(device.guid, 'pushnotification'), toDeviceRecord(device), REQUEST);
  }

  private address(guid: string, resource: string): string {
    const { DATA_POWER_URL } = this.constantsService.configuration;
    return buildAddress(DATA_POWER_URL, ['v1', 'mobiledevices', guid, resource]);
  }
}

/**
 * Maps the app's field names to those of the gateway's record. A choice without isEnabled is sent
 * as false, so an undecided type counts as switched off.
 */
function toDeviceRecord({ guid, name, firebaseToken, pushNotifications }: MobileDeviceData): object {
  return {
    pushNotification: {
      guid,
      deviceName: name,
      pushToken: firebaseToken,
      pushNotificationTypes: {
        pushNotificationType: pushNotifications.map(({ notificationType, isEnabled }) => ({
          notificationTypeId: notificationType,
          enabled: isEnabled ?? false,
        })),
      },
    },
  };
}

import { Injectable, NgZone, inject } from '@angular/core';
import {
  type ActionPerformed,
  PushNotifications,
  type RegistrationError,
  type Token,
} from '@capacitor/push-notifications';
import type { Observable } from 'rxjs';
import { MobileDataService } from './mobile-data-service';
import { nativeEvents } from './native-events';

/**
 * Wraps the push notifications plugin. In a browser permission is always denied and nothing is registered or received.
 */
@Injectable({ providedIn: 'root' })
export class NativePush {
  private readonly mobileDataService = inject(MobileDataService);
  private readonly zone = inject(NgZone);

  async isAllowed(): Promise<boolean> {
    return this.isOnDevice && (await PushNotifications.checkPermissions()).receive === 'granted';
  }

  /** Shows the system's permission prompt, which appears only once, and returns the member's answer. */
  async askPermission(): Promise<boolean> {
    return this.isOnDevice && (await PushNotifications.requestPermissions()).receive === 'granted';
  }

  /** The push token follows in `registrations()`. */
  async register(): Promise<void> {
    if (this.isOnDevice) {
      await PushNotifications.register();
    }
  }

  async unregister(): Promise<void> {
    if (this.isOnDevice) {
      await PushNotifications.unregister();
    }
  }

  registrations(): Observable<Token> {
    return nativeEvents(this.zone, report => PushNotifications.addListener('registration', report));
  }

  registrationErrors(): Observable<RegistrationError> {
    return nativeEvents(this.zone, report => PushNotifications.addListener('registrationError', report));
  }

  /** The notifications that the member tapped. */
  tappedNotifications(): Observable<ActionPerformed> {
    return nativeEvents(this.zone, report => PushNotifications.addListener('pushNotificationActionPerformed', report));
  }

  private get isOnDevice(): boolean {
    return this.mobileDataService.checkIfWeAreOnARealDevice();
  }
}

import type { PushNotificationType } from '../model/app/push-notification-type';

export interface PushNotificationPreference {
  notificationType: PushNotificationType;
  /** Absent when the member's choice was never stored. */
  isEnabled?: boolean;
}

/** The phone as the gateway registers it. */
export interface MobileDeviceData {
  /** The model. */
  name: string;
  /** The device identifier. */
  guid: string;
  /** The push token; empty when push is not allowed. */
  firebaseToken: string;
  pushNotifications: PushNotificationPreference[];
}

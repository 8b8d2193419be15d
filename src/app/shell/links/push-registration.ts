import { Injectable, inject } from '@angular/core';
import { differenceInCalendarDays } from 'date-fns';
import { type Observable, defer, firstValueFrom } from 'rxjs';
import type { MobileDeviceData, PushNotificationPreference } from '@core/device/mobile-device-data';
import { MobileDataService } from '@core/device/mobile-data-service';
import { NativePush } from '@core/device/native-push';
import { PhoneService } from '@core/device/phone-service';
import { type GatewayError, NOT_AN_AUTHORIZED_ACTION } from '@core/gateway/gateway-error';
import { Logger } from '@core/logging/logger';
import { toJson } from '@core/logging/to-json';
import { PushNotificationType } from '@core/model/app/push-notification-type';
import { StorageKey } from '@core/model/app/storage-key';
import { belgianNow } from '@core/rules/belgian-time';
import { DateUtils } from '@core/rules/date-utils';
import { CurrentUserService } from '@core/store/current-user-service';
import { MemberState } from '@core/store/member-state';
import { StorageService } from '@core/store/storage-service';
import { MobileDeviceService } from './mobile-device-service';

const NOTIFICATION_TYPES = [
  PushNotificationType.RefundPayed,
  PushNotificationType.EAttest,
  PushNotificationType.EAttestPending,
];

/** The gateway drops phones that have not been reported for a long time. */
const DAYS_BETWEEN_REPORTS = 30;

const ADD_FAILURE = 'NotificationService - addPushNotification - Error adding pushNotifications preferences';
const UPDATE_FAILURE =
  'NotificationService - sendNotificationsPreferences - Error updating pushNotifications preferences';

/**
 * Tells the gateway on which phone it may notify the member.
 *
 * | step                                                   | result                                          |
 * | a screen or the return to the app asks for a refresh   | the system's question, once per member          |
 * | the permission is stored as the choice for every type  | the phone registers with its push service       |
 * | the push service reports the phone's token             | the gateway hears of it, if anything has changed |
 */
@Injectable({ providedIn: 'root' })
export class PushRegistration {
  private readonly currentUserService = inject(CurrentUserService);
  private readonly memberState = inject(MemberState);
  private readonly mobileDataService = inject(MobileDataService);
  private readonly mobileDevice = inject(MobileDeviceService);
  private readonly nativePush = inject(NativePush);
  private readonly phoneService = inject(PhoneService);
  private readonly storageService = inject(StorageService);

  private isListenerAttached = false;
  private openQuestion?: Promise<void>;
  /** A phone that can store nothing would ask again at each return, and on Android the question itself ends with one. */
  private readonly wasAskedInThisRun = this.memberState.inMemory<boolean>();
  /** Each report carries its session, because the same phone may be reported again for the next member. */
  private readonly reportsOnTheirWay = new Set<string>();

  updatePushNotificationsPreferences(): void {
    const user = this.currentUserService.getUser();
    if (
      user?.userId &&
      this.currentUserService.hasAcceptedCGU(user.agreementDate) &&
      this.mobileDataService.checkIfWeAreOnARealDevice()
    ) {
      this.askOrRefresh().catch(failure =>
        Logger.failure('NotificationService - updatePushNotificationsPreferences() - err', failure),
      );
    }
  }

  askToReceiveNotification(): Observable<void> {
    // On Android the system's question sends the app to the background; the return from there asks for a refresh.
    return defer(() => (this.openQuestion ??= this.ask().finally(() => (this.openQuestion = undefined))));
  }

  getFirebaseTokenFromStorage(): Observable<string | null> {
    return defer(() => this.storageService.getObject<string>(StorageKey.firebaseToken));
  }

  private async askOrRefresh(): Promise<void> {
    if (await this.wasAsked()) {
      await this.savePushNotificationsPreferences();
    } else {
      await firstValueFrom(this.askToReceiveNotification());
    }
  }

  private async ask(): Promise<void> {
    if (!(await this.wasAsked())) {
      await this.nativePush.askPermission();
      this.wasAskedInThisRun.set(true);
      await this.storageService.setObject(StorageKey.askToReceiveNotification, true);
      this.updatePushNotificationsPreferences();
    }
  }

  private async wasAsked(): Promise<boolean> {
    return (
      !!this.wasAskedInThisRun.get() ||
      !!(await this.storageService.getObject<boolean>(StorageKey.askToReceiveNotification))
    );
  }

  private async savePushNotificationsPreferences(): Promise<void> {
    await this.saveNotificationsPreferencesLocally(await this.nativePush.isAllowed());
    this.listenPushNotifications();
    await this.nativePush.register();
  }

  private async saveNotificationsPreferencesLocally(enabled: boolean): Promise<void> {
    await Promise.all(
      NOTIFICATION_TYPES.map(type => this.storageService.setObject(PushNotificationType[type], enabled)),
    );
  }

  private getListOfNotifications(): Promise<PushNotificationPreference[]> {
    return Promise.all(
      NOTIFICATION_TYPES.map(async notificationType => ({
        notificationType,
        isEnabled: (await this.storageService.getObject<boolean>(PushNotificationType[notificationType])) ?? undefined,
      })),
    );
  }

  private listenPushNotifications(): void {
    if (this.isListenerAttached) {
      return;
    }
    this.isListenerAttached = true;
    this.nativePush.registrations().subscribe(({ value }) => void this.report(value));
    this.nativePush
      .registrationErrors()
      .subscribe(failure =>
        Logger.failure('NotificationService - listenPushNotifications() - Registration error:', failure),
      );
  }

  /** What is stored changes only after the gateway has answered, so the next report tries again after a failure. */
  private async report(pushToken: string): Promise<void> {
    if (!pushToken) {
      return;
    }
    const session = this.memberState.sessionNumber;
    const token = (await this.nativePush.isAllowed()) ? pushToken : '';
    const report = `${session} ${token}`;
    if (this.reportsOnTheirWay.has(report)) {
      return;
    }
    this.reportsOnTheirWay.add(report);
    try {
      if (await this.hasChanged(token)) {
        await this.sendNotificationsPreferences(token);
        if (session === this.memberState.sessionNumber) {
          await this.remember(token);
        }
      }
    } catch (failure) {
      Logger.failure('NotificationService - report() - err', failure);
    } finally {
      this.reportsOnTheirWay.delete(report);
    }
  }

  private async hasChanged(token: string): Promise<boolean> {
    const wasAllowed = await this.storageService.getObject<boolean>(StorageKey.agreeToReceiveNotification);
    if (!token || !wasAllowed) {
      return wasAllowed !== !!token;
    }
    const sentToken = await this.storageService.getObject<string>(StorageKey.firebaseToken);
    const sentOn = await this.storageService.getObject<Date>(StorageKey.dateWhenFirebaseTokenSaved);
    return token !== sentToken || !sentOn || differenceInCalendarDays(belgianNow(), sentOn) >= DAYS_BETWEEN_REPORTS;
  }

  private async remember(token: string): Promise<void> {
    await this.storageService.setObject(StorageKey.agreeToReceiveNotification, !!token);
    await this.storageService.setObject(StorageKey.firebaseToken, token || null);
    await this.storageService.setObject(
      StorageKey.dateWhenFirebaseTokenSaved,
      token ? DateUtils.getNewDateWithoutHoursAndMinutes() : null,
    );
  }

  private async sendNotificationsPreferences(firebaseToken: string): Promise<void> {
    const device = await this.completeMobileDeviceData(await this.getListOfNotifications(), firebaseToken);
    try {
      await firstValueFrom(this.mobileDevice.updatePushNotification(device));
    } catch (failure) {
      // This is how the gateway refuses a phone that it doesn't know yet.
      if ((failure as GatewayError).httpMessage !== NOT_AN_AUTHORIZED_ACTION) {
        throw new Error(`${UPDATE_FAILURE} ${toJson(failure)}`);
      }
      await firstValueFrom(this.mobileDevice.addPushNotification(device)).catch(refusal => {
        throw new Error(`${ADD_FAILURE} ${toJson(refusal)}`);
      });
    }
  }

  private async completeMobileDeviceData(
    pushNotifications: PushNotificationPreference[],
    firebaseToken: string,
  ): Promise<MobileDeviceData> {
    const phone = await firstValueFrom(this.phoneService.getDeviceDataNameAndUUID());
    return { ...phone, firebaseToken, pushNotifications };
  }
}

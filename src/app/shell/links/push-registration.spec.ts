import { TestBed } from '@angular/core/testing';
import { startOfDay, subDays } from 'date-fns';
import { NEVER, Subject, firstValueFrom } from 'rxjs';
import { ANNE, EMMA } from '@local/national-numbers';
import { NativePush } from '@core/device/native-push';
import { PhoneService } from '@core/device/phone-service';
import { useGateway } from '@testing/test-gateway';
import { StorageKey } from '@core/model/app/storage-key';
import { StorageService } from '@core/store/storage-service';
import { eventually } from '@testing/eventually';
import { MobileUserService } from '../session/mobile-user-service';
import { signInWithItsme, startApp } from '@testing/test-session';
import { MobileDeviceService } from './mobile-device-service';
import { PushRegistration } from './push-registration';

describe('PushRegistration', () => {
  const gateway = useGateway();
  let isAllowed: boolean;
  let askPermission: ReturnType<typeof vi.fn>;
  let pushRegistration: PushRegistration;

  afterEach(() => vi.restoreAllMocks());

  /** A phone whose push service knows it as "push-1". */
  async function start(place?: 'phone' | 'browser'): Promise<void> {
    await startApp(gateway, place);
    isAllowed = false;
    const registrations = new Subject<{ value: string }>();
    askPermission = vi.fn(async () => (isAllowed = true));
    Object.assign(TestBed.inject(NativePush), {
      askPermission,
      isAllowed: async () => isAllowed,
      register: async () => registrations.next({ value: 'push-1' }),
      registrations: () => registrations,
      registrationErrors: () => NEVER,
      unregister: async () => undefined,
    });
    pushRegistration = TestBed.inject(PushRegistration);
  }

  /** The push service reports the phone. */
  const report = (token = 'push-1') => pushRegistration['report'](token);
  const stored = (key: StorageKey) => TestBed.inject(StorageService).getObject(key);
  const sent = async () =>
    (await gateway.requests())
      .filter(({ address }) => address.endsWith('/pushnotification'))
      .map(({ method, body }) => ({ method, ...(body as { pushNotification: object }).pushNotification }));
  const choices = (enabled: boolean) => ({
    pushNotificationType: [1, 2, 4].map(notificationTypeId => ({ notificationTypeId, enabled })),
  });

  it('asks the member once, and registers a phone that the gateway does not know yet', async () => {
    await start();
    await signInWithItsme(gateway);
    pushRegistration.updatePushNotificationsPreferences();
    // The system's question has sent the app to the background.
    pushRegistration.updatePushNotificationsPreferences();
    await eventually(async () =>
      expect(await stored(StorageKey.dateWhenFirebaseTokenSaved)).toEqual(startOfDay(new Date())),
    );
    await firstValueFrom(pushRegistration.askToReceiveNotification());
    await report();

    expect(askPermission).toHaveBeenCalledTimes(1);
    const phone = { guid: expect.any(String), deviceName: expect.any(String), pushToken: 'push-1' };
    expect(await sent()).toEqual([
      { method: 'PUT', ...phone, pushNotificationTypes: choices(true) },
      { method: 'POST', ...phone, pushNotificationTypes: choices(true) },
    ]);
    expect(await firstValueFrom(pushRegistration.getFirebaseTokenFromStorage())).toBe('push-1');
    const guid = await TestBed.inject(PhoneService).getDeviceUUID();
    expect(await firstValueFrom(TestBed.inject(MobileDeviceService).getPushNotificationsList(guid))).toEqual(
      choices(true),
    );
  });

  it.each<[what: string, place: 'phone' | 'browser', niss?: string]>([
    ['in a browser', 'browser', ANNE],
    ['without a member', 'phone'],
    ['before the terms are accepted', 'phone', EMMA],
  ])('does nothing %s', async (_, place, niss) => {
    await start(place);
    await (niss && signInWithItsme(gateway, niss).catch(() => undefined));
    pushRegistration.updatePushNotificationsPreferences();
    expect(await stored(StorageKey.askToReceiveNotification)).toBeNull();
    expect(askPermission).not.toHaveBeenCalled();
  });

  it.each<[what: string, wasAllowed: boolean | null, token: string | null, days: number, now: boolean, sent?: string]>([
    ['a phone that was reported 29 days ago', true, 'push-1', 29, true],
    ['a phone that was reported 30 days ago', true, 'push-1', 30, true, 'push-1'],
    ['a phone with a new token', true, 'push-0', 1, true, 'push-1'],
    ['a permission given in the settings', false, null, NaN, true, 'push-1'],
    ['a permission taken away in the settings', true, 'push-1', 1, false, ''],
    ['a permission that is still refused', false, null, NaN, false],
    ['a first refusal', null, null, NaN, false, ''],
  ])('decides about %s', async (_, wasAllowed, token, days, isAllowedNow, expected) => {
    await start();
    await signInWithItsme(gateway);
    isAllowed = isAllowedNow;
    const storageService = TestBed.inject(StorageService);
    await storageService.setObject(StorageKey.agreeToReceiveNotification, wasAllowed);
    await storageService.setObject(StorageKey.firebaseToken, token);
    await storageService.setObject(
      StorageKey.dateWhenFirebaseTokenSaved,
      Number.isNaN(days) ? null : subDays(startOfDay(new Date()), days),
    );
    await report();
    expect((await sent()).map(one => 'pushToken' in one && one.pushToken)[0]).toBe(expected);
    if (expected !== undefined) {
      expect(await stored(StorageKey.agreeToReceiveNotification)).toBe(isAllowedNow);
      expect(await stored(StorageKey.firebaseToken)).toBe(expected || null);
      expect(await stored(StorageKey.dateWhenFirebaseTokenSaved)).toEqual(isAllowedNow ? startOfDay(new Date()) : null);
    }
  });

  it('tries again after a failure, and sends the same report once at a time', async () => {
    await start();
    await signInWithItsme(gateway);
    isAllowed = true;
    await gateway.answer({ match: 'pushnotification', times: 2, status: 503 });
    await report();
    expect(await stored(StorageKey.agreeToReceiveNotification)).toBeNull();
    await Promise.all([report(), report()]);
    await report();
    expect((await sent()).map(({ method }) => method)).toEqual(['PUT', 'POST', 'PUT', 'POST']);
  });

  it('registers the same phone for the next member, whom a late answer does not reach', async () => {
    await start();
    await signInWithItsme(gateway);
    isAllowed = true;
    await gateway.answer({ match: 'PUT .*pushnotification', times: 1, delay: 300, body: {} });
    const late = report();
    await eventually(async () => expect(await sent()).toHaveLength(1));
    await firstValueFrom(TestBed.inject(MobileUserService).resetSettings());
    await late;
    expect(await stored(StorageKey.firebaseToken)).toBeNull();

    await signInWithItsme(gateway);
    await report();
    expect(await stored(StorageKey.firebaseToken)).toBe('push-1');
  });
});

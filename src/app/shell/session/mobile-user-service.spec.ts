import { TestBed } from '@angular/core/testing';
import { firstValueFrom, lastValueFrom } from 'rxjs';
import { ANNE } from '@local/national-numbers';
import { CachingService } from '@core/gateway/caching-service';
import { CommunicationService } from '@core/gateway/communication-service';
import { InternetConnectionEventsService } from '@core/gateway/internet-connection-events-service';
import { TimeoutEventsService } from '@core/gateway/timeout-events-service';
import { StorageKey } from '@core/model/app/storage-key';
import type { NewCommunicationContent } from '@core/model/home-tile/communication';
import { CurrentUserService } from '@core/store/current-user-service';
import { KeyValueStore } from '@core/store/key-value-store';
import { StorageService } from '@core/store/storage-service';
import { eventually } from '@testing/eventually';
import { AppService } from '../page/app-service';
import { MobileUserService } from './mobile-user-service';
import { signInWithItsme, useApp } from '@testing/test-session';

describe('MobileUserService', () => {
  const gateway = useApp();
  let mobileUserService: MobileUserService;

  beforeEach(() => {
    mobileUserService = TestBed.inject(MobileUserService);
  });
  afterEach(() => {
    vi.useRealTimers();
    vi.restoreAllMocks();
  });

  const requests = async (method: string) => (await gateway.requests()).filter(one => one.method === method);

  describe('signing off', () => {
    const signOff = () => lastValueFrom(mobileUserService.logOffUserAndRemoveDeviceData(), { defaultValue: 'nobody' });

    it('takes the device off the account and leaves nothing of the member', async () => {
      const { accessToken } = await signInWithItsme(gateway);
      const currentUserService = TestBed.inject(CurrentUserService);
      currentUserService.setNewCommnunication({ titlePage: 'Bienvenue' } as NewCommunicationContent);
      await TestBed.inject(StorageService).setKey(StorageKey.pinCode, '1234');
      sessionStorage.setItem('of an area that is not loaded', 'Anne');
      TestBed.inject(AppService).savePageOnPause('refunds/refunds-list');
      document.body.classList.add('dark');

      expect(await signOff()).toBeNull();
      const [removal] = await requests('DELETE');
      expect(removal).toMatchObject({
        address: `/gateway/v2/keloaccounts/${ANNE}/token`,
        headers: { authorization: accessToken.data },
        body: { logoutRequest: { deviceId: expect.any(String), deviceName: expect.any(String) } },
      });
      expect([currentUserService.getUser(), currentUserService.getNewCommnunication()]).toEqual([null, null]);
      expect([await TestBed.inject(StorageService).getAllKeys(), sessionStorage.length]).toEqual([[], 0]);
      expect(TestBed.inject(CachingService).getCachedUrls(`${gateway.url}/gateway/v2/members`)).toBeUndefined();
      expect(TestBed.inject(AppService).getPageOnPause()).toBeNull();
      expect(document.body.classList).not.toContain('dark');
    });

    it('looks up the member first after a restart', async () => {
      await signInWithItsme(gateway);
      TestBed.inject(CurrentUserService).resetValues();
      expect(await signOff()).toBeNull();
      expect(await requests('DELETE')).toHaveLength(1);
      expect(await TestBed.inject(StorageService).getAllKeys()).toEqual([]);
    });

    it.each([
      ['the removal', 'DELETE', false],
      ['the refresh', 'PUT', true],
    ])('goes on, and tells nobody, when the gateway refuses %s', async (_, match, isRestarted) => {
      await signInWithItsme(gateway);
      if (isRestarted) {
        TestBed.inject(CurrentUserService).resetValues();
      }
      const heard = listen();
      await gateway.answer({ match, code: 'INV_SESSION' });
      expect(await signOff()).toBeNull();
      expect(await TestBed.inject(StorageService).getAllKeys()).toEqual([]);
      expect(heard).not.toHaveBeenCalled();
    });

    it('does nothing without anybody to sign off', async () => {
      await TestBed.inject(StorageService).setKey(StorageKey.darkMode, 'DARK');
      expect(await signOff()).toBe('nobody');
      expect(await TestBed.inject(StorageService).getAllKeys()).toEqual([StorageKey.darkMode]);
    });

    it('empties the rest when the store refuses', async () => {
      await signInWithItsme(gateway);
      vi.spyOn(TestBed.inject(KeyValueStore), 'clear').mockRejectedValue(new Error('The key store is locked'));
      expect(await firstValueFrom(mobileUserService.resetSettings())).toBeNull();
      expect(TestBed.inject(CurrentUserService).getUser()).toBeNull();
    });
  });

  describe('refreshing the access token by itself', () => {
    const MINUTE = 60_000;

    /** One tick of the clock, with a token of this age. */
    async function tick(age: number, agreementDate = new Date('2023-01-16')) {
      const user = await signInWithItsme(gateway);
      Object.assign(user, { agreementDate, accessTokenDate: new Date(Date.now() - age) });
      vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
      mobileUserService.refreshTokenAutomatically();
      vi.advanceTimersByTime(MINUTE);
      return user;
    }

    it('begins after 30 minutes', async () => {
      const old = (await tick(31 * MINUTE)).accessToken.data;
      const user = TestBed.inject(CurrentUserService);
      await eventually(() => expect(user.getUser()?.accessToken.data).not.toBe(old));
    });

    it.each([
      ['a token of 29 minutes', 29 * MINUTE, undefined],
      ['a member who has not accepted the terms', 31 * MINUTE, new Date('0001-01-01')],
    ])('leaves %s alone', async (_, age, agreementDate) => {
      const refresh = vi.spyOn(mobileUserService, 'refreshUserToken');
      await tick(age, agreementDate);
      expect(refresh).not.toHaveBeenCalled();
    });

    it.each([
      ['an expired session', { code: 'INV_SESSION' }],
      ['a gateway in trouble', { status: 500 }],
      ['a lost connection', { hangUp: true }],
    ])('shows no error after %s, and tries again', async (_, answer) => {
      const heard = listen();
      await gateway.answer({ match: 'PUT', times: 1, ...answer });
      const old = (await tick(31 * MINUTE)).accessToken.data;
      await eventually(async () => expect(await requests('PUT')).toHaveLength(1));
      const user = TestBed.inject(CurrentUserService);
      const expectRenewal = () => {
        vi.advanceTimersByTime(MINUTE);
        expect(user.getUser()?.accessToken.data).not.toBe(old);
      };
      // Each minute of the clock also ends the time limit of a request, which so gets a real second for its answer.
      await vi.waitFor(expectRenewal, { timeout: 15_000, interval: 1000 });
      expect(heard).not.toHaveBeenCalled();
    });
  });
});

/** Records every event that would make the root screen open an error card or navigate. */
function listen() {
  const heard = vi.fn();
  const communicationService = TestBed.inject(CommunicationService);
  communicationService.getGlobalErrorMessageNotifier().subscribe(detail => detail && heard(detail));
  communicationService.getNewTechnicalErrorCodeNotifier().subscribe(code => code !== null && heard(code));
  TestBed.inject(InternetConnectionEventsService).getTriggerInternetConnectionEvent().subscribe(heard);
  TestBed.inject(TimeoutEventsService).getTimeoutEvent().subscribe(heard);
  return heard;
}

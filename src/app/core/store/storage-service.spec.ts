import { TestBed } from '@angular/core/testing';
import { SecureStorage } from '@aparajita/capacitor-secure-storage';
import { Preferences } from '@capacitor/preferences';
import { firstValueFrom } from 'rxjs';
import { MobileDataService } from '../device/mobile-data-service';
import { PhoneService } from '../device/phone-service';
import { StorageKey } from '../model/app/storage-key';
import type { CurrentUser } from './current-user';
import { CurrentUserService } from './current-user-service';
import { MemberState } from './member-state';
import { encipher } from './open-ssl-cipher';
import { StorageService } from './storage-service';

const DEVICE = '3F2504E0-4F89-11D3-9A0C-0305E82C3301';

/** The app starts, in a browser or on a phone. Both plugins keep their entries in their own part of `localStorage`. */
function start(place: 'browser' | 'phone', device = DEVICE): StorageService {
  TestBed.resetTestingModule();
  vi.spyOn(TestBed.inject(MobileDataService), 'checkIfWeAreOnARealDevice').mockReturnValue(place === 'phone');
  vi.spyOn(TestBed.inject(PhoneService), 'getDeviceUUID').mockResolvedValue(device);
  return TestBed.inject(StorageService);
}

describe('StorageService', () => {
  beforeEach(() => {
    localStorage.clear();
    sessionStorage.clear();
  });

  describe.each(['browser', 'phone'] as const)('in a %s', place => {
    it.each([
      ['a text', 'Éole'],
      ['a number', 1717236000000],
      ['a flag', false],
      ['a date', new Date('2024-03-05T10:15:00Z')],
      ['a record', { id: 12, name: 'Liège' }],
      ['nothing', null],
    ])('gives %s back after a restart', async (_, value) => {
      await start(place).setObject(StorageKey.preferredAgency, value);
      expect(await start(place).getObject(StorageKey.preferredAgency)).toEqual(value);
    });

    it('keeps a value when an empty one is written', async () => {
      const storage = start(place);
      await storage.setKey(StorageKey.pinCode, '1234');
      expect([await storage.setKey(StorageKey.pinCode, ''), await storage.setKey(StorageKey.pinCode, null)]).toEqual([
        null,
        null,
      ]);
      expect(await storage.getKey(StorageKey.pinCode)).toBe('1234');
    });

    it('writes nothing readable, and reads nothing on another device', async () => {
      await start(place).setKey(StorageKey.refreshToken, 'a long refresh token');
      expect(JSON.stringify(localStorage)).not.toContain('refresh token');
      expect(await start(place, 'another device').getKey(StorageKey.refreshToken)).toBeNull();
    });

    it('removes one value, or all of them', async () => {
      const storage = start(place);
      for (const key of [StorageKey.pinCode, StorageKey.darkMode, StorageKey.analytics]) {
        await storage.setKey(key, 'value');
      }
      await storage.removeKey(StorageKey.pinCode);
      expect((await storage.getAllKeys()).sort()).toEqual([StorageKey.analytics, StorageKey.darkMode]);
      await storage.clearStorage();
      expect(await storage.getAllKeys()).toEqual([]);
    });

    it('answers null without a device identifier', async () => {
      const storage = start(place, '');
      expect(await storage.setKey(StorageKey.pinCode, '1234')).toBeNull();
      expect(await storage.getKey(StorageKey.pinCode)).toBeNull();
      expect(await storage.getAllKeys()).toEqual([]);
    });
  });

  describe('the key store of a phone', () => {
    it('migrates what an earlier version left in the Preferences', async () => {
      await Preferences.set({ key: StorageKey.pinCode, value: encipher('1234', DEVICE) });
      await Preferences.set({ key: StorageKey.darkMode, value: encipher('DARK', DEVICE) });
      expect(await start('phone').getKey(StorageKey.pinCode)).toBe('1234');
      expect(await start('phone').getKey(StorageKey.darkMode)).toBe('DARK');
      expect(Object.values((await Preferences.keys()).keys)).not.toContain(StorageKey.pinCode);
    });

    it('loses nothing when the key store refuses the migration', async () => {
      await Preferences.set({ key: StorageKey.pinCode, value: encipher('1234', DEVICE) });
      const storage = start('phone');
      const refusal = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
        throw new Error('The key store is locked');
      });
      expect(await storage.getKey(StorageKey.pinCode)).toBeNull();
      refusal.mockRestore();
      expect(await storage.getKey(StorageKey.pinCode)).toBe('1234');
    });

    it('hides the entries of an uninstalled app from a new installation', async () => {
      await start('phone').setKey(StorageKey.pinCode, '1234');
      await Preferences.clear(); // Uninstalling removes the Preferences, but iOS keeps the key store.
      expect(await start('phone').getKey(StorageKey.pinCode)).toBeNull();
    });

    it('keeps what is written after a sign-off', async () => {
      const storage = start('phone');
      await storage.setKey(StorageKey.pinCode, '1234');
      await storage.clearStorage();
      await storage.setKey(StorageKey.pinCode, '5678');
      expect(await start('phone').getKey(StorageKey.pinCode)).toBe('5678');
    });
  });

  describe('the tokens', () => {
    const tokens = (storage: StorageService) => firstValueFrom(storage.getTokensInMemory());
    const save = (storage: StorageService, accessToken: string | null, refreshToken: string | null) =>
      firstValueFrom(storage.saveTokensInMemory({ accessToken, refreshToken }));

    it.each(['browser', 'phone'] as const)('survive a reload in a %s', async place => {
      expect(await save(start(place), 'access', 'refresh')).toBe(true);
      expect(await tokens(start(place))).toEqual({ accessToken: 'access', refreshToken: 'refresh' });
    });

    it('are stored only in the key store on a phone, and in no persistent store in a browser', async () => {
      await save(start('phone'), 'access', 'refresh');
      expect(JSON.stringify(sessionStorage)).not.toContain('access"');
      expect((await SecureStorage.keys()).sort()).toEqual([StorageKey.accessToken, StorageKey.refreshToken]);
      localStorage.clear();
      await save(start('browser'), 'access', 'refresh');
      expect((await Preferences.keys()).keys).toEqual([]);
    });

    it.each([null, '', '  ', 'null', ' null '])('are not replaced by %j', async none => {
      for (const place of ['browser', 'phone'] as const) {
        const storage = start(place);
        await save(storage, 'access', 'refresh');
        await save(storage, none, 'newer');
        expect(await tokens(storage)).toEqual({ accessToken: 'access', refreshToken: 'newer' });
        expect(await tokens(start(place))).toEqual({ accessToken: 'access', refreshToken: 'newer' });
      }
    });

    it('keep the rest of the loaded user', async () => {
      const storage = start('phone');
      const user = { userId: '85031500293' } as CurrentUser;
      TestBed.inject(CurrentUserService).setUser(user);
      await save(storage, 'access', 'refresh');
      expect(TestBed.inject(CurrentUserService).getUser()).toBe(user);
      expect(user).toMatchObject({ userId: '85031500293', accessToken: { data: 'access' } });
    });

    it('are absent in a browser before the sign-in, and have no refresh token after a password sign-in', async () => {
      const storage = start('browser');
      expect(await tokens(storage)).toBeNull();
      await save(storage, 'access', null);
      expect(await tokens(storage)).toEqual({ accessToken: 'access', refreshToken: '' });
    });

    it('report a failure of the store', async () => {
      const storage = start('phone', '');
      expect(await save(storage, 'access', 'refresh')).toBe(false);
      expect(await tokens(storage)).toEqual({ accessToken: 'access', refreshToken: 'refresh' });
    });

    it('are looked for once, not for each request, when there is no refresh token', async () => {
      await save(start('phone'), 'access', null);
      const storage = start('phone');
      const read = vi.spyOn(storage, 'getKey');
      const written = vi.spyOn(TestBed.inject(CurrentUserService), 'setUser');
      for (let request = 0; request < 3; request++) {
        expect(await tokens(storage)).toEqual({ accessToken: 'access', refreshToken: null });
      }
      expect([read.mock.calls.length, written.mock.calls.length]).toEqual([2, 1]);
    });

    it('are not overwritten by a slow read of the old ones after a refresh', async () => {
      await save(start('phone'), 'old access', 'old refresh');
      const storage = start('phone');
      const reading = tokens(storage);
      await save(storage, 'access', 'refresh');
      for (const read of [await reading, await tokens(storage)]) {
        expect(read).toEqual({ accessToken: 'access', refreshToken: 'refresh' });
      }
    });

    it('are not written any more when the member signs off', async () => {
      const storage = start('phone');
      const writing = save(storage, 'access', 'refresh');
      TestBed.inject(MemberState).clearAll();
      await writing;
      expect(await storage.getAllKeys()).toEqual([]);
    });

    it('do not come back when the member signs off while they are read', async () => {
      await save(start('phone'), 'access', 'refresh');
      const storage = start('phone');
      const reading = tokens(storage);
      TestBed.inject(MemberState).clearAll();
      expect(await reading).toBeNull();
      expect(TestBed.inject(CurrentUserService).getUser()).toBeNull();
    });
  });
});

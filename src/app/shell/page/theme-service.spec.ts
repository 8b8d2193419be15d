import { TestBed } from '@angular/core/testing';
import { ThemeMode } from '@core/model/app/theme-mode';
import { MemberState } from '@core/store/member-state';
import { StorageService } from '@core/store/storage-service';
import { ThemeService } from './theme-service';

describe('ThemeService', () => {
  const isDark = () => document.body.classList.contains('dark');

  function start({ stored = null as string | null, deviceIsDark = false }): ThemeService {
    vi.stubGlobal('matchMedia', () => ({ matches: deviceIsDark }));
    // The store of a phone that refuses to write.
    const storageService = { getKey: async () => stored, setKey: async () => null };
    TestBed.configureTestingModule({ providers: [{ provide: StorageService, useValue: storageService }] });
    return TestBed.inject(ThemeService);
  }

  afterEach(() => {
    vi.unstubAllGlobals();
    document.body.classList.remove('dark');
  });

  it.each([
    { stored: null, deviceIsDark: true, expected: true },
    { stored: 'AUTOMATIC', deviceIsDark: true, expected: true },
    { stored: 'AUTOMATIC', deviceIsDark: false, expected: false },
    { stored: 'LIGHT', deviceIsDark: true, expected: false },
    { stored: 'DARK', deviceIsDark: false, expected: true },
    { stored: 'of another version', deviceIsDark: true, expected: false },
  ])('with $stored stored and a device in dark mode: $deviceIsDark', async ({ expected, ...situation }) => {
    document.body.classList.toggle('dark', !expected);
    await start(situation).setDarkMode();
    expect(isDark()).toBe(expected);
  });

  it('keeps a choice that could not be stored until the app ends or the member signs off', async () => {
    const themeService = start({ stored: 'LIGHT' });
    await themeService.choose(ThemeMode.DARK);
    await themeService.setDarkMode();
    expect([isDark(), await themeService.getMode()]).toEqual([true, 'DARK']);

    TestBed.inject(MemberState).clearAll();
    await themeService.setDarkMode();
    expect(isDark()).toBe(false);
  });
});

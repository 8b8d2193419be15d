import { TestBed } from '@angular/core/testing';
import { ModalController, NavController, Platform } from '@ionic/angular/standalone';
import { Subject, from } from 'rxjs';
import { NativeApp } from '@core/device/native-app';
import { StorageKey } from '@core/model/app/storage-key';
import type { CurrentUser } from '@core/store/current-user';
import { CurrentUserService } from '@core/store/current-user-service';
import { MemberState } from '@core/store/member-state';
import { StorageService } from '@core/store/storage-service';
import { LockState } from '@core/store/lock-state';
import { NotificationService } from '../links/notification-service';
import { ErrorCardsService } from '../modal-pages/error-cards-service';
import { MobileUserService } from '../session/mobile-user-service';
import { AppService } from '../page/app-service';
import { ThemeService } from '../page/theme-service';
import { BackgroundLock } from './background-lock';

describe('BackgroundLock', () => {
  let pause: Subject<void>;
  let resume: Subject<void>;
  const navigateRoot = vi.fn();
  const redirectDeeplinkOrNotificationLink = vi.fn();
  const signOffAndGoToSignIn = vi.fn(() => {
    TestBed.inject(MemberState).clearAll();
    navigateRoot('/its-me-login');
  });
  let waitingLinks: Subject<void>;
  let store: Map<string, unknown>;
  let appService: AppService;

  beforeEach(() => {
    vi.useFakeTimers();
    vi.clearAllMocks();
    pause = new Subject();
    resume = new Subject();
    waitingLinks = new Subject();
    store = new Map([StorageKey.pinCode, StorageKey.refreshToken].map(key => [key, '1234']));
    const read = async (key: string) => store.get(key) ?? null;
    const storageService = {
      getKey: read,
      getTokensInMemory: () => from(read(StorageKey.refreshToken).then(refreshToken => ({ refreshToken }))),
    };
    const notificationService = {
      updatePushNotificationsPreferences: vi.fn(),
      waitingLinks,
      getNotificationOrDeeplinkRoute: () => 'velora://refunds',
      redirectDeeplinkOrNotificationLink,
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: Platform, useValue: { is: () => false } },
        { provide: NativeApp, useValue: { pauses: () => pause, resumes: () => resume } },
        { provide: ModalController, useValue: {} },
        { provide: ErrorCardsService, useValue: {} },
        { provide: NavController, useValue: { navigateRoot } },
        { provide: StorageService, useValue: storageService },
        { provide: NotificationService, useValue: notificationService },
        { provide: MobileUserService, useValue: { signOffAndGoToSignIn } },
        { provide: ThemeService, useValue: { setDarkMode: vi.fn() } },
      ],
    });
    appService = TestBed.inject(AppService);
    appService.setAddress('refunds/refunds-list?tab=2');
    TestBed.inject(BackgroundLock).listen();
  });
  afterEach(() => vi.useRealTimers());

  async function goAway(seconds: number): Promise<void> {
    pause.next();
    await vi.advanceTimersByTimeAsync(seconds * 1000);
    resume.next();
    await vi.advanceTimersByTimeAsync(0);
  }

  it.each([
    ['refunds/refunds-list?tab=2', 900, true, undefined, null],
    ['refunds/refunds-list?tab=2', 901, true, '/unlock', 'refunds/refunds-list?tab=2'],
    ['its-me-login', 901, true, '/unlock', null],
    ['refunds/refunds-list?tab=2', 901, false, '/its-me-login', null],
    ['its-me-login', 901, false, undefined, null],
    ['create-pin-code', 901, true, '/unlock', null],
    ['create-pin-code', 901, false, undefined, null],
  ])('on %s after %i seconds, with a PIN %s, leads to %s', async (address, seconds, hasPin, page, pageOnPause) => {
    appService.setAddress(address);
    if (!hasPin) {
      store.delete(StorageKey.pinCode);
    }
    await goAway(seconds);
    expect(navigateRoot.mock.calls).toEqual(page ? [[page]] : []);
    expect(appService.getPageOnPause()).toBe(pageOnPause);
    expect(TestBed.inject(LockState).isLocked()).toBe(!!page);
  });

  it('asks for no PIN when it could not renew the sign-in, as after one with a password', async () => {
    store.delete(StorageKey.refreshToken);
    await goAway(901);
    expect(navigateRoot.mock.calls).toEqual([['/its-me-login']]);
  });

  it('keeps the page to return to when a locked app is left again', async () => {
    await goAway(901);
    appService.setAddress('contact');
    await goAway(901);
    expect(navigateRoot).toHaveBeenCalledTimes(1);
    expect(appService.getPageOnPause()).toBe('refunds/refunds-list?tab=2');
  });

  it('asks for no second PIN when the unlock has ended during a short absence', async () => {
    await goAway(901);
    pause.next();
    TestBed.inject(LockState).unlock();
    await vi.advanceTimersByTimeAsync(10_000);
    resume.next();
    await vi.advanceTimersByTimeAsync(0);
    expect(navigateRoot).toHaveBeenCalledTimes(1);
  });

  it.each([
    ['before the pause', 10, -1],
    ['just after the pause', 901, 5],
  ])('locks when the clock is put back to %s', async (_, secondsAway, secondsShown) => {
    const pausedAt = Date.now();
    pause.next();
    await vi.advanceTimersByTimeAsync(secondsAway * 1000);
    vi.setSystemTime(pausedAt + secondsShown * 1000);
    resume.next();
    await vi.advanceTimersByTimeAsync(0);
    expect(navigateRoot).toHaveBeenCalledWith('/unlock');
  });

  it.each([
    [10, false],
    [901, true],
  ])('judges a break of %i seconds by its own pause when the next one follows at once', async (seconds, isLocked) => {
    pause.next();
    await vi.advanceTimersByTimeAsync(0);
    vi.setSystemTime(Date.now() + seconds * 1000);
    resume.next();
    await goAway(0);
    expect(TestBed.inject(LockState).isLocked()).toBe(isLocked);
  });

  it('opens a link that waits after a short break only, and for a signed-in member', async () => {
    await goAway(10);
    expect(redirectDeeplinkOrNotificationLink).not.toHaveBeenCalled();
    TestBed.inject(CurrentUserService).setUser({ userId: '85031500293' } as CurrentUser);
    await goAway(10);
    expect(redirectDeeplinkOrNotificationLink).toHaveBeenCalledWith('velora://refunds');
    await goAway(901);
    expect(redirectDeeplinkOrNotificationLink).toHaveBeenCalledTimes(1);
  });

  it('opens a link that comes while the app is open, with or without a return, and none in between', async () => {
    TestBed.inject(CurrentUserService).setUser({ userId: '85031500293' } as CurrentUser);
    const opensLink = () => {
      redirectDeeplinkOrNotificationLink.mockClear();
      waitingLinks.next();
      return redirectDeeplinkOrNotificationLink.mock.calls.length === 1;
    };
    expect(opensLink()).toBe(true);
    await goAway(10);
    await vi.advanceTimersByTimeAsync(60_000);
    expect(opensLink()).toBe(true);
    pause.next();
    expect(opensLink()).toBe(false);

    await goAway(901);
    expect(opensLink()).toBe(false);
    TestBed.inject(LockState).unlock();
    expect(opensLink()).toBe(true);
  });

  it('stays open after a short break on a phone whose store cannot be read for a moment', async () => {
    store.clear();
    await goAway(900);
    expect(navigateRoot).not.toHaveBeenCalled();
  });
});

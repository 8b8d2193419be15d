import { TestBed } from '@angular/core/testing';
import { AlertController, NavController, provideIonicAngular } from '@ionic/angular/standalone';
import { provideTranslateService } from '@ngx-translate/core';
import { of } from 'rxjs';
import { ANNE, EMMA, MARC } from '@local/national-numbers';
import { environment } from '@core/config/environment';
import { NativeLauncher } from '@core/device/native-launcher';
import { DphttpInterceptorMockService } from '@core/gateway/dphttp-interceptor-mock-service';
import { useGateway } from '@testing/test-gateway';
import { StorageKey } from '@core/model/app/storage-key';
import { CurrentUserService } from '@core/store/current-user-service';
import { MemberState } from '@core/store/member-state';
import { StorageService } from '@core/store/storage-service';
import { eventually } from '@testing/eventually';
import { ExpectedReturn } from '../session/expected-return';
import { signInWithItsme, startApp } from '@testing/test-session';
import { GatewayMessages } from '../modal-pages/gateway-messages';
import { WarningService } from '../warnings/warning-service';
import { ItsmeService } from './itsme-service';
import { SignInByLink } from './sign-in-by-link';

describe('SignInByLink', () => {
  const gateway = useGateway();
  let signInByLink: SignInByLink;
  let addresses: unknown[];

  beforeEach(async () => {
    TestBed.configureTestingModule({ providers: [provideIonicAngular(), provideTranslateService()] });
    await startApp(gateway);
    addresses = [];
    const navigate = async (address: unknown) => addresses.push(address) > 0;
    Object.assign(TestBed.inject(NavController), { navigateForward: navigate, navigateRoot: navigate });
    vi.spyOn(TestBed.inject(GatewayMessages), 'isAboutTerms').mockImplementation(
      ({ errorMessage }) => errorMessage === 'Agreementdate is not valid',
    );
    vi.spyOn(TestBed.inject(WarningService), 'getAllWarningsDto').mockReturnValue(of([]));
    signInByLink = TestBed.inject(SignInByLink);
  });
  afterEach(() => vi.restoreAllMocks());

  const userId = () => TestBed.inject(CurrentUserService).getUser()?.userId;
  const stored = (key: StorageKey) => TestBed.inject(StorageService).getKey(key);

  /** What the member confirms on the page that the app has opened. */
  async function confirm(address: string, niss: string): Promise<string> {
    const page = await (await fetch(`${address}&niss=${niss}`)).text();
    const link = /href="([^"]+)">Confirmer/.exec(page)![1];
    return link.replace(/&#(\d+);/g, (_, code) => String.fromCharCode(code));
  }

  async function returnFromItsme(niss = ANNE): Promise<string> {
    const open = vi.spyOn(TestBed.inject(NativeLauncher), 'open').mockResolvedValue(true);
    await TestBed.inject(ItsmeService).launchItsMe();
    return confirm(open.mock.lastCall![0], niss);
  }

  describe('from itsme', () => {
    it('leads to the creation of a PIN', async () => {
      await TestBed.inject(StorageService).setKey(StorageKey.analytics, 'of an earlier member');
      const signIn = signInByLink.openItsMeDeeplink(await returnFromItsme());
      expect(signInByLink.running).toBeDefined();
      expect(await signIn).toBe(true);
      expect([signInByLink.running, TestBed.inject(ItsmeService).connectionWithItsMe()]).toEqual([undefined, false]);
      expect([userId(), addresses]).toEqual([ANNE, ['/create-pin-code']]);
      expect(await stored(StorageKey.analytics)).toBeNull();
      await eventually(async () => expect(await stored(StorageKey.authenticationLevel)).toBe('bmid'));
    });

    it('lets the root screen lead a member to the terms', async () => {
      expect(await signInByLink.openItsMeDeeplink(await returnFromItsme(EMMA))).toBe(true);
      expect(await stored(StorageKey.accessToken)).toBeTruthy();
      expect(addresses).toEqual([]);
    });

    it('starts anew after a refusal', async () => {
      await gateway.answer({ match: 'itsmeaccounts', code: 'IS-306-AFFILIATE' });
      expect(await signInByLink.openItsMeDeeplink(await returnFromItsme())).toBe(true);
      expect([userId(), addresses]).toEqual([undefined, ['/its-me-login']]);
    });

    it('keeps no token when the member cannot be read', async () => {
      await gateway.answer({ match: `members/${ANNE}`, body: {} });
      await signInByLink.openItsMeDeeplink(await returnFromItsme());
      expect(await TestBed.inject(StorageService).getAllKeys()).toEqual([]);
    });

    it('keeps no token when it is cancelled while the member is read', async () => {
      const held = await gateway.hold({ match: `members/${ANNE}` });
      const signIn = signInByLink.openItsMeDeeplink(await returnFromItsme());
      await held.arrived();
      TestBed.inject(ItsmeService).cancelConnectionWithItsMe();
      await signIn;
      await held.release();
      expect(await TestBed.inject(StorageService).getAllKeys()).toEqual([]);
    });

    it('can be cancelled', async () => {
      const link = await returnFromItsme();
      await gateway.answer({ match: 'itsmeaccounts', delay: 300 });
      const signIn = signInByLink.openItsMeDeeplink(link);
      const itsmeService = TestBed.inject(ItsmeService);
      await eventually(() => expect(itsmeService.connectionWithItsMe()).toBe(true));
      itsmeService.cancelConnectionWithItsMe();
      expect([await signIn, itsmeService.connectionWithItsMe(), addresses]).toEqual([false, false, []]);
    });
  });

  it('leads from the federal service to home', async () => {
    await TestBed.inject(ExpectedReturn).expectFederalService();
    const link = await confirm(`${gateway.url}/federal-service?`, ANNE);
    expect(await signInByLink.openFASDeeplink(link)).toBe(true);
    expect([userId(), addresses]).toEqual([ANNE, ['/home']]);
  });

  it('erases nothing when a sign-off has overtaken the return from the federal service', async () => {
    await TestBed.inject(ExpectedReturn).expectFederalService();
    const held = await gateway.hold({ match: `members/${ANNE}` });
    const signIn = signInByLink.openFASDeeplink(await confirm(`${gateway.url}/federal-service?`, ANNE));
    await held.arrived();
    await TestBed.inject(StorageService).setKey(StorageKey.pinCode, 'of the next member');
    TestBed.inject(MemberState).endSession();
    await signIn;
    await held.release();
    expect([await stored(StorageKey.pinCode), addresses]).toEqual(['of the next member', ['/its-me-login']]);
  });

  it('changes nothing for a return that the app has not asked for', async () => {
    await signInWithItsme(gateway, MARC);
    const strangersLink = (await returnFromItsme()).replace(/state=.*/, 'state=1');
    const federalLink = await confirm(`${gateway.url}/federal-service?`, ANNE);
    expect(await signInByLink.openItsMeDeeplink(strangersLink)).toBe(false);
    expect(await signInByLink.openFASDeeplink(federalLink)).toBe(false);
    expect([userId(), addresses]).toEqual([MARC, []]);
  });

  describe('for a test', () => {
    const linkWith = (payload: object) =>
      `velora://portal.velora.example/fr/qrlogin/${encodeURIComponent(btoa(JSON.stringify(payload)))}`;

    it('takes the place of the member who was signed in', async () => {
      await signInWithItsme(gateway, MARC);
      expect(await signInByLink.openQRDeeplink(linkWith({ niss: ANNE, password: 'velora', demo: true }))).toBe(true);
      expect([userId(), addresses]).toEqual([ANNE, ['/create-pin-code']]);
      expect(TestBed.inject(DphttpInterceptorMockService).getIsMockActive()).toBe(true);
      expect((await gateway.requests()).some(({ method }) => method === 'DELETE')).toBe(true);
      expect(await stored(StorageKey.refreshToken)).toBeNull();
    });

    it.each([
      ['confirm', ANNE],
      ['cancel', MARC],
    ])('asks first in production: "%s"', async (role, expected) => {
      await signInWithItsme(gateway, MARC);
      const alert = { present: async () => undefined, onDidDismiss: async () => ({ role }) };
      Object.assign(TestBed.inject(AlertController), { create: async () => alert });
      environment.production = true;
      await signInByLink.openQRDeeplink(linkWith({ niss: ANNE, password: 'velora' })).finally(() => {
        environment.production = false;
      });
      expect(userId()).toBe(expected);
    });

    it.each([
      ['a wrong password', linkWith({ niss: ANNE, password: 'wrong' })],
      ['text that is no payload', 'velora://portal.velora.example/fr/qrlogin/%25'],
      ['nothing', 'velora://portal.velora.example/fr/qrlogin'],
    ])('stays where it is with %s', async (_, link) => {
      expect(await signInByLink.openQRDeeplink(link)).toBe(false);
      expect(addresses).toEqual([]);
    });
  });
});

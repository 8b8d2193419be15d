import { TestBed } from '@angular/core/testing';
import { firstValueFrom, lastValueFrom } from 'rxjs';
import { ANNE, EMMA, JEAN } from '@local/national-numbers';
import { firstGatewayDetail } from '@core/gateway/gateway-error';
import { StorageKey } from '@core/model/app/storage-key';
import { LoginLevel } from '@core/model/sign-in/login-level';
import { CurrentUserService } from '@core/store/current-user-service';
import { StorageService } from '@core/store/storage-service';
import { LoginService } from './login-service';
import { MobileUserService } from './mobile-user-service';
import { itsmeCode, signInWithItsme, useApp } from '@testing/test-session';

const REFRESH = 'PUT .*/keloaccounts/000000000/token';
const TOKENS = { token: 'new access', refreshToken: 'new refresh' };

describe('LoginService', () => {
  const gateway = useApp();
  let loginService: LoginService;

  beforeEach(() => {
    loginService = TestBed.inject(LoginService);
  });
  afterEach(() => vi.restoreAllMocks());

  const storedTokens = () => firstValueFrom(TestBed.inject(StorageService).getTokensInMemory());
  const failureOf = (answer: Promise<unknown>) =>
    answer.then(
      () => expect.fail('The sign-in should have failed'),
      (failure: unknown) => failure,
    );
  const refreshes = async () => (await gateway.requests()).filter(one => one.address.includes('/000000000/')).length;

  it('signs a member in with itsme', async () => {
    const user = await signInWithItsme(gateway);
    expect(TestBed.inject(CurrentUserService).getUser()).toBe(user);
    expect(user).toMatchObject({
      userId: ANNE,
      firstName: 'Anne',
      loginLevel: LoginLevel.itsme,
      agreementDate: new Date('2023-01-16T09:30:00.000Z'),
      employmentStatus: 'Employé',
    });
    expect(user.dependentMembers.map(member => member.firstName)).toEqual(['Marc', 'Léa', 'Hugo']);
    expect(await storedTokens()).toEqual({ accessToken: user.accessToken.data, refreshToken: user.refreshToken.data });
  });

  it('signs a member in with a password, which brings no refresh token', async () => {
    const credentials = { niss: '85.03.15-002.93', password: 'velora', deviceId: 'phone' };
    expect(await firstValueFrom(loginService.logUserWithCredentials(credentials))).toBe(true);
    const user = TestBed.inject(CurrentUserService).getUser();
    expect(user).toMatchObject({ userId: ANNE, refreshToken: { data: '' } });
    expect(await TestBed.inject(StorageService).getAllKeys()).toEqual([StorageKey.accessToken]);
    const [token, account] = await gateway.requests();
    expect(token).toMatchObject({
      address: expect.stringContaining(`keloaccounts/${ANNE}/token`),
      body: { userId: ANNE, pwd: 'velora', deviceId: 'phone', internalUser: '/' },
    });
    expect(account.address).toContain('keloaccounts/85.03.15-002.93');
  });

  it('reads the family of the member who signs in after somebody else', async () => {
    await signInWithItsme(gateway);
    await firstValueFrom(loginService.logUserWithoutCredentials(JEAN));
    expect(TestBed.inject(CurrentUserService).getUser()).toMatchObject({ userId: JEAN, dependentMembers: [] });
  });

  it('signs a member in by national number alone, unless the answer holds no token', async () => {
    const signIn = () => firstValueFrom(loginService.logUserWithoutCredentials('85.03.15-002.93'));
    await gateway.answer({ match: 'terminaltoken', times: 1, body: {} });
    expect(await failureOf(signIn())).toBe(
      'LoginService - logUserWithoutCredentials() - tokenBasedOnNiss() - Error no token or/and no refreshToken',
    );

    expect(await signIn()).toBe(true);
    expect(TestBed.inject(CurrentUserService).getUser()).toMatchObject({ userId: ANNE, refreshToken: { data: '' } });
    const [, token, account] = await gateway.requests();
    expect(token).toMatchObject({
      address: expect.stringContaining(`v2/keloaccounts/${ANNE}/terminaltoken`),
      body: { keloAccount: { userId: ANNE } },
    });
    expect(account.address).toContain(`keloaccounts/${ANNE}`);
  });

  it('signs a member in with an access token, which may not be empty', async () => {
    const { accessToken } = await signInWithItsme(gateway);
    await firstValueFrom(TestBed.inject(MobileUserService).resetSettings());

    expect(await failureOf(firstValueFrom(loginService.logUserWithToken('')))).toEqual(
      new Error('LoginService - logUserWithToken() - accessToken vide'),
    );
    const user = await firstValueFrom(loginService.logUserWithToken(accessToken.data!));
    expect(user).toMatchObject({ userId: ANNE, accessToken, refreshToken: { data: '' } });
    expect(await TestBed.inject(StorageService).getAllKeys()).toEqual([StorageKey.accessToken]);
  });

  it('signs a member in with the tokens of the federal service, of which none may be missing', async () => {
    const { accessToken, refreshToken } = await signInWithItsme(gateway);
    await firstValueFrom(TestBed.inject(MobileUserService).resetSettings());

    await failureOf(firstValueFrom(loginService.logUserWithTokenOnMobile(accessToken.data!, '')));
    expect(await storedTokens()).toEqual({ accessToken: null, refreshToken: null });

    const user = loginService.logUserWithTokenOnMobile(accessToken.data!, refreshToken.data!);
    expect(await firstValueFrom(user)).toMatchObject({ userId: ANNE, accessToken, refreshToken });
  });

  it.each([
    [
      'a token answer without refresh token',
      { match: 'itsmeaccounts', body: { token: 'access' } },
      'LoginService - logUserWithItsMeAndGetUserInformation() - itsMeToken() - Error no token or/and no refreshToken',
    ],
    [
      'an account without national number',
      { match: 'keloaccounts', body: { keloaccount: { niss: '', userId: '' } } },
      new Error('LoginService - retrieveUserInformation() - getUserInformation() - Error no user information'),
    ],
    ['no member', { match: `members/${ANNE}`, body: {} }, 'Error getting user information - getMember()'],
    ['no family', { match: 'members$', body: {} }, 'Error no members - retrieveAllMembers()'],
  ])('fails on %s', async (_, answer, failure) => {
    await gateway.answer(answer);
    expect(await failureOf(signInWithItsme(gateway))).toEqual(failure);
  });

  it("keeps the gateway's reason readable, whichever request it refused", async () => {
    const terms = { errorMessage: 'Agreementdate is not valid' };
    expect(firstGatewayDetail(await failureOf(signInWithItsme(gateway, EMMA)))).toMatchObject(terms);
    await gateway.answer({ match: 'GET .*/keloaccounts', code: 'INV_LOCKED' });
    expect(firstGatewayDetail(await failureOf(signInWithItsme(gateway)))).toMatchObject({ errorCode: 'INV_LOCKED' });
  });

  it('waits until the sign-in screen has emptied everything', async () => {
    const code = await itsmeCode(gateway);
    const reset = firstValueFrom(TestBed.inject(MobileUserService).resetSettings());
    const user = await firstValueFrom(loginService.logUserWithItsMeAndGetUserInformation(code, 'phone'));
    await reset;
    expect(TestBed.inject(CurrentUserService).getUser()).toBe(user);
    expect(await TestBed.inject(StorageService).getAllKeys()).toEqual([
      StorageKey.accessToken,
      StorageKey.refreshToken,
    ]);
  });

  describe('refreshing', () => {
    const refresh = () => firstValueFrom(loginService.refreshToken('refresh', 'phone'));

    it('sends one refresh request for simultaneous callers', async () => {
      const user = await signInWithItsme(gateway);
      user.accessTokenDate = new Date(0);
      await gateway.answer({ match: REFRESH, delay: 50, body: TOKENS });
      const pair = { accessToken: TOKENS.token, refreshToken: TOKENS.refreshToken };
      expect(await Promise.all([refresh(), refresh()])).toEqual([pair, pair]);
      expect(await refreshes()).toBe(1);
      expect(await storedTokens()).toEqual(pair);
      expect(user.accessTokenDate.getTime()).toBeGreaterThan(0);
      await refresh();
      expect(await refreshes()).toBe(2);
    });

    it('asks again for those who waited for a refresh that failed', async () => {
      await gateway.answer({ match: REFRESH, delay: 50, code: 'INV_SESSION', times: 1 });
      await gateway.answer({ match: REFRESH, delay: 50, body: TOKENS });
      const outcomes = await Promise.allSettled([refresh(), refresh(), refresh()]);
      expect(outcomes.map(({ status }) => status)).toEqual(['rejected', 'fulfilled', 'fulfilled']);
      expect(await refreshes()).toBe(2);
    });

    it('does not restore the session of a member who has signed off meanwhile', async () => {
      const answer = await gateway.hold({ match: REFRESH, body: TOKENS });
      const user = loginService.refreshTokenAndGetUserInformation('refresh', 'phone');
      const late = lastValueFrom(user, { defaultValue: 'nobody' });
      await answer.arrived();
      await firstValueFrom(TestBed.inject(MobileUserService).resetSettings());
      expect(await late).toBe('nobody');
      await answer.release();
      // Reading these takes one more answer, which comes after the late one.
      expect(await refreshes()).toBe(1);
      expect(TestBed.inject(CurrentUserService).getUser()).toBeNull();
      expect(await TestBed.inject(StorageService).getAllKeys()).toEqual([]);
    });
  });

  describe('handing over to the federal service', () => {
    const form = (action: string, ...names: string[]) =>
      `<form action="${action}">${names.map(name => `<input name="${name}" value="value of ${name}">`).join('')}</form>`;
    const submit = () => vi.spyOn(HTMLFormElement.prototype, 'submit').mockImplementation(() => undefined);

    it("sends the gateway's form", async () => {
      const submitted = submit();
      const body = form('https://federal.example/in', 'SAMLRequest', 'RelayState');
      await gateway.answer({ match: 'fasaccounts', contentType: 'text/html', body });
      expect(await firstValueFrom(loginService.getSamlAction('velora://back', '450'))).toBeNull();
      const sent = submitted.mock.contexts[0] as HTMLFormElement;
      expect([sent.method, sent.action]).toEqual(['post', 'https://federal.example/in']);
      expect(Object.fromEntries([...new FormData(sent)])).toEqual({
        SAMLRequest: 'value of SAMLRequest',
        RelayState: 'value of RelayState',
      });
      expect((await gateway.requests())[0].headers).toMatchObject({
        'x-redirect-to': 'velora://back',
        'x-auth-level': '450',
      });
    });

    it.each([
      ['without its second value', form('https://federal.example/in', 'SAMLRequest')],
      ['for an unprotected address', form('http://federal.example/in', 'SAMLRequest', 'RelayState')],
      ['that would run a script', form('javascript:alert(1)', 'SAMLRequest', 'RelayState')],
      ['that is none', 'Unavailable'],
    ])('sends no form %s', async (_, body) => {
      const submitted = submit();
      await gateway.answer({ match: 'fasaccounts', contentType: 'text/html', body });
      const failure = await failureOf(firstValueFrom(loginService.getSamlAction('velora://back', '450')));
      expect(String(failure)).toContain('LoginService - getSamlAction() - Error getting SAML from data-power{');
      expect(submitted).not.toHaveBeenCalled();
    });
  });
});

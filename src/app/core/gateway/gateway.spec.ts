/*
 * Sends `HttpClient` requests through the interceptors to a test server, and checks what the
 * server received as well as what the caller, the root screen and the time-out question got. A
 * test connects first, with the configuration or tokens it needs, then registers answers, and only
 * then sends requests. The path matters: `fasaccounts/token` goes out without the member's token
 * and fails with the bare error, while a member path gives the same error wrapped. Services come
 * from `TestBed`, so the tests can look into the cache, the notifications and the demo switch that
 * the interceptors use.
 */
import { HttpClient } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { setTimeout as wait } from 'node:timers/promises';
import { firstValueFrom } from 'rxjs';
import { FILES, KELO, MAIN, WAL } from '@local/bases';
import { ANNE, MARC } from '@local/national-numbers';
import { eventually } from '@testing/eventually';
import { RetryChoice } from '../model/sign-in/retry-choice';
import { MemberState } from '../store/member-state';
import { CachingService } from './caching-service';
import { CommunicationService } from './communication-service';
import { DphttpInterceptorMockService } from './dphttp-interceptor-mock-service';
import { ANNOUNCED_GATEWAY_ERROR, UNKNOWN_GATEWAY_ERROR, firstGatewayDetail } from './gateway-error';
import { InternetConnectionEventsService } from './internet-connection-events-service';
import { useGateway } from '@testing/test-gateway';
import { TimeoutEventsService } from './timeout-events-service';

describe('The gateway interceptors', () => {
  const gateway = useGateway();

  beforeEach(() => sessionStorage.clear());
  // Without this, the `navigator.onLine` getter that one test replaces would go on reporting a
  // lost connection in the tests after it.
  afterEach(() => vi.restoreAllMocks());

  const get = <T = unknown>(path: string) => firstValueFrom(TestBed.inject(HttpClient).get<T>(gateway.url + path));
  // Turns the expected rejection into a value that can be compared. Both handlers are given to one
  // `then`, so the error thrown by `expect.fail` on an unexpected success is not caught by the
  // second handler and still fails the test.
  const failureOf = (answer: Promise<unknown>) =>
    answer.then(
      () => expect.fail('The request should have failed'),
      (failure: unknown) => failure,
    );

  describe('authorisation', () => {
    const CLIENT = expect.any(String);

    // The last two columns are the expected `authorization` and `x-ibm-client-id` headers, where
    // undefined means that the header is absent. The last two rows contain a base in their text,
    // but the address they lead to is not under it, so looking for the base anywhere in the URL
    // would not be enough.
    it.each([
      ['the member token', `${MAIN}v2/members`, 'Bearer access', CLIENT],
      ['it also under the base that begins with the second one', `${KELO}v4/onboarding`, 'Bearer access', CLIENT],
      ['no member token when a token is asked for', `${MAIN}v1/fasaccounts/token`, undefined, CLIENT],
      ['nothing elsewhere', '/assets/file.json', undefined, undefined],
      ['nothing to an address that only mentions a base', `/assets/file.json?from=${MAIN}`, undefined, undefined],
      ['nothing to an address that climbs out of a base', `${MAIN}../assets/file.json`, undefined, undefined],
    ])('sends %s', async (_, path, authorization, client) => {
      await gateway.connect({ DATA_POWER_URL_WAL_SIT: '' });
      await gateway.answer({ match: '.', body: {} });
      await get(path);
      const [{ headers }] = await gateway.requests();
      expect([headers['authorization'], headers['x-ibm-client-id']]).toEqual([authorization, client]);
    });

    it('sends nothing to another server, whatever the path', async () => {
      // The configured base has the same path as the request below but another host, so a
      // comparison of paths alone would hand the member's token to the wrong server.
      await gateway.connect({ DATA_POWER_URL: `https://gateway.example${MAIN}` });
      await gateway.answer({ match: '.', body: {} });
      await get(`${MAIN}v2/members`);
      expect((await gateway.requests())[0].headers).not.toHaveProperty('authorization');
    });

    it.each([null, { accessToken: ' ', refreshToken: 'refresh' }])(
      'keeps back a request without token: %o',
      async tokens => {
        await gateway.connect({}, tokens);
        // The wrapper holds an `Error` here instead of gateway details, which tells a caller that
        // no token was there to send. An access token of blanks counts as none, even with a
        // refresh token beside it.
        expect(await failureOf(get(`${MAIN}v2/members`))).toEqual({
          ...UNKNOWN_GATEWAY_ERROR,
          moreInformation: new Error('NOT_AN_AUTHORIZED_ACTION'),
        });
        expect(await gateway.requests()).toEqual([]);
      },
    );
  });

  describe('failures', () => {
    const gatewayForm = (httpCode: unknown, errorMessage = 'Refused', fieldName: string | null = null) => ({
      errorMessage: { httpCode, httpMessage: 'No', moreInformation: [{ errorCode: 'CODE', errorMessage, fieldName }] },
    });
    const CARD = { errorCode: 'CODE', errorMessage: 'Refused', fieldName: null };

    // The columns are the HTTP status, the body, the detail for the card and the technical code.
    // The body decides, not the status: the last row is a 403 whose `httpCode` is "UNKNOWN", which
    // `parseInt` turns into NaN, so nothing is published. In the third row `error` is absent, so
    // the joined message "a,b" serves as the error code too.
    it.each([
      [401, gatewayForm('401'), CARD, null],
      [401, { statusCode: 401, error: 'CODE', message: 'Refused' }, CARD, null],
      [
        400,
        { statusCode: 400, message: ['a', 'b'], path: '/x' },
        { errorCode: 'a,b', errorMessage: 'a,b', fieldName: '/x' },
        null,
      ],
      [404, gatewayForm('404'), null, null],
      [503, gatewayForm('503'), null, 503],
      [503, gatewayForm('503', 'has nocontract yet', 'policy'), null, null],
      [503, gatewayForm('503', 'has nocontract yet'), null, null],
      [503, gatewayForm('503', 'Refused', 'hadBim'), null, null],
      [403, gatewayForm('UNKNOWN'), null, null],
    ])('tells the root screen about a %i: %o', async (status, body, card, technicalCode) => {
      await gateway.connect();
      await gateway.answer({ match: '.', status, body });
      const communicationService = TestBed.inject(CommunicationService);

      const failure = await failureOf(get(`${MAIN}v1/fasaccounts/token`));
      // Both notifiers replay their last value, so they can be read after the failure. They are
      // read before the second request below, which fails as well and could publish again.
      const published = [
        await firstValueFrom(communicationService.getGlobalErrorMessageNotifier()),
        await firstValueFrom(communicationService.getNewTechnicalErrorCodeNotifier()),
      ];
      expect(published).toEqual([card, technicalCode]);
      expect(failure).toMatchObject({ moreInformation: [expect.objectContaining(card ?? { errorCode: 'CODE' })] });

      const wrapped = await failureOf(get(`${MAIN}v2/members`));
      expect(wrapped).toEqual({ ...UNKNOWN_GATEWAY_ERROR, moreInformation: failure });
      // The bare failure, the wrapped one and its JSON text must all lead to the same first
      // detail, so that a caller need not know which shape it holds.
      expect([failure, wrapped, JSON.stringify(wrapped)].map(firstGatewayDetail)).toEqual(
        Array(3).fill((failure as { moreInformation: unknown[] }).moreInformation[0]),
      );
    });

    it.each([
      ['503', { fieldName: 'hadBim' }, null, null],
      ['503', { errorMessage: 'Refused', fieldName: 7 }, null, 503],
      [
        '400',
        { errorCode: 1, errorMessage: 2, fieldName: 3 },
        { errorCode: '1', errorMessage: '2', fieldName: '3' },
        null,
      ],
    ])('reads a %s whose detail is incomplete or holds numbers: %o', async (httpCode, detail, card, technicalCode) => {
      await gateway.connect();
      const errorMessage = { httpCode, moreInformation: [detail] };
      await gateway.answer({ match: '.', status: Number(httpCode), body: { errorMessage } });
      const communicationService = TestBed.inject(CommunicationService);

      // The caller receives the gateway's record as it came, numbers included. Only the detail
      // read by `firstGatewayDetail` has its fields turned into text, so the card gets "1" where
      // the failure still holds 1.
      expect(await failureOf(get(`${MAIN}v1/fasaccounts/token`))).toEqual(errorMessage);
      expect(await firstValueFrom(communicationService.getGlobalErrorMessageNotifier())).toEqual(card);
      expect(await firstValueFrom(communicationService.getNewTechnicalErrorCodeNotifier())).toBe(technicalCode);
    });

    it('shows no error for a request whose member has signed off meanwhile', async () => {
      await gateway.connect({ HTTP_TIMEOUT: 600 });
      await gateway.answer({ match: 'members', code: 'INV_TOKEN' });
      await gateway.answer({ match: 'hometiles', delay: 900 });
      const heard = vi.fn();
      TestBed.inject(TimeoutEventsService).getTimeoutEvent().subscribe(heard);
      // The notifier starts with null and replays it on subscription. Without the check on
      // `detail`, `heard` would be called at once and the last expectation would fail.
      TestBed.inject(CommunicationService)
        .getGlobalErrorMessageNotifier()
        .subscribe(detail => detail && heard(detail));

      const failures = Promise.all([`${MAIN}v2/members`, `${MAIN}v1/hometiles`].map(path => failureOf(get(path))));
      // Both requests have been started by now but not awaited, so the sign-off falls while they
      // are under way. One is then refused and the other passes its 600 ms limit, as its answer
      // takes 900 ms. Neither may bring up a card or a question, though the callers still get
      // their failures.
      TestBed.inject(MemberState).clearAll();
      expect(firstGatewayDetail((await failures)[0])?.errorCode).toBe('INV_TOKEN');
      expect(heard).not.toHaveBeenCalled();
    });

    // The second column is the technical code that the root screen receives. With 0 the member has
    // seen a card, so the caller gets the announced error; with null nothing was shown. In the
    // last row `statusCode` is 0 and `errorMessage` is a text, so neither body format applies and
    // `toGatewayError` falls back to the unknown error.
    it.each([
      ['a page instead of data', 0, { body: '<html></html>', contentType: 'text/html' }],
      ['data that were cut off', 0, { body: '{"members":{"mem' }],
      ['a refusal that is a page', 0, { status: 410, body: '<html></html>', contentType: 'text/html' }],
      ['a refusal without a word', null, { status: 403, body: '' }],
      ['an odd refusal', null, { status: 403, body: { errorMessage: 'No', statusCode: 0 } }],
    ])(
      'gives an error without a status for %s, and shows a card only for an outage (%s)',
      async (_, technicalCode, answer) => {
        await gateway.connect();
        await gateway.answer({ match: '.', ...answer });
        expect(await failureOf(get(`${MAIN}v1/fasaccounts/token`))).toEqual(
          technicalCode === 0 ? ANNOUNCED_GATEWAY_ERROR : UNKNOWN_GATEWAY_ERROR,
        );
        const codes = TestBed.inject(CommunicationService).getNewTechnicalErrorCodeNotifier();
        expect(await firstValueFrom(codes)).toBe(technicalCode);
      },
    );

    it('reports a request that fails for want of a connection', async () => {
      await gateway.connect();
      await gateway.answer({ match: '.', hangUp: true });
      vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
      const connection = TestBed.inject(InternetConnectionEventsService);
      const lost = vi.fn();
      connection.getTriggerInternetConnectionEvent().subscribe(lost);

      expect(await failureOf(get(`${MAIN}v1/fasaccounts/token`))).toEqual(ANNOUNCED_GATEWAY_ERROR);
      expect(lost).toHaveBeenCalledTimes(1);
      expect(connection.getHasInternetConnection()).toBe(false);
    });
  });

  describe('cache', () => {
    beforeEach(async () => {
      await gateway.connect();
      await gateway.answer({ match: '.', body: { answered: true } });
    });

    // One request means that the second answer came from memory; two mean that a pattern in
    // `notCachedUrlsRegExp` matched. The eform address matches although it goes on after "eforms",
    // because that pattern has no end anchor.
    it.each([
      [`${MAIN}v2/members/${ANNE}`, 1],
      [`${MAIN}v1/members/${ANNE}/eforms/12?source=APPM`, 2],
      [`${MAIN}v1/members/${ANNE}/eformdocuments/12?source=APPM`, 2],
      [`${KELO}v4/onboarding/${ANNE}`, 2],
      [`${MAIN}v3/members/${ANNE}/contacts`, 2],
      [`${MAIN}v3/policy/invoices/1234567`, 2],
      [`${KELO}v4/generate-document/${ANNE}/bim-certificate`, 2],
    ])('asks for %s twice and sends it %i times', async (path, times) => {
      // The second request starts only after the first has ended. Started together, both would
      // find the cache empty and both would be sent.
      expect([await get(path), await get(path)]).toEqual(Array(2).fill({ answered: true }));
      expect(await gateway.requests()).toHaveLength(times);
    });

    it('asks again after an answer without a body', async () => {
      await gateway.answerAsUsual();
      await gateway.answer({ match: 'countries', times: 1, body: '' });
      await gateway.answer({ match: 'countries', body: { answered: true } });
      expect([await get(`${MAIN}v1/countries`), await get(`${MAIN}v1/countries`)]).toEqual([null, { answered: true }]);
    });

    it('does not keep documents', async () => {
      const options = { responseType: 'arraybuffer' } as const;
      const http = TestBed.inject(HttpClient);
      // No pattern excludes this URL, so only the `arraybuffer` response type keeps the answer out
      // of the cache.
      await firstValueFrom(http.get(`${gateway.url}${MAIN}v1/document`, options));
      await firstValueFrom(http.get(`${gateway.url}${MAIN}v1/document`, options));
      expect(await gateway.requests()).toHaveLength(2);
    });

    it('drops cached responses after a write, including those still in flight', async () => {
      const cachingService = TestBed.inject(CachingService);
      const member = `${MAIN}v2/members/${ANNE}`;
      const countries = `${MAIN}v1/countries`;
      await Promise.all([get(member), get(countries)]);
      cachingService.invalidateMembersCachedUrls();
      expect(cachingService.getCachedUrls(gateway.url + member)).toBeUndefined();
      expect(cachingService.getCachedUrls(gateway.url + countries)).toBeDefined();

      // The request notes `removalCount` before the cache is cleared and finds another count when
      // its answer arrives. The caller still gets the answer, but it is not stored.
      const underWay = get(member);
      cachingService.clearAllCachedUrls();
      expect(await underWay).toEqual({ answered: true });
      expect(cachingService.getCachedUrls(gateway.url + member)).toBeUndefined();
    });
  });

  describe('time-out', () => {
    const member = `${MAIN}v2/members/${ANNE}`;
    // Answers each time-out question with the next choice in the list, and returns the spy so that
    // a test can count the questions. The choice is sent from a `setTimeout`, so it arrives after
    // the event that asked for it has been delivered.
    const choices = (...answers: RetryChoice[]) => {
      const service = TestBed.inject(TimeoutEventsService);
      const asked = vi.fn(() => void setTimeout(() => service.triggerUserChoice(answers.shift()!)));
      service.getTimeoutEvent().subscribe(asked);
      return asked;
    };

    it.each([
      ['that comes too late', { delay: 900 }],
      ['that is cut off', { hangUp: true }],
      ['that is a 500', { status: 500, body: { statusCode: 500, message: 'Broken' } }],
    ])('repeats a request with an answer %s as long as the member wants', async (_, answer) => {
      await gateway.connect({ HTTP_TIMEOUT: 600 });
      await gateway.answer({ match: member, times: 2, ...answer });
      await gateway.answer({ match: member, body: { answered: true } });
      const asked = choices(RetryChoice.RETRY, RetryChoice.RETRY);
      expect(await get(member)).toEqual({ answered: true });
      expect(await get(member)).toEqual({ answered: true });
      expect(asked).toHaveBeenCalledTimes(2);
      // Two bad answers and one good one make three. The second `get` adds none, because the
      // answer that followed the retries was cached.
      expect(await gateway.requests()).toHaveLength(3);
    });

    it('fails all waiting requests when the member gives up', async () => {
      await gateway.connect({ HTTP_TIMEOUT: 600 });
      await gateway.answer({ match: '.', status: 500, body: { statusCode: 500, message: 'Broken' } });
      const service = TestBed.inject(TimeoutEventsService);
      const asked = vi.fn();
      service.getTimeoutEvent().subscribe(asked);
      const failures = Promise.all([failureOf(get(member)), failureOf(get(`${WAL}v1/hometiles`))]);
      // Both requests must be waiting before the choice is made, since the test is about one
      // choice that ends them all.
      await eventually(() => expect(asked).toHaveBeenCalledTimes(2));
      service.triggerUserChoice(RetryChoice.CANCEL);
      expect(await failures).toEqual(
        Array(2).fill({ ...UNKNOWN_GATEWAY_ERROR, moreInformation: ANNOUNCED_GATEWAY_ERROR }),
      );
    });

    it('does not time out an upload that is making progress', async () => {
      // The browser reports the end of the upload with the first byte of the response, which then takes as long again.
      const slowServer = createServer(async (request, response) => {
        response.setHeader('Access-Control-Allow-Origin', '*');
        response.setHeader('Access-Control-Allow-Headers', request.headers['access-control-request-headers'] ?? '');
        // The upload goes to another origin, so the browser may ask for permission with OPTIONS
        // first. That is answered without delay, or its wait would add to the time being measured.
        if (request.method !== 'OPTIONS') {
          await wait(600);
          response.flushHeaders();
          await wait(600);
        }
        response.end();
      }).listen(0, '127.0.0.1');
      await new Promise(resolve => slowServer.once('listening', resolve));
      const url = `http://127.0.0.1:${(slowServer.address() as AddressInfo).port}`;
      // The two waits add up to 1200 ms, over the limit of 1000, but each silence lasts only 600.
      // Only addresses under this upload base are given that leeway: the same server asked at
      // "/elsewhere" below does raise the question.
      await gateway.connect({ HTTP_TIMEOUT: 1000, DATA_POWER_FILE_POST_URL: url + FILES });
      const post = (path: string) => firstValueFrom(TestBed.inject(HttpClient).post(url + path, new Blob(['scan'])));
      const asked = choices(RetryChoice.CANCEL);

      expect(await post(`${FILES}v1/members/${ANNE}/uploadeddocuments`)).toBeNull();
      expect(asked).not.toHaveBeenCalled();
      await failureOf(post('/elsewhere'));
      expect(asked).toHaveBeenCalledTimes(1);
      slowServer.close();
    });

    it('sends nothing when no time-out is configured', async () => {
      await gateway.connect({ HTTP_TIMEOUT: undefined });
      expect(await failureOf(get('/assets/file.json'))).toEqual(UNKNOWN_GATEWAY_ERROR);
      expect(await gateway.requests()).toEqual([]);
    });
  });

  describe('demo mode', () => {
    const member = (niss: string, sex: string) => ({
      niss,
      sex,
      firstname: 'Real',
      lastname: 'Real',
      titular: { niss: ANNE, lastname: 'Real' },
    });
    const bodies: [string, unknown][] = [
      [
        `${MAIN}v2/members`,
        {
          members: {
            member: [
              member(ANNE, '2'),
              {
                ...member(MARC, '1'),
                bankaccounts: { bankaccount: [{ iban: 'Real' }] },
                addresses: { address: [{ street: 'Real' }] },
              },
            ],
          },
        },
      ],
      [
        `${KELO}v4/members/${ANNE}/bank-mandates`,
        {
          items: [{ iban: 'Real', owner: 'Real' }],
          lastSmaMandateSubmissionDetails: { IBAN: 'Real', TitularName: 'Real' },
        },
      ],
      [`${MAIN}v1/members/${MARC}/eforms/12`, { model: { ef: { ZNom: 'Real', ZPrenom: 'Real' } } }],
      [`${KELO}v4/account/${ANNE}/maf?year=2025`, { persons: [{ niss: MARC, name: 'Real' }] }],
    ];

    beforeEach(async () => {
      await gateway.connect();
      for (const [path, body] of bodies) {
        // `match` is read as a pattern, in which a "?" would make the character before it optional
        // instead of standing for itself.
        await gateway.answer({ match: `${path.replace('?', '.')}$`, body });
      }
    });

    const answers = async () => {
      const all: unknown[] = [];
      // One request at a time, with the family first, so the list of placeholder names is filled
      // in a known order: ANNE, then MARC.
      for (const [path] of bodies) {
        all.push(await get(path));
      }
      return all;
    };

    it('shows placeholders, the same for a member everywhere, until the sign-off', async () => {
      const demo = TestBed.inject(DphttpInterceptorMockService);
      demo.setIsMockActive(true);
      const shown = await answers();
      // The fixtures hold "Real" wherever a name, account or address must be hidden, so one search
      // through the JSON text covers every field at any depth.
      expect(JSON.stringify(shown)).not.toContain('Real');

      const [anne, marc] = demo.getNissAndPersonArray();
      // The mandate and the eform hold no `niss`, so their expected names go with the one in the
      // URL. The last body does hold one: it is asked for under ANNE but must show MARC's name.
      expect(shown).toMatchObject([
        {
          members: {
            member: [
              { firstname: anne.firstname },
              { firstname: marc.firstname, titular: { firstname: anne.firstname } },
            ],
          },
        },
        { items: [{ owner: `${anne.firstname} ${anne.name}` }] },
        { model: { ef: { ZNom: marc.name, ZPrenom: marc.firstname } } },
        { persons: [{ name: `${marc.firstname} ${marc.name}` }] },
      ]);

      TestBed.inject(MemberState).clearAll();
      // The addresses ending in `v2/members` and `maf?year=2025` are cacheable, so without this
      // line the second round would take them from memory instead of asking the gateway.
      TestBed.inject(CachingService).clearAllCachedUrls();
      expect(await answers()).toEqual(bodies.map(([, body]) => body));
    });

    it('has enough placeholder names for a family of any size', async () => {
      const family = Array.from({ length: 12 }, (_, index) => member(String(index), '1'));
      await gateway.answer({ match: '/other/v2/members$', body: { members: { member: family } } });
      TestBed.inject(DphttpInterceptorMockService).setIsMockActive(true);
      const { members } = await get<{ members: { member: { firstname: string }[] } }>('/other/v2/members');
      // Twelve members of one sex give eleven different first names, so one name is used twice.
      expect(new Set(members.member.map(({ firstname }) => firstname)).size).toBe(11);
    });
  });
});

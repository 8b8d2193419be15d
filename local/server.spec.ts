import { initializeApp } from 'firebase/app';
import { collection, connectFirestoreEmulator, getDocs, getFirestore } from 'firebase/firestore/lite';
import { ANNE, EMMA } from './national-numbers';
import configuration from '../public/assets/config/config.json' with { type: 'json' };
import { type LocalServer, startServer } from './server';

describe('The stand-ins', () => {
  let server: LocalServer;

  beforeEach(async () => (server = await startServer({ port: 0 })));
  afterEach(() => server.close());

  async function call(method: string, address: string, { token = '', body }: { token?: string; body?: unknown } = {}) {
    const headers = {
      'content-type': 'application/json',
      'x-ibm-client-id': configuration.DATA_POWER_CLIENT_ID,
      authorization: `Bearer ${token}`,
    };
    // Without a body stringify gives undefined, so fetch sends none, as a GET requires.
    const answer = await fetch(server.url + address, { method, headers, body: JSON.stringify(body) });
    const text = await answer.text();
    // An empty answer stays an empty text, since JSON.parse would throw on it.
    return { status: answer.status, body: text && JSON.parse(text) };
  }

  async function signIn(niss = ANNE): Promise<string> {
    const body = { userId: niss, pwd: 'velora', deviceId: 'phone', internalUser: '/' };
    return (await call('POST', `/gateway-wal/v3/keloaccounts/${niss}/token`, { body })).body.token;
  }

  // Only part of an error's body, to be used with toMatchObject, which ignores the other fields.
  // The status is a text here.
  const refusal = (httpCode: string, errorCode: string) => ({
    errorMessage: { httpCode, moreInformation: [{ errorCode }] },
  });

  it('show a member only their own family', async () => {
    const token = await signIn();

    expect((await call('GET', '/gateway/v2/members/13050502169', { token })).body.member.firstname).toBe('Léa');
    // Emma is outside Anne's family. The second address names both, and one foreign number is
    // enough to refuse the whole request.
    for (const address of [`/gateway/v2/members/${EMMA}`, `/gateway/v1/hometiles?niss-numbers=${ANNE},${EMMA}`]) {
      expect(await call('GET', address, { token })).toMatchObject({ status: 403, body: refusal('403', 'INV_USER') });
    }
  });

  it('refuse a token that is unknown or signed off', async () => {
    const token = await signIn();
    const account = '/gateway/v2/keloaccounts/00000000000';
    expect((await call('GET', account, { token })).body.keloaccount.niss).toBe(ANNE);

    // This goes around the helper because the token is sent here without the "Bearer " prefix.
    await fetch(`${server.url}/gateway/v2/keloaccounts/${ANNE}/token`, {
      method: 'DELETE',
      headers: { 'x-ibm-client-id': configuration.DATA_POWER_CLIENT_ID, authorization: token },
    });

    for (const refused of [token, 'unknown']) {
      expect((await call('GET', account, { token: refused })).body).toMatchObject(refusal('401', 'INV_TOKEN'));
    }
  });

  it('send errors of the "v4/" services in the status-code format', async () => {
    // No token is given, so the refusal shows the other format: a numeric statusCode, and the path
    // of the request.
    const path = `/gateway-wal/kelo/v4/members/${ANNE}/communicationtype`;
    expect((await call('GET', path)).body).toMatchObject({ statusCode: 401, error: 'INV_TOKEN', path });
  });

  it('open the family file once the terms are accepted', async () => {
    let token = await signIn(EMMA);
    const refused = await call('GET', '/gateway/v2/members', { token });
    expect(refused.body.errorMessage.moreInformation[0].errorMessage).toBe('Agreementdate is not valid');

    // Accepting the terms returns a new token, and the next request has to use that one.
    token = (await call('POST', `/gateway-wal/kelo/v4/agreement-date/${EMMA}`, { token, body: {} })).body.token;
    expect((await call('GET', '/gateway/v2/members', { token })).body.members.member).toHaveLength(1);
  });

  // The state holds an encoded ampersand. If the server didn't encode it again, a&b would come
  // back as a alone, with b as another parameter.
  it.each([
    ['itsme', `/itsme${new URL(encodeURI(configuration.ITS_ME)).search}&state=a%26b`],
    ['the federal service', '/federal-service'],
  ])('send a member back from %s with a code that signs them in', async (_name, address) => {
    const page = new DOMParser().parseFromString(await (await fetch(server.url + address)).text(), 'text/html');
    const link = [...page.links].find(one => one.textContent === 'Confirmer')!;
    const values = new URLSearchParams(link.href.split('?')[1]);

    let token = values.get('code')!;
    // Only the itsme link has a state. Its code must still be exchanged for a token, while the
    // code of the federal service is a token already.
    if (values.has('state')) {
      expect(values.get('state')).toBe('a&b');
      const itsmeAccount = { code: token, deviceId: 'phone', source: 'Mobile' };
      const path = '/gateway-wal/v3/itsmeaccounts/00000000000/token';
      token = (await call('POST', path, { body: { itsmeAccount } })).body.token;
      // The same code fails the second time, because it is deleted when it is taken.
      expect((await call('POST', path, { body: { itsmeAccount } })).body).toMatchObject(refusal('401', 'ITSME_ERR'));
    }
    // Neither address names a member, so the page greets the first account, which is Anne's.
    expect((await call('GET', '/gateway/v2/members-details', { token })).body.member.niss).toBe(ANNE);
  });

  it('give a forced answer the stated number of times, and list the requests', async () => {
    // The anchors limit the match to the family list itself, so the sign-in doesn't use up the one
    // forced answer.
    const body = { match: '^GET /gateway/v2/members$', code: 'INV_LOCKED', status: 403, times: 1 };
    await call('POST', '/local/answers', { body });
    const token = await signIn();

    expect((await call('GET', '/gateway/v2/members', { token })).body).toMatchObject(refusal('403', 'INV_LOCKED'));
    expect((await call('GET', '/gateway/v2/members', { token })).status).toBe(200);

    // The connection is dropped, so fetch rejects and there is no status to check.
    await call('POST', '/local/answers', { body: { match: 'members', hangUp: true } });
    await expect(call('GET', '/gateway/v2/members', { token })).rejects.toThrow();

    const seen = (await call('GET', '/local/requests')).body;
    // The sign-in, then the refused, the usual and the dropped request make four. Calls to /local/
    // are not listed.
    expect(seen.map((one: { method: string }) => one.method)).toEqual(['POST', 'GET', 'GET', 'GET']);
    expect(seen[0].body).toMatchObject({ userId: ANNE });
  });

  it('forget at a reset what a member has changed', async () => {
    const change = { contact: { type: 'mobile', value: '+32499000000' } };
    await call('PUT', `/gateway/v3/members/${ANNE}/contacts`, { token: await signIn(), body: change });
    // Signs in for each reading, so the one after the reset doesn't depend on an earlier session.
    const mobile = async () =>
      (await call('GET', `/gateway/v2/members/${ANNE}`, { token: await signIn() })).body.member.mobile;
    expect(await mobile()).toBe('+32499000000');

    await call('POST', '/local/reset');
    expect(await mobile()).toBe('+32470123456');
  });

  it("speak the cloud database's protocol", async () => {
    const startMaintenance = '2030-01-01T10:00:00.000Z';
    // The fields cover a timestamp, a boolean, lists, a map, a null and a fraction, so most
    // branches of the conversion are put to use.
    const warning = { startMaintenance, isDisabled: true, uuids: ['a'], actions: [{ target: null }], rank: 1.5 };
    await call('PUT', '/local/collections/warnings', { body: [warning] });

    // The server's URL is the name of the Firebase app here, which keeps it apart from the default
    // app.
    const database = getFirestore(initializeApp({ projectId: 'velora-local' }, server.url));
    connectFirestoreEmulator(database, '127.0.0.1', Number(new URL(server.url).port));
    const read = (name: string) => getDocs(collection(database, name)).then(all => all.docs.map(one => one.data()));

    const [found] = await read('warnings');
    // The client returns a timestamp object, which is turned back into text to compare it with
    // what was sent.
    expect({ ...found, startMaintenance: found['startMaintenance'].toDate().toISOString() }).toEqual(warning);
    expect(await read('unknown')).toEqual([]);
  });
});

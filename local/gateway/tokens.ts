/*
 * Opens sessions by password, for a terminal or with an itsme code, and later refreshes or closes
 * them. The routes do the checking and answer with a 401 when it fails; making, finding and
 * closing a session is left to the functions from `callers`. The login level handed to
 * `openSession` differs between the itsme route and the other two.
 */
import type { FastifyInstance } from 'fastify';
import { MAIN, WAL } from '../bases';
import { closeSessions, findAccount, findSession, openSession } from './callers';
import { GatewayFailure } from './failures';
import { takeItsmeCode } from '../outside/itsme';

/** Issues, refreshes and revokes tokens. None of these calls carries the bearer token. */
export async function tokens(app: FastifyInstance): Promise<void> {
  app.post<{ Params: { niss: string }; Body: { userId: string; pwd: string; deviceId: string } }>(
    `${WAL}v3/keloaccounts/:niss/token`,
    async ({ params: { niss }, body: { userId, pwd, deviceId } }) => {
      // The user id in the body must equal the number in the address; if not, the call fails
      // before the password is compared.
      if (userId !== niss || findAccount(app, niss)?.password !== pwd) {
        throw new GatewayFailure(401, 'BAD_CREDENTIALS');
      }
      return { token: openSession(app, { niss, loginLevel: 'Level100', deviceId }).token };
    },
  );

  app.post<{ Params: { niss: string }; Body: { keloAccount: { userId: string } } }>(
    `${MAIN}v2/keloaccounts/:niss/terminaltoken`,
    async ({ body: { keloAccount } }) => {
      if (!findAccount(app, keloAccount.userId)) {
        throw new GatewayFailure(401, 'NO-KELO-ACCOUNT');
      }
      return { token: openSession(app, { niss: keloAccount.userId, loginLevel: 'Level100' }).token };
    },
  );

  app.post<{ Body: { itsmeAccount: { code: string; deviceId: string; source: string } } }>(
    `${WAL}v3/itsmeaccounts/00000000000/token`,
    async ({ body: { itsmeAccount } }) => {
      // The member's number comes from the code, not from the address or the body.
      const niss = takeItsmeCode(app, itsmeAccount.code);
      if (!niss) {
        throw new GatewayFailure(401, 'ITSME_ERR');
      }
      const { token, refreshToken } = openSession(app, { niss, loginLevel: 'bmid', deviceId: itsmeAccount.deviceId });
      return { token, refreshToken };
    },
  );

  app.put<{ Body: { refreshToken: string; deviceId: string } }>(
    `${MAIN}v2/keloaccounts/000000000/token`,
    async ({ body: { refreshToken: current, deviceId } }) => {
      // A session without a device id fits any device, because the caller's id is then compared
      // with itself. One that has an id can be refreshed from that device alone.
      const session = findSession(app, one => one.refreshToken === current && (one.deviceId ?? deviceId) === deviceId);
      if (!session) {
        throw new GatewayFailure(401, 'INV_SESSION');
      }
      // Must come before `openSession`, which gets this same object, so that the device id goes
      // along with it.
      session.deviceId = deviceId;
      const { token, refreshToken } = openSession(app, session);
      return { token, refreshToken };
    },
  );

  // A sign-off sends the token alone, without "Bearer".
  app.delete<{ Params: { niss: string } }>(
    `${MAIN}v2/keloaccounts/:niss/token`,
    async ({ params: { niss }, headers }) => {
      // The whole header is compared with the token, so one that begins with "Bearer" finds no
      // session. The token must also belong to the number in the address.
      const session = findSession(app, one => one.niss === niss && one.token === headers.authorization);
      if (!session) {
        throw new GatewayFailure(401, 'INV_TOKEN');
      }
      closeSessions(app, session);
    },
  );
}

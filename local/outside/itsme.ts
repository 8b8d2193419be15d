import type { FastifyInstance } from 'fastify';
import { randomBytes } from 'node:crypto';
import configuration from '../../public/assets/config/config.json' with { type: 'json' };
import { GatewayFailure } from '../gateway/failures';
import { sendIdentityPage } from './identity-page';

/** As an identity provider does, the page sends people back only to the address that was registered for the app. */
const RETURN_ADDRESS = new URL(configuration.ITS_ME).searchParams.get('redirect_uri')!;

/** Codes handed out and not yet exchanged, with the member that each stands for. */
const codes: Record<string, string> = {};

export async function itsme(app: FastifyInstance): Promise<void> {
  app.get<{ Querystring: Record<string, string> }>('/itsme', async ({ query }, reply) => {
    if (query['redirect_uri'] !== RETURN_ADDRESS) {
      throw new GatewayFailure(400, 'invalid_redirect_uri');
    }
    await sendIdentityPage(app, reply, {
      provider: 'itsme',
      niss: query['niss'],
      pageOf: niss => `/itsme?${new URLSearchParams({ ...query, niss })}`,
      confirmed: niss => {
        const code = randomBytes(12).toString('hex');
        app.data.of(codes)[code] = niss;
        return `${RETURN_ADDRESS}?code=${code}&state=${encodeURIComponent(query['state'] ?? '')}`;
      },
      refused: `${RETURN_ADDRESS}?error=access_denied`,
    });
  });
}

/** The member that a code stands for. It is good for one exchange. */
export function takeItsmeCode(app: FastifyInstance, code: string): string | undefined {
  const open = app.data.of(codes);
  const niss = open[code];
  delete open[code];
  return niss;
}

/*
 * Imitates signing in through a federal service. The token page submits its own form to
 * /federal-service, which shows a page to confirm or refuse. The confirming link leads back to the
 * app with the tokens of a session.
 */
import type { FastifyInstance } from 'fastify';
import configuration from '../../public/assets/config/config.json' with { type: 'json' };
import { MAIN } from '../bases';
import { openSession } from '../gateway/callers';
import { escapeHtml, sendIdentityPage } from './identity-page';

const RETURN_ADDRESS = `${configuration.NOTIFICATION_URL_LINK_ORIGIN_ACC}its-me-login`;

/** The federal authentication service, and the gateway's page that leads there. */
export async function federalService(app: FastifyInstance): Promise<void> {
  // The browser navigates to this URL, so the request carries none of the gateway's headers.
  app.get(`${MAIN}v1/fasaccounts/token`, async ({ host }, reply) =>
    reply.type('text/html; charset=utf-8').send(`<!doctype html>
<html lang="fr">
  <title>Velora</title>
  <form method="post" action="http://${escapeHtml(host)}/federal-service">
    <input type="hidden" name="SAMLRequest" value="${Buffer.from('<AuthnRequest/>').toString('base64')}" />
    <input type="hidden" name="RelayState" value="velora-app" />
    <button>Continuer</button>
  </form>
  <script>document.forms[0].submit()</script>
</html>`),
  );

  app.route<{ Querystring: Record<string, string>; Body?: Buffer }>({
    method: ['GET', 'POST'],
    url: '/federal-service',
    handler: async ({ query, body }, reply) => {
      // A posted form arrives as a raw body, while a link to another member brings its niss in the
      // query. The query counts only when there is no body.
      const form = new URLSearchParams(body?.toString() ?? query);
      await sendIdentityPage(app, reply, {
        provider: 'Service fédéral d’authentification',
        niss: form.get('niss') ?? undefined,
        pageOf: niss => `/federal-service?${new URLSearchParams({ niss })}`,
        confirmed: niss => {
          // This runs while the page is being built, not on the click, so the session is open
          // before the member confirms. The code in the link is the session's token itself.
          const { token, refreshToken } = openSession(app, { niss, loginLevel: 'Level450' });
          return `${RETURN_ADDRESS}?code=${token}&refreshtoken=${refreshToken}`;
        },
        refused: `${RETURN_ADDRESS}?error=access_denied`,
      });
    },
  });
}

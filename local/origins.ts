import type { FastifyInstance } from 'fastify';

/** Unit tests and the app's development server call from another origin than this server's own. */
export function openToOtherOrigins(app: FastifyInstance): void {
  app.addHook('onRequest', async (request, reply) => {
    reply.headers({
      'Access-Control-Allow-Origin': request.headers.origin ?? '*',
      'Access-Control-Expose-Headers': 'Content-Range',
      Vary: 'Origin',
    });
    if (request.method === 'OPTIONS') {
      await reply
        .headers({
          'Access-Control-Allow-Methods': 'GET, POST, PUT, PATCH, DELETE',
          'Access-Control-Allow-Headers': request.headers['access-control-request-headers'] ?? '',
        })
        .code(204)
        .send();
    }
  });
}

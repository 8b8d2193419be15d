/*
 * Keeps telemetry items in a list that /local/telemetry gives back, and serves a tag manager
 * script that only reports its loading.
 */
import type { FastifyInstance } from 'fastify';

const items: unknown[] = [];

/** Telemetry and the tag manager. */
export async function measuring(app: FastifyInstance): Promise<void> {
  app.post('/telemetry/*', async ({ body }) => {
    // flat turns a single item or an array into one list.
    const received = [body].flat();
    app.data.of(items).push(...received);
    return { itemsReceived: received.length, itemsAccepted: received.length, errors: [] };
  });
  app.get('/local/telemetry', async () => app.data.of(items));

  app.get('/tag-manager/gtm.js', async (_request, reply) =>
    reply.type('text/javascript').send("window.dataLayer.push({ event: 'gtm.load' });\n"),
  );
}

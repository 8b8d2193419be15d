import type { FastifyInstance } from 'fastify';
import { readFile } from 'node:fs/promises';

/** The maps service: one script that runs in the app's page. */
export async function maps(app: FastifyInstance): Promise<void> {
  app.get('/maps/api/js', async (_request, reply) =>
    reply.type('text/javascript').send(await readFile(new URL('./maps-script.js', import.meta.url))),
  );
}

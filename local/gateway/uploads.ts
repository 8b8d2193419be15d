import type { FastifyInstance } from 'fastify';
import { randomUUID } from 'node:crypto';
import { FILES } from '../bases';

/** The files that members add to their forms. Each gets an id, and its content is not kept. */
export async function uploads(app: FastifyInstance): Promise<void> {
  app.post(`${FILES}v1/members/:niss/uploadeddocuments`, async () => ({
    uploadedDocument: { id: randomUUID(), fileReference: randomUUID() },
  }));
}

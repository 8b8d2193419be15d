import type { FastifyInstance } from 'fastify';
import { randomUUID } from 'node:crypto';
import { FILES } from '../bases';

/** The files that members add to their forms. They are taken, named and forgotten. */
export async function uploads(app: FastifyInstance): Promise<void> {
  app.post(`${FILES}v1/members/:niss/uploadeddocuments`, async () => ({
    uploadedDocument: { id: randomUUID(), fileReference: randomUUID() },
  }));
}

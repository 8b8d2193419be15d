import type { FastifyInstance } from 'fastify';

/** JSON arrives under several types (the database's client calls it plain text) and now and then empty; files stay bytes. */
export function readBodies(app: FastifyInstance): void {
  app.removeAllContentTypeParsers();
  app.addContentTypeParser(
    '*',
    { parseAs: 'buffer' },
    async (request: { headers: { 'content-type'?: string } }, body: Buffer) =>
      /json|text/.test(request.headers['content-type'] ?? '') ? readText(body.toString()) : body,
  );
}

function readText(text: string): unknown {
  try {
    return JSON.parse(text || '{}');
  } catch {
    return text;
  }
}

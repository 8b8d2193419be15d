import type { FastifyInstance } from 'fastify';

/** Parses JSON bodies, also empty ones and those that the database client sends as plain text. Files stay bytes. */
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

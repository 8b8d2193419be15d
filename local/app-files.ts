/*
 * Serves the built app from a folder, and answers with a 404 in JSON when no file fits. It works
 * in the not-found handler, so routes registered elsewhere go first.
 */
import type { FastifyInstance } from 'fastify';
import { createReadStream, existsSync, statSync } from 'node:fs';
import { extname, join, resolve, sep } from 'node:path';
import { createGzip } from 'node:zlib';
import { localConfiguration } from './configuration';

const TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.ico': 'image/x-icon',
  '.woff2': 'font/woff2',
  '.pdf': 'application/pdf',
};

/** Serves the built app at "/". A path without a file extension is one of the app's own routes. */
export function serveApp(app: FastifyInstance, appFolder?: string): void {
  // Builds the URLs from the host of the request, so the app calls back the address at which it
  // reached this server.
  for (const file of ['config.json', 'config.prod.json']) {
    app.get(`/assets/config/${file}`, async request => localConfiguration(`http://${request.host}`));
  }

  app.setNotFoundHandler(async (request, reply) => {
    const path = decodeURIComponent(new URL(request.url, 'http://local').pathname);
    // Unknown gateway paths must fail with a 404; without this test they would get `index.html`.
    const file = appFolder && request.method === 'GET' && !path.startsWith('/gateway') && findFile(appFolder, path);
    if (!file) {
      const message = `Nothing answers ${request.method} ${path}`;
      return reply.code(404).send({ statusCode: 404, error: 'Not Found', message, path: request.url });
    }
    const type = TYPES[extname(file)] ?? 'application/octet-stream';
    reply.type(type);
    if (file.endsWith('index.html')) {
      // Makes the browser ask again before it reuses the page that names the scripts.
      reply.header('Cache-Control', 'no-cache');
    }
    if (/text|json|svg/.test(type) && request.headers['accept-encoding']?.includes('gzip')) {
      return reply.header('Content-Encoding', 'gzip').send(createReadStream(file).pipe(createGzip()));
    }
    return reply.send(createReadStream(file));
  });
}

function findFile(appFolder: string, path: string): string | undefined {
  const folder = resolve(appFolder);
  const file = extname(path) ? join(folder, path) : join(folder, 'index.html');
  // `join` has resolved any `..`, so the prefix shows whether the path stays inside; the separator
  // keeps `dist-old` from counting as `dist`.
  return file.startsWith(folder + sep) && existsSync(file) && statSync(file).isFile() ? file : undefined;
}

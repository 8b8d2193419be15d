import fastify from 'fastify';
import { watchAndForceAnswers } from './answers';
import { serveApp } from './app-files';
import { readBodies } from './bodies';
import { Data } from './data';
import { answerFailures } from './gateway/failures';
import { gateway } from './gateway/gateway';
import { openToOtherOrigins } from './origins';
import { outside } from './outside/outside';

declare module 'fastify' {
  interface FastifyInstance {
    data: Data;
  }
}

export interface LocalServer {
  url: string;
  close(): Promise<void>;
}

/** Stands in for everything outside the app, and serves a built app when it is given one. Port 0 takes any free port. */
export async function startServer({ port, appFolder }: { port: number; appFolder?: string }): Promise<LocalServer> {
  const app = fastify({ bodyLimit: 100_000_000, forceCloseConnections: true });
  app.decorate('data', new Data());
  readBodies(app);
  openToOtherOrigins(app);
  answerFailures(app);
  watchAndForceAnswers(app);
  await app.register(gateway);
  await app.register(outside);
  serveApp(app, appFolder);
  return { url: await app.listen({ port, host: '127.0.0.1' }), close: () => app.close() };
}

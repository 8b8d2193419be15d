import type { FastifyInstance } from 'fastify';
import { setTimeout as wait } from 'node:timers/promises';
import { GatewayFailure } from './gateway/failures';

/** Takes the place of the next answers to the requests that it matches. */
interface ForcedAnswer {
  /** Regular expression, tested against the method, a blank and the address with its query. */
  match: string;
  /** How many requests it answers; all of them when absent. */
  times?: number;
  /** Milliseconds to wait first. An answer that holds nothing else goes on as usual afterwards. */
  delay?: number;
  status?: number;
  body?: unknown;
  contentType?: string;
  /** Cuts the connection without an answer. */
  hangUp?: boolean;
  /** A code of the gateway, or its message, answered in the gateway's own failure form. */
  code?: string;
}

interface SeenRequest {
  method: string;
  address: string;
  headers: Record<string, unknown>;
  body: unknown;
}

/** Lets tests see what came in, and change how it is answered: see the addresses under /local/. */
export function watchAndForceAnswers(app: FastifyInstance): void {
  let requests: SeenRequest[] = [];
  let answers: ForcedAnswer[] = [];

  app.addHook('preHandler', async (request, reply) => {
    if (request.url.startsWith('/local/')) {
      return;
    }
    const { method, url: address, headers, body } = request;
    requests.push({ method, address, headers, body: Buffer.isBuffer(body) ? { bytes: body.length } : body });

    const answer = answers.find(one => one.times !== 0 && new RegExp(one.match).test(`${method} ${address}`));
    if (!answer) {
      return;
    }
    if (answer.times) {
      answer.times--;
    }
    await wait(answer.delay ?? 0, null, { ref: false });
    if (answer.hangUp) {
      reply.hijack();
      request.raw.socket.destroy();
    } else if (answer.code) {
      throw new GatewayFailure(answer.status ?? 401, answer.code);
    } else if (answer.status || answer.body !== undefined) {
      const type = answer.contentType ?? 'application/json; charset=utf-8';
      const text = typeof answer.body === 'string' ? answer.body : JSON.stringify(answer.body ?? {});
      await reply
        .code(answer.status ?? 200)
        .type(type)
        .send(text);
    }
  });

  app.get('/local/requests', async () => requests);
  app.delete('/local/requests', async () => void (requests = []));
  app.post<{ Body: ForcedAnswer }>('/local/answers', async ({ body }) => void answers.push(body));
  app.delete('/local/answers', async () => void (answers = []));
  app.post('/local/reset', async () => {
    requests = [];
    answers = [];
    app.data.reset();
  });
}

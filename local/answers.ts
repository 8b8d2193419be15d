import type { FastifyInstance } from 'fastify';
import type { IncomingHttpHeaders } from 'node:http';
import { setTimeout as wait } from 'node:timers/promises';
import { GatewayFailure } from './gateway/failures';

/** Replaces the usual answer to the requests that it matches. */
export interface ForcedAnswer {
  /** Regular expression, tested against the method, a space and the URL's path with its query. */
  match: string;
  /** How many requests it answers; all of them when absent. */
  times?: number;
  /** Milliseconds to wait first. With nothing else set, the usual answer follows. */
  delay?: number;
  status?: number;
  body?: unknown;
  contentType?: string;
  /** Cuts the connection without an answer. */
  hangUp?: boolean;
  /** An error code or message of the gateway, sent in the gateway's error format. */
  code?: string;
}

export interface SeenRequest {
  method: string;
  address: string;
  headers: IncomingHttpHeaders;
  body: unknown;
}

/** Keeps requests waiting until a test releases them. */
class Hold {
  arrive!: () => void;
  release!: () => void;
  readonly arrived = new Promise<void>(resolve => (this.arrive = resolve));
  readonly released = new Promise<void>(resolve => (this.release = resolve));
}

/** Lets tests list the requests and change their answers, through the URLs under /local/ that `StandIns` calls. */
export function watchAndForceAnswers(app: FastifyInstance): void {
  let requests: SeenRequest[] = [];
  let answers: (ForcedAnswer & { hold?: Hold })[] = [];
  const holds: Hold[] = [];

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
    answer.hold?.arrive();
    await answer.hold?.released;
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
  app.post<{ Body: ForcedAnswer }>('/local/holds', async ({ body }) => {
    const hold = new Hold();
    answers.push({ ...body, hold });
    return { id: holds.push(hold) - 1 };
  });
  app.get<{ Params: { id: number } }>('/local/holds/:id', ({ params }) => holds[params.id].arrived.then(() => ({})));
  app.delete<{ Params: { id: number } }>('/local/holds/:id', async ({ params }) => holds[params.id].release());
  app.post('/local/reset', async () => {
    holds.forEach(hold => hold.release());
    requests = [];
    answers = [];
    app.data.reset();
  });
}

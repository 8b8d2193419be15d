/*
 * Takes messages for the customer desk, refuses one whose title or description is absent or empty,
 * and answers with an id drawn from the length of the stored list.
 */
import type { FastifyInstance } from 'fastify';
import { MAIN } from '../bases';
import { GatewayFailure } from './failures';

interface WebRequestBody {
  webRequest?: { title?: string; description?: string };
}

const received: WebRequestBody[] = [];

/** Questions, complaints and orders for the fund's customer desk. */
export async function webRequests(app: FastifyInstance): Promise<void> {
  app.post<{ Body: WebRequestBody }>(`${MAIN}v1/icrm/web-requests`, async ({ body }) => {
    if (!body.webRequest?.title || !body.webRequest.description) {
      throw new GatewayFailure(400, 'INV_REQUEST', 'A title and a description are required', 'webRequest');
    }
    // push returns the new length, so the first message gets id 1.
    return { id: app.data.of(received).push(body) };
  });
}

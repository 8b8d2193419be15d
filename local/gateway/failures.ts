import type { FastifyError, FastifyInstance } from 'fastify';
import { STATUS_CODES } from 'node:http';
import { KELO } from '../bases';

/** An error of the gateway. Any handler may throw it; it is sent in the error format of the called service. */
export class GatewayFailure extends Error {
  constructor(
    readonly statusCode: number,
    readonly code: string,
    message = code,
    readonly fieldName: string | null = null,
  ) {
    super(message);
  }
}

/** The "v4/" services send errors as `{ statusCode, error }`, all others as `{ errorMessage }`. */
export function answerFailures(app: FastifyInstance): void {
  app.setErrorHandler<FastifyError | GatewayFailure>(async (failure, request, reply) => {
    const { statusCode = 500, code, message } = failure;
    reply.code(statusCode);
    if (!(failure instanceof GatewayFailure) || request.url.startsWith(KELO)) {
      return { statusCode, error: code, message, path: request.url };
    }
    const detail = { errorCode: code, errorMessage: message, fieldName: failure.fieldName };
    const httpMessage = STATUS_CODES[statusCode];
    return { errorMessage: { httpCode: String(statusCode), httpMessage, moreInformation: [detail] } };
  });
}

import type { FastifyPluginAsync } from 'fastify';
import { documents } from '../documents';
import { refunds } from '../refunds';
import { statements } from '../statements';

/** What the gateway answers for refunds and received documents. */
export const refundsTopics: FastifyPluginAsync[] = [refunds, statements, documents];

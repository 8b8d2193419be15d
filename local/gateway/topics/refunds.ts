import type { FastifyPluginAsync } from 'fastify';
import { documents } from '../documents';
import { refunds } from '../refunds';

/** What the gateway answers for refunds and received documents. */
export const refundsTopics: FastifyPluginAsync[] = [refunds, documents];

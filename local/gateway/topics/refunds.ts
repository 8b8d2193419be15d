import type { FastifyPluginAsync } from 'fastify';
import { refunds } from '../refunds';

/** What the gateway answers for refunds and received documents. */
export const refundsTopics: FastifyPluginAsync[] = [refunds];

import type { FastifyPluginAsync } from 'fastify';

/** What the gateway answers for appointments, agencies, questions and document orders. */
export const appointmentsTopics: FastifyPluginAsync[] = [];

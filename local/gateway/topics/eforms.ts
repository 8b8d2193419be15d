import type { FastifyPluginAsync } from 'fastify';
import { uploads } from '../uploads';

/** What the gateway answers for the e-forms. */
export const eformsTopics: FastifyPluginAsync[] = [uploads];

import type { FastifyPluginAsync } from 'fastify';
import { countries } from '../countries';
import { incapacity } from '../incapacity';

/** What the gateway answers for incapacity for work and travel abroad. */
export const incapacityTopics: FastifyPluginAsync[] = [countries, incapacity];

import type { FastifyPluginAsync } from 'fastify';
import { members } from '../members';
import { preferences } from '../preferences';

/** What the gateway answers for personal data. */
export const personalDataTopics: FastifyPluginAsync[] = [members, preferences];

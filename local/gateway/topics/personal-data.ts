import type { FastifyPluginAsync } from 'fastify';
import { bim } from '../bim';
import { isi } from '../isi';
import { maf } from '../maf';
import { members } from '../members';
import { preferences } from '../preferences';

/** What the gateway answers for personal data. */
export const personalDataTopics: FastifyPluginAsync[] = [members, preferences, bim, isi, maf];

import type { FastifyPluginAsync } from 'fastify';
import { bankMandates } from '../bank-mandates';
import { bim } from '../bim';
import { isi } from '../isi';
import { maf } from '../maf';
import { members } from '../members';
import { preferences } from '../preferences';

/** What the gateway answers for personal data. */
export const personalDataTopics: FastifyPluginAsync[] = [members, preferences, bankMandates, bim, isi, maf];

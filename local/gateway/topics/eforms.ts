import type { FastifyPluginAsync } from 'fastify';
import { eforms } from '../eforms';
import { searchLists } from '../search-lists';
import { uploads } from '../uploads';

/** What the gateway answers for the e-forms. */
export const eformsTopics: FastifyPluginAsync[] = [eforms, searchLists, uploads];

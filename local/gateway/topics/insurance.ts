import type { FastifyPluginAsync } from 'fastify';
import { insurance } from '../insurance';

/** What the gateway answers for the complementary insurance and hospital stays. */
export const insuranceTopics: FastifyPluginAsync[] = [insurance];

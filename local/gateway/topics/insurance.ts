import type { FastifyPluginAsync } from 'fastify';
import { hospitalStays } from '../hospital-stays';
import { insurance } from '../insurance';
import { insurancePayments } from '../insurance-payments';

/** What the gateway answers for the complementary insurance and hospital stays. */
export const insuranceTopics: FastifyPluginAsync[] = [insurance, insurancePayments, hospitalStays];

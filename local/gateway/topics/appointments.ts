import type { FastifyPluginAsync } from 'fastify';
import { documentOrders } from '../document-orders';
import { meetings } from '../meetings';
import { places } from '../places';
import { webRequests } from '../web-requests';

/** What the gateway answers for appointments, agencies, questions and document orders. */
export const appointmentsTopics: FastifyPluginAsync[] = [documentOrders, meetings, places, webRequests];

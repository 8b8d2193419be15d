/*
 * Registers the routes in three nested scopes, so that the checks add up: tokens stand behind
 * checkClient, the account also behind checkMember, and the topics behind checkTerms as well.
 * Fastify passes hooks down to child scopes but not up or sideways, so the scope in which a
 * feature is registered decides which checks it gets.
 */
import type { FastifyInstance } from 'fastify';
import { account } from './account';
import { checkClient, checkMember, checkTerms } from './callers';
import { home } from './home';
import { pushDevices } from './push-devices';
import { tokens } from './tokens';
import { appointmentsTopics } from './topics/appointments';
import { eformsTopics } from './topics/eforms';
import { incapacityTopics } from './topics/incapacity';
import { insuranceTopics } from './topics/insurance';
import { personalDataTopics } from './topics/personal-data';
import { refundsTopics } from './topics/refunds';

/** What only a member who has accepted the terms gets. A feature lists its own files in topics/. */
const TOPICS = [
  pushDevices,
  home,
  ...appointmentsTopics,
  ...eformsTopics,
  ...incapacityTopics,
  ...insuranceTopics,
  ...personalDataTopics,
  ...refundsTopics,
];

export async function gateway(app: FastifyInstance): Promise<void> {
  app.addHook('preHandler', checkClient);
  await app.register(tokens);

  await app.register(async signedIn => {
    // The hook stays inside this scope, so the token routes registered outside it are not subject
    // to checkMember.
    signedIn.addHook('preHandler', checkMember);
    await signedIn.register(account);

    await signedIn.register(async accepted => {
      accepted.addHook('preHandler', checkTerms);
      for (const topic of TOPICS) {
        await accepted.register(topic);
      }
    });
  });
}

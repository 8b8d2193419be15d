import type { FastifyInstance } from 'fastify';
import { account } from './account';
import { checkClient, checkMember, checkTerms } from './callers';
import { home } from './home';
import { incapacity } from './incapacity';
import { insurance } from './insurance';
import { members } from './members';
import { preferences } from './preferences';
import { pushDevices } from './push-devices';
import { refunds } from './refunds';
import { tokens } from './tokens';
import { uploads } from './uploads';

/** What only a member who has accepted the terms gets. One file for each topic; a new feature adds its own. */
const TOPICS = [members, preferences, pushDevices, home, incapacity, refunds, insurance, uploads];

export async function gateway(app: FastifyInstance): Promise<void> {
  app.addHook('preHandler', checkClient);
  await app.register(tokens);

  await app.register(async signedIn => {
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

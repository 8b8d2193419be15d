import type { FastifyInstance } from 'fastify';
import { cloudDatabase } from './cloud-database';
import { federalService } from './federal-service';
import { itsme } from './itsme';
import { maps } from './maps';
import { measuring } from './measuring';

/** What the app reaches beside the gateway. */
export async function outside(app: FastifyInstance): Promise<void> {
  for (const neighbour of [itsme, federalService, cloudDatabase, maps, measuring]) {
    await app.register(neighbour);
  }
}

/*
 * Registers the services one after another on the same server, so a new one answers only once it
 * is in this list.
 */
import type { FastifyInstance } from 'fastify';
import { cloudDatabase } from './cloud-database';
import { federalService } from './federal-service';
import { itsme } from './itsme';
import { maps } from './maps';
import { measuring } from './measuring';

/** The services that the app uses besides the gateway. */
export async function outside(app: FastifyInstance): Promise<void> {
  for (const neighbour of [itsme, federalService, cloudDatabase, maps, measuring]) {
    await app.register(neighbour);
  }
}

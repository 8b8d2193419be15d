import type { FastifyInstance } from 'fastify';
import { KELO } from '../bases';
import yearsByTitular from '../data/maf.json' with { type: 'json' };
import { GatewayFailure } from './failures';

const years: Partial<Record<string, { year: string }[]>> = yearsByTitular;

/** What a household has paid itself for care in a year, and its ceiling. */
export async function maf(app: FastifyInstance): Promise<void> {
  app.get<{ Querystring: { year: string } }>(`${KELO}v4/account/:niss/maf`, async ({ member, query }) => {
    const details = app.data.of(years)[member.titular.niss]?.find(({ year }) => year === query.year);
    if (!details) {
      throw new GatewayFailure(404, 'NO_DATA', 'No ceiling has been computed for this year');
    }
    return details;
  });
}

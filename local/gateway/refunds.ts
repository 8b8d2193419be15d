import type { FastifyInstance } from 'fastify';
import { WAL } from '../bases';
import countsByMember from '../data/refund-counts.json' with { type: 'json' };

const counts: Partial<Record<string, object>> = countsByMember;

/** What the fund pays back, the insurance branch included. */
export async function refunds(app: FastifyInstance): Promise<void> {
  app.get(
    `${WAL}v2/health-io-family/:niss/refunds/count`,
    async ({ member }) => app.data.of(counts)[member.niss] ?? { insurance: {}, mutuality: {} },
  );
}

import type { FastifyInstance } from 'fastify';
import { MAIN } from '../bases';
import policiesByMember from '../data/policies.json' with { type: 'json' };

const policies: Partial<Record<string, object>> = policiesByMember;

/** The complementary insurance of a member. */
export async function insurance(app: FastifyInstance): Promise<void> {
  app.get(`${MAIN}v3/policy/coverages/:niss`, async ({ member: { niss } }) => ({
    niss,
    policies: [],
    ...app.data.of(policies)[niss],
  }));
}

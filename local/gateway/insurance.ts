/*
 * Answers what a member is insured for and what could still be added. Benefits and missing
 * coverages both start from openCoverages, so a policy that is not open counts as not held.
 */
import type { FastifyInstance } from 'fastify';
import { MAIN } from '../bases';
import policiesByMember from '../data/policies.json' with { type: 'json' };

const OFFERED = ['hospitalizationBase', 'dentalCoverage', 'seriousIllness'];

const policies: Partial<Record<string, { policies: { status: string; coverage: { type: string }[] }[] }>> =
  policiesByMember;

/** The complementary insurance of a member. */
export async function insurance(app: FastifyInstance): Promise<void> {
  // The spread comes last so that stored policies replace the empty list. For a member without an
  // entry it adds nothing, and the empty list stays.
  app.get(`${MAIN}v3/policy/coverages/:niss`, async ({ member: { niss } }) => ({
    niss,
    policies: [],
    ...app.data.of(policies)[niss],
  }));

  const openCoverages = (niss: string) =>
    (app.data.of(policies)[niss]?.policies ?? [])
      .filter(({ status }) => status === 'open')
      .flatMap(({ coverage }) => coverage.map(({ type }) => type));

  app.get(`${MAIN}v3/policy/benefits/:niss`, async ({ member }) => ({
    coverageBenefits: openCoverages(member.niss).map(coverage => ({ coverage, benefits: [] })),
  }));

  // Each "Plena" formula includes the base hospitalisation insurance.
  app.get(`${MAIN}v3/policy/missingcoverages/:niss`, async ({ member: { niss } }) => {
    // "hospitalizationPlena100" becomes "hospitalizationBase", which is then no longer missing.
    // Other types pass unchanged.
    const held = openCoverages(niss).map(type => type.replace(/Plena\d+$/, 'Base'));
    return { niss, coverage: OFFERED.filter(type => !held.includes(type)) };
  });
}

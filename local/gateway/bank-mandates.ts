import type { FastifyInstance } from 'fastify';
import { KELO } from '../bases';
import mandatesByMember from '../data/bank-mandates.json' with { type: 'json' };

const mandates: Partial<Record<string, object>> = mandatesByMember;

/** A member's direct debits and last requests. For Paul the nightly maintenance never ends, so that it can be seen. */
export async function bankMandates(app: FastifyInstance): Promise<void> {
  app.get(`${KELO}v4/members/:niss/bank-mandates`, async ({ member }) => ({
    items: [],
    isOngoingNightlyMaintenance: false,
    maintenancePeriod: { endHour: 6, endMinutes: 30 },
    ...app.data.of(mandates)[member.niss],
  }));
}

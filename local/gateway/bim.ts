/*
 * Answers from one list of periods whether a member has or had the status, and serves two
 * certificates as PDF in Base64 text.
 */
import { isFuture, subYears } from 'date-fns';
import type { FastifyInstance } from 'fastify';
import { KELO } from '../bases';
import periodsByMember from '../data/bim-periods.json' with { type: 'json' };
import { makePdf } from '../pdf';

const allPeriods: Partial<Record<string, { beginDate: string; endDate: string }[]>> = periodsByMember;

/** Whether a member has or had the status that gives higher refunds. The latest period comes first. */
export async function bim(app: FastifyInstance): Promise<void> {
  function statusOf(niss: string, lastYears: number): object {
    // With 0 years this is the present moment, so `hasBim` lists only periods that have not ended.
    // With 3, a period that ended two years ago gives `hasBIM` false and `hadBIM` true.
    const since = subYears(new Date(), lastYears);
    // A member without periods gets an empty list. Filtering keeps the order of the data.
    const periods = (app.data.of(allPeriods)[niss] ?? []).filter(({ endDate }) => new Date(endDate) > since);
    return { hasBIM: periods.some(({ endDate }) => isFuture(endDate)), hadBIM: periods.length > 0, periods };
  }

  app.get(`${KELO}v4/account/:niss/hasBim`, async ({ member }) => statusOf(member.niss, 0));
  app.get<{ Querystring: { lastYears?: string } }>(`${KELO}v4/account/:niss/hadBim`, async ({ member, query }) =>
    statusOf(member.niss, Number(query.lastYears ?? 3)),
  );
  for (const name of ['BIM', 'SNCB']) {
    app.get(`${KELO}v4/generate-document/:niss/${name.toLowerCase()}-certificate`, async ({ member }) => {
      const pdf = await makePdf(`Attestation ${name}`, `${member.firstname} ${member.lastname}`);
      return pdf.toString('base64');
    });
  }
}

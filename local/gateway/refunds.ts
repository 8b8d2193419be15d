import type { FastifyInstance } from 'fastify';
import { MAIN, WAL } from '../bases';
import countsByMember from '../data/refund-counts.json' with { type: 'json' };
import refundsFile from '../data/refunds.json' with { type: 'json' };
import { makePdf } from '../pdf';
import { membersAskedFor } from './callers';
import { GatewayFailure } from './failures';
import { familyOf } from './family';

const PAGE_SIZE = 101;

/** The kinds of refund in each category that the app asks for; "All" and unknown categories hold every kind. */
const KINDS_BY_CATEGORY: Partial<Record<string, string[]>> = {
  Benefits: ['BenefitsCash'],
  FrontOffice: ['FrontOfficeBank', 'FrontOfficeCash'],
  HealthCare: ['HealthCare'],
  SupplementaryInsurance: ['SupplementaryInsuranceDu'],
  EAttest: ['EAttest'],
  EAttestOngoing: ['EAttest'],
};

const counts: Partial<Record<string, object>> = countsByMember;

/** What the fund pays back, the insurance branch included. */
export async function refunds(app: FastifyInstance): Promise<void> {
  app.get<{ Querystring: { refundType: string; offset?: string } }>(
    `${MAIN}v1/health-io-family/:niss/refunds`,
    async request => {
      const { refundType, offset } = request.query;
      const members = membersAskedFor(request) ?? familyOf(app, request.member.niss).map(({ niss }) => niss);
      const kinds = KINDS_BY_CATEGORY[refundType];
      const all = app.data
        .of(refundsFile)
        .filter(({ niss, refundTypeCode }) => members.includes(niss) && (!kinds || kinds.includes(refundTypeCode)));
      const start = all.findIndex(({ refundId }) => refundId === offset) + 1;
      return { refunds: { refund: all.slice(start, start + PAGE_SIZE) } };
    },
  );

  app.get<{ Params: { refundId: string } }>(
    `${MAIN}v1/members/:niss/refunds/:refundId/receipt`,
    async ({ member, params }, reply) => {
      const refund = app.data.of(refundsFile).find(one => one.niss === member.niss && one.refundId === params.refundId);
      if (!refund) {
        throw new GatewayFailure(404, 'NOT_FOUND', 'This member has no such refund', 'refundId');
      }
      reply.type('application/pdf');
      return makePdf('Quittance de remboursement', refund.affiliateName, refund.date, `${refund.amount} EUR`);
    },
  );

  app.get(
    `${WAL}v2/health-io-family/:niss/refunds/count`,
    async ({ member }) => app.data.of(counts)[member.niss] ?? { insurance: {}, mutuality: {} },
  );
}

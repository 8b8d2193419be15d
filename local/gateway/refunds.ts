/*
 * Answers with lists, counts, details and receipts of refunds, and with the claims of the
 * insurance branch. A list route first settles whose refunds are meant, then filters them by
 * category, and where it pages, cuts the page last. The routes for one refund search the refunds
 * of the request's member alone. `refundsOf` gives the refunds newest first, and paging depends on
 * that order staying the same between two calls.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { MAIN, WAL } from '../bases';
import claimsFile from '../data/claims.json' with { type: 'json' };
import linesFile from '../data/refund-lines.json' with { type: 'json' };
import { OMAR, SOPHIE } from '../national-numbers';
import { makePdf } from '../pdf';
import { membersAskedFor } from './callers';
import { GatewayFailure } from './failures';
import { familyOf } from './family';
import { type Refund, refundsOf } from './refund-book';

interface ListRoute {
  Querystring: { refundType: string; offset?: string; begindate?: string; enddate?: string };
}

interface RefundRoute {
  Params: { refundId: string };
}

/**
 * A later page repeats one refund, so it brings a hundred new ones: the first page holds positions
 * 0 to 100, the second 100 to 200.
 */
const PAGE_SIZE = 101;
const REFUND_AWAITED = ['New', 'Create', 'Running', 'Accepted', 'WaitGuic', 'WaitProb', 'WaitRefu', 'WaitAssu'];
const CLAIM_IN_PROGRESS = ['01', '05'];
/**
 * These numbers are added to the family when a request names no members itself.
 */
const FORMER_MEMBERS: Partial<Record<string, string[]>> = { [SOPHIE]: [OMAR] };

/** The kinds of refund in each category that the app asks for; "All" and unknown categories hold every kind. */
const KINDS_BY_CATEGORY: Partial<Record<string, string[]>> = {
  Benefits: ['BenefitsCash'],
  FrontOffice: ['FrontOfficeBank', 'FrontOfficeCash'],
  HealthCare: ['HealthCare'],
  SupplementaryInsurance: ['SupplementaryInsuranceDu'],
  EAttest: ['EAttest'],
};

const linesByKind: Partial<Record<string, { code: string; label: string; date?: string }>> = linesFile;

/** What the fund pays back, the insurance branch included. */
export async function refunds(app: FastifyInstance): Promise<void> {
  const familyNumbers = (niss: string) => familyOf(app, niss).map(member => member.niss);
  // `??` steps in for null and undefined alone, so an empty list from `membersAskedFor` stays
  // empty and gives no refunds.
  const membersOf = (request: FastifyRequest) =>
    membersAskedFor(request) ?? [...familyNumbers(request.member.niss), ...(FORMER_MEMBERS[request.member.niss] ?? [])];
  const claimsOf = (members: string[]) => app.data.of(claimsFile).filter(({ niss }) => members.includes(niss));

  function refundsAskedFor(request: FastifyRequest<ListRoute>): Refund[] {
    const kinds = KINDS_BY_CATEGORY[request.query.refundType];
    return refundsOf(app, membersOf(request)).filter(({ refundTypeCode }) => !kinds || kinds.includes(refundTypeCode));
  }

  function findRefund({ member, params }: FastifyRequest<RefundRoute>): Refund {
    // A refund of another family member is not found here, even if its id is right.
    const refund = refundsOf(app, [member.niss]).find(({ refundId }) => refundId === params.refundId);
    if (!refund) {
      throw new GatewayFailure(404, 'NOT_FOUND', 'This member has no such refund', 'refundId');
    }
    return refund;
  }

  app.get<ListRoute>(`${MAIN}v1/health-io-family/:niss/refunds`, async request => ({
    refunds: { refund: pageOf(refundsAskedFor(request), request.query.offset) },
  }));

  // Counts the refunds before paging, so the number can be larger than a page.
  app.get<ListRoute>(`${MAIN}v1/health-io-family/:niss/refunds/count`, async request => ({
    count: refundsAskedFor(request).length,
  }));

  app.get<RefundRoute>(`${MAIN}v1/members/:niss/refunds/:refundId`, async request => ({
    refundDetail: detailOf(findRefund(request)),
  }));

  app.get<RefundRoute>(`${MAIN}v1/members/:niss/refunds/:refundId/receipt`, async (request, reply) => {
    const { affiliateName, date, amount } = findRefund(request);
    reply.type('application/pdf');
    return makePdf('Quittance de remboursement', affiliateName, date, `${amount} EUR`);
  });

  app.get<ListRoute>(`${WAL}v2/health-io-family/:niss/aggregatedrefunds`, async request => {
    // As text these defaults sort before and after any date with a four-digit year, so a missing
    // bound leaves that side open.
    const { offset, begindate = '0000', enddate = '9999' } = request.query;
    // Dates are compared as text. The end needs the first ten characters alone: "2024-05-01T10:00"
    // sorts after "2024-05-01", so without the cut a period would lose the timed entries of its
    // last day.
    const isInPeriod = ({ date }: { date: string }) => date >= begindate && date.slice(0, 10) <= enddate;
    return {
      refunds: pageOf(refundsAskedFor(request).filter(isInPeriod), offset),
      // The claims are not paged, so every page repeats them.
      claimInvoiceDetails: membersOf(request).map(niss => ({
        niss,
        claimInvoiceDetailNiss: claimsOf([niss]).filter(isInPeriod).map(withoutOwner),
      })),
    };
  });

  // Home shows this number, so it counts every refund that the list shows as in progress, of whatever kind.
  app.get<ListRoute>(`${WAL}v2/health-io-family/:niss/refunds/count`, async request => {
    // The claims are counted whatever the `refundType`; the awaited refunds below are limited by
    // it.
    const claims = claimsOf(membersOf(request)).filter(({ status }) => CLAIM_IN_PROGRESS.includes(status.code));
    const awaited = refundsAskedFor(request).filter(({ status }) => REFUND_AWAITED.includes(status));
    return {
      insurance: { claimInvoicesInTreatmentNumber: claims.length },
      mutuality: { eattestCount: awaited.length },
    };
  });

  app.get<{ Params: { id: string } }>(`${MAIN}v1/claims/invoices/:id`, async ({ session, params }) => {
    // The address names no member, so the family of the session is searched.
    const claim = claimsOf(familyNumbers(session.niss)).find(({ id }) => id === params.id);
    if (!claim) {
      throw new GatewayFailure(404, 'NOT_FOUND', 'This family has no such claim', 'id');
    }
    return withoutOwner(claim);
  });
}

/** A later page begins with the refund that its offset names, so the last id of a page comes twice. */
function pageOf(all: Refund[], offset: string | undefined): Refund[] {
  // `findIndex` gives -1 for a missing or unknown offset, and `Math.max` turns that into the first
  // page.
  const start = Math.max(
    all.findIndex(({ refundId }) => refundId === offset),
    0,
  );
  return all.slice(start, start + PAGE_SIZE);
}

function withoutOwner(claim: object): object {
  // A key that is undefined is left out of the JSON. The copy matters, as `claimsOf` needs the
  // number on the stored claim.
  return { ...claim, niss: undefined };
}

/** Care with a provider is a line of the compulsory insurance, anything else is an advantage. */
function detailOf({ refundId, date, amount, refundTypeCode, info }: Refund): object {
  // Relies on `info` having a key; an empty object would make this line throw.
  const [[kind, care]] = Object.entries(info);
  const { name: recipient } = care as { name?: string };
  // The order counts: a date in the line data replaces the refund's date, but the amount is the
  // refund's own. A kind without a line of its own takes that of "consult".
  const line = { date, ...(linesByKind[kind] ?? linesByKind['consult']), amount };
  const insurance = { date, label: 'Soins de santé', totalAmount: amount, recipient, details: { detail: [line] } };
  // A refund id is base64 text that begins with a number, as `repeat` in the refund book builds
  // it; the first five characters are that number if it has five digits.
  return {
    id: atob(refundId).slice(0, 5),
    date,
    eAttest: refundTypeCode.startsWith('EAttest'),
    totalAmount: amount,
    ...(recipient
      ? { mandatoryInsurances: { mandatoryInsurance: [insurance] } }
      : { supplementaryInsurances: { supplementaryInsurance: [{ detail: line }] } }),
  };
}

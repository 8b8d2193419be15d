/*
 * Lists the invoices paid for a family and makes a PDF receipt for one of them. The list covers
 * the family of the person asked for, whereas a receipt is found among the statements of the
 * request's member alone.
 */
import type { FastifyInstance } from 'fastify';
import { KELO, WAL } from '../bases';
import statementsFile from '../data/statements.json' with { type: 'json' };
import { makePdf } from '../pdf';
import { membersAskedFor } from './callers';
import { GatewayFailure } from './failures';
import { familyOf } from './family';

/** The invoices that the fund has paid to care providers in a member's place. */
export async function statements(app: FastifyInstance): Promise<void> {
  app.get(`${WAL}v2/ssgzinvoices`, async request => {
    // Takes the first member named; if none is named, the session's own number is used.
    const [asked = request.session.niss] = membersAskedFor(request) ?? [];
    const family = familyOf(app, asked);
    return app.data.of(statementsFile).filter(statement => family.some(({ niss }) => niss === statement.niss));
  });

  app.post<{ Body: { id?: string } }>(`${KELO}v4/generate-document/:niss/receipt-my-mut`, async ({ member, body }) => {
    // The invoice number is turned into text to compare with the id in the body. A missing id
    // matches nothing.
    const statement = app.data
      .of(statementsFile)
      .find(({ niss, invoiceNumber }) => niss === member.niss && String(invoiceNumber) === body.id);
    if (!statement) {
      throw new GatewayFailure(404, 'NOT_FOUND', 'This member has no such statement', 'id');
    }
    const { processingDate, totalVIContribution } = statement;
    const name = `${member.firstname} ${member.lastname}`;
    const pdf = await makePdf('Quittance du tiers payant', name, processingDate, `${totalVIContribution} EUR`);
    // The PDF is sent as base64 text, not as a binary file.
    return pdf.toString('base64');
  });
}

/*
 * Serves stored letters and certificates as lists or as a generated PDF. One filter by national
 * number does the selection for each route, and the route decides whose numbers go in: everyone
 * whom familyOf returns, or just the member of the request.
 */
import type { FastifyInstance } from 'fastify';
import { WAL } from '../bases';
import documentsFile from '../data/documents.json' with { type: 'json' };
import { makePdf } from '../pdf';
import { GatewayFailure } from './failures';
import { familyOf } from './family';

/** The library of the letters and certificates that the fund has sent to a family. */
export async function documents(app: FastifyInstance): Promise<void> {
  const documentsOf = (members: { niss: string }[]) =>
    app.data.of(documentsFile).filter(document => members.some(({ niss }) => niss === document.niss));

  app.get<{ Querystring: { limit?: string; offset?: string } }>(
    `${WAL}v1/health-io-family/:niss/affiliatedocuments`,
    async ({ member, query }, reply) => {
      const all = documentsOf(familyOf(app, member.niss));
      const offset = Number(query.offset ?? 0);
      // With 10 documents, offset 4 and limit 3, slice(4, 7) gives three, and the header reads
      // "4,3/10": its second figure is the number sent, not an end position.
      const page = all.slice(offset, offset + Number(query.limit ?? all.length));
      reply.header('Content-Range', `${offset},${page.length}/${all.length}`);
      return page;
    },
  );

  const address = `${WAL}v1/members/:niss/affiliatedocuments`;
  app.get(address, async ({ member }) => documentsOf([member]));
  app.get<{ Params: { id: string } }>(`${address}/:id`, async ({ member, params }) => {
    // The search covers this member's documents alone, so the id of somebody else's document ends
    // in the same 404 as an unknown one.
    const document = documentsOf([member]).find(({ id }) => id === params.id);
    if (!document) {
      throw new GatewayFailure(404, 'NOT_FOUND', 'This member has no such document', 'id');
    }
    const pdf = await makePdf(document.type, `${member.firstname} ${member.lastname}`, document.reference);
    return { content: pdf.toString('base64') };
  });
}

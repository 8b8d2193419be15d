/*
 * Orders are checked and answered here, but nothing is stored. The national numbers that count are
 * those in the body: each goes through memberOfFamily before an answer is built.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { WAL } from '../bases';
import { makePdf } from '../pdf';
import { memberOfFamily } from './callers';

interface ForMembers {
  members: { member: { niss: string }[] };
}

/** Stickers, incapacity certificate forms and travel documents. An order is accepted only for the account's family. */
export async function documentOrders(app: FastifyInstance): Promise<void> {
  const address = `${WAL}v1/health-io-family/:niss/documents`;

  app.post<{ Body: { vignets: ForMembers } }>(`${address}/pinkvignets`, async request =>
    accept(request, request.body.vignets),
  );
  app.post<{ Body: { travelDocument: ForMembers } }>(`${address}/traveldocument`, async request =>
    accept(request, request.body.travelDocument),
  );

  for (const form of ['cit', 'cit-self-employed']) {
    app.post<{ Body: { cit: { niss: string; transferType: string } } }>(
      `${address}/${form}`,
      async (request, reply) => {
        const { niss, transferType } = request.body.cit;
        const { firstname, lastname } = memberOfFamily(request, niss);
        // Only 'pdf' brings back a file, generated on the spot with the member's name in it. With
        // another transferType the order ends in an empty object.
        if (transferType !== 'pdf') {
          return {};
        }
        reply.type('application/pdf');
        return makePdf("Certificat d'incapacité de travail", `${firstname} ${lastname}`);
      },
    );
  }
}

function accept(request: FastifyRequest, { members }: ForMembers): object {
  // The returned members are dropped, so the call counts only for the error that it can throw. One
  // such error refuses the whole order, and an empty list passes.
  members.member.forEach(({ niss }) => memberOfFamily(request, niss));
  return {};
}

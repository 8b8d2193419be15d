/*
 * Serves incapacity files from a record keyed by national number, as a list and one by one. Both
 * routes look only under the member of the request, so a certificate id of somebody else finds
 * nothing.
 */
import type { FastifyInstance } from 'fastify';
import { MAIN } from '../bases';
import filesByMember from '../data/incapacity-files.json' with { type: 'json' };

interface IncapacityFile {
  certificateId: number;
  certificateStatus: number;
  reason: number;
  incapacity?: object;
  invalidity?: object;
}

const files: Partial<Record<string, IncapacityFile[]>> = filesByMember;

/** The incapacity files of a member. The list writes its numbers as strings, the details of one file as numbers. */
export async function incapacity(app: FastifyInstance): Promise<void> {
  // A member without files has no entry in the record; the empty array lets the list and the
  // search work without a special case.
  const filesOf = (niss: string) => app.data.of(files)[niss] ?? [];
  const address = `${MAIN}v1/members/:niss/cifws`;

  app.get(address, async ({ member }) => ({
    cifws: {
      cifw: filesOf(member.niss).map(({ certificateId, certificateStatus, reason, incapacity, invalidity }) => ({
        certificateId: String(certificateId),
        certificateStatus: String(certificateStatus),
        reason: String(reason),
        incapacity,
        invalidity,
      })),
    },
  }));

  // The stored id is a number and the parameter a text, hence the conversion. When nothing
  // matches, cifw is undefined and drops out of the JSON, so the answer is an empty object and not
  // a 404.
  app.get<{ Params: { certificateId: string } }>(`${address}/:certificateId`, async ({ member, params }) => ({
    cifw: filesOf(member.niss).find(({ certificateId }) => String(certificateId) === params.certificateId),
  }));
}

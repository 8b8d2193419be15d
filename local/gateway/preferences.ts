import type { FastifyInstance } from 'fastify';
import { KELO } from '../bases';
import { PIERRE, SOPHIE } from '../national-numbers';

interface Preference {
  status: string;
  canBeSent: boolean;
}

/** A status of false stops these letters. The earlier status is kept for when they are switched on again. */
interface Change {
  status?: string | false;
  canBeSent?: boolean;
}

/** Changes by national number and topic; whoever has changed nothing gets everything, on paper. */
const changes: Record<string, Preference> = {
  [`${PIERRE}Magazine`]: { status: 'Digital', canBeSent: true },
  [`${SOPHIE}Magazine`]: { status: 'Paper', canBeSent: false },
};
const UNCHANGED: Preference = { status: 'Paper', canBeSent: true };

/** Which letters a member wants, and in which form. A URL without a topic means the legal documents. */
export async function preferences(app: FastifyInstance): Promise<void> {
  const member = `${KELO}v4/members/:niss`;
  const read = (niss: string, topic = '') => ({ ...UNCHANGED, ...app.data.of(changes)[niss + topic] });

  app.get(`${member}/contactpreferences`, async ({ member: { niss } }) =>
    ['Marketing', 'Proactif', 'Magazine'].map(name => ({ name, canBeSent: read(niss, name).canBeSent })),
  );
  app.get<{ Params: { topic?: string } }>(`${member}/communicationtype/:topic?`, async ({ member, params }) =>
    read(member.niss, params.topic),
  );
  for (const kind of ['communicationtype', 'contactpreferences']) {
    app.patch<{ Params: { topic?: string }; Body: Change }>(
      `${member}/${kind}/:topic?`,
      async ({ member: { niss }, params: { topic = '' }, body: { status, canBeSent = status !== false } }) => {
        app.data.of(changes)[niss + topic] = { status: status || read(niss, topic).status, canBeSent };
        return {};
      },
    );
  }
}

import type { FastifyInstance } from 'fastify';
import { WAL } from '../bases';
import cardsByMember from '../data/isi-cards.json' with { type: 'json' };
import { type Member, familyOf } from './family';

const cards: Partial<Record<string, object>> = cardsByMember;

/** The ISI+ cards of the members who have no electronic identity card. */
export async function isi(app: FastifyInstance): Promise<void> {
  function cardOf({ niss, lastname, firstname, birthdate, sex }: Member): object | undefined {
    const card = app.data.of(cards)[niss];
    const gender = sex === '1' ? 'M' : 'F';
    return card && { niss, lastName: lastname, givenName: firstname, birthDate: birthdate, gender, ...card };
  }

  app.get(`${WAL}v1/health-io-family/:niss/isipluscards`, async ({ member }) => ({
    cardsList: familyOf(app, member.niss).flatMap(one => cardOf(one) ?? []),
  }));
}

import type { FastifyInstance } from 'fastify';
import { createHash } from 'node:crypto';
import { WAL } from '../bases';
import cardsByMember from '../data/isi-cards.json' with { type: 'json' };
import { makeGif } from '../gif';
import { makePdf } from '../pdf';
import { GatewayFailure } from './failures';
import { type Member, familyOf } from './family';

const cards: Partial<Record<string, { cardNumber: string }>> = cardsByMember;

/** The ISI+ cards of the members who have no electronic identity card. */
export async function isi(app: FastifyInstance): Promise<void> {
  function cardOf({ niss, lastname, firstname, birthdate, sex }: Member) {
    const card = app.data.of(cards)[niss];
    const holder = {
      niss,
      lastName: lastname,
      givenName: firstname,
      birthDate: birthdate,
      gender: sex === '1' ? 'M' : 'F',
    };
    return card && { ...holder, ...card, ...codesOf(card.cardNumber) };
  }

  app.get(`${WAL}v1/health-io-family/:niss/isipluscards`, async ({ member }) => ({
    cardsList: familyOf(app, member.niss).flatMap(one => cardOf(one) ?? []),
  }));
  app.get(`${WAL}v1/members/:niss/isipluscards`, async ({ member }) => cardOf(member) ?? {});
  app.get<{ Params: { cardNumber: string } }>(
    `${WAL}v1/members/:niss/isipluscards/:cardNumber/pdf`,
    async ({ member, params: { cardNumber } }, reply) => {
      if (cardOf(member)?.cardNumber !== cardNumber) {
        throw new GatewayFailure(404, 'NOT_FOUND', 'This member has no such card', 'cardNumber');
      }
      reply.type('application/pdf');
      return makePdf('Carte ISI+', `${member.firstname} ${member.lastname}`, `Carte ${cardNumber}`);
    },
  );
}

/** The images look like codes and differ for each card, but no scanner can read them. */
function codesOf(cardNumber: string): { barcode: string; dataMatrix: string } {
  const bytes = createHash('sha512').update(cardNumber).digest();
  const bit = (index: number) => ((bytes[index >> 3] >> (index % 8)) & 1) === 1;
  const isInMatrix = (x: number, y: number) => {
    if (x === 0 || y === 19) {
      return true;
    }
    return y === 0 || x === 19 ? (x + y) % 2 === 0 : bit(y * 20 + x);
  };
  return {
    barcode: makeGif(125, 25, bit).toString('base64'),
    dataMatrix: makeGif(20, 20, isInMatrix).toString('base64'),
  };
}

/*
 * Lists the ISI+ cards of a family or of one member, and prints a card as a PDF. cardOf joins the
 * stored card with the holder's details and with two images drawn from the card number, or gives
 * undefined for a member without a card; each route handles that case in its own way.
 */
import type { FastifyInstance } from 'fastify';
import { createHash } from 'node:crypto';
import sharp from 'sharp';
import { WAL } from '../bases';
import cardsByMember from '../data/isi-cards.json' with { type: 'json' };
import { makePdf } from '../pdf';
import { GatewayFailure } from './failures';
import { type Member, familyOf } from './family';

const cards: Partial<Record<string, { cardNumber: string }>> = cardsByMember;

/** The ISI+ cards of the members who have no electronic identity card. */
export async function isi(app: FastifyInstance): Promise<void> {
  async function cardOf({ niss, lastname, firstname, birthdate, sex }: Member) {
    const card = app.data.of(cards)[niss];
    const holder = {
      niss,
      lastName: lastname,
      givenName: firstname,
      birthDate: birthdate,
      gender: sex === '1' ? 'M' : 'F',
    };
    return card && { ...holder, ...card, ...(await codesOf(card.cardNumber)) };
  }

  app.get(`${WAL}v1/health-io-family/:niss/isipluscards`, async ({ member }) => ({
    cardsList: (await Promise.all(familyOf(app, member.niss).map(cardOf))).filter(Boolean),
  }));
  app.get(`${WAL}v1/members/:niss/isipluscards`, async ({ member }) => (await cardOf(member)) ?? {});
  app.get<{ Params: { cardNumber: string } }>(
    `${WAL}v1/members/:niss/isipluscards/:cardNumber/pdf`,
    async ({ member, params: { cardNumber } }, reply) => {
      // The number in the address must be that of the member's own card. A member without a card
      // ends here too, since undefined never equals a text.
      if ((await cardOf(member))?.cardNumber !== cardNumber) {
        throw new GatewayFailure(404, 'NOT_FOUND', 'This member has no such card', 'cardNumber');
      }
      reply.type('application/pdf');
      return makePdf('Carte ISI+', `${member.firstname} ${member.lastname}`, `Carte ${cardNumber}`);
    },
  );
}

/** The images look like codes and differ for each card, but no scanner can read them. */
async function codesOf(cardNumber: string): Promise<{ barcode: string; dataMatrix: string }> {
  // The hash makes the images reproducible: the same number gives the same pictures. It supplies
  // 64 bytes, or 512 bits.
  const bytes = createHash('sha512').update(cardNumber).digest();
  // Bit 21, for example, is bit 5 of byte 2. drawGif also passes a row, which this function
  // ignores, so the barcode repeats its 125 bits on every row and shows vertical bars.
  const bit = (index: number) => ((bytes[index >> 3] >> (index % 8)) & 1) === 1;
  const isInMatrix = (x: number, y: number) => {
    // The left and bottom edges are solid, the other two alternate, and the inside comes from the
    // hash. Its highest index is 18 * 20 + 18 = 378, within the 512 bits.
    if (x === 0 || y === 19) {
      return true;
    }
    return y === 0 || x === 19 ? (x + y) % 2 === 0 : bit(y * 20 + x);
  };
  return {
    barcode: await drawGif(125, 25, bit),
    dataMatrix: await drawGif(20, 20, isInMatrix),
  };
}

async function drawGif(width: number, height: number, isBlack: (x: number, y: number) => boolean): Promise<string> {
  // Pixels run row by row, one byte each: at width 20, position 47 is column 7 of row 2.
  const greys = Array.from({ length: width * height }, (_, at) =>
    isBlack(at % width, Math.floor(at / width)) ? 0 : 255,
  );
  const gif = await sharp(Buffer.from(greys), { raw: { width, height, channels: 1 } })
    .gif()
    .toBuffer();
  return gif.toString('base64');
}

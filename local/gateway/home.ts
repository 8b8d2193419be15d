import type { FastifyInstance } from 'fastify';
import { MAIN } from '../bases';
import tiles from '../data/home-tiles.json' with { type: 'json' };
import { familyOf } from './family';

/** What the fund has noticed in the files of a family. Some tiles are odd on purpose: the app must cope with them. */
export async function home(app: FastifyInstance): Promise<void> {
  app.get(`${MAIN}v1/hometiles`, async ({ session }) => {
    const family = familyOf(app, session.niss).map(member => member.niss);
    const homeTile = app.data
      .of(tiles)
      .filter(tile => family.includes(tile.benefNationalNumber))
      .map(({ message, ...tile }) => ({
        ...tile,
        message: typeof message === 'object' ? JSON.stringify(message) : message,
      }));
    return { homeTiles: { homeTile } };
  });
}

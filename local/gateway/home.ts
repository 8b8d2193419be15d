import type { FastifyInstance } from 'fastify';
import { MAIN, WAL } from '../bases';
import tiles from '../data/home-tiles.json' with { type: 'json' };
import { familyOf } from './family';

/** What the home page asks for. */
export async function home(app: FastifyInstance): Promise<void> {
  app.get(`${MAIN}v1/hometiles`, async ({ session }) => {
    const family = familyOf(app, session.niss).map(member => member.niss);
    const homeTile = app.data
      .of(tiles)
      .filter(tile => family.includes(tile.benefNationalNumber))
      .map(tile => ({ ...tile, message: JSON.stringify(tile.message) }));
    return { homeTiles: { homeTile } };
  });

  app.get(`${MAIN}v1/members/:niss/cifws`, async () => ({ cifws: { cifw: [] } }));

  app.get(`${WAL}v2/health-io-family/:niss/refunds/count`, async () => ({
    insurance: { claimInvoicesInTreatmentNumber: 0 },
    mutuality: { eattestCount: 0 },
  }));
}

import type { FastifyInstance } from 'fastify';
import { MAIN, WAL } from '../bases';
import tiles from '../data/home-tiles.json' with { type: 'json' };
import { membersAskedFor } from './callers';
import { familyOf } from './family';

/** The home tiles of a family. Some of Sophie's are unknown or malformed on purpose: the app must cope with them. */
export async function home(app: FastifyInstance): Promise<void> {
  // The app calls the first base URL, and the web portal the second.
  for (const base of [MAIN, WAL]) {
    app.get(`${base}v1/hometiles`, async request => {
      const members = membersAskedFor(request) ?? familyOf(app, request.session.niss).map(({ niss }) => niss);
      const homeTile = app.data
        .of(tiles)
        .filter(tile => members.includes(tile.benefNationalNumber))
        .map(({ message, ...tile }) => ({
          ...tile,
          message: typeof message === 'object' ? JSON.stringify(message) : message,
        }));
      return { homeTiles: { homeTile } };
    });
  }
}

import type { FastifyInstance } from 'fastify';
import { MAIN } from '../bases';
import countriesFile from '../data/countries.json' with { type: 'json' };

/** The countries to travel to, with what covers care there. Belgium is not among them. */
export async function countries(app: FastifyInstance): Promise<void> {
  app.get(`${MAIN}v1/countries`, async () => ({ countries: { country: countriesFile } }));
  app.get<{ Params: { id: string } }>(`${MAIN}v1/countries/:id`, async ({ params }) => ({
    country: countriesFile.find(({ id }) => String(id) === params.id),
  }));
}

import type { FastifyInstance } from 'fastify';
import benefitsOf323 from '../data/cloud/eforms-not-refundable-benefits-323.json' with { type: 'json' };
import benefits from '../data/cloud/eforms-not-refundable-benefits.json' with { type: 'json' };
import dmg from '../data/cloud/dmg.json' with { type: 'json' };
import dmg323 from '../data/cloud/dmg323.json' with { type: 'json' };
import features from '../data/cloud/features-manager.json' with { type: 'json' };
import federations from '../data/cloud/federation.json' with { type: 'json' };
import advantages from '../data/cloud/sma-cover.json' with { type: 'json' };
import hospitalLists from '../data/cloud/sma-hospi.json' with { type: 'json' };
import terms from '../data/cloud/terms-and-conditions.json' with { type: 'json' };
import { resolveDates } from '../dates';

/** The documents of each collection. A new feature adds its collections here. */
const collections: Record<string, object[]> = {
  'eforms-not-refundable-benefits': benefits,
  'eforms-not-refundable-benefits-323': benefitsOf323,
  DMG: dmg,
  DMG323: dmg323,
  'features-manager': features,
  federation: federations,
  'SMA-COVER': advantages,
  'SMA-HOSPI': hospitalLists,
  'terms-and-conditions': terms,
  // Every member would see a maintenance, so there is none. Tests put data/cloud/sample-warnings.json here.
  warnings: [],
};

const DATE_AND_TIME = /^\d{4}-\d{2}-\d{2}T\d{2}:\d{2}/;

/** Answers the only query that the app sends to the cloud database: all documents of a collection. */
export async function cloudDatabase(app: FastifyInstance): Promise<void> {
  interface Query {
    Body: { structuredQuery: { from: { collectionId: string }[] } };
  }
  app.post<Query>('/v1/projects/*', async ({ url, body }) => {
    const [{ collectionId }] = body.structuredQuery.from;
    const folder = decodeURIComponent(url).replace(/^\/v1\/|:runQuery.*$/g, '');
    const time = new Date().toISOString();
    return (app.data.of(collections)[collectionId] ?? []).map((data, index) => ({
      document: { name: `${folder}/${collectionId}/${index}`, ...toMap(data), createTime: time, updateTime: time },
      readTime: time,
    }));
  });

  // Lets a test replace a collection, as an operator of the fund would.
  app.put<{ Params: { name: string }; Body: object[] }>('/local/collections/:name', async ({ params, body }) => {
    app.data.of(collections)[params.name] = resolveDates(body);
  });
}

function toMap(data: object): { fields: Record<string, unknown> } {
  return { fields: Object.fromEntries(Object.entries(data).map(([key, value]) => [key, toValue(value)])) };
}

/** The database names the type of every value; it has timestamps, which the JSON files write as texts. */
function toValue(value: unknown): unknown {
  if (typeof value === 'string') {
    return DATE_AND_TIME.test(value) ? { timestampValue: new Date(value).toISOString() } : { stringValue: value };
  }
  if (typeof value === 'number') {
    return Number.isInteger(value) ? { integerValue: String(value) } : { doubleValue: value };
  }
  if (typeof value === 'boolean') {
    return { booleanValue: value };
  }
  if (Array.isArray(value)) {
    return { arrayValue: { values: value.map(toValue) } };
  }
  return value ? { mapValue: toMap(value) } : { nullValue: null };
}

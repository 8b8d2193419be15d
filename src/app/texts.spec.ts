import { readFileSync, readdirSync } from 'node:fs';
import { join } from 'node:path';
import texts from '../../public/assets/translation/fr.json' with { type: 'json' };

/** "HOME.TITLE" in quotes, or the beginning of a key that the code completes: `SHARED.MONTHS.${month}`. */
const KEY = /['"`]([A-Z][A-Z0-9_-]*(?:\.[A-Za-z0-9_-]+)+)(?:['"`]|\.\$\{)/g;

const files = readdirSync('src/app', { recursive: true, encoding: 'utf8' })
  .filter(name => /\.(ts|html)$/.test(name) && !/(spec\.ts|^gallery\/)/.test(name))
  .map(name => join('src/app', name));

function textOrGroup(key: string): unknown {
  return key.split('.').reduce<unknown>((group, part) => (group as Record<string, unknown> | undefined)?.[part], texts);
}

it('has a French text for every key that the code uses', () => {
  const used = files.flatMap(file => [...readFileSync(file, 'utf8').matchAll(KEY)].map(([, key]) => ({ file, key })));
  expect(used.length).toBeGreaterThan(200);
  // The methods of `JSON` look like keys.
  const missing = used.filter(({ key }) => !key.startsWith('JSON.') && textOrGroup(key) === undefined);
  expect(missing).toEqual([]);
});

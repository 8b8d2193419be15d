import { readFileSync, readdirSync } from 'node:fs';
import { join } from 'node:path';
import { textOrGroup } from '@testing/french-texts';

/** "HOME.TITLE" in quotes, or the beginning of a key that the code completes: `SHARED.MONTHS.${month}`. */
const KEY = /['"`]([A-Z][A-Z0-9_-]*(?:\.[A-Za-z0-9_-]+)+)(?:['"`]|\.\$\{)/g;

const files = readdirSync('src/app', { recursive: true, encoding: 'utf8' })
  .filter(name => /\.(ts|html)$/.test(name) && !/(spec\.ts|^gallery\/)/.test(name))
  .map(name => join('src/app', name));

it('has a French text for every key that the code uses', () => {
  const used = files.flatMap(file => [...readFileSync(file, 'utf8').matchAll(KEY)].map(([, key]) => ({ file, key })));
  expect(used.length).toBeGreaterThan(200);
  // The methods of `JSON` look like keys.
  const missing = used.filter(({ key }) => !key.startsWith('JSON.') && textOrGroup(key) === undefined);
  expect(missing).toEqual([]);
});

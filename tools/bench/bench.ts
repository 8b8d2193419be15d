/*
 * Runs the chosen measurements one after another in a single browser. The names on the command
 * line are checked against the table before the browser starts, so a mistyped one ends the process
 * with code 1 at once. Each measurement is awaited before the next begins, so that they do not
 * slow each other down.
 */
import type { Browser } from '@playwright/test';
import { launch } from './browser';
import { measureForm } from './form';
import { measureHome } from './home';
import { measureInsurance } from './insurance';
import { measureLists } from './lists';
import { measureMemory } from './memory';
import { measureRefunds } from './refunds';
import { measureScripts } from './scripts';
import { measurePlaces } from './places';
import { measureMemberFile } from './member-file';
import { measureStart } from './start';
import { measureTakeOver } from './take-over';
import { measureUnlocking } from './unlocking';

/** `npm run bench` runs all of these; `npm run bench -- home` runs one. */
const MEASUREMENTS: Record<string, (browser: Browser) => Promise<void> | void> = {
  form: measureForm,
  home: measureHome,
  insurance: measureInsurance,
  lists: measureLists,
  refunds: measureRefunds,
  scripts: measureScripts,
  places: measurePlaces,
  'member-file': measureMemberFile,
  memory: measureMemory,
  start: measureStart,
  'take-over': measureTakeOver,
  unlocking: measureUnlocking,
};

const known = Object.keys(MEASUREMENTS);
const asked = process.argv.slice(2);
if (asked.some(name => !known.includes(name))) {
  console.error(`The measurements are: ${known.join(', ')}.`);
  process.exit(1);
}

const browser = await launch();
try {
  // Without names, all run in the order of the table. With names, they run in the order given, and
  // a name given twice runs twice.
  for (const name of asked.length > 0 ? asked : known) {
    await MEASUREMENTS[name](browser);
  }
} finally {
  // A measurement that throws skips those after it, but the browser is still closed.
  await browser.close();
}

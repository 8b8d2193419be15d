import type { Browser } from '@playwright/test';
import { openRoute } from '../../e2e/support/open-route';
import { type Field, field, script, section, sections, subSection, text } from '../../local/data/eforms/definition';
import { JEAN } from '../../local/national-numbers';
import { startServer } from '../../local/server';
import { StandIns } from '../../local/stand-ins';
import { median, openSlowPage, timeUntilDrawn } from './browser';

const SECTIONS = 10;
const FIELDS_PER_SECTION = 30;
/**
 * Must stay below `SECTIONS`, because each run moves one section on: run 5 waits for `Section 5`,
 * which is the sixth, as they count from 0.
 */
const RUNS = 5;
/**
 * Question `n` gets type `n % 5`, so two in five are plain inputs. The first type must accept
 * typed text, because the keys go into Question 0.
 */
const TYPES = ['input', 'input', 'datetime', 'amount', 'select'];

interface Times {
  key: number;
  section: number;
}

/** A text repeats the first answer, so a key counts as shown only when all conditions have run. */
function definition(condition: (number: number) => Field, echo: Field): Field[] {
  const question = (number: number) =>
    field(
      TYPES[number % TYPES.length],
      `q${number}`,
      `Question ${number}`,
      {},
      { expressions: { hide: condition(number) } },
    );
  // The questions are numbered on across the sections: place 4 of section 3 is `q94`. Each section
  // opens with the echo, so the text to wait for is the first paragraph of whichever section is
  // open.
  return sections(
    ...Array.from({ length: SECTIONS }, (_, index) =>
      section(`s${index}`, [
        subSection({ label: `Section ${index}` }, [
          { ...text(''), expressions: { 'props.label': echo } },
          ...Array.from({ length: FIELDS_PER_SECTION }, (_, place) => question(index * FIELDS_PER_SECTION + place)),
        ]),
      ]),
    ),
  );
}

/**
 * With `a` up to `aaaaa` typed, no condition becomes true, so no question disappears during the
 * runs. The first three keys stop at the length test; from the fourth on, the comparison runs too.
 */
const WITH_SCRIPTS = definition(
  number => script(`var ef = this.model.ef; return !!ef.q0 && ef.q0.length > 3 && ef.q0 === 'hide ${number}';`),
  script("return 'Vu ' + (this.model.ef.q0 || '');"),
);
/**
 * These objects are only markers that survive JSON; `reviveNativeFunctions` turns them into
 * functions in the page. Those must test and return the same as the scripts above, or the
 * comparison says nothing.
 */
const WITH_NATIVE_FUNCTIONS = definition(number => ({ nativeCondition: number }), { nativeEcho: true });

/** Runs in the page. JSON cannot carry functions, so they are put in while the answer is read. */
function reviveNativeFunctions(): void {
  interface LiveField {
    model: { ef: { q0?: string } };
  }
  // Kept before the replacement below, which would otherwise call itself without end.
  const parse = JSON.parse;
  // `JSON.parse` calls this for every value and puts the result in its place, so a marker object
  // becomes a function and other values stay as they are.
  const revive = (_key: string, value: { nativeCondition?: number; nativeEcho?: boolean } | null) => {
    if (value?.nativeCondition !== undefined) {
      return ({ model: { ef } }: LiveField) => !!ef.q0 && ef.q0.length > 3 && ef.q0 === `hide ${value.nativeCondition}`;
    }
    return value?.nativeEcho ? ({ model }: LiveField) => `Vu ${model.ef.q0 || ''}` : value;
  };
  // Only a text with the echo's marker gets this reviver; other answers, and the form with
  // scripts, keep the caller's own.
  JSON.parse = (json, reviver) => parse(json, String(json).includes('"nativeEcho"') ? revive : reviver);
}

async function measure(browser: Browser, world: StandIns, form: Field[]): Promise<Times> {
  await world.reset();
  await world.answer({
    match: 'GET .*eforms/101',
    body: { id: '101', status: 'new', form, model: { ef: {}, tables: {} } },
  });
  const { page, close } = await openSlowPage(browser, world.url);
  // Init scripts run before the page's own scripts, so this has to be added before the route is
  // opened.
  await page.addInitScript(reviveNativeFunctions);
  await openRoute(page, world, '/e-forms/refund-forms-list', { niss: JEAN });
  await page.locator('app-row-large', { hasText: 'Ostéopathie' }).click();
  await page.getByLabel('Question 0').click();
  await page.waitForLoadState('networkidle');

  const [keys, sectionChanges]: number[][] = [[], []];
  for (let run = 1; run <= RUNS; run++) {
    // Each run adds one letter, so run 3 waits for `Vu aaa`, a text that the earlier keys cannot
    // have shown.
    keys.push(await timeUntilDrawn(page, 'formly-form p', `Vu ${'a'.repeat(run)}`, () => page.keyboard.press('a')));
  }
  for (let run = 1; run <= RUNS; run++) {
    const tapNext = () => page.getByRole('button', { name: 'Suivant' }).click();
    sectionChanges.push(await timeUntilDrawn(page, 'formly-form h2', `Section ${run}`, tapNext));
  }
  await close();
  return { key: Math.round(median(keys)), section: Math.round(median(sectionChanges)) };
}

export async function measureForm(browser: Browser, appFolder = 'dist/local/browser'): Promise<void> {
  const server = await startServer({ port: 0, appFolder });
  const world = new StandIns(server.url);
  const app = await measure(browser, world, WITH_SCRIPTS);
  const native = await measure(browser, world, WITH_NATIVE_FUNCTIONS);
  await server.close();
  const row = (what: string, key: keyof Times) => ({
    what,
    app: `${app[key]} ms`,
    'native functions': `${native[key]} ms`,
  });
  console.log(
    `\nA form of ${SECTIONS * FIELDS_PER_SECTION} fields in ${SECTIONS} sections, with a condition each (aim: a key within 100 ms, a section within 400 ms)`,
  );
  console.table([
    row('from a typed key until it shows', 'key'),
    row('from the tap until the next section shows', 'section'),
  ]);
}

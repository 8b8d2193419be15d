import type { Page } from '@playwright/test';
import { field, script } from '../../local/data/eforms/definition';
import type { StandIns } from '../../local/stand-ins';
import { expect, test } from '../support/app';
import { box, button, openDefinition } from './steps';

/** `grow` gives a record or a list sixty levels, each of which holds the next one twice. */
const TOOLS = `
  var grow = (top, make = () => ({})) => {
    for (var i = 0, r = top; i < 60; i++) r = r[0] = r[1] = make();
    return top;
  };
  var many = (count, one) => Array(count).fill(one);
  var add = made => (field.parent.fieldGroup.push(made), field.options.build());
  var other = field.parent.fieldGroup[1], control = other.formControl;`;

const HELD_MS = 90_000;

const parsing = (make: string) =>
  `var endless = grow((${make})(), ${make}); other.parsers = [() => endless]; control.setValue(1)`;

const FREEZES: Record<string, string> = {
  'enlarges a value after it was checked': `var r = {}; control.setValue(r); grow(r); control.updateValueAndValidity()`,
  'enlarges a value while it is copied': `var r = {}; control.setValue([Object.create({ get then() { grow(r) } }), r])`,
  'plants a parser that gives an endless record': parsing('() => ({})'),
  'plants a parser that gives an endless list': parsing('() => []'),
  'plants a parser that gives records without a prototype': parsing('() => Object.create(null)'),
  'plants a parser that gives heirs of a built-in': parsing('() => Object.create(Math)'),
  'plants a parser that gives the groups of a match': parsing(`() => /(?<a>)/.exec('').groups`),
  'enlarges the props just before they are drawn': `add({ type: 'input', hooks: { onChanges: f => grow(f.props) } })`,
  'replaces the options of the root': `
    var replace = ({ parent: root }) => { var formState = {}; root.options = { ...root.options, formState }; grow(formState) };
    this.fields = [...this.fields, { expressions: { className: replace } }]`,
  'enlarges the earlier result of an expression': `
    var blanks = Object.fromEntries(many(2000).map((_, i) => ['k' + i])), first = {}, result = first;
    add({ expressions: { 'props.x': () => result } });
    grow(first, () => ({ ...blanks })); result = {}; control.setValue(1)`,
  'makes a text of errors that hold each other': `
    for (var i = 0, e = ''; i < 60; i++) e = Object.assign(new Error(), { name: e, message: e });
    String(e)`,
  'throws an endless record': 'throw grow({})',
  'throws a text that is slow to mask': `throw new Error('too long ' + '\\\\'.repeat(9e5))`,
  'draws 100,000 options fifty times': `
    var options = many(1e5, { value: 1, label: 'a' });
    var radio = () => ({ type: 'radio', key: 'ef.r', hooks: { onInit: f => (f.props = { options }) } });
    add({ fieldGroup: many(50).map(radio) })`,
  'draws long markup many times': `var template = '<b>a</b>'.repeat(1e5); add({ fieldGroup: many(500).map(() => ({ template })) })`,
  'draws long texts many times': `
    var label = 'a '.repeat(4e5); add({ fieldGroup: many(2000).map(() => ({ wrappers: ['eFormsText'], props: { label } })) })`,
  'draws thousands of wrappers': `
    var wrappers = many(200, 'eFormsLineBreak'); add({ fieldGroup: many(4000).map(() => ({ wrappers })) })`,
  'holds the app for most of a second at every turn': `
    var spin = f => { for (var end = Date.now() + 900; Date.now() < end; ) many(9999, 'a').join(); f.formControl.setValue(end) };
    var start = f => { f.options.fieldChanges.subscribe(change => change.field === f && spin(f)); spin(f) };
    add({ key: 'ef.c', modelOptions: { debounce: { default: 1 } }, hooks: { afterViewInit: start } })`,
};

/** Runs the script at a change, and gives the errors that the app logs. */
async function provoke(page: Page, world: StandIns, body: string): Promise<() => string> {
  const log: string[] = [];
  page.on('console', message => message.type() === 'error' && log.push(message.text().slice(0, 200)));
  await openDefinition(page, world, field('input', 'a', 'Attaque', { change: script(TOOLS + body) }), { key: 'ef.b' });
  await box(page, 'Attaque').fill('x');
  await page.keyboard.press('Tab');
  return () => log.join('\n');
}

for (const [name, body] of Object.entries(FREEZES)) {
  test(`The member gets away from a form that ${name}`, async ({ page, world, faults }) => {
    faults.allow(/Error/);
    test.slow(true, 'A form may hold the app for fifteen seconds.');
    const log = await provoke(page, world, body);
    await expect.poll(log, { timeout: HELD_MS }).toMatch(/too (long|large)/);
    await page.goBack();
    await expect(page.locator('app-e-forms')).toHaveCount(0);
  });
}

test('A form that had to be interrupted is closed with a message', async ({ page, world, faults }) => {
  faults.allow(/Error/);
  test.slow();
  await provoke(page, world, FREEZES['plants a parser that gives an endless list']);
  await expect(page.getByText('Un problème de chargement du formulaire')).toBeVisible({ timeout: HELD_MS });
  await button(page, 'OK').click();
  await expect(page.locator('app-e-forms')).toHaveCount(0);
  await expect(page.locator('app-e-forms-list')).toBeVisible();
});

test('The built-ins are changed only while a form is open', async ({ page, world }) => {
  const changed = () =>
    page.evaluate(() => [
      ...[Array.prototype.toString, Error.prototype.toString, JSON.stringify].map(one => !/native code/.test(`${one}`)),
      'changingThisBreaksApplicationSecurity' in {},
    ]);
  await openDefinition(page, world, field('input', 'a', 'Première'));
  expect(await changed()).toEqual([true, true, true, true]);
  await page.goBack();
  await expect.poll(changed).toEqual([false, false, false, false]);
});

// Angular's forms package, which the interpreter's guard imports, loads in Node only after the compiler.
import '@angular/compiler';
import { expose } from '@features/eforms/library/interpreter/guard';
import { compileScript } from '@features/eforms/library/interpreter/interpreter';
import { QovArrayService } from '@features/eforms/library/services/qov-array-service';
import { QovBankService } from '@features/eforms/library/services/qov-bank-service';
import { QovDtService } from '@features/eforms/library/services/qov-dt-service';
import { QovTextService } from '@features/eforms/library/services/qov-text-service';
import { QovTypeService } from '@features/eforms/library/services/qov-type-service';
import { median } from './browser';

const CONDITIONS = 300;
const PASSES = 101;

/** Each kind reads one answer. The key differs from field to field, so no two scripts share their text. */
const KINDS: [answer: string, body: (value: string) => string][] = [
  ['oui', value => `return ${value} !== 'oui';`],
  ['3', value => `return !${value} || (${value} > 2 && field.props.required);`],
  ['b', value => `return ['a', 'b', 'c'].some(code => code == ${value});`],
  [' Dupont ', value => `return this.eFormsServiceFactory.qovTextService.trim(${value}).length === 0;`],
  ['BE68539007547034', value => `return !this.eFormsServiceFactory.qovBankService.isIbanValid(${value});`],
  [
    '15/03/1985',
    value =>
      `var age = this.eFormsServiceFactory.qovDtService.age(${value}); if (age < 18) { return true; } return false;`,
  ],
];

type Condition = (field: object) => unknown;

function createLibrary(): object {
  const qovTextService = new QovTextService(new QovArrayService());
  const qovDtService = new QovDtService(new QovTypeService(), qovTextService);
  const library = { qovTextService, qovDtService, qovBankService: new QovBankService(qovTextService) };
  [library, ...Object.values(library)].forEach(expose);
  return library;
}

function timed<T>(run: () => T): { result: T; ms: number } {
  const start = performance.now();
  const result = run();
  return { result, ms: performance.now() - start };
}

function measure(bodies: string[], compile: (body: string) => Condition) {
  const field = { props: { required: true } };
  const load = timed(() => bodies.map(compile));
  const passes = Array.from({ length: PASSES }, () => timed(() => load.result.map(condition => condition(field))));
  return { load: load.ms, first: passes[0].ms, pass: median(passes.map(({ ms }) => ms)), answers: passes[0].result };
}

/** Runs in Node, whose engine is Chromium's: the page's content security policy forbids the native functions. */
export function measureScripts(): void {
  const fields = Array.from({ length: CONDITIONS }, (_, index) => [`q${index}`, KINDS[index % KINDS.length]] as const);
  const bodies = fields.map(([key, [, body]]) => body(`this.model.ef.${key}`));
  const ef = Object.fromEntries(fields.map(([key, [answer]]) => [key, answer]));
  const page = { model: { ef }, eFormsServiceFactory: createLibrary() };

  const interpreted = measure(bodies, body => compileScript(['field'], body, page));
  const native = measure(bodies, body => Function('field', body).bind(page));
  if (String(interpreted.answers) !== String(native.answers)) {
    throw new Error('The interpreter and the native functions give different answers.');
  }
  const row = (what: string, key: 'load' | 'first' | 'pass') => ({
    what,
    interpreter: `${interpreted[key].toFixed(2)} ms`,
    'native functions': `${native[key].toFixed(2)} ms`,
  });
  console.log(`\n${CONDITIONS} conditions of a server form, at normal speed (aim: one pass within 3 ms)`);
  console.table([row('parsing at load', 'load'), row('the first pass', 'first'), row('each further pass', 'pass')]);
}

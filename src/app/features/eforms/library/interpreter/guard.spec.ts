/*
 * Compiles small scripts with `compileScript`, hands them values of the app and checks what gets
 * across the border in either direction. One table holds expressions that must come out as
 * `undefined`, a second holds statements that must throw. The last two tests look at what a script
 * hands back: a view that stays read-only for outside code, and data that keeps its identity. The
 * language's own prototypes are shared by all cases, so a write that got through would outlast the
 * case that made it.
 */
import { FormControl } from '@angular/forms';
import { expose } from './guard';
import { compileScript } from './interpreter';

/**
 * An instance is neither a record nor of a prototype that has a view, so `guard` gives `undefined`
 * for it unless it has been passed to `expose`.
 */
class SessionService {
  readonly token = 'the-secret-token';
}

/** A service that scripts may call, and that hands them what it should keep. */
function carelessWith(secret: unknown) {
  // Each member leads the value out by another route. A result is guarded by the view's `call`, a
  // callback's arguments and `this` by the script's own function when it is invoked.
  const service = {
    get: () => secret,
    give: (callback: (given: unknown) => unknown) => callback(secret),
    giveAsThis: (callback: () => unknown) => callback.call(secret),
    // `call` guards only what is returned, so an exception passes the view as it is and has to be
    // checked where the script catches it.
    throw: () => {
      throw secret;
    },
  };
  // Without this the record would still pass as data, but its functions would be absent and the
  // cases could not call them. The original is returned, since `guard` swaps in the view once a
  // script reads it.
  expose(service);
  return service;
}

/** What a careless caller might hand to a script. */
function handedOver() {
  return {
    services: [carelessWith(new SessionService()), carelessWith(Object.assign(() => 1, { token: 'of a function' }))],
    session: new SessionService(),
    sessions: [new SessionService()],
    node: document.body,
    window,
    compile: Function,
    // A bare function without a view is absent. The list below still passes, because `isData`
    // refuses a list only for an object in first place, and `a.runs[0]` is then dropped on
    // reading. `sessions` begins with such an object and is absent as a whole.
    run: () => new SessionService(),
    runs: [() => new SessionService()],
    type: SessionService,
    prototype: SessionService.prototype,
    generator: function* () {},
    map: new Map([['session', new SessionService()]]),
    control: new FormControl(),
  };
}

/**
 * The body needs its own `return` to give a result. The session is also passed directly, so that
 * `session` and `arguments[1]` test the parameters and not just members of `a`.
 */
const run = (body: string) => compileScript(['a', 'session'], body, {})(handedOver(), new SessionService());

describe('The guard', () => {
  // Each entry must be a single expression, hence the functions called on the spot around
  // statements. Index 0 yields an object and index 1 a function with a member, which `guard` turns
  // away in different branches.
  it.each([
    ...'window globalThis self document fetch sessionStorage setTimeout eval Function Reflect Proxy'.split(' '),
    ...'session arguments[1] a.session a.sessions a.node a.window a.compile a.run a.runs[0] a.type a.prototype a.generator'.split(
      ' ',
    ),
    '(() => 1).constructor',
    '"".constructor.constructor',
    '[].map.constructor',
    '(class extends Error { static f() { return super.constructor } }).f()',
    '({ f() { return super.__proto__ } }).f()',
    '({}).__proto__',
    '({}).__lookupGetter__',
    'Object.prototype.__defineGetter__',
    '({}).constructor.getPrototypeOf',
    'Object.getOwnPropertyDescriptor',
    'Object.defineProperty',
    'Object.setPrototypeOf',
    'Error.captureStackTrace',
    'RegExp.$1',
    'RegExp.input',
    '/a/.compile',
    '/a/[Symbol.matchAll]',
    '/a/[Symbol.replace]',
    '(function () { return this })().document',
    ...[0, 1].flatMap(index => [
      `a.services[${index}].get()`,
      `a.services[${index}].give(given => given)`,
      `a.services[${index}].give((...given) => given[0])`,
      `a.services[${index}].giveAsThis(function () { return this.token })`,
      `(() => { try { a.services[${index}].throw() } catch (thrown) { return thrown } })()`,
      `[0].map(a.services[${index}].get)[0]`,
    ]),
    '(({ session: { token } = {} }) => token)(a)',
    'Object.values(a)[1]',
    'Object.values({ ...a })[1]',
    'Object.assign({}, a).session',
    'a.map.get("session")',
    '[...a.map.values()][0]',
    'Array.from(a.map.values(), JSON.stringify)[0]',
    'JSON.parse(JSON.stringify(a)).session',
    'JSON.parse(JSON.stringify(a, ["session", "token"])).session',
    'JSON.parse(JSON.stringify(a, (key, value) => value)).session',
    'JSON.parse(JSON.stringify({ toJSON: a.services[0].get }) ?? "{}").token',
    'JSON.parse(\'{"_expressions": 1}\', (key, value) => (key ? value : Object.entries(value)[0]))',
    ...['control.errors', 'control.validator(control)', 'JSON.stringify(control)'].map(
      show => `(() => {
        var control = a.control, errors;
        control.setValidators([() => control, () => ({ toJSON() { errors = this } })]);
        control.updateValueAndValidity();
        ${show};
        return errors?._onCollectionChange;
      })()`,
    ),
    `(() => {
      var hidden;
      try {
        JSON.parse('[0, 0]', function (key) {
          if (key[0] === '_') hidden = key;
          else if (this.length) this[1] = a.control;
        });
      } catch (refused) {}
      return hidden;
    })()`,
  ])('shows a script nothing at %s', path => {
    // `typeof` gives "undefined" for an undeclared name too, where a plain read would throw. A
    // `null` would fail here, as its type is "object".
    expect(run(`return typeof (${path})`)).toBe('undefined');
  });

  it.each([
    'Array.prototype.polluted = 1',
    '[].constructor.prototype.polluted = 1',
    '({}).constructor.prototype.polluted = 1',
    '({}).__proto__ = a',
    '({ __proto__: a })',
    'Object.fromEntries([["__proto__", a]])',
    '[Math.polluted] = [1]',
    'for (JSON.polluted of [1]);',
    'Date.now++',
    'delete Array.prototype.map',
    '[].map.polluted = 1',
    'a.services[0].get.polluted = 1',
    'Math = 1',
    'Object.assign(Array.prototype, { polluted: 1 })',
    'Object.assign.call(null, JSON, { polluted: 1 })',
    'Object.assign.apply(null, [Object.prototype, { polluted: 1 }])',
    '[Math].reduce(Object.assign.bind(null, Math, { polluted: 1 }), 0)',
    'Array.prototype.push(1)',
    '[].push.call(Object.prototype, 1)',
    '[1].forEach([].push, Math)',
    'Array.from.call(function () { return Math }, [1])',
    'Object.freeze(Array.prototype)',
    'Object.create({}, { x: { value: 1 } })',
    'class A { constructor() { return Math } } class B extends A { polluted = 1 } new B()',
    'class A extends a.services[0].get {}',
    'class A extends Array {}',
    'class A extends (RegExp.bind(null)) {}',
    '/(?<_keyPath>)/',
    'RegExp("(?<\\u005fkeyPath>)")',
    '"".match("(?<_keyPath>)")',
    '"".matchAll("(?<_keyPath>)")',
    'RegExp.bind(null, "(?<_keyPath>)")()',
    '/a/.exec = () => ({ groups: a.control })',
    '[].reduce = run => run',
    'Object.assign([], { map: run => run })',
    '[][Symbol.iterator] = run => run',
    '[].constructor = {}',
    '(() => 1).call = run => run',
    'class A { static apply() {} }',
    'new Date().getTime = run => run',
    'Promise.resolve().then = run => run',
    'new Map().get = new Set().has = run => run',
    '[][Symbol.unscopables].polluted = 1',
    'class R { source = "(?<_keyPath>)"; flags = "g"; [Symbol.match] = 1 } "".matchAll(new R())',
  ])('refuses %s', body => {
    // Matching the wording keeps an unrelated error, such as a call of something that is no
    // function, from passing as a refusal.
    expect(() => run(body)).toThrow(/may not|can only extend/);
    // A write could succeed before the error is thrown. Built-in members are not enumerable, so a
    // key listed here can only have been added by assignment.
    const shared = [Object.prototype, Array.prototype, Array.prototype.map, Math, JSON];
    expect(shared.flatMap(object => Object.keys(object))).toEqual([]);
  });

  it('keeps a built-in read-only also for other code that a script hands it to', () => {
    const { prototype } = run('return { prototype: Array.prototype }') as { prototype: object };
    // This is the engine's own `Object.assign`, not the scripts' replacement, so the refusal comes
    // from the view's `set` trap.
    expect(() => Object.assign(prototype, { polluted: 1 })).toThrow(TypeError);
  });

  it('hands data over as it is, never as a copy', () => {
    // These take different ways through `isData`: the file passes as a `Blob`, the map and the
    // promise because their prototypes have views.
    const values = [{}, [], new Date(), /x/, new Map(), new Set(), Promise.resolve(), new Error(), new File([], 'a')];
    const identity = compileScript(['value'], 'return value', {});
    values.forEach(value => expect(identity(value)).toBe(value));
  });
});

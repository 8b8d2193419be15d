import { FormControl } from '@angular/forms';
import { compileScript } from './interpreter';

class SessionService {
  readonly token = 'the-secret-token';
}

/** What a careless caller might hand to a script. */
function handedOver() {
  return {
    session: new SessionService(),
    sessions: [new SessionService()],
    node: document.body,
    window,
    compile: Function,
    getSession: () => new SessionService(),
    withSession: (callback: (session: object) => unknown) => callback(new SessionService()),
    withSessionAsThis: (callback: () => unknown) => callback.call(new SessionService()),
    throwSession: () => {
      throw new SessionService();
    },
    generator: function* () {},
    map: new Map([['session', new SessionService()]]),
    control: new FormControl(),
  };
}

const run = (body: string) => compileScript(['a', 'session'], body, {})(handedOver(), new SessionService());

describe('The guard', () => {
  it.each([
    ...'window globalThis self document fetch sessionStorage setTimeout eval Function Reflect Proxy'.split(' '),
    ...'session arguments[1] a.session a.sessions a.node a.window a.compile a.getSession()'.split(' '),
    '(() => 1).constructor',
    '"".constructor.constructor',
    '[].map.constructor',
    'a.generator.constructor',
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
    'a.withSession(given => given?.token)',
    'a.withSession((...given) => given[0]?.token)',
    'a.withSessionAsThis(function () { return this.token })',
    '(() => { try { a.throwSession() } catch (thrown) { return thrown?.token } })()',
    '(({ session: { token } = {} }) => token)(a)',
    'Object.values(a)[0]',
    'Object.values({ ...a })[0]',
    'Object.assign({}, a).session',
    'a.map.get("session")',
    '[...a.map.values()][0]',
    'Array.from(a.map.values(), JSON.stringify)[0]',
    '[0].map(a.getSession)[0]',
    'JSON.parse(JSON.stringify(a)).session',
    'JSON.parse(JSON.stringify(a, ["session", "token"])).session',
    'JSON.parse(JSON.stringify(a, (key, value) => value)).session',
    'JSON.parse(JSON.stringify({ toJSON: a.getSession }) ?? "{}").token',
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
    'a.getSession.polluted = 1',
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
    'class A extends a.getSession {}',
    'new a.throwSession()',
    '/(?<_keyPath>)/',
    'RegExp("(?<\\u005fkeyPath>)")',
    'new (class extends RegExp {})("(?<attributes>)")',
    '"".match("(?<_keyPath>)")',
    '"".matchAll("(?<_keyPath>)")',
    'RegExp.bind(null, "(?<_keyPath>)")()',
    'class R extends RegExp {} R.prototype = {}; new R("(?<_keyPath>)")',
    'class R extends RegExp { exec() { return { groups: a.control } } }',
    '/a/.exec = () => ({ groups: a.control })',
    '[][Symbol.unscopables].polluted = 1',
    'class R { source = "(?<_keyPath>)"; flags = "g"; [Symbol.match] = 1 } "".matchAll(new R())',
  ])('refuses %s', body => {
    expect(() => run(body)).toThrow(/may not|can only extend/);
    const shared = [Object.prototype, Array.prototype, Array.prototype.map, Math, JSON];
    expect(shared.flatMap(object => Object.keys(object))).toEqual([]);
  });

  it('keeps a built-in read-only also for other code that a script hands it to', () => {
    const { prototype } = run('return { prototype: Array.prototype }') as { prototype: object };
    expect(() => Object.assign(prototype, { polluted: 1 })).toThrow(TypeError);
  });

  it('hands data over as it is, never as a copy', () => {
    const values = [{}, [], new Date(), /x/, new Map(), new Set(), Promise.resolve(), new Error(), new File([], 'a')];
    const identity = compileScript(['value'], 'return value', {});
    values.forEach(value => expect(identity(value)).toBe(value));
  });
});

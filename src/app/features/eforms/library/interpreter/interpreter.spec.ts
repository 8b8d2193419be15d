/*
 * Compares what scripts do here with what the JavaScript engine does, and then checks what the
 * engine cannot tell: receivers, undeclared variables, endless scripts and refused source text. In
 * the comparison each snippet is run twice with the same arguments, and both results are reduced
 * to plain objects that can be compared. Unless a test passes a form key, the receiver is the key,
 * so a new receiver also means a new scope and a new store of parsed scripts.
 */
import { compileScript } from './interpreter';

/**
 * Compiles and calls in one go, so a syntax error and a run-time error both come out of the same
 * call. The receiver is a new object each time and also serves as form key, which keeps a variable
 * that one body leaves undeclared out of the next body. Arguments that are left out are undefined
 * in the script.
 */
const run = (body: string, ...args: unknown[]) => compileScript(['a', 'b'], body, { name: 'page' })(...args);

/** An error counts by its name, since each engine has its own words. */
function outcome(call: () => unknown): unknown {
  // The call has to happen inside the try, which is why callers pass a function and not a result.
  try {
    // Value and failure get different keys, so a script that returns the text 'TypeError' does not
    // pass for one that throws a TypeError.
    return { value: call() };
  } catch (failure) {
    // A script can throw anything. What is not an Error is kept as it is: throw 'text' gives {
    // failure: 'text' }, and a different text would not be equal.
    return { failure: failure instanceof Error ? failure.name : failure };
  }
}

/**
 * One function body per line, called with a = 1 and b = '2', so a body cannot contain a line
 * break. String.raw leaves backslashes to the script, as in /\d/g. The last body stands apart in
 * an ordinary string because it contains backticks and ${, which would end or fill this template;
 * its backslashes are doubled instead. Many bodies return a trace of the order of evaluation:
 * l[i++] = i++ takes index 0 first and then the value 1, so the result is [[1], 2], and switch (9)
 * starts at default and falls through to case 2, which gives 'd2'.
 */
const SNIPPETS = String.raw`
return [a == '1', a === '1', null == undefined, [] == '', b + a, b - a, b * 2, 7 % 4, 2 ** 3, -b, +b, ~a, !a, void a]
return [1 << 3, -8 >> 1, -8 >>> 28, 5 & 3, 5 | 3, 5 ^ 3, 'a' < 'B', 2 >= '2', 1 != '1', 10n ** 2n, (1, 2)]
var t = '5'; var old = t++; var r = { n: '1' }; r.n--; return [old, t, ++t, r.n]
var n = 0, r = { x: 1 }; function o() { n++; return r } o().x += 2; o().x++; return [n, r.x]
var x = 1; x += (x = 10); var y = null; y ??= 2; y &&= 3; y ||= 4; return [x, y]
var i = 0, l = []; l[i++] = i++; return [l, i]
try { return 1 } finally { return 2 }
var l = []; function f() { try { return l.push('try') } finally { l.push('finally') } } return [f(), l]
for (var i = 0; i < 3; i++) { try { throw i } finally { continue } } return i
try { try { null.x } finally { a = 5 } } catch (e) { return [a, e instanceof TypeError, e.name] }
try { throw { code: 3 } } catch ({ code }) { return code }
try { missing() } catch { return 'caught' }
var e = 1; try { throw 2 } catch (e) { e = 3 } return e
throw 'text'
var l = []; for (let i = 0; i < 3; i++) l.push(() => i); return l.map(f => f())
var l = []; for (var i = 0; i < 3; i++) l.push(() => i); return l.map(f => f())
var l = []; for (const x of 'ab') l.push(() => x); for (const k in { p: 1, q: 2 }) l.push(() => k); return l.map(f => f())
var r = { p: 1, q: 2 }, l = []; for (var k in r) { l.push(k); delete r.q } for (k in null) l.push(k); return l
var s = ''; switch (9) { case 1: s += 1; default: s += 'd'; case 2: s += 2; break; case 3: s += 3 } return s
var s = ''; switch (2) { default: s += 'd'; case 2: s += 2; case 3: s += 3 } switch ('1') { case 1: s += 'x' } return s
var s = ''; for (var i = 0; i < 3; i++) { switch (i) { case 1: continue; default: break } s += i } return s
var s = ''; outer: for (var i = 0; i < 3; i++) { for (var j = 0; j < 3; j++) { if (j == 1) continue outer; if (i == 2) break outer; s += i + '' + j } } return s
block: { if (a) break block; return 1 } return 2
var i = 0; do { i++; continue } while (i < 3); while (true) { if (++i > 5) break } do i++; while (false); return i
var before = typeof f; if (a) { function f() { return 1 } } return [before, f()]
{ var early = f(); function f() { return 2 } } if (!a) { function g() {} } return [early, typeof g]
let f = 1; { function f() {} } return f
return [f(), v]; function f() { return 'hoisted' } var v = 1
var a; return a
return x; let x = 1
const c = 1; c = 2
let x = 1; { let x = 2; { x++ } } return x
var l = []; for (var i = 0; i < 2; i++) { let x; l.push(x); x = i } return l
return [typeof nothing, typeof Math, typeof Date, typeof parseInt, typeof null, typeof (() => 1)]
return nothing
var f = function g(n) { g = null; return n ? n * g(n - 1) : 1 }; return [f(5), f.name, f.length, typeof g]
return [arguments.length, Array.prototype.slice.call(arguments, 1), Array.isArray(arguments), (() => arguments[0])()]
function f(x, y = x + 1, { z = 5 } = {}, ...more) { return [x, y, z, more] } return [f(1), f(1, null, { z: 0 }, 7, 8)]
var { p, q: [r, , s = 4, ...t], ['u' + 1]: u, ...others } = { p: 1, q: [2, 3, undefined, 5], u1: 6, v: 7 }; return [p, r, s, t, u, others]
var r = {}; [a, b] = [b, a]; ({ x: r.x, y: r.y = 2 } = { x: 1 }); return [a, b, r]
var { x } = null
return [[...'ab', ...new Set([1, 1])], [1, , 3].length, { ...{ x: 1 }, ...null, ...'z', a }, Math.max(...[1, 5], 2)]
var n = null, r = { f() { return this.v }, v: 1 }; return [n?.x.y.z, n?.[a](), r.g?.(), r?.f(), (r?.f)(), n ?? 'd', 0 ?? 1, delete n?.x]
var n = null; return (n?.x).y
var r = { v: 1, get double() { return this.v * 2 }, set double(x) { this.v = x / 2 } }; r.double = 8; return [r.v, r.double, Object.keys(r)]
var r = { x: 1, y: 2 }; return [delete r.x, 'x' in r, 'y' in r, 0 in [1], r.hasOwnProperty('y'), delete a]
var r = Object.freeze({ x: 1 }); r.x = 2; 'text'.x = 1; return r.x
'use strict'; Object.freeze({ x: 1 }).x = 2
'use strict'; undeclared = 1
return [this.name, [1].map(() => this.name), [1].map(function () { return this.v }, { v: 2 }), (function () { return this.nothing })()]
function f(x, y) { return [this.v, x, y] } return [f.call({ v: 1 }, 2), f.apply({ v: 3 }, [4, 5]), f.bind({ v: 6 }, 7)(8)]
function P(x) { this.x = x } P.prototype.get = function () { return this.x }; function C() { P.call(this, 2) } C.prototype = Object.create(P.prototype); C.prototype.constructor = C; var c = new C(); return [c.get(), c instanceof P, c instanceof Object]
class A { static n = 1; #p = 2; f = this.#p + 1; constructor(x) { this.x = x } get p() { return this.#p } m() { return 'A' + this.x } static s() { return 's' } } class B extends A { g = this.f + 1; constructor() { super(7) } m() { return super.m() + 'B' } static s() { return super.s() + this.n } } class C extends B {} var c = new C(); return [c.m(), c.p, Object.keys(c), c.g, C.s(), c instanceof A, { ...c }]
class E extends Error { constructor(m) { super(m); this.name = 'E' } } try { throw new E('m') } catch (e) { return [e.message, e.name, e instanceof E, e instanceof Error] }
class A {} A()
class A { m() { return 1 } } A.prototype = {}; return new A().m()
class A {} class B extends A { constructor() { this.x = 1 } } new B()
var l = []; for (var i = 0; i < 2; i++) l.push(/a/g.exec('aa').index); return [l, 'a-b'.replace(/(?<x>\w)-(\w)/, (_, x, y) => y + x), 'a1'.match(/(?<d>\d)/).groups.d, [...'a1b2'.matchAll(/\d/g)].map(m => m[0])]
return [[3, 1, 2].sort((x, y) => x - y), ['1', '2'].map(Number), [0, 1].filter(Boolean), Array.from({ length: 2 }, (_, i) => i), new Array(2).length]
return [[].constructor === Array, ({}).constructor === Object, [] instanceof Array, new Date(0) instanceof Date, Object.prototype.toString.call([]), Object.prototype.hasOwnProperty.call({ x: 1 }, 'x'), [].constructor.name, String(Math)]
return [new Date(2024, 1, 30).getDate(), new Date(5) - 1, Date.UTC(2024, 0), Math.round(-2.5), Math.PI, Number.MAX_SAFE_INTEGER, (1.005).toFixed(2), parseFloat('12,5'), isNaN('x'), encodeURIComponent('é')]
return [new Intl.NumberFormat('fr-BE').format(1234.5), new Intl.DateTimeFormat('fr-BE', { month: 'long' }).format(new Date(2024, 2, 1)), ['é', 'a'].sort(new Intl.Collator('fr').compare)]
var m = new Map([[1, 'x']]), l = []; for (const [k, v] of m) l.push(k, v); return [l, [...m.keys()], m.size, m.entries().next().value]
var closed = false, it = { [Symbol.iterator]: () => ({ next: () => ({ value: 1 }), return() { closed = true; return {} } }) }; var [x] = it; return [x, closed]
return [JSON.stringify({ d: new Date(0), f() {}, l: [undefined, 1], n: null, u: undefined }), JSON.stringify({ x: 1, y: { x: 2, z: 3 } }, ['y', 'x'], 1), JSON.stringify({ x: 1 }, (k, v) => (v === 1 ? 2 : v)), JSON.stringify('t'), JSON.stringify(), JSON.parse('{"x":[1]}', (k, v) => (v === 1 ? 2 : v))]
return [Object.entries({ x: 1 }), Object.values('ab'), Object.assign({ x: 1 }, null, { y: 2 }), Object.fromEntries(new Map([['k', 1]])), Object.hasOwn({ x: 1 }, 'x'), new Object()]
var l = []; l.named = 1; return [l.length, Object.keys(l), JSON.stringify(l), { _titNom: 'x' }._titNom]
return [[1, , [2, [3, , [4]]]].flat(), [[1, [2]]].flat(Infinity), [[1]].flat(0), [1, 2].flatMap((x, i) => [x, [i]]), [1].concat([2, , 3], 4, [[5]]), [10, 9, undefined, 1].sort(), [[1, 2], [3]] + '', [1234.5, null, [new Date(0)]].toLocaleString('fr-BE')]
var r = { length: 2, 0: 'b', 1: 'a' }; return [[].sort.call(r) === r, r, [].indexOf.call(r, 'b'), [].map.call('ab', x => x + x), Math.max.apply(null, { length: 1, 0: 4 }), Array.from(new Map([[1, 2]])), Array.from('ab'), [...new Uint8Array([1, 300])], new Uint8Array(new ArrayBuffer(4), 1).length, [...arguments], [{ length: 1e9 }].includes(r)]
return ['a.b'.split('.'), 'ab'.split(), 'a,b,c'.split(/(,)/, 3), 'aXa'.replaceAll('a', '$&$&'), 'a1'.replace(1, x => x + x), 'ab'.lastIndexOf(['b']), 'a.c'.search('\.'), 'ab'.match(), [...'aa'.matchAll('a')].length, 'é'.normalize('NFD').length, 'a2'.localeCompare('a10', ['fr'], { numeric: true }), String.raw({ raw: 'ab' }, 1)]
var r = /a/gi; return [r instanceof RegExp, r.constructor === RegExp, RegExp(r) === r, String(new RegExp(r, 'y')), RegExp('/').source, RegExp().source, r.flags, r.test('bA'), r.lastIndex, r.test('bA'), r.lastIndex, Object.keys(r), Object.prototype.toString.call(r)]
new RegExp('(')
'a'.replaceAll(/a/, '')
'a'.matchAll(/a/)
'a'.includes(/a/)
var r = {}; r.r = r; JSON.stringify(r)
a.b.c
a()
`
  .trim()
  .split('\n')
  .concat('var t = (texts, x) => [texts.raw[0], texts[0], x]; return [`${a}-${[b, 3]}\\n`, t`\\t${a}`]');

describe('The interpreter', () => {
  // Puts console.log back after the test that spies on it, also when an expectation in that test
  // has failed.
  afterEach(() => vi.restoreAllMocks());

  // The expected results are not written down anywhere: the engine that runs the test supplies
  // them. A new snippet must therefore give the same result each time it runs, and a value that
  // toEqual can compare.
  it.each(SNIPPETS)('agrees with the native engine on: %s', body => {
    // Function makes sloppy code unless the body itself starts with 'use strict', and bind
    // supplies the same kind of receiver as run does. This line stands outside outcome on purpose:
    // a snippet that the engine cannot parse fails the test, where otherwise two SyntaxErrors
    // would count as agreement.
    const native = Function('a', 'b', body).bind({ name: 'page' });
    // toEqual takes a hole in a list and undefined as equal, so a snippet that is about holes has
    // to show them in another way, such as by a length or a joined text.
    expect(outcome(() => run(body, 1, '2'))).toEqual(outcome(() => native(1, '2')));
  });

  // Each entry of the list is source text and not just a name. The last one ends in a line
  // comment, which must not swallow whatever follows the parameters when the function is parsed.
  it('takes defaults, patterns and a rest among the parameters', () => {
    // The first argument is undefined, so the default 1 applies; the second is taken apart into y
    // = 2, and the rest is gathered into [3].
    expect(
      compileScript(['x = 1', '{ y }', '...more // the others'], 'return [x, y, more]', {})(undefined, { y: 2 }, 3),
    ).toEqual([1, 2, [3]]);
  });

  it('keeps its receiver when another object calls, also when the same text has several receivers', () => {
    // Without a fourth argument each receiver is its own form key, so the two functions come from
    // the same text but from different forms.
    const [first, second] = [{ n: 1 }, { n: 2 }].map(receiver => compileScript([], 'return this.n', receiver));
    // An ordinary sloppy function would return 9 here. The compiled one drops the this of its
    // caller and passes on the receiver it was compiled with.
    expect([first.call({ n: 9 }), second.call({ n: 9 })]).toEqual([1, 2]);
  });

  it('shares an undeclared variable between the scripts of a form, and not with those of another', () => {
    // Two empty objects are enough, since a form is looked up by the identity of its key and not
    // by its contents.
    const [form, other] = [{}, {}];
    // The receiver is a new object at each call, so the form key is the one thing that links two
    // scripts.
    const runIn = (formKey: object, body: string) => compileScript([], body, {}, formKey)();
    runIn(form, 'total = 4');
    // The second script finds the 4 that the first has left and raises it to 5.
    expect(runIn(form, 'return ++total')).toBe(5);
    // typeof is used because it gives 'undefined' for an unknown name, where reading the name
    // would throw.
    expect(runIn(other, 'return typeof total')).toBe('undefined');
  });

  it('runs promises, and has a console that does nothing', async () => {
    // The spy is set on the real console, so a script that reached it would be noticed.
    const log = vi.spyOn(console, 'log');
    // The script waits for a promise made from a = 1 and adds 1 in then, so both the constructor
    // and the handlers have to work with compiled functions.
    expect(
      await run('console.log(a); return Promise.all([new Promise(done => done(a))]).then(([x]) => x + 1)', 1),
    ).toBe(2);
    expect(log).not.toHaveBeenCalled();
  });

  // These bodies try to survive being stopped. A catch or a finally with a return would swallow an
  // ordinary error, and a promise would turn one into a rejection that nobody sees. In the spread,
  // next is Object, which returns an object without done, so the list has no end although the
  // script contains no loop. The last function calls itself again whenever a call fails, which
  // doubles the work at each level of the stack.
  it.each([
    'for (;;);',
    'for (;;) { try { for (;;); } catch (e) {} }',
    'function f() { try { for (;;); } finally { return 1 } } return f()',
    'new Promise(() => { for (;;); }); return 1',
    '[...{ [Symbol.iterator]: () => ({ next: Object }) }]',
    '(function f() { f() })()',
    'function f() { try { f() } catch (e) { f() } } f()',
  ])('ends %s with an error, and lets other scripts run', body => {
    // The message is checked and not just the type, since endless recursion would otherwise also
    // pass with the stack error of the engine.
    expect(() => run(body)).toThrow('runs too long');
    // Shows that the stop does not carry over to a script of another form, and that a loop of 1000
    // turns fits in the budget.
    expect(run('var n = 0; while (n < 1000) n++; return n')).toBe(1000);
  });

  // The second to fourth cases close the function early and open another one, which would work if
  // names and body were simply pasted into one text. The last two put the refused construct where
  // it would not be executed, behind if (false) or in a function that is not called.
  it.each([
    [[], 'return (', /Unexpected token/],
    [[], '}); evil(); (function(){', /Unexpected token/],
    [['a){}); evil(); (function(b'], '', /parameters/],
    [['a){}, function(b'], '', /parameters/],
    [[], 'return async () => 1', /async\/await/],
    [['a = function* () {}'], '', /generators/],
    [[], 'if (false) with (a) {}', /"with"/],
    [[], 'function never() { import("x") }', /import\(\)/],
  ])('refuses (%s) { %s } before it is called', (names, body, message) => {
    // The result is not called. Closures are made at the first call, so the refusal has to come
    // from parsing the text.
    expect(() => compileScript(names, body, {})).toThrow(message);
  });
});

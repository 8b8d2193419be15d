/*
 * Feeds scripts that would take far too much time or memory to the interpreter and expects a
 * RangeError, then checks that work of a normal size still gets through. A second group of tests
 * follows the time that a form spends over many turns, with a clock that stands still until a
 * script or the test moves it. Budget and clock are shared by the tests, so each test has to leave
 * them as the next one expects.
 */
import { noteInput, renewBudget } from './budget';
import { limitDataWalks } from './data-walks';
import { compileScript, forgetScripts } from './interpreter';

/**
 * Each script gets a new receiver and therefore its own form key. Its one parameter, a, is how a
 * test hands in a flag, an object or the function that moves the clock.
 */
const compile = (body: string) => compileScript(['a'], body, {});
const run = (body: string, argument?: unknown) => compile(body)(argument);
/**
 * A timer fires after the promise jobs that are waiting, so awaiting this ends the current turn of
 * the event loop.
 */
const pause = () => new Promise(resolve => setTimeout(resolve));

type Wait = (ms: number) => void;

/** The clock moves only when a script calls the function that this gives. */
function stopClock(): Wait {
  // Starts at the real time, so that the clock does not jump when it is stopped.
  let now = Date.now();
  vi.spyOn(Date, 'now').mockImplementation(() => now);
  // void discards the new time, so a script that calls this gets undefined.
  return ms => void (now += ms);
}

/**
 * Small means to large work. nested takes 60 steps to build, but holds the same list twice at each
 * level, so a full walk meets 2 ** 60 ends. bait ends in '!', so that evil fails only after trying
 * the ways to divide 60 letters into groups. half differs from long in its last letter, which
 * makes each comparison a long one. posing hides a text behind toString, and liar claims a length
 * it does not have.
 */
const MATERIAL = `
  var long = 'a'.repeat(1e6), half = long.slice(5e5) + 'b', marks = '\\u0301\\u0323'.repeat(4e5);
  var evil = '(a+)+$', bait = 'a'.repeat(60) + '!';
  var nested = []; for (var i = 0; i < 60; i++) nested = [nested, nested];
  var posing = text => ({ toString: () => text });
  var liar = { get length() { return 2 ** 53 - 1 } };`;

/**
 * One body per line, run after MATERIAL. Many of them reach the same costly work by another route,
 * such as a pattern through a constructor, a species, a subclass or a string method, since a limit
 * on one route says nothing about the next. The cost is often a product: joining 1e5 copies of
 * long would give 1e11 characters, and the concat of 1e4 lists of 1e5 items would give 1e9 items.
 */
const RUNAWAYS = String.raw`
while (true) {}
for (;;) { try { for (;;); } catch (e) {} }
function f() { try { for (;;); } finally { return 1 } } return f()
function f() { f() } f()
function f() { try { f() } catch (e) { f() } } f()
var l = [1]; for (var x of l) l.push(x)
[...{ [Symbol.iterator]: () => ({ next: Object }) }]
for (;;) Promise.resolve()
/(a+)+$/.test(bait)
/^(?:a|(?=a)a)*(?<!a)$/.exec(bait.slice(0, -1))
/(?:){4000000000}/.test('')
RegExp(evil).test(bait)
new (/a/.constructor)(evil).test(bait)
new RegExp[Symbol.species](evil).test(bait)
class R extends RegExp {} new R(evil).test(bait)
bait.match(evil)
bait.search(posing(evil))
bait.matchAll(evil).next()
bait.replace(RegExp(evil), '')
var r = RegExp(evil); r.constructor = undefined; r.exec = 0; bait.split(r)
var r = RegExp(evil); r[Symbol.match] = undefined; bait.match(r)
RegExp('a'.repeat(1e5))
RegExp('\\p{L}'.repeat(1000), 'iu')
[].indexOf.call({ length: 2 ** 53 - 1 }, 1)
[].indexOf.call(liar, 1)
[].join.call({ length: { valueOf: () => 2 ** 32 - 1 } }, '')
Array.from({ length: 1e9 })
Array.from({ length: 1, get [Symbol.iterator]() { this.length = 1e9 } })
Math.max.apply(null, liar)
String.raw({ raw: liar })
arguments.length = 2 ** 53 - 1; new Set(arguments)
Array(5e6).fill(0)
[].length = 4e9
[][4e9] = 1
class L extends Array { 4e9 = 1 } new L()
var l = Array(1e5); [].concat(...Array(1e4).fill(l))
var l = Array(1e5).fill(0); l.flatMap(() => l)
nested.flat(Infinity)
nested.join()
nested + ''
nested == 1
({})[nested]
Math.abs(nested)
[nested, nested].sort()
var e = new Error(); e.message = nested; e + ''
for (var e = '', i = 0; i < 60; i++) e = Object.assign(Error(), { name: e, message: e }); e + ''
nested.toLocaleString()
JSON.stringify(nested)
Array(1e5).fill(long).join()
Array(1e5).fill(long.slice(1) + 'b').includes(long)
new Set(Array.from({ length: 1e5 }, (_, i) => long.slice(9) + (1e6 + i)))
long.lastIndexOf(half)
long.indexOf(posing(half))
long.split([half])
long.replace(/a/g, posing('$1'.repeat(1e5)))
marks.normalize()
''.normalize.call([marks])
'a'.localeCompare(posing(marks))
new Intl.Collator().compare(marks, marks + 'b')
Intl.Collator().compare([marks], 'b')
new Intl.Segmenter().segment(long)
Intl.getCanonicalLocales(Array.from({ length: 5e4 }, (_, i) => 'fr-x-' + i))
new Uint8Array(2e9)
new Uint8Array(liar)
new ArrayBuffer(2e9)
class B extends Uint8Array { get length() { return 1 } } new B(2e9)
'x'.repeat(5e8)
for (var s = 'x'; ; ) s += s
7n ** 300000000n
({ valueOf: () => 7n }) ** { valueOf: () => 300000000n }
1n >> -100000000n
for (var n = 7n; ; ) n *= n
BigInt('9'.repeat(1e6))
`
  .trim()
  .split('\n');

describe('The limits of scripts', () => {
  // Needed before the first test, as the bodies that walk nested data count on it.
  beforeAll(limitDataWalks);
  // The real clock comes back first. The pause then lets promise jobs that a script has left run
  // out before the scripts are forgotten.
  afterEach(async () => {
    vi.restoreAllMocks();
    await pause();
    forgetScripts();
  });

  it.each(RUNAWAYS)('end %s with an error, and let other scripts run', body => {
    expect(() => run(MATERIAL + body)).toThrow(RangeError);
    expect(run('var n = 0; while (n < 1000) n++; return n')).toBe(1000);
  });

  // Both would let an object that is not an array be treated like one, either by inheriting from a
  // list or by asking concat to spread it.
  it.each(['Object.create([])', 'Symbol.isConcatSpreadable'])('let nothing pose as a list by way of %s', path => {
    expect(run(`return ${path}`)).toBeUndefined();
  });

  it('also hold where the app makes a text of a list that a script has left', () => {
    const nested = run(`${MATERIAL} return nested`);
    // String is called by the test, when the script has already returned, so the limit must hold
    // outside a running script too.
    expect(() => String(nested)).toThrow(RangeError);
    // An ordinary list keeps its usual text, in which null becomes empty.
    expect(String([1, [2, null], 'a'])).toBe('1,2,,a');
  });

  // The other side of the limits: work that is large but reasonable. For /a.*@/ the 2000 letters
  // give 2000 starts that each run to the end, some 2 million steps, and this still has to finish.
  it.each([
    ['var l = []; while (l.length < 10000) l.push(1); return l.length', 10_000],
    ['return Array.from({ length: 5000 }, (_, i) => "n" + i).sort().concat("z").includes("z")', true],
    ['return /^(?:[a-z]| )*$/.test("un mot ".repeat(20000))', true],
    ['return /.*@/.test("a".repeat(50000))', false],
    ['return /a.*@/.test("a".repeat(2000))', false],
    ['class R extends RegExp { source = this; flags = this } return String(new R("a", "g"))', '/a/g'],
    ['return "a ".repeat(5000).replace(/\\s+/g, "").split(/(?:)/).length', 5000],
  ])('leave room for %s', (body, result) => {
    // With the clock stopped, a slow test machine cannot use up the time.
    stopClock();
    expect(run(body)).toBe(result);
  });

  it('end a loop of slow steps by the clock, but not a call during which the phone sleeps', () => {
    const wait = stopClock();
    // One call takes an hour, yet the 1000 turns after it still run: a single jump of the clock is
    // not held against the script.
    expect(run('a(3600000); for (var i = 0; i < 1000; i++); return i', wait)).toBe(1000);
    // Here the time comes in small pieces, up to 1000 times 100 ms, and the catch inside the loop
    // must not keep the script going.
    expect(() => run('for (var i = 0; i < 1000; i++) try { a(100) } catch (e) {}', wait)).toThrow(RangeError);
  });

  it('watch the clock also where a script has neither a loop nor a call', () => {
    const wait = stopClock();
    // A getter moves the clock by 5 ms at each read, so 5000 reads would take 25 seconds without a
    // loop or a call in the script.
    const slow = Object.defineProperty({}, 'x', { get: () => wait(5) });
    expect(() => run('a.x;'.repeat(5000), slow)).toThrow(RangeError);
  });

  it('do not run a script again that has used up its budget, until the next form', async () => {
    const script = compile('while (a); return "ran"');
    expect(() => script(true)).toThrow('runs too long');
    await pause();
    // With false the loop would end at once. The script is refused because of its earlier run, and
    // the pause in between does not change that.
    expect(() => script(false)).toThrow('is stopped');
    renewBudget();
    expect(script(false)).toBe('ran');
  });

  it('stop all scripts of a form whose calls together take too long', async () => {
    stopClock();
    const script = compile('for (var i = 0; i < 1e6; i++);');
    // The clock stands still, so it is the work that adds up: 300 calls of a million turns each,
    // all within one turn of the event loop.
    expect(() => Array.from({ length: 300 }, script)).toThrow(RangeError);
    await pause();
    // This is another script with another receiver, so the stop does not depend on the form key.
    expect(() => run('return 1')).toThrow('The form has taken too long');
  });

  // Over 60 turns the first form uses 12 seconds and the second 54. The third uses as much as the
  // second but rests 2 seconds after each turn, and the fourth uses 108 seconds, with input noted
  // after each turn.
  it.each([
    ['takes 200 ms at each turn', 'goes on', 200, () => undefined],
    ['takes 900 ms at each turn', 'is stopped', 900, () => undefined],
    ['takes 900 ms and then rests', 'goes on', 900, (wait: Wait) => wait(2000)],
    ['takes 1800 ms at each key of a quick typist', 'goes on', 1800, noteInput],
  ])('see to it that a form which %s %s', async (_, expected, ms, between) => {
    const wait = stopClock();
    renewBudget();
    // Spreads the time over 100 calls, 9 ms each for a turn of 900 ms, so that it does not look
    // like one long sleep.
    const script = compile(`for (var i = 0; i < 100; i++) a(${ms / 100})`);
    const takeTurns = async () => {
      for (let turn = 0; turn < 60; turn++) {
        script(wait);
        await pause();
        // Short turns in between give nothing back.
        for (let short = 0; short < 4; short++) {
          run('');
          await pause();
        }
        between(wait);
      }
      return 'goes on';
    };
    // A stopped script throws out of takeTurns, so a rejection at whichever turn counts as
    // stopped.
    expect(await takeTurns().catch(() => 'is stopped')).toBe(expected);
  });

  it('end a loop that runs through promises', async () => {
    stopClock();
    // The chain is ours, so that the error reaches the test: once the form is stopped, no handler of a script runs.
    const script = compile('return Promise.resolve()');
    const loop = async () => {
      for (;;) {
        // Awaiting a promise continues in a promise job, so no timer gets a turn between these
        // calls and the loop would not end by itself.
        await script();
      }
    };
    await expect(loop()).rejects.toThrow(RangeError);
  });
});

/** Loop turns and calls that one call from outside may take. */
const STEPS_PER_CALL = 2_000_000;
const MAX_DEPTH = 300;

/** One step can be slow, as when it throws an error or builds a huge text, so the clock is watched too. */
const MS_PER_CALL = 2000;
const STEPS_BETWEEN_LOOKS = 64;

/** A built-in cannot be interrupted, so it gets and gives nothing that is longer than a form can need. */
const MAX_TEXT_LENGTH = 10_000_000;
const MAX_LIST_LENGTH = 1_000_000;
/** From this length on, one call of a built-in can be slow. */
const SLOW_LENGTH = 1000;

/*
 * A script can also loop by having a promise call it again and again, each time from outside. So all calls share a
 * second budget until the browser gets to run a timer.
 */
const CALLS_WITHOUT_PAUSE = 100_000;
const MS_WITHOUT_PAUSE = 10_000;

/** The timer of zone.js would start Angular's change detection, which calls scripts again. */
const startTimer: typeof setTimeout = Reflect.get(globalThis, '__zone_symbol__setTimeout') ?? setTimeout;

let depth = 0;
let stepsLeft = STEPS_PER_CALL;
let nextLook = 0;
let startedAt = 0;
let sincePause: { calls: number; ms: number; counts: Map<string, number> } | undefined;

/** Outside a script nothing is counted: the app may call a function that a script has left in a field. */
export function spend(steps = 1): void {
  if (depth === 0 || (stepsLeft -= steps) > nextLook) {
    return;
  }
  if (stepsLeft < 0 || Date.now() - startedAt > MS_PER_CALL) {
    stepsLeft = -1;
    throw tooLong();
  }
  nextLook = Math.max(stepsLeft - STEPS_BETWEEN_LOOKS, 0);
}

/** For each value that a built-in gets or gives. It loops over any `length`, also that of `{ length: 2 ** 53 }`. */
export function spendOnLength(length: number, isText: boolean): void {
  if (length > (isText ? MAX_TEXT_LENGTH : MAX_LIST_LENGTH)) {
    throw new RangeError('The script uses a text or a list that is too long.');
  }
  if (length > SLOW_LENGTH) {
    nextLook = stepsLeft;
    spend();
  }
}

/** While this holds, a script's `catch` and `finally` do not run, so it cannot swallow the error and go on. */
export function isBudgetSpent(): boolean {
  return stepsLeft < 0;
}

/** Begins a call of a script function. Unless it throws, `leaveCall` must follow. */
export function enterCall(): void {
  if (depth === 0) {
    refill();
  } else if (depth >= MAX_DEPTH) {
    throw new RangeError('The script calls itself too deeply.');
  }
  spend();
  depth++;
}

export function leaveCall(): void {
  depth--;
}

/** How often this has happened since the last pause, this time included. */
export function countWithoutPause(what: string): number {
  const count = (sincePause?.counts.get(what) ?? 0) + 1;
  sincePause?.counts.set(what, count);
  return count;
}

export function notePause(): void {
  sincePause = undefined;
}

function refill(): void {
  const now = Date.now();
  if (sincePause) {
    sincePause.calls++;
    // The time between two calls counts too, but not the hours for which a phone has suspended the app.
    sincePause.ms += Math.min(now - startedAt, MS_PER_CALL);
  } else {
    sincePause = { calls: 0, ms: 0, counts: new Map() };
    startTimer(notePause);
  }
  startedAt = now;
  if (sincePause.calls > CALLS_WITHOUT_PAUSE || sincePause.ms > MS_WITHOUT_PAUSE) {
    throw tooLong();
  }
  stepsLeft = STEPS_PER_CALL;
  nextLook = STEPS_PER_CALL - STEPS_BETWEEN_LOOKS;
}

function tooLong(): Error {
  return new RangeError('The script runs too long.');
}

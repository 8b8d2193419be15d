/** Loop turns and calls that one call from outside may take. */
const STEPS_PER_CALL = 2_000_000;
const MAX_DEPTH = 300;

/** One step can be slow, as when it throws an error or builds a huge text, so the clock is watched too. */
const MS_PER_CALL = 2000;
const STEPS_BETWEEN_LOOKS = 64;

/*
 * A script can also loop by having a promise call it again and again, each time from outside. So calls that follow
 * each other without a pause share a second budget.
 */
const CALLS_WITHOUT_PAUSE = 100_000;
const MS_WITHOUT_PAUSE = 5000;
const PAUSE_MS = 10;

let depth = 0;
let stepsLeft = STEPS_PER_CALL;
let nextLook = 0;
let startedAt = 0;
let endedAt = 0;
let sincePause = { calls: 0, ms: 0 };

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
  if (--depth === 0) {
    endedAt = Date.now();
    sincePause.calls++;
    sincePause.ms += endedAt - startedAt;
  }
}

function refill(): void {
  startedAt = Date.now();
  if (Math.abs(startedAt - endedAt) >= PAUSE_MS) {
    sincePause = { calls: 0, ms: 0 };
  }
  if (sincePause.calls > CALLS_WITHOUT_PAUSE || sincePause.ms > MS_WITHOUT_PAUSE) {
    throw tooLong();
  }
  stepsLeft = STEPS_PER_CALL;
  nextLook = STEPS_PER_CALL - STEPS_BETWEEN_LOOKS;
}

function tooLong(): Error {
  return new RangeError('The script runs too long.');
}

/*
 * How long scripts may hold the UI thread. Steps end the usual endless loop at once, and the clock ends the loop whose
 * steps are slow.
 *
 * 1. Each call from outside has a budget. A function that has used it up is not called from outside again.
 * 2. All that a form does until the browser gets to run a timer shares one allowance. When that is used up, no script
 *    runs until the next form is loaded.
 */
const STEPS_PER_CALL = 2_000_000;
const MS_PER_CALL = 2000;
const MAX_DEPTH = 300;

const STEPS_WITHOUT_PAUSE = 10_000_000;
/** This includes what the forms library and Angular do between two calls, also on a slow phone. */
const MS_WITHOUT_PAUSE = 10_000;
/** A pause gives back no more than this, so a form cannot stay just within the allowance again and again. */
const MS_BACK_AT_PAUSE = 1000;

const STEPS_TO_ENTER = 20;
const STEPS_PER_LISTENER = 500;
const STEPS_PER_OPERAND = 1 / 8;
const STEPS_BETWEEN_LOOKS = 16;
/** The hours for which a phone has suspended the app don't count. */
const MAX_MS_BETWEEN_LOOKS = 1000;

/** The timer of zone.js would start Angular's change detection, which calls scripts again. */
const startTimer: typeof setTimeout = Reflect.get(globalThis, '__zone_symbol__setTimeout') ?? setTimeout;

let steps = 0;
let ms = 0;
let nextLook = 0;
let lookedAt = 0;
let awaitsPause = false;
const counts = new Map<string, number>();

let depth = 0;
/** The last call from outside, with the steps and the time at which it began. */
let call = { callee: undefined as unknown, steps, ms, isSpent: false };
const stoppedCallees = new Set<unknown>();
let isFormStopped = false;

/** Outside a script nothing is counted: the app calls the same functions. */
export function spend(count = 1): void {
  if (depth > 0 && (steps += Math.min(count, STEPS_PER_CALL + 1)) >= nextLook) {
    checkCall();
  }
}

/** So that the clock is also watched in a long script that has neither a loop nor a call. */
export function spendOnOperand(): void {
  spend(STEPS_PER_OPERAND);
}

/** A promise or a subscription makes work for later, and an error report when it fails. */
export function spendOnListener(): void {
  spend(STEPS_PER_LISTENER);
}

/** For a step that can be slow, though it costs no more than another. */
export function lookAtClock(): void {
  nextLook = 0;
  spend();
}

/** A step of the forms library. It does not recover from an error, so only the end of the allowance throws one here. */
export function spendOnForm(): void {
  awaitPause();
  steps++;
  if (isAllowanceSpent()) {
    isFormStopped = true;
    throw new RangeError('The form takes too long.');
  }
}

/** While this holds, a script's `catch` and `finally` do not run, so it cannot swallow the error and go on. */
export function isBudgetSpent(): boolean {
  return call.isSpent;
}

/** Runs a call of a script function. `callee` is whatever stands for that function. */
export function runCall<T>(callee: unknown, run: () => T): T {
  if (depth === 0) {
    beginCall(callee);
  }
  depth++;
  try {
    if (depth > MAX_DEPTH) {
      giveUp('The script calls itself too deeply.');
    }
    spend();
    const result = run();
    // A function of the library or a stream may have swallowed the error.
    return call.isSpent ? giveUp() : result;
  } finally {
    depth--;
  }
}

/** Runs work for a script. A promise or the forms library can ask for it while no script runs. */
export function runWithinBudget<T>(callee: unknown, run: () => T): T {
  if (depth === 0) {
    return runCall(callee, run);
  }
  spend();
  return run();
}

/** How often this has happened since the last pause, this time included. */
export function countWithoutPause(what: string): number {
  awaitPause();
  const count = (counts.get(what) ?? 0) + 1;
  counts.set(what, count);
  return count;
}

/** For a new form. A script cannot have this done for itself. */
export function renewBudget(): void {
  if (depth === 0) {
    steps = ms = 0;
    lookedAt = Date.now();
    isFormStopped = false;
    stoppedCallees.clear();
    counts.clear();
  }
}

function beginCall(callee: unknown): void {
  awaitPause();
  steps += STEPS_TO_ENTER;
  isFormStopped ||= isAllowanceSpent();
  if (isFormStopped || stoppedCallees.has(callee)) {
    throw new RangeError(`${isFormStopped ? 'The form' : 'The script'} has taken too long and is stopped.`);
  }
  call = { callee, steps, ms, isSpent: false };
  nextLook = steps + STEPS_BETWEEN_LOOKS;
}

function checkCall(): void {
  isFormStopped ||= isAllowanceSpent();
  if (isFormStopped || call.isSpent || steps - call.steps > STEPS_PER_CALL || ms - call.ms > MS_PER_CALL) {
    giveUp();
  }
  nextLook = steps + STEPS_BETWEEN_LOOKS;
}

function giveUp(message = 'The script runs too long.'): never {
  call.isSpent = true;
  stoppedCallees.add(call.callee);
  nextLook = 0;
  throw new RangeError(message);
}

function isAllowanceSpent(): boolean {
  const now = Date.now();
  ms += Math.min(Math.max(now - lookedAt, 0), MAX_MS_BETWEEN_LOOKS);
  lookedAt = now;
  return steps > STEPS_WITHOUT_PAUSE || ms > MS_WITHOUT_PAUSE;
}

function awaitPause(): void {
  if (!awaitsPause) {
    awaitsPause = true;
    lookedAt = Date.now();
    startTimer(notePause);
  }
}

function notePause(): void {
  awaitsPause = false;
  steps = 0;
  ms = Math.max(Math.min(ms, MS_WITHOUT_PAUSE) - MS_BACK_AT_PAUSE, 0);
  counts.clear();
}

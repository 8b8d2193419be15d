/*
 * How long scripts may hold the UI thread. Steps end the usual endless loop at once, and the clock ends the loop whose
 * steps are slow.
 *
 * 1. Each call from outside has a budget. A function that has used it up is not called from outside again.
 * 2. All that a form does until the browser gets to run a timer shares one allowance. When that is used up, no script
 *    runs until the next form is loaded.
 * 3. The forms library and Angular may go on a little longer. Then they get an error, and the form must be closed.
 *
 * A pause renews the steps. Time comes back only while the form rests or the member acts, so a form that keeps itself
 * busy uses it up, however it spreads the work.
 */
import { Subject } from 'rxjs';

const STEPS_PER_CALL = 2_000_000;
const MS_PER_CALL = 2000;
const MAX_DEPTH = 300;

const STEPS_WITHOUT_PAUSE = 10_000_000;
/** This includes what the forms library and Angular do between two calls, also on a slow phone. */
const MS_WITHOUT_PAUSE = 10_000;
const FORM_STEPS_WITHOUT_PAUSE = 10_000_000;
const MS_UNTIL_CLOSED = 15_000;
/** With a pause this often the member can still tap. */
const MS_FREE_PER_TURN = 250;
const MS_BACK_PER_MS_OF_REST = 1 / 2;
const MS_BACK_PER_INPUT = 2000;

const STEPS_TO_ENTER = 20;
const STEPS_PER_LISTENER = 500;
const STEPS_PER_OPERAND = 1 / 8;
const STEPS_BETWEEN_LOOKS = 16;
/** The hours for which a phone has suspended the app don't count. */
const MAX_MS_BETWEEN_LOOKS = 1000;

/** The timer of zone.js would start Angular's change detection, which calls scripts again. */
const startTimer: typeof setTimeout = Reflect.get(globalThis, '__zone_symbol__setTimeout') ?? setTimeout;

/** Emits at the next pause, outside Angular's zone, when the forms library or Angular had to be interrupted. */
export const formOverruns = new Subject<void>();

let steps = 0;
let formSteps = 0;
let ms = 0;
let msOfTurn = 0;
let nextLook = 0;
let lookedAt = 0;
let awaitsPause = false;
const counts = new Map<string, number>();

let depth = 0;
/** The last call from outside, with the steps and the time at which it began. */
let call = { callee: undefined as unknown, steps, ms, isSpent: false };
const stoppedCallees = new Set<unknown>();
let isFormStopped = false;
let isOverrun = false;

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

/** Work of the forms library or of Angular. They do not recover from an error, so it comes as late as possible. */
export function spendOnForm(count = 1): void {
  awaitPause();
  addTime();
  if ((formSteps += count) > FORM_STEPS_WITHOUT_PAUSE || ms > MS_UNTIL_CLOSED) {
    isFormStopped = isOverrun = true;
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
    steps = formSteps = ms = 0;
    lookedAt = Date.now();
    isFormStopped = isOverrun = false;
    stoppedCallees.clear();
    counts.clear();
  }
}

/** For a form that is closed. */
export function stopScripts(): void {
  isFormStopped = true;
}

/** A key or a tap. On a slow phone a member who types quickly leaves the form no rest. */
export function noteInput(): void {
  giveBack(MS_BACK_PER_INPUT);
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
  addTime();
  return steps > STEPS_WITHOUT_PAUSE || ms > MS_WITHOUT_PAUSE;
}

function addTime(): void {
  const passed = Math.min(timeSinceLastLook(), MAX_MS_BETWEEN_LOOKS);
  ms += passed;
  msOfTurn += passed;
}

function timeSinceLastLook(): number {
  const before = lookedAt;
  lookedAt = Date.now();
  return Math.max(lookedAt - before, 0);
}

function giveBack(time: number): void {
  ms = Math.max(ms - time, 0);
}

function awaitPause(): void {
  if (!awaitsPause) {
    awaitsPause = true;
    giveBack(timeSinceLastLook() * MS_BACK_PER_MS_OF_REST);
    startTimer(notePause);
  }
}

function notePause(): void {
  addTime();
  // In the background the browser holds timers back, and that wait would pass for work.
  giveBack(globalThis.document?.hidden ? ms : Math.min(msOfTurn, MS_FREE_PER_TURN));
  isFormStopped ||= ms > MS_WITHOUT_PAUSE;
  ms = Math.min(ms, MS_WITHOUT_PAUSE);
  steps = formSteps = msOfTurn = 0;
  awaitsPause = false;
  counts.clear();
  if (isOverrun) {
    isOverrun = false;
    formOverruns.next();
  }
}

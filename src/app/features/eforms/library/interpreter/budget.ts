/*
 * Ends a script that would never end by itself, and lets the form go on. The limit on nested calls gives an endless
 * recursion the same end. A long expression can still overflow the stack in the middle of the guard's work, so what the
 * guard has not finished checking must stay out of reach.
 */
const MAX_STEPS = 2_000_000;
const MAX_DEPTH = 300;

let steps = 0;
let depth = 0;
let isSpent = false;

export function isScriptRunning(): boolean {
  return depth > 0;
}

/** One step is a call or a turn of a loop. Outside a script nothing is counted. */
export function spend(): void {
  if (depth > 0 && (++steps > MAX_STEPS || isSpent)) {
    giveUp();
  }
}

/** Runs a call of a script function. Each call from outside may take all the steps anew. */
export function runCall<T>(run: () => T): T {
  if (depth === 0) {
    steps = 0;
    isSpent = false;
  }
  depth++;
  try {
    if (depth > MAX_DEPTH) {
      giveUp();
    }
    spend();
    const result = run();
    // A promise or a stream may have swallowed the error.
    return isSpent ? giveUp() : result;
  } finally {
    depth--;
  }
}

/** While this holds, a script's `catch` and `finally` do not run, so it cannot swallow the error and go on. */
export function isBudgetSpent(): boolean {
  return isSpent;
}

function giveUp(): never {
  isSpent = true;
  throw new RangeError('The script runs too long, or calls itself too deeply.');
}

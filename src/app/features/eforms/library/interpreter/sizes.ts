/*
 * An operator or a built-in cannot be interrupted, so it gets and gives nothing that is larger than a form can need.
 */
import { lookAtClock, spend, spendOnOperand } from './budget';

const MAX_TEXT_LENGTH = 1_000_000;
const MAX_LIST_LENGTH = 100_000;
/** From here on a number is a name, and no longer a position in a list. */
const END_OF_POSITIONS = 2 ** 32 - 1;
export const MAX_BITS = 1024n;
const MAX_BIG_INTEGER = 1n << MAX_BITS;
/** Looking for one thing in another can take the product of their lengths. */
const MAX_COMPARISONS = 250_000_000;
/** The engine takes milliseconds to read one `\p{…}` of a regular expression. */
const MAX_UNICODE_PROPERTIES = 50;
/** From this length on, one operation can be slow. */
const SLOW_LENGTH = 1000;
/** The engine goes through this many elements in the time of one step of a script. */
export const ELEMENTS_PER_STEP = 16;

/** A list or record that stands in several places counts each time, since whoever copies it goes through it each time. */
export const MAX_PARTS = 500_000;
const MAX_NESTING = 100;

export const TYPED_LIST: Uint8ArrayConstructor = Object.getPrototypeOf(Uint8Array);

export function checkSize<T>(value: T): T {
  spendOnOperand();
  if (typeof value === 'string') {
    checkLength(value.length, MAX_TEXT_LENGTH);
  } else if (typeof value === 'object') {
    checkLength(lengthOf(value));
  } else if (typeof value === 'bigint' && (value > MAX_BIG_INTEGER || value < -MAX_BIG_INTEGER)) {
    lookAtClock();
    throw new RangeError('The script uses a number that is too large.');
  }
  return value;
}

export function checkLength(length: number, limit = MAX_LIST_LENGTH): number {
  if (length > SLOW_LENGTH) {
    lookAtClock();
  }
  if (length > limit) {
    throw new RangeError('The script uses a text or a list that is too long.');
  }
  return length;
}

/** Asks the language itself, because a script's class can have a `length` that lies. */
export function lengthOf(value: object | null): number {
  if (Array.isArray(value)) {
    return value.length;
  }
  if (value instanceof ArrayBuffer) {
    return Reflect.get(ArrayBuffer.prototype, 'byteLength', value);
  }
  return value instanceof TYPED_LIST ? Reflect.get(TYPED_LIST.prototype, 'length', value) : 0;
}

export function checkSearch(within: { length: number }, sought: string): void {
  checkLength(within.length * sought.length, MAX_COMPARISONS);
}

/** For the text of a script or a pattern, before a parser gets it. */
export function checkSource(source: string, maxLength: number): void {
  checkLength(source.length, maxLength);
  checkLength(source.split(/\\p\{/i).length - 1, MAX_UNICODE_PROPERTIES);
}

export function spendOnElements(count: number): void {
  spend(1 + Math.floor((checkLength(count) || 0) / ELEMENTS_PER_STEP));
}

/** One write can make a list four billion long. Gives the value to write. */
export function checkGrowth(target: object, key: PropertyKey, value: unknown): unknown {
  if (!Array.isArray(target) || typeof key === 'symbol') {
    return value;
  }
  if (key === 'length') {
    return checkLength(Number(value));
  }
  if (Number(key) < END_OF_POSITIONS) {
    checkLength(Number(key));
  }
  return value;
}

/** The same for the writes of the forms library, of which only the path can be checked. */
export function canOvergrowList(step: string): boolean {
  return (
    step === 'length' || (/^[1-9]\d*$/.test(step) && Number(step) > MAX_LIST_LENGTH && Number(step) < END_OF_POSITIONS)
  );
}

/** Gives a test of whether a value can be copied in good time, together with all that were tested before it. */
export function createScale(partsOf: (value: object) => unknown[]): (value: unknown) => boolean {
  let room = MAX_PARTS;
  const fits = (value: unknown, nesting: number): boolean => {
    if (typeof value !== 'object' || value === null) {
      return true;
    }
    if (nesting > MAX_NESTING || (room -= lengthOf(value)) < 0) {
      return false;
    }
    const parts = partsOf(value);
    room -= Array.isArray(value) ? Math.max(parts.length - value.length, 0) : parts.length;
    return parts.every(part => fits(part, nesting + 1));
  };
  return value => fits(value, 0);
}

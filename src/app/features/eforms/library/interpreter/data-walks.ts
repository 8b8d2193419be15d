/*
 * Sixty records that each hold the next one twice are small, but whoever goes through them never ends. A check beforehand
 * is not enough, because a script can enlarge them afterwards, even during the walk. So each walk that is not ours is
 * paid for as it goes, at a built-in that it must pass. These built-ins are the whole app's, so they are changed only
 * while a form is open, and give the same answers up to a size that the app's own data never have.
 */
import { spend, spendOnForm } from './budget';
import { ELEMENTS_PER_STEP, MAX_PARTS, lengthOf } from './sizes';

/** The forms library reads this member of each object that it copies. Only Angular's trusted values have it. */
export const READ_BEFORE_COPY = 'changingThisBreaksApplicationSecurity';
const STEPS_PER_COPY = 5;
/** A walk of this size may be the app's own, and is not charged to the form. */
const FREE_PARTS = 1000;

const payingForCopies: PropertyDescriptor = {
  configurable: true,
  get(this: object): void {
    spendOnForm(STEPS_PER_COPY + lengthOf(this) / ELEMENTS_PER_STEP);
  },
  set(this: object, value: unknown): void {
    Object.defineProperty(this, READ_BEFORE_COPY, { value, writable: true, enumerable: true, configurable: true });
  },
};

/** Stands where the language has no prototype, so that those objects are paid for too. */
export const BARE: object = Object.freeze(Object.create(null, { [READ_BEFORE_COPY]: payingForCopies }));

let nesting = 0;
let parts = 0;

function walk<T>(run: () => T): T {
  parts = nesting++ === 0 ? 0 : parts;
  try {
    return run();
  } finally {
    nesting--;
  }
}

function take(count: number): void {
  if ((parts += count) > MAX_PARTS) {
    throw new RangeError('The value is too large to be made a text.');
  }
  spend(count / ELEMENTS_PER_STEP);
  if (parts > FREE_PARTS) {
    spendOnForm(count);
  }
}

/** Every operator, most built-ins and any template that shows a value ask for its text through this method. */
function payingToString(original: () => string): () => string {
  return function toString(this: object) {
    return walk(() => {
      take(1 + lengthOf(this));
      const text = original.call(this);
      take(typeof text === 'string' ? text.length / ELEMENTS_PER_STEP : 0);
      return text;
    });
  };
}

function payingStringify(original: typeof JSON.stringify) {
  return function stringify(root: unknown, replacer?: unknown, space?: string | number): string {
    function replace(this: unknown, key: string, value: unknown): unknown {
      take(1);
      return typeof replacer === 'function' ? replacer.call(this, key, value) : value;
    }
    // Nobody writes the data of a form with a list of names.
    return Array.isArray(replacer) ? original(root, replacer, space) : walk(() => original(root, replace, space));
  };
}

const REPLACED = [
  [Array.prototype, 'toString', payingToString(Array.prototype.toString)],
  [Error.prototype, 'toString', payingToString(Error.prototype.toString)],
  [JSON, 'stringify', payingStringify(JSON.stringify)],
] as const;

/** Gives the function that puts everything back. */
export function limitDataWalks(): () => void {
  const originals = REPLACED.map(([owner, name]) => Reflect.get(owner, name));
  REPLACED.forEach(([owner, name, paying]) => Reflect.set(owner, name, paying));
  Object.defineProperty(Object.prototype, READ_BEFORE_COPY, payingForCopies);
  return () => {
    REPLACED.forEach(([owner, name], index) => Reflect.set(owner, name, originals[index]));
    Reflect.deleteProperty(Object.prototype, READ_BEFORE_COPY);
  };
}

/*
 * Most built-ins take a time in proportion to the lists and texts that they get, which sizes.ts bounds. These are the
 * others, each with the form in which scripts get it. An argument is converted before it is checked, because an
 * object can give one answer to the check and another to the built-in.
 */
import { spend } from './budget';
import { ScriptRegExp, findWithPattern } from './regexp/script-regexp';
import { TYPED_LIST, checkLength, checkSearch, checkSize, spendOnElements } from './sizes';

type BuiltIn = (this: unknown, ...args: unknown[]) => unknown;
type Limited = (original: BuiltIn, self: unknown, args: unknown[]) => unknown;
type Members = Record<PropertyKey, unknown>;

/** What depends on a language can take the square of the length. */
const MAX_LOCALE_TEXT_LENGTH = 10_000;
const MAX_LOCALE_LIST_LENGTH = 500;

/**
 * The key is the function itself, so a built-in finds its form by whatever name or variable a
 * script reaches it. The weak keys let the functions of single formatters, which are added while
 * scripts run, disappear together with them.
 */
const limitedForms = new WeakMap<object, Limited>();
const intlMembers = Object.getOwnPropertyNames(Intl).map(name => (Intl as unknown as Members)[name] as BuiltIn);

/**
 * Built-ins stay as they are; the limit applies only to calls that come through here. A function
 * without an entry in the table runs directly with the given receiver and arguments.
 */
export function callBuiltIn(original: BuiltIn, self: unknown, args: unknown[]): unknown {
  const limited = limitedForms.get(original);
  return limited ? limited(original, self, args) : Reflect.apply(original, self, args);
}

export function constructBuiltIn(type: BuiltIn, args: unknown[], newTarget: BuiltIn): unknown {
  // These types are recognized by identity, and each argument is replaced by a small copy before
  // the constructor reads it.
  if (intlMembers.includes(type)) {
    return withLimitedFormatter(Reflect.construct(type, args.map(toLocaleArgument), newTarget));
  }
  const [source, ...others] = args;
  // An object given to a typed list is first read into an ordinary list, which costs steps and is
  // checked. A buffer must go through untouched, because the typed list has to share its memory,
  // and a number is a length, not a source.
  if (Object.getPrototypeOf(type) === TYPED_LIST && isObject(source) && !isBuffer(source)) {
    return Reflect.construct(type, [toElements(source), ...others], newTarget);
  }
  // Sets and maps take their elements from a generator, so that each one is paid for while the
  // collection fills. A source of null or undefined means an empty collection and stays as it is,
  // since a loop over it would throw.
  const isFilled = [Set, Map].includes(type as never) && source != null;
  return Reflect.construct(type, isFilled ? [oneByOne(source)] : args, newTarget);
}

// ---- Lists ----

/** A list is never too long, but any other object can claim to be. */
const onAnyList: Limited = (original, self, args) => {
  if (Array.isArray(self) || !isObject(self)) {
    return Reflect.apply(original, self, args);
  }
  const checked = new Proxy(self, {
    get: (_, key) => (key === 'length' ? claimedLength(self) : Reflect.get(self, key)),
  });
  // Methods such as `fill` and `sort` return their receiver. The script must get back its own
  // object here, not the proxy.
  const result = Reflect.apply(original, checked, args);
  return result === checked ? self : result;
};

/**
 * Brings a claimed length into the form that lists use before it is checked: '3.7' becomes 3,
 * while -5 and NaN become 0. Infinity survives the arithmetic and is left to `checkLength`.
 */
function claimedLength(list: unknown): number {
  return checkLength(Math.max(Math.trunc(Number((list as unknown[]).length)) || 0, 0));
}

/** A copy that no script holds, with the same holes. */
function toList(source: unknown): unknown[] {
  // The length is read once and the steps are paid before the loop. A source of { length: 3, 0:
  // 'a' } gives a list of three with holes at 1 and 2, because only members that exist are copied.
  const list = new Array(claimedLength(source));
  spendOnElements(list.length);
  for (let index = 0; index < list.length; index++) {
    if (index in Object(source)) {
      list[index] = (source as unknown[])[index];
    }
  }
  return list;
}

/**
 * An iterator takes precedence over a length, as in `Array.from`. Null must not come here;
 * `converting` lets it pass without calling this.
 */
function toElements(source: unknown): unknown[] {
  return (source as Members)[Symbol.iterator] == null ? toList(source) : checkSize([...oneByOne(source)]);
}

/**
 * Being lazy, this charges for an element before it asks for the next, so within a script even an
 * endless iterator runs out of steps.
 */
function* oneByOne(source: unknown): Generator<unknown> {
  for (const element of source as Iterable<unknown>) {
    spend();
    yield checkSize(element);
  }
}

/**
 * All levels push into the one `result`. With depth 1, [1, [2, [3]]] pushes 1, then goes through
 * [2, [3]] at depth 0 and pushes 2 and [3]. Holes vanish because `forEach` skips them, and a depth
 * below 1 or NaN only copies the top level.
 */
function flatten(source: unknown, depth: number, result: unknown[] = []): unknown[] {
  toList(source).forEach(element =>
    depth >= 1 && Array.isArray(element) ? flatten(element, depth - 1, result) : result.push(element),
  );
  return checkSize(result);
}

/**
 * Stands in for the default order of `sort`, which would convert and compare without spending
 * steps. It compares texts, so 10 comes before 9.
 */
function compareAsTexts(first: unknown, second: unknown): number {
  spend();
  const [left, right] = [toText(first), toText(second)];
  return left < right ? -1 : left > right ? 1 : 0;
}

/**
 * Only a sought text can make each comparison long. An object that is no array is copied first, so
 * that the check and the search see the same elements.
 */
const searchingList: Limited = (original, self, args) => {
  if (typeof args[0] !== 'string') {
    return onAnyList(original, self, args);
  }
  const list = Array.isArray(self) ? self : toList(self);
  checkSearch(list, args[0]);
  return Reflect.apply(original, list, args);
};

// ---- Texts ----

function toText(value: unknown): string {
  return checkSize(`${value}`);
}

function textOfReceiver(self: unknown): string {
  if (self == null) {
    throw new TypeError('A method of texts is called on nothing.');
  }
  return toText(self);
}

/**
 * An undefined `sought` must not become a text: `split` without a separator gives the whole text,
 * not one cut at the word "undefined". A pattern is copied, so the built-in gets an object that
 * the script does not hold.
 */
const searchingText: Limited = (original, self, [sought, ...others]) => {
  const text = textOfReceiver(self);
  const part =
    sought instanceof ScriptRegExp ? new ScriptRegExp(sought) : sought === undefined ? sought : toText(sought);
  checkSearch(text, String(part));
  return original.call(text, part, ...others);
};

/**
 * Calling the pattern's own replace method bypasses the test that `replaceAll` makes for a global
 * pattern, so the test is repeated here. Without a pattern, the replacement becomes a text once,
 * and that same text is both checked and inserted.
 */
const replacing: Limited = (original, self, [sought, given]) => {
  const text = textOfReceiver(self);
  if (sought instanceof ScriptRegExp) {
    if (original.name === 'replaceAll' && !sought.global) {
      throw new TypeError('replaceAll needs a global regular expression.');
    }
    return ScriptRegExp.prototype[Symbol.replace].call(sought, text, given as () => string);
  }
  const replacement = typeof given === 'function' ? given : toText(given);
  checkSearch(text, typeof replacement === 'string' ? replacement : '');
  return searchingText(original, text, [sought, replacement]);
};

/**
 * The result is looked at too, because `Intl.NumberFormat()` makes a formatter even without `new`.
 */
const withLocale: Limited = (original, self, args) =>
  withLimitedFormatter(Reflect.apply(original, self, args.map(toLocaleArgument)));
const onLocaleText: Limited = (original, self, args) => withLocale(original, toLocaleText(textOfReceiver(self)), args);

/** Each collator and each number format has a function of its own. */
function withLimitedFormatter(made: unknown): unknown {
  // `compare` and `format` are getters, so they are read with the new object as receiver. The
  // function they give is not in the table yet and would otherwise run without limits.
  if (made instanceof Intl.Collator) {
    limitedForms.set(Reflect.get(Intl.Collator.prototype, 'compare', made), withLocale);
  } else if (made instanceof Intl.NumberFormat) {
    limitedForms.set(Reflect.get(Intl.NumberFormat.prototype, 'format', made), withLocale);
  }
  return made;
}

/** A small copy of a text, a date, a list of texts or a record of options. */
function toLocaleArgument(value: unknown): unknown {
  if (value instanceof Date) {
    return new Date(Date.prototype.getTime.call(value));
  }
  // Both the count and the joined length are bounded. 500 texts of 10,000 characters would each
  // pass alone, but their join of about five million does not.
  if (Array.isArray(value) || value instanceof Set) {
    const texts = toElements(value);
    checkLength(texts.length, MAX_LOCALE_LIST_LENGTH);
    const copy = texts.map(toLocaleText);
    toLocaleText(copy.join());
    return copy;
  }
  // Only a record with the ordinary `toString` is taken for options. An `Intl.Locale` has its own
  // and becomes its text, such as "de".
  if (isObject(value) && value.toString === Object.prototype.toString) {
    return Object.fromEntries(Object.entries(value).map(([name, option]) => [name, toLocaleText(option)]));
  }
  return toLocaleText(value);
}

/**
 * Simple values keep their type, so a numeric option stays a number; only texts are measured.
 */
function toLocaleText(value: unknown): unknown {
  const simple = isObject(value) ? `${value}` : value;
  checkLength(typeof simple === 'string' ? simple.length : 0, MAX_LOCALE_TEXT_LENGTH);
  return simple;
}

/**
 * Done by hand so that each element's own method goes through `callBuiltIn` and meets its limit,
 * nested lists included. In English, [1234, null] gives "1,234,".
 */
const listToLocaleString: Limited = (_, self, args) =>
  toList(self)
    .map(element => {
      spend();
      return element == null
        ? ''
        : toText(callBuiltIn((element as Members)['toLocaleString'] as BuiltIn, element, args));
    })
    .join();

// ---- The table ----

function isObject(value: unknown): value is object {
  return Object(value) === value;
}

/**
 * The getter throws for whatever is not a real buffer, which tells more than `instanceof`, since a
 * prototype can be changed.
 */
function isBuffer(value: object): boolean {
  try {
    return Reflect.get(ArrayBuffer.prototype, 'byteLength', value) >= 0;
  } catch {
    return false;
  }
}

/** A later line replaces an earlier one. An older browser lacks some of the names. */
function limit(owner: object, names: string, limited: Limited): void {
  // Reading the descriptor runs no getter, so accessors are passed over. `constructor` is left out
  // because it leads back to the type, which is not a method.
  for (const name of names === '*' ? Object.getOwnPropertyNames(owner) : names.split(' ')) {
    const method = Object.getOwnPropertyDescriptor(owner, name)?.value;
    if (typeof method === 'function' && name !== 'constructor') {
      limitedForms.set(method, limited);
    }
  }
}

/** The built-in with one of its arguments converted. */
function converting(position: number, convert: (value: unknown) => unknown): Limited {
  // A missing argument stays missing and null stays null, so the built-in answers those cases
  // itself.
  return (original, self, args) =>
    Reflect.apply(
      original,
      self,
      args.map((value, index) => (index === position && value != null ? convert(value) : value)),
    );
}

// The default for all methods of lists comes first, and the lines below replace it for some.
// Symbols are not listed, but the iterator of lists is the same function as `values` and so is
// covered.
limit(Array.prototype, '*', onAnyList);
limit(Array.prototype, 'includes indexOf lastIndexOf', searchingList);
limit(Array.prototype, 'sort toSorted', (original, self, [compare = compareAsTexts]) =>
  onAnyList(original, self, [compare]),
);
limit(Array.prototype, 'concat', (original, self, args) =>
  Reflect.apply(
    original,
    self,
    args.map(part => (Array.isArray(part) ? toList(part) : part)),
  ),
);
// `flat` ignores the original, and `flatMap` is a limited `map` whose result is flattened by one
// level.
limit(Array.prototype, 'flat', (_, self, [depth = 1]) => flatten(self, Number(depth)));
limit(Array.prototype, 'flatMap', (_, self, args) => flatten(onAnyList(Array.prototype.map as BuiltIn, self, args), 1));
[Array.prototype, TYPED_LIST.prototype].forEach(owner => limit(owner, 'toLocaleString', listToLocaleString));
[Array, TYPED_LIST].forEach(owner => limit(owner, 'from fromAsync', converting(0, toElements)));
limit(TYPED_LIST.prototype, 'set', converting(0, toList));
limit(Function.prototype, 'apply', converting(1, toList));
limit(
  String,
  'raw',
  converting(0, texts => ({ raw: toList((texts as Members)['raw']) })),
);

limit(String.prototype, 'includes indexOf lastIndexOf split', searchingText);
limit(String.prototype, 'replace replaceAll', replacing);
limit(String.prototype, 'match matchAll search', (original, self, [pattern]) =>
  findWithPattern(original.name as 'match', textOfReceiver(self), pattern),
);
// A text of more than 10,000 characters is refused before it is parsed as a number.
limit(globalThis, 'BigInt', converting(0, toLocaleText));

limit(String.prototype, 'normalize localeCompare toLocaleLowerCase toLocaleUpperCase', onLocaleText);
for (const type of [Number, BigInt, Date]) {
  limit(type.prototype, 'toLocaleString toLocaleDateString toLocaleTimeString', withLocale);
}
// Must include `Intl` itself, so that its types are limited when called without `new`. Members
// without a prototype add nothing to the last part.
[Intl, ...intlMembers, ...intlMembers.flatMap(member => member.prototype ?? [])].forEach(owner =>
  limit(owner, '*', withLocale),
);

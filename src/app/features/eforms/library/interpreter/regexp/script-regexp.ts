/*
 * The regular expressions of scripts. To the engine each is the pattern that matches nothing, so no way round our `exec`
 * leads to a search that cannot be interrupted.
 */
import { lookAtClock, runWithinBudget } from '../budget';
import { BARE } from '../data-walks';
import { checkSearch, checkSize, checkSource } from '../sizes';
import { type Matcher, type Span, compileMatcher } from './matcher';

const NOTHING = '(?!)';
const MAX_PATTERN_LENGTH = 10_000;
const MAX_REMEMBERED = 500;

interface Compiled extends Matcher {
  source: string;
}

/** A literal makes a new object each time it is evaluated. */
const remembered = new Map<string, Compiled>();

function compile(source: string, flags: string): Compiled {
  const key = `${flags.replace(/[dgy]/g, '')}/${source}`;
  let compiled = remembered.get(key);
  if (!compiled) {
    checkSource(source, MAX_PATTERN_LENGTH);
    // The engine only reads the pattern here. It throws the syntax errors, and escapes the source.
    compiled = { source: new RegExp(source, flags).source, ...compileMatcher(source, flags) };
    if (remembered.size >= MAX_REMEMBERED) {
      forgetPatterns();
    }
    remembered.set(key, compiled);
    lookAtClock();
  }
  return compiled;
}

export function forgetPatterns(): void {
  remembered.clear();
}

class Pattern extends RegExp {
  readonly #compiled: Compiled;
  readonly #flags: string;

  constructor(given: unknown = '', givenFlags?: unknown) {
    const like = given instanceof RegExp ? given : { source: given, flags: '' };
    const flags = `${givenFlags === undefined ? like.flags : givenFlags}`;
    if (flags.includes('d')) {
      throw new SyntaxError('The forms library would copy the groups of such a match, hidden names included.');
    }
    super(NOTHING, flags);
    this.#flags = flags;
    this.#compiled = compile(`${like.source}`, flags);
  }

  override get source(): string {
    return this.#compiled.source;
  }

  /** The engine's own would make texts of any `source` and `flags` that a subclass has. */
  override toString(): string {
    return `/${this.#compiled.source}/${super.flags}`;
  }

  override exec(given: unknown): RegExpExecArray | null {
    return runWithinBudget(this.#compiled, () => {
      const text = checkSize(`${given}`);
      const isSticky = this.#flags.includes('y');
      const keepsPlace = isSticky || this.#flags.includes('g');
      const from = keepsPlace ? Math.max(Math.trunc(this.lastIndex) || 0, 0) : 0;
      const spans = this.#compiled.find(text, from, isSticky);
      if (keepsPlace) {
        this.lastIndex = spans?.[0]?.[1] ?? 0;
      }
      return spans ? this.#toResult(text, spans) : null;
    });
  }

  #toResult(input: string, spans: (Span | undefined)[]): RegExpExecArray {
    const texts = spans.map(span => span && input.slice(...span));
    const result = Object.assign(texts, { index: spans[0]?.[0], input, groups: this.#byName(texts) });
    const indices = this.#flags.includes('d') && { indices: Object.assign(spans, { groups: this.#byName(spans) }) };
    return Object.assign(result, indices) as RegExpExecArray;
  }

  #byName(values: unknown[]): object | undefined {
    let groups: Record<string, unknown> | undefined;
    this.#compiled.names.forEach((name, index) => {
      if (name) {
        (groups ??= Object.create(BARE))[name] ??= values[index];
      }
    });
    return groups;
  }

  /**
   * The engine's methods get a copy that no script holds. On the original they would believe a replaced `exec`, and
   * with a replaced `constructor` they would make a regular expression of their own.
   */
  #onCopy(symbol: symbol, ...args: unknown[]): never {
    const copy = new Pattern(this.#compiled.source, this.#flags);
    const lastIndex = (copy.lastIndex = Number(this.lastIndex));
    const result = Reflect.get(RegExp.prototype, symbol).apply(copy, args);
    if (copy.lastIndex !== lastIndex) {
      this.lastIndex = copy.lastIndex;
    }
    return result as never;
  }

  override [Symbol.match](text: string) {
    return this.#onCopy(Symbol.match, text);
  }

  override [Symbol.matchAll](text: string) {
    return this.#onCopy(Symbol.matchAll, text);
  }

  override [Symbol.search](text: string) {
    return this.#onCopy(Symbol.search, text);
  }

  override [Symbol.split](text: string, limit?: number) {
    return this.#onCopy(Symbol.split, text, limit);
  }

  override [Symbol.replace](given: string, replacement: unknown) {
    const text = `${given}`;
    if (typeof replacement === 'function') {
      return this.#onCopy(Symbol.replace, text, replacement);
    }
    const template = `${replacement}`;
    checkSearch(text, template);
    return this.#onCopy(Symbol.replace, text, template);
  }
}

export type ScriptRegExp = Pattern;
/** The `RegExp` of scripts, which can also be called without `new`. */
export const ScriptRegExp = new Proxy(Pattern, {
  apply: (_, __, [given, flags]) =>
    given instanceof Pattern && flags === undefined ? given : new Pattern(given, flags),
});

// The forms library copies an object member by member, unless its class has this name.
Object.defineProperty(Pattern, 'name', { value: 'RegExp' });
Object.defineProperties(Pattern.prototype, {
  constructor: { value: ScriptRegExp },
  // It would hand a pattern to the engine.
  compile: { value: undefined },
});

/** The methods of a text that make a regular expression of any argument. */
export function findWithPattern(method: 'match' | 'matchAll' | 'search', text: string, given: unknown): unknown {
  const isAll = method === 'matchAll';
  const pattern =
    given instanceof Pattern ? given : new Pattern(given, isAll && !(given instanceof RegExp) ? 'g' : undefined);
  if (isAll && !pattern.global) {
    throw new TypeError('matchAll needs a global regular expression.');
  }
  return Reflect.get(Pattern.prototype, Symbol[method]).call(pattern, text);
}

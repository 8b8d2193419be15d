/*
 * A backtracking matcher as the language defines it. Unlike the engine's own it spends the script's budget, and it keeps
 * its open choices in a list, so a long text cannot overflow the stack.
 */
import { type AST, RegExpParser, visitRegExpAST } from '@eslint-community/regexpp';
import { spend } from '../budget';
import { type CharacterTest, codeAfter, codeBefore, isCharacter, isOneOf, widthOf } from './characters';

/** A move of the matcher is much quicker than a step of a script. */
const MOVES_PER_STEP = 8;
const UNSET = -1;
const isNothing: CharacterTest = () => false;
const isLineBreak: CharacterTest = code => code === 0x0a || code === 0x0d || code === 0x2028 || code === 0x2029;

export type Span = [start: number, end: number];

export interface Matcher {
  /** The name of each group, if it has one. The whole match is group 0. */
  names: (string | null)[];
  /** The span of each group in the first match from this position on. */
  find(text: string, from: number, isSticky: boolean): (Span | undefined)[] | undefined;
}

/** Gives the next move, false where this way fails, or true at the end of the pattern. */
type Move = (run: Run) => Move | boolean;

/** The state of one search. The slots hold the bounds of the groups and the counters of the repetitions. */
class Run {
  at = 0;
  readonly slots: number[];
  /** Pairs of a slot and its earlier value. */
  private readonly trail: number[] = [];
  private readonly choices: { move: Move; at: number; trailLength: number }[] = [];
  private moves = 0;

  constructor(
    readonly text: string,
    slotCount: number,
  ) {
    spend(Math.ceil(slotCount / MOVES_PER_STEP));
    this.slots = new Array(slotCount).fill(UNSET);
  }

  set(slot: number, value: number): void {
    this.count();
    this.trail.push(slot, this.slots[slot]);
    this.slots[slot] = value;
  }

  /** Takes the first way, and comes back for the second if that fails. */
  choose(first: Move, second: Move): Move {
    this.choices.push({ move: second, at: this.at, trailLength: this.trail.length });
    return first;
  }

  /** A success leaves no choice open, and a failure leaves no trace. */
  attempt(first: Move): boolean {
    const floor = this.choices.length;
    let next: Move | boolean = this.choose(first, FAIL);
    while (next !== true) {
      this.count();
      if (!next && this.choices.length === floor) {
        return false;
      }
      next = next ? next(this) : this.goBack();
    }
    this.choices.length = floor;
    return true;
  }

  count(): void {
    if (++this.moves % MOVES_PER_STEP === 0) {
      spend();
    }
  }

  private goBack(): Move {
    const { move, at, trailLength } = this.choices.pop()!;
    while (this.trail.length > trailLength) {
      const value = this.trail.pop()!;
      this.slots[this.trail.pop()!] = value;
    }
    this.at = at;
    return move;
  }
}

const FAIL: Move = () => false;
const SUCCEED: Move = () => true;

interface Context {
  flags: string;
  isUnicode: boolean;
  /** A look-behind reads from right to left. */
  isBackward: boolean;
  groups: AST.CapturingGroup[];
  newSlot(): number;
}

export function compileMatcher(source: string, flags: string): Matcher {
  const [unicode, unicodeSets] = [flags.includes('u'), flags.includes('v')];
  const pattern = new RegExpParser().parsePattern(source, 0, source.length, { unicode, unicodeSets });
  const groups: AST.CapturingGroup[] = [];
  visitRegExpAST(pattern, {
    onCapturingGroupEnter: group => groups.push(group),
    onClassStringDisjunctionEnter: refuseStrings,
    onCharacterSetEnter: set => set.kind === 'property' && set.strings && refuseStrings(),
  });
  let slotCount = 2 * groups.length;
  const isUnicode = unicode || unicodeSets;
  const context = { flags, isUnicode, isBackward: false, groups, newSlot: () => slotCount++ };
  const first = compileAlternatives(pattern.alternatives, SUCCEED, context);
  const leading = leadingRepetition(pattern, flags);
  return {
    names: [null, ...groups.map(({ name }) => name)],
    find(text, from, isSticky) {
      const run = new Run(text, slotCount);
      const isInsidePair = widthOf(codeAfter(text, from - 1, isUnicode)) === 2;
      for (let start = isInsidePair ? from - 1 : from; start <= text.length;) {
        run.at = start;
        if (run.attempt(first)) {
          return [[start, run.at], ...groups.map((_, index) => spanOf(run, 2 * index))];
        }
        start = isSticky ? Infinity : nextStart(run, start, leading, context);
      }
      return undefined;
    },
  };
}

/** The test of the character that a pattern such as `.*@` or `\s+$` repeats at its beginning. */
function leadingRepetition({ alternatives }: AST.Pattern, flags: string): CharacterTest | undefined {
  const first = alternatives.length === 1 ? alternatives[0].elements[0] : undefined;
  const repeated = first?.type === 'Quantifier' && first.max === Infinity ? first.element : undefined;
  return repeated?.type === 'CharacterClass' || repeated?.type === 'CharacterSet'
    ? isOneOf(repeated.raw, flags)
    : undefined;
}

/** A later start within the leading repetition would only try the same ends again, in the square of the time. */
function nextStart(run: Run, failed: number, leading: CharacterTest | undefined, context: Context): number {
  run.at = failed;
  while (readCharacter(run, leading ?? isNothing, context)) {
    run.count();
  }
  return run.at;
}

function refuseStrings(): never {
  throw new SyntaxError('Scripts may not use a class that matches several characters.');
}

function spanOf({ slots }: Run, slot: number): Span | undefined {
  return slots[slot] === UNSET ? undefined : [slots[slot], slots[slot + 1]];
}

function compileAlternatives(alternatives: AST.Alternative[], next: Move, context: Context): Move {
  return alternatives
    .map(({ elements }) =>
      (context.isBackward ? elements : [...elements].reverse()).reduce(
        (rest, element) => compileElement(element, rest, context),
        next,
      ),
    )
    .reduceRight((others, first) => run => run.choose(first, others));
}

function compileElement(node: AST.Element, next: Move, context: Context): Move {
  switch (node.type) {
    case 'Character':
      return compileCharacter(isCharacter(node.value, context.flags), next, context);
    case 'CharacterClass':
    case 'CharacterSet':
    case 'ExpressionCharacterClass':
      return compileCharacter(isOneOf(node.raw, context.flags), next, context);
    case 'Group':
      return compileAlternatives(node.alternatives, next, { ...context, flags: modified(context.flags, node) });
    case 'CapturingGroup':
      return compileCapture(node, next, context);
    case 'Quantifier':
      return compileRepetition(node, next, context);
    case 'Backreference':
      return compileBackreference(node, next, context);
    case 'Assertion': {
      const holds = compileAssertion(node, context);
      return run => holds(run) && next;
    }
  }
}

/** The flags inside a group such as `(?i-s:…)`. */
function modified(flags: string, { modifiers }: AST.Group): string {
  const kept = [...new Set(flags + (modifiers?.add.raw ?? ''))];
  return kept.filter(flag => !modifiers?.remove?.raw.includes(flag)).join('');
}

function compileCharacter(test: CharacterTest, next: Move, context: Context): Move {
  return run => readCharacter(run, test, context) && next;
}

function readCharacter(run: Run, test: CharacterTest, { isBackward, isUnicode }: Context): boolean {
  const code = (isBackward ? codeBefore : codeAfter)(run.text, run.at, isUnicode);
  run.at += isBackward ? -widthOf(code) : widthOf(code);
  return test(code);
}

function compileCapture(node: AST.CapturingGroup, next: Move, context: Context): Move {
  const slot = 2 * context.groups.indexOf(node);
  const entry = context.newSlot();
  const close: Move = run => {
    run.set(slot, Math.min(run.slots[entry], run.at));
    run.set(slot + 1, Math.max(run.slots[entry], run.at));
    return next;
  };
  const body = compileAlternatives(node.alternatives, close, context);
  return run => (run.set(entry, run.at), body);
}

function compileRepetition({ element, min, max, greedy }: AST.Quantifier, next: Move, context: Context): Move {
  const [count, entry] = [context.newSlot(), context.newSlot()];
  const innerSlots = context.groups.flatMap(({ start, end }, index) =>
    start >= element.start && end <= element.end ? [2 * index] : [],
  );
  const decide: Move = run => {
    if (run.slots[count] < min || run.slots[count] >= max) {
      return run.slots[count] < min ? begin : next;
    }
    return greedy ? run.choose(begin, next) : run.choose(next, begin);
  };
  const begin: Move = run => {
    run.set(entry, run.at);
    innerSlots.forEach(slot => run.set(slot, UNSET));
    return body;
  };
  const end: Move = run => {
    // Beyond the minimum, a turn that reads nothing does not count as a match.
    if (run.slots[count] >= min && run.at === run.slots[entry]) {
      return false;
    }
    run.set(count, run.slots[count] + 1);
    return decide(run);
  };
  const body = compileElement(element, end, context);
  return run => (run.set(count, 0), decide);
}

function compileBackreference({ resolved }: AST.Backreference, next: Move, context: Context): Move {
  const slots = [resolved].flat().map(group => 2 * context.groups.indexOf(group));
  return run => {
    const [start, end] = slots.map(slot => spanOf(run, slot)).find(Boolean) ?? [0, 0];
    for (let done = 0; done < end - start;) {
      const code = context.isBackward
        ? codeBefore(run.text, end - done, context.isUnicode)
        : codeAfter(run.text, start + done, context.isUnicode);
      run.count();
      if (!readCharacter(run, isCharacter(code, context.flags), context)) {
        return false;
      }
      done += widthOf(code);
    }
    return next;
  };
}

function compileAssertion(node: AST.Assertion, context: Context): (run: Run) => boolean {
  const isMultiline = context.flags.includes('m');
  switch (node.kind) {
    case 'start':
      return ({ text, at }) => at === 0 || (isMultiline && isLineBreak(text.charCodeAt(at - 1)));
    case 'end':
      return ({ text, at }) => at === text.length || (isMultiline && isLineBreak(text.charCodeAt(at)));
    case 'word': {
      const isWord = isOneOf('\\w', context.flags);
      return ({ text, at }) => (isWord(text.charCodeAt(at - 1)) !== isWord(text.charCodeAt(at))) !== node.negate;
    }
    default: {
      const body = compileAlternatives(node.alternatives, SUCCEED, {
        ...context,
        isBackward: node.kind === 'lookbehind',
      });
      return run => {
        const { at } = run;
        const isFound = run.attempt(body);
        run.at = at;
        return isFound !== node.negate;
      };
    }
  }
}

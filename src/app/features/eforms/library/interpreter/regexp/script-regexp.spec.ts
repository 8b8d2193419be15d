/*
 * Runs the same pattern, flags and text through `ScriptRegExp` and the engine's `RegExp`, and
 * compares what both report as one string. The inputs are a fixed list of awkward cases and a
 * reproducible stream of generated ones. A class that matches several characters is tested apart,
 * since there the two differ on purpose.
 */
import { renewBudget } from '../budget';
import { ScriptRegExp } from './script-regexp';

type Maker = new (source: string, flags: string) => RegExp;

/** All that a pattern can tell about a text, or the name of its error. */
function answers(Type: Maker, source: string, flags: string, text: string): string {
  renewBudget();
  // JSON would drop `index`, `input` and `groups` from an array, so the match is spread into an
  // object. The same is done for the indices, whose own `groups` would be lost.
  const whole = (match: RegExpMatchArray | null) => match && { ...match, more: { ...Reflect.get(match, 'indices') } };
  try {
    const pattern = new Type(source, `${flags}d`);
    // One pattern object serves all the calls, so their order matters: each starts with the
    // `lastIndex` that the one before left.
    return JSON.stringify([
      String(pattern),
      [whole(pattern.exec(text)), pattern.lastIndex, whole(pattern.exec(text)), pattern.lastIndex],
      [text.search(pattern), text.split(pattern), whole(text.match(pattern))],
      [text.replace(pattern, '<$&|$1|$<n>>'), pattern.lastIndex],
      pattern.global && [...text.matchAll(pattern)].map(whole),
    ]);
  } catch (failure) {
    // Only the name counts, as the wording of the messages may differ.
    return (failure as Error).name;
  }
}

function expectAgreement(source: string, flags: string, text: string): void {
  const name = `/${source}/${flags} on ${JSON.stringify(text)}`;
  expect(answers(ScriptRegExp, source, flags, text), name).toBe(answers(RegExp, source, flags, text));
}

/**
 * In `(?<=(\d+)(\d+))$` on '1053' the look-behind reads from the right, so group 2 takes '053' and
 * leaves '1' to group 1. The last two entries compare errors.
 */
const CASES: [pattern: string, flags: string, text: string][] = [
  [String.raw`^[\w.+-]+@(?:[a-z\d-]+\.)+[a-z]{2,}$`, 'i', 'Jean.Dupont@mail.example.BE'],
  [String.raw`\B(?=(\d{3})+(?!\d))`, 'g', '1234567'],
  [String.raw`(?<n>\d\d)/(\d\d)/\k<n>`, '', '12/03/12'],
  ['(z)((a+)?(b+)?(c))*', '', 'zaacbbbcac'],
  ['(a*)*', '', 'b'],
  [String.raw`(a*)b\1+`, '', 'baaaac'],
  [String.raw`(?=(a+))a*b\1`, '', 'baaabac'],
  [String.raw`(.*?)a(?!(a+)b\2c)\2(.*)`, '', 'baaabaac'],
  [String.raw`(?<=(\d+)(\d+))$`, '', '1053'],
  [String.raw`(?<=\1(a))b|(?<!^|a)c`, 'g', 'aab bc'],
  [String.raw`(é)\1`, 'i', 'éÉ'],
  [String.raw`\u212a|ſ|\b`, 'giu', 'k ſ S'],
  [String.raw`\p{Lu}\P{L}.`, 'u', 'aÉ1😀'],
  ['^.$|[😀]', 'g', '😀'],
  ['(?<=😀)|😀{2}', 'gu', '😀😀a😀'],
  [String.raw`[\p{L}--[a-z]]+`, 'v', 'abÉé'],
  ['^a$|.', 'gm', 'a\r\na\u2028b'],
  ['a.b', 's', 'a\nb'],
  [String.raw`\1\8\c{]\07[\b\1-]`, 'i', '\x018\\c{]\x07-'],
  ['[^]|[]', 'y', '\n'],
  ['(?=a)*a{0}b{1,2}?', '', 'bb'],
  ['a{2,1}', '', ''],
  ['a', 'gg', ''],
];

describe('The regular expressions of scripts', () => {
  it.each(CASES)('agree with the engine on /%s/%s and %j', expectAgreement);

  it('agree with the engine on 3000 random patterns', () => {
    let seed = 10;
    // The fixed seed repeats the same cases in each run; one more or one fewer draw changes all
    // that follow. The first draw makes the seed 482710, so `below(3)` gives 1. The products stay
    // below 2 ** 53 and are therefore exact.
    const below = (count: number) => (seed = (seed * 48_271) % 2_147_483_647) % count;
    const oneOf = (words: string) => words.split(' ')[below(words.split(' ').length)];
    const several = (most: number, make: () => string) => Array.from({ length: below(most + 1) }, make).join('');
    const repeated = (atom: string) => atom + (below(2) ? oneOf('* + ? *? +? ?? {2} {0,2} {1,2}?') : '');
    const term = (depth: number): string => {
      // At depth 0 only the cases 0 to 2 can come up, which ends the nesting.
      switch (below(depth > 0 ? 7 : 3)) {
        case 0:
          return oneOf(String.raw`^ $ \b \B \1 \2`);
        case 1:
        case 2:
          return repeated(oneOf(String.raw`a b A é . [ab] [^a] \w \s \d`));
        case 3:
          return `${oneOf('(?= (?! (?<= (?<!')}${pattern(depth - 1)})`;
        default:
          return repeated(`${oneOf('( ( (?:')}${pattern(depth - 1)})`);
      }
    };
    const pattern = (depth: number): string => several(3, () => term(depth)) + (below(4) ? '' : `|${pattern(depth)}`);

    for (let round = 0; round < 3000; round++) {
      // Each flag is kept about one time in three. Some pairs are invalid, such as `\2` without a
      // second group under `u`.
      const flags = [...'gimsuy'].filter(() => below(3) === 0).join('');
      expectAgreement(
        pattern(2),
        flags,
        several(6, () => oneOf('a a a b b A É 1 \n')),
      );
    }
  });

  it('refuse a class that matches several characters', () => {
    // The engine accepts this class under `v`, so a comparison could not test the refusal.
    expect(() => new ScriptRegExp(String.raw`[\q{ab}]`, 'v')).toThrow(SyntaxError);
  });
});

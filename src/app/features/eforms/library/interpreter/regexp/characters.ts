/*
 * Whether one character belongs to a class is asked of the engine, which knows the tables of case and of Unicode. With
 * one character it has nothing to go back to.
 */
import { lookAtClock } from '../budget';

/** Beyond the ends of the text the code is NaN, which passes no test. */
export type CharacterTest = (code: number) => boolean;

const LAST_SINGLE_UNIT = 0xffff;

export function isOneOf(set: string, flags: string): CharacterTest {
  const answers = new Map<number, boolean>([[NaN, false]]);
  let native: RegExp | undefined;
  return code => {
    if (!answers.has(code)) {
      lookAtClock();
      native ??= new RegExp(`^${set}$`, flags.replace(/[^isuv]/g, ''));
      answers.set(code, native.test(String.fromCodePoint(code)));
    }
    return answers.get(code)!;
  };
}

export function isCharacter(wanted: number, flags: string): CharacterTest {
  if (!flags.includes('i')) {
    return code => code === wanted;
  }
  const digits = wanted.toString(16).padStart(4, '0');
  const isOtherCase = isOneOf(/[uv]/.test(flags) ? `\\u{${digits}}` : `\\u${digits}`, flags);
  return code => code === wanted || isOtherCase(code);
}

export function widthOf(code: number): number {
  return code > LAST_SINGLE_UNIT ? 2 : 1;
}

export function codeAfter(text: string, position: number, isUnicode: boolean): number {
  return isUnicode ? (text.codePointAt(position) ?? NaN) : text.charCodeAt(position);
}

export function codeBefore(text: string, position: number, isUnicode: boolean): number {
  const pair = codeAfter(text, position - 2, isUnicode);
  return widthOf(pair) === 2 ? pair : text.charCodeAt(position - 1);
}

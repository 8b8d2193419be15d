/*
 * Supplies the text operations of the scripts: escaping, cutting, padding, splitting at word ends,
 * formatting numbers and choosing the smallest or largest of a list. Most of them are built by
 * ofText, padder or chooser, which convert the input and turn errors into an empty result. Both
 * splitters rest on endOfLastWord, which searches with the array service. chooser is exported
 * because the date service picks its dates with it.
 */
import { Injectable, inject } from '@angular/core';
import {
  digitsOf,
  isEmpty,
  isLooselyEqual,
  isVoid,
  layOut,
  requireList,
  requireText,
  safe,
  toNumber,
  toText,
} from '../script-values';
import { QovArrayService } from './qov-array-service';

/**
 * The characters after which a text may be split; the separator stays with the part before it.
 */
const SEPARATORS = [...' .,;:/?!-*=\n\r\t'];
/** No form needs a longer padding or more parts, and building them would freeze the app. */
const MAX_LENGTH = 100_000;

/** The names of "Á" and "Ú" and the code of "°" are not those of the characters; the server expects them so. */
const ESCAPES: [character: string, htmlName: string, octal?: string][] = [
  ['à', 'agrave', '340'],
  ['â', 'acirc', '342'],
  ['é', 'eacute', '351'],
  ['è', 'egrave', '350'],
  ['ê', 'ecirc', '352'],
  ['ë', 'euml', '353'],
  ['î', 'icirc', '356'],
  ['ï', 'iuml', '357'],
  ['ô', 'ocirc', '364'],
  ['ù', 'ugrave', '371'],
  ['û', 'ucirc', '373'],
  ['Á', 'Agrave', '301'],
  ['Â', 'Acirc', '302'],
  ['É', 'Eacute', '311'],
  ['È', 'Egrave', '310'],
  ['Ê', 'Ecirc', '312'],
  ['Ë', 'Euml', '313'],
  ['Î', 'Icirc', '316'],
  ['Ï', 'Iuml', '317'],
  ['Ô', 'Ocirc', '324'],
  ['Ú', 'Ugrave', '332'],
  ['Û', 'Ucirc', '333'],
  ['°', 'ordm', '360'],
  ['^', 'circ'],
  ['~', 'tilde'],
  ['’', 'CloseCurlyQuote', '20031'],
];

/** A function of the value's text. A void value and any failure give "". */
function ofText<Args extends unknown[]>(run: (text: string, ...args: Args) => string, convert = toText) {
  // With requireText as the converter, a value of another type is a failure and gives "" instead
  // of being turned into a text.
  return safe('', (value: unknown, ...args: Args) => (isVoid(value) ? '' : run(convert(value), ...args)));
}

@Injectable({ providedIn: 'root' })
export class QovTextService {
  constructor(private readonly arrays: QovArrayService = inject(QovArrayService)) {}

  /**
   * Also encodes five characters that the built-in function leaves alone: "(" becomes "%28". The
   * inner call means the global function, not this field.
   */
  readonly encodeURIComponent = ofText(text =>
    encodeURIComponent(text).replace(/[!'()*]/g, character => `%${character.charCodeAt(0).toString(16)}`),
  );
  readonly toUrlParam = this.encodeURIComponent;

  /** Only the first occurrence of each character is replaced. */
  readonly replaceSpecialChars = ofText(text =>
    ESCAPES.reduce((result, [character, name]) => result.replace(character, `&${name};`), text),
  );
  /**
   * Entries without an octal code, such as "^", are left as they are; "é" becomes a backslash
   * followed by 351.
   */
  readonly replaceSpecialCharsToOctal = ofText(text =>
    ESCAPES.reduce((result, [character, , octal]) => (octal ? result.replace(character, `\\${octal}`) : result), text),
  );

  readonly trim = ofText(text => text.trim());
  readonly lower = ofText(text => text.toLowerCase());
  readonly upper = ofText(text => text.toUpperCase());
  readonly capitalize = ofText(
    text => text.toLowerCase().replace(/(^|[\s\-.(),[\]'"’«»…])\w/g, start => start.toUpperCase()),
    requireText,
  );
  /**
   * An empty text has no first character, so the call on it fails and gives "".
   */
  readonly capitalizeFirstChar = ofText(text => text[0].toUpperCase() + text.slice(1).toLowerCase(), requireText);

  readonly length2 = safe(0, (value: unknown) => (isVoid(value) ? 0 : toText(value).length));

  readonly pos = safe(-1, (value: unknown, search: unknown, start?: unknown) => {
    const text = toText(value);
    // A start past the end gives -1 even for an empty search text, where indexOf would answer with
    // the text's length.
    return isVoid(value) || toNumber(start) > text.length ? -1 : text.indexOf(toText(search), toNumber(start));
  });

  /** A negative length takes the characters before `start`. */
  readonly substr = ofText((text, start: unknown, length?: unknown) => {
    const from = toNumber(start ?? 0);
    // substring swaps bounds that are out of order, which makes negative lengths work: start 4 and
    // length -2 on "abcdef" become 4 and 2 and give "cd".
    const to = isEmpty(length) ? text.length : from + toNumber(length);
    return from < 0 || from > text.length ? '' : text.substring(from, to);
  }, requireText);

  /**
   * Splitting and joining replaces every occurrence literally, without patterns. An empty search
   * or replacement gives "", whereas replace2 keeps the text for an empty search and can delete
   * with an empty replacement.
   */
  readonly replace = ofText((text, search: unknown, replacement: unknown) =>
    isEmpty(search) || isEmpty(replacement) ? '' : text.split(toText(search)).join(toText(replacement)),
  );
  readonly replace2 = ofText((text, search: unknown, replacement: unknown) =>
    toText(search) === '' ? text : text.split(toText(search)).join(toText(replacement)),
  );

  /**
   * Without a count, Infinity makes left and right return the whole text.
   */
  readonly left = ofText((text, count: unknown = Infinity) => firstOf(text, toNumber(count)));
  readonly right = ofText((text, count: unknown = Infinity) => lastOf(text, toNumber(count)));
  /**
   * A text that is too long is cut as well: "12345" to length 3 gives "345" here and "123" with
   * rightPad.
   */
  readonly leftPad = padder((text, padding, length) => lastOf(padding + text, length));
  readonly rightPad = padder((text, padding, length) => firstOf(text + padding, length));

  readonly splitTextWithWholeWords = safe([] as string[], (value: unknown, parts: unknown) => {
    const text = requireText(value);
    const count = toNumber(parts);
    if (!Number.isInteger(count) || count < 1 || count > MAX_LENGTH) {
      return [];
    }
    // The ideal length of a part. "aaa bbb ccc" in two parts has the target 6; the last separator
    // up to there ends at 4, so the parts are "aaa " and "bbb ccc".
    const target = Math.round(text.length / count);
    let cursor = 0;
    return Array.from({ length: count }, (_, index) => {
      const start = cursor;
      // The last part takes whatever is left, so the parts joined together give the text again. A
      // part is empty when no separator lies between the cursor and its limit.
      cursor = index === count - 1 ? text.length : this.endOfLastWord(text, start, target * (index + 1));
      return text.slice(start, cursor);
    });
  });

  readonly textPart = safe('', (value: unknown, parts: unknown, index: unknown) =>
    isEmpty(value) ? '' : (this.splitTextWithWholeWords(toText(value), parts)[toNumber(index)] ?? ''),
  );

  /** A word that is longer than the maximum is cut at the maximum. */
  readonly splitTextWithWholeWordsByMaxLength = safe([] as string[], (value: unknown, maxLength: unknown) => {
    const text = requireText(value);
    const max = toNumber(maxLength);
    // Written as a negation so that NaN is refused too. A maximum below 1 could leave start where
    // it is and the loop would not end.
    if (!(max >= 1)) {
      return [];
    }
    const parts: string[] = [];
    let start = 0;
    while (start + max <= text.length) {
      // The window is one character wider than the maximum, so a word that fits exactly keeps its
      // separator: "aaa bbb" with 3 starts with "aaa ". A result of 0 means no separator, and the
      // cut at the maximum keeps the loop moving.
      const end = start + (this.endOfLastWord(text.slice(start, start + max + 1), 0, max) || Math.floor(max));
      parts.push(text.slice(start, end));
      start = end;
    }
    return [...parts, text.slice(start)];
  });

  /**
   * An index past the end gives undefined, which trim turns into "".
   */
  readonly textPartByMaxLength = safe('', (text: unknown, max: unknown, index: unknown) =>
    this.trim(this.splitTextWithWholeWordsByMaxLength(text, max)[toNumber(index)]),
  );

  /**
   * Upper case is used for the comparison alone; the element comes back as it was passed.
   */
  readonly min = chooser(isPresent, 'all', (next, best) => this.upper(next) < this.upper(best));
  readonly max = chooser(isPresent, 'all', (next, best) => this.upper(next) > this.upper(best));
  readonly minValid = chooser(isPresent, 'some', (next, best) => this.upper(next) < this.upper(best));
  readonly maxValid = chooser(isPresent, 'some', (next, best) => this.upper(next) > this.upper(best));
  /**
   * Compares as numbers, so 9 is less than 10, and gives the winner as a text.
   */
  readonly minNum = chooser(hasNumber, 'all', (next, best) => toNumber(next) < toNumber(best), toText);
  readonly maxNum = chooser(hasNumber, 'all', (next, best) => toNumber(next) > toNumber(best), toText);
  readonly minValidNum = chooser(hasNumber, 'some', (next, best) => toNumber(next) < toNumber(best), toText);
  readonly maxValidNum = chooser(hasNumber, 'some', (next, best) => toNumber(next) > toNumber(best), toText);

  readonly onlyDigits = ofText(digitsOf);
  readonly isOnlyDigits = safe(false, (value: unknown, count: unknown) => {
    const digits = this.onlyDigits(value);
    // Loose equality lets the number 123 and a count given as a text pass.
    return isLooselyEqual(digits, value) && isLooselyEqual(digits.length, count);
  });

  readonly formatBce = ofText(text => layOut(digitsOf(text).slice(0, 10), '####.###.###'));
  /**
   * The layout for eight digits is tried first, then the one for ten.
   */
  readonly formatOnss = ofText(text => layOut(digitsOf(text), '###.###-##') || layOut(digitsOf(text), '##.###.###-##'));

  /** The position after the last separator between `start` and `limit`, or `start` when there is none. */
  private endOfLastWord(text: string, start: number, limit: number): number {
    const within = text.slice(0, limit + 1);
    let end = start;
    for (;;) {
      const next = this.arrays.indexOfFromArray(within, SEPARATORS, end);
      // Compared with false strictly, because 0 is a valid position. Each round moves end forward,
      // so the search ends.
      if (next === false) {
        return end;
      }
      end = next + 1;
    }
  }
}

function firstOf(text: string, count: number): string {
  return text.substring(0, count);
}

function lastOf(text: string, count: number): string {
  // The test also catches NaN, for which substring would return the whole text.
  return count > 0 ? text.substring(text.length - count) : '';
}

/** A pad of several characters is added whole, and `join` cuts the result. */
function padder(join: (text: string, padding: string, length: number) => string) {
  return safe('', (value: unknown, pad: unknown, wanted: unknown) => {
    const length = Math.floor(toNumber(wanted));
    // NaN passes this test, since its comparisons are false, and then gives the text without
    // padding.
    if (isEmpty(value) || length < 1 || length > MAX_LENGTH) {
      return '';
    }
    // Spaces around the text are kept when the pad is a space and removed for other pads.
    const text = pad === ' ' ? toText(value) : toText(value).trim();
    if (Number.isNaN(length)) {
      return text;
    }
    if (text.length >= length) {
      return join(text, '', length);
    }
    // For "7", the pad "ab" and length 4, the pad is repeated Math.ceil(3 / 2) = 2 times; "abab7"
    // is then cut to "bab7" on the left. An empty pad divides by zero, and the failing repeat
    // gives "".
    const times = Math.ceil((length - text.length) / toText(pad).length);
    return isVoid(pad) ? '' : join(text, toText(pad).repeat(times), length);
  });
}

function isPresent(value: unknown): boolean {
  // Null counts as present; undefined alone spoils or leaves the list.
  return value !== undefined;
}

function hasNumber(value: unknown): boolean {
  return !Number.isNaN(toNumber(value));
}

/** Chooses the first of the best elements of a list. With `all`, one element that is not valid spoils the list. */
export function chooser(
  isValid: (value: unknown) => boolean,
  needed: 'all' | 'some',
  isBetter: (next: unknown, best: unknown) => boolean,
  present: (winner: unknown) => unknown = winner => winner,
) {
  return safe('', (value: unknown) => {
    const list = requireList(value);
    const valid = list.filter(isValid);
    // The check for no valid element must come before reduce, which throws on an empty list
    // without a start value.
    if (valid.length === 0 || (needed === 'all' && valid.length < list.length)) {
      return '';
    }
    // A tie keeps the earlier element as long as isBetter is strict.
    return present(valid.reduce((best, next) => (isBetter(next, best) ? next : best)));
  });
}

/**
 * Puts a blank between groups of characters, so that a long number can be read: `[4, 3, 2]` gives 0032 479 12 34 56.
 * The last size holds for all further groups; `Infinity` keeps the rest together.
 */
export function splitInGroups(text: string, sizes: readonly number[]): string {
  const groups: string[] = [];
  for (let start = 0, index = 0; start < text.length; index++) {
    const size = sizes[Math.min(index, sizes.length - 1)];
    groups.push(text.slice(start, start + size));
    start += size;
  }
  return groups.join(' ');
}

/** An IBAN, a BIC or a phone number in the form in which it is compared and sent. */
export function compact(text: string | null | undefined): string {
  return withoutBlanks(text ?? '').toUpperCase();
}

export function withoutBlanks(text: string): string {
  return text.replace(/\s/g, '');
}

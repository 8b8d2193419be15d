/** Unicode does not split these letters into a base letter and a mark. */
const BASE_LETTERS: Readonly<Record<string, string | undefined>> = {
  ł: 'l',
  Ł: 'L',
  đ: 'd',
  Đ: 'D',
  ħ: 'h',
  Ħ: 'H',
  ŧ: 't',
  Ŧ: 'T',
  ŋ: 'n',
  Ŋ: 'N',
  ə: 'e',
  Ə: 'E',
  ı: 'i',
};

/**
 * Rewrites a text for a font that has only the code points in `showable`: "Michał Dvořák" gives "Michal Dvorák". A
 * character without a base letter in the font becomes "?".
 */
export function withBaseLetters(text: string, showable: ReadonlySet<number>): string {
  const canShow = (letters: string) => [...letters].every(letter => showable.has(letter.codePointAt(0)!));
  return [...text.normalize('NFC')]
    .map(letter => {
      const base = BASE_LETTERS[letter] ?? letter.normalize('NFKD').replace(/\p{Mark}/gu, '');
      return [letter, base].find(canShow) ?? '?';
    })
    .join('');
}

/** One entry per position: what a typed character must match, or a separator that the mask writes itself. */
export type Mask = readonly (RegExp | string)[];

/**
 * The text as the mask lets it through: characters that don't fit are dropped, separators that weren't typed are
 * written. Nothing beyond the mask's length is read, even when earlier characters were dropped.
 */
export function maskText(text: string, mask: Mask): string {
  let masked = '';
  for (const character of text.slice(0, mask.length)) {
    if (mask[masked.length] !== character) {
      masked += separatorsFrom(mask, masked.length);
    }
    const position = mask[masked.length];
    if (position === character || (position instanceof RegExp && position.test(character))) {
      masked += character;
    }
  }
  return masked;
}

/** Deleting only a separator would make the mask write it again, so the character before it is deleted too. */
export function withoutTrailingSeparators(text: string, mask: Mask): string {
  let shortened = text;
  while (shortened && typeof mask[shortened.length] === 'string') {
    shortened = shortened.slice(0, -1);
  }
  return shortened;
}

function separatorsFrom(mask: Mask, start: number): string {
  const next = mask.findIndex((position, index) => index >= start && typeof position !== 'string');
  return mask.slice(start, next < 0 ? undefined : next).join('');
}

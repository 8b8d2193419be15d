/** For a value that goes between HTML tags. Quotes stay, so that "D'Hondt" does too: never use it inside an attribute. */
export function escapeMarkup(value: string | number | null | undefined): string {
  return String(value ?? '')
    .replaceAll('&', '&amp;')
    .replaceAll('<', '&lt;')
    .replaceAll('>', '&gt;');
}

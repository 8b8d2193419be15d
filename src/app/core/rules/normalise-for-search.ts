/**
 * Makes what a member types match what the fund writes: "hopital" finds "Hôpital", "pays bas" finds "Pays-Bas", and the
 * curly apostrophe of an iPhone finds the straight one. Apply it to the search and to the searched text.
 */
export function normaliseForSearch(text: string | null | undefined): string {
  return (text ?? '')
    .normalize('NFD')
    .replace(/\p{Mark}/gu, '')
    .replace(/[‘’]/g, "'")
    .replace(/[\s\p{Dash}]+/gu, ' ')
    .toLowerCase();
}

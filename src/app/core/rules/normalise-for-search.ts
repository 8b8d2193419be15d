/** Without accents and in lower case, so that "hopital" finds "Hôpital". Apply it to the search and to the searched text. */
export function normaliseForSearch(text: string | null | undefined): string {
  return (text ?? '')
    .normalize('NFD')
    .replace(/\p{Mark}/gu, '')
    .toLowerCase();
}

/**
 * Gives "Anne-Sophie Martin" for names that the gateway writes in capitals. Angular's own pipe would give
 * "Anne-sophie".
 */
export function titleCase(text: string | null | undefined): string {
  return (text ?? '').replace(/[^\s-]+/g, word => word[0].toUpperCase() + word.slice(1).toLowerCase());
}

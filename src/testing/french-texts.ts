import texts from '../../public/assets/translation/fr.json' with { type: 'json' };

/** What the French file holds under a key: a text, a group of texts, or nothing. */
export function textOrGroup(key: string): unknown {
  return key.split('.').reduce<unknown>((group, part) => (group as Record<string, unknown> | undefined)?.[part], texts);
}

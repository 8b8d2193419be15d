/**
 * Builds the entries that search fields can find. Numbers follow from positions, so inserting a
 * name shifts the numbers of all later entries.
 */
const LAST_NAMES = 'Martin Martens Marchal Marot Maréchal Dubois Lefèvre Janssens Peeters Simon Laurent Renard'.split(
  ' ',
);
const FIRST_NAMES = 'Alice Benoît Céline David Élise François Gaëlle Hugues'.split(' ');
const PLACES = [
  { street: 'Rue des Tilleuls', zip: '1040', city: 'Etterbeek' },
  { street: 'Avenue de la Gare', zip: '5000', city: 'Namur' },
  { street: 'Place du Marché', zip: '4000', city: 'Liège' },
];

/** Enough of them for several pages: "mar" finds forty. */
export function providers(firstNumber: number) {
  // Twelve last names times eight first names give 96 people, grouped by last name. Index 8 is
  // Alice Martens, at number 9 in Liège since 8 % 3 is 2.
  return LAST_NAMES.flatMap(lastName => FIRST_NAMES.map(firstName => ({ lastName, firstName }))).map(
    (person, index) => ({
      ...person,
      ...PLACES[index % PLACES.length],
      streetNumber: String(index + 1),
      aggregationNumber: String(firstNumber + index),
    }),
  );
}

/** Each product in each of its strengths. */
export function articles(firstCode: number, names: string[], strengths = ['']) {
  // The default strength is empty, which gives one product per name once `trim` removes the
  // trailing space.
  return names
    .flatMap(name => strengths.map(strength => `${name} ${strength}`.trim()))
    .map((name, index) => ({ id: firstCode + index, name, aggregationNumber: String(firstCode + index) }));
}

/**
 * `id` counts from 1 and the number from 2400100: Cuprilia gets 3 and "2400102".
 */
export const CONTRACEPTIVES = [
  ['Alinéa 20', 'Pilule', '3 x 21 comprimés'],
  ['Alinéa 30', 'Pilule', '6 x 21 comprimés'],
  ['Cuprilia', 'Stérilet', '1 pièce'],
  ['Orbelle', 'Anneau', '3 anneaux'],
  ['Alinéa Patch', 'Patch', '9 patchs'],
].map(([name, type, packing], index) => ({
  id: index + 1,
  name,
  packing,
  type,
  aggregationNumber: String(2400100 + index),
}));

/*
 * Supplies definitions that put the form renderer to the test: scripts that throw, never end or do
 * not parse, an unknown field type, a document without its model, and seldom used inputs. `odd`
 * gives them a common frame, and two of them are spread into a new object that adds a property.
 * The failing scripts are the very content of these samples, so they must stay as they are.
 */
import {
  type Field,
  type SampleForm,
  field,
  options,
  script,
  section,
  sections,
  shownIf,
  subSection,
  text,
} from './definition';

/**
 * Each form gets two sections, of which the first is hidden by a fixed `hide: true` rather than by
 * a script. The label serves twice, as name of the form and as title of its block.
 */
const odd = (id: number, label: string, ...fields: Field[]): SampleForm => ({
  id,
  label,
  thematic: 'TEST',
  fields: sections(
    section('hidden', [text('Personne ne voit cette section.')], { hide: true }),
    section('only', [subSection({ label }, fields)]),
  ),
});

/** Faulty and rare definitions, which only the account with the rare cases is offered. */
export const oddForms: SampleForm[] = [
  odd(
    901,
    'Essai : scripts défaillants',
    field(
      'input',
      'name',
      'Nom',
      {},
      { expressions: { 'props.required': script("throw new Error('Table absente');") } },
    ),
    field('input', 'town', 'Commune', {}, { validators: { endless: script('while (true) {}', ['control']) } }),
    shownIf('this.model.ef.name', field('input', 'firstName', 'Prénom')),
  ),
  odd(902, 'Essai : erreur de syntaxe', shownIf('this.model.ef.(', field('input', 'name', 'Nom'))),
  odd(903, 'Essai : type de champ inconnu', field('signature', 'signature', 'Signature')),
  { ...odd(904, 'Essai : document sans modèle'), lacksModel: true },
  {
    ...odd(
      905,
      'Essai : champs rares',
      field('select', 'moment', 'Moment du rappel', options({ morning: 'Le matin', evening: 'Le soir' })),
      field('toggle', 'reminder', 'Recevoir un rappel'),
      field('slider', 'pain', 'Douleur', { min: 0, max: 10 }),
      field('integer', 'sessions', 'Nombre de séances'),
      field('checkbox', 'isRead', "J'ai lu les conditions", { displayType: 'button' }),
      { template: '<b>Merci</b> de votre confiance.' },
    ),
    // The fund knows no answer.
    prefill: () => ({ pain: '' }),
  },
];

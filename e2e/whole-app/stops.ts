/*
 * Lists the roads that tests walk through the app. A stop holds what to tap, the route that this
 * must open and a pattern for its page, and `goThrough` follows a list of stops from front to
 * back. Order matters: a label is looked up on the page that the stop before it opened. With the
 * `s` flag, `.*` also runs across line breaks, so one pattern can check several texts in their
 * order.
 */
import type { Stop } from './walk';

export const MEDICAL_FILE = '/personal-data/dmg/dmg-details';
export const PAYMENTS = '/personal-data/sma/hub-people-suffixes';
export const INCAPACITY = '/indemnity/details';

/** The entries of the menu, as Sophie finds them. */
export const MENU = {
  refunds: [/^Remboursements$/, '/refunds/refunds-list', /Dr Henry Michel.*pour moi.*pour Chloé Vasseur/s],
  forms: ['Soins, médicaments', '/e-forms/me-and-my-family', /Sélectionnez la personne concernée.*Sophie.*Nadia/s],
  family: ['Couvertures, données personnelles', '/personal-data/me-and-my-family', /Ma famille et moi.*Sophie.*Nadia/s],
  care: ['Ma prise en charge par Velora', '/indemnity/take-over', /Invalidité.*Congé de maternité/s],
  documents: ['Mes documents', '/demands/order-documents', /3 cartes sont manquantes.*Carte ISI\+/s],
  illness: [
    'En cas de maladie ou accident',
    '/hospitalization-declaration/in-case-of-illness-or-accident',
    /Déclarer une incapacité.*Déclarer une hospitalisation/s,
  ],
  abroad: ["Vacances à l'étranger", '/abroad-vacation/list-countries', /France.*Maroc/s],
  contact: ['Contacter Velora', '/i-rdv/contact-velora', /Vos prochains rendez-vous.*14:15/s],
} satisfies Record<string, Stop>;

/**
 * The `i` flag accepts the headings in any letter case.
 */
export const SOPHIES_FILE: Stop[] = [
  MENU.family,
  ['Sophie Leroy', '/personal-data/details', /Sophie Leroy.*MES COUVERTURES.*Avenue des Cerisiers/is],
];

/**
 * Repeats the road to her file, because `goBackThrough` expects that file after the first tap on
 * the back arrow.
 */
export const SOPHIES_ACCOUNTS: Stop[] = [
  ...SOPHIES_FILE,
  ['Comptes de remboursement', '/personal-data/bank-accounts-details', /BE89 0637 7150 4285.*Domiciliation mutualité/s],
];

/**
 * A single stop, so `goThrough` needs it wrapped in an array.
 */
export const URGENT_COMMUNICATION: Stop = [
  'Agences fermées ce vendredi',
  '/urgent-communication',
  /grève des transports/,
];

export const CHLOES_COVERS: Stop = ["Chloé n'est plus en ordre", MEDICAL_FILE, /Chloé ne dispose pas de toutes/];

export const PAUL_BOOKS: Stop[] = [
  MENU.contact,
  ['Prendre rendez-vous', '/me-and-my-family', /Pour qui prendre rendez-vous/],
  ['Paul Vasseur', '/contact-information', /confirmer son rendez-vous.*pour Paul Vasseur/s],
];

/**
 * Shares its last two routes with `PAUL_BOOKS`; the patterns alone tell a declaration for Chloé
 * from a booking for Paul.
 */
export const CHLOE_DECLARES: Stop[] = [
  MENU.illness,
  ['Déclarer une hospitalisation', '/me-and-my-family', /Pour qui déclarer une hospitalisation/],
  ['Chloé Vasseur', '/contact-information', /déclaration d'hospitalisation.*pour Chloé Vasseur/s],
];

/**
 * With `\s*` before her name and `$` after it, the pattern fails if anyone else is listed beside
 * Nadia.
 */
export const NADIAS_CARD: Stop[] = [
  MENU.documents,
  ['Carte ISI+', '/demands/me-and-my-family', /Cartes disponibles\s*Nadia Karimi\s*$/],
  ['Nadia Karimi', '/personal-data/isi/isi-details', /Nadia Karimi.*9850263041/s],
];

export const PAULS_BIM_STATUS: Stop[] = [
  MENU.documents,
  ['Attestations BIM', '/me-and-my-family', /Attestations BIM.*Pour qui/s],
  ['Paul Vasseur', '/personal-data/bim/additional-refunds', /Paul ne bénéficie pas/],
];

export const CHLOES_FORM: Stop[] = [
  MENU.forms,
  ['Chloé Vasseur', '/e-forms/refund-forms-list', /Lunettes.*Ostéopathie/s],
  ['Ostéopathie', '/e-forms/forms', /Pour Chloé Vasseur.*Montant payé/s],
];

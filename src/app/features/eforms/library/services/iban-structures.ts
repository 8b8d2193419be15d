/**
 * Tests whether an IBAN has the length and the kinds of character laid down for its country. A
 * table that groups countries by structure is turned, once on loading, into a map from country
 * code to entry. The caller looks up an IBAN's first two characters there and hands the entry to
 * the test. Length and test both unroll the structure with the same helper, so they cannot
 * disagree. The country code and check digits are left to the caller.
 */
export interface IbanStructure {
  countryCode: string;
  /** Of the whole IBAN. */
  length: number;
  /** What follows the first four characters: groups of a class letter and a count of two digits. */
  structure: string;
}

const CHARACTER_CLASSES: Record<string, RegExp> = {
  A: /[\dA-Za-z]/,
  B: /[\dA-Z]/,
  C: /[A-Za-z]/,
  F: /\d/,
  L: /[a-z]/,
  U: /[A-Z]/,
  W: /[\da-z]/,
};

/**
 * Each country code may stand under one structure only: the map is keyed by country, so a later
 * duplicate would replace the earlier one.
 */
const COUNTRIES_BY_STRUCTURE = {
  F04F06F01: 'NO',
  F03F07F02: 'BE',
  F12: 'BI',
  F04F09F01: 'DK FO GL',
  F06F07F01: 'FI',
  U04F10: 'NL',
  F03A10F02: 'MK',
  F05F08F02: 'SI',
  F02F02F11F01: 'EE',
  F03A13: 'KZ LU',
  F03F03F08F02: 'BA',
  F04F10F02: 'XK',
  F05F11: 'AT LT',
  F05A12: 'CH LI',
  F07F10: 'HR',
  U04A13: 'LV',
  F03F13F02: 'ME RS',
  F04F14: 'CR',
  F08F10: 'DE',
  F18: 'VA',
  U02F16: 'GE',
  U04A14: 'BH',
  U04F04F02A08: 'BG',
  U04F06F08: 'GB IE',
  F03F03F13: 'IL',
  F03F14F02: 'TL',
  F03F16: 'AE',
  U04A15: 'GI',
  U04F03A12: 'IQ',
  F02A18: 'SA',
  F02F03F13F02: 'TN',
  F03F16F01: 'SE',
  F04F04A12: 'AD',
  F04F04F01F01F10: 'ES',
  F04F06F10: 'CZ SK',
  F20: 'DZ',
  U02A18: 'MD',
  U04A16: 'PK RO',
  U04F16: 'VG',
  F04F04F11F02: 'PT',
  F08F11F02: 'ST',
  F21: 'AO CV MZ',
  F04F02F06F10: 'IS',
  F05F01A16: 'TR',
  F22: 'IR',
  F03F04A16: 'GR',
  F05F05A11F02: 'FR MC GF GP MQ RE PF TF YT NC BL MF PM WF',
  F05F05F11F02: 'MR',
  F23: 'BF CM MG',
  U01F05F05A12: 'IT SM',
  A04A20: 'GT',
  A04F04A16: 'BY',
  F03F04F01F15F01: 'HU',
  F03F05A16: 'CY',
  F04A20: 'LB',
  F08A16: 'AL',
  F08F16: 'PL',
  F24: 'BJ',
  U01F23: 'ML SN',
  U02F22: 'CI',
  U04A20: 'AZ',
  U04F20: 'DO SV',
  F04F04F17: 'EG',
  F08F05F10U01A01: 'BR',
  F25: 'UA',
  U04A21: 'PS QA',
  A04F22: 'JO',
  U04A22: 'KW',
  U04F02F02F12F03U03: 'MU',
  U04F04F16U03: 'SC',
  U04F05A18: 'MT',
  U04F24: 'LC',
};

export const IBAN_STRUCTURES: ReadonlyMap<string, IbanStructure> = new Map(
  Object.entries(COUNTRIES_BY_STRUCTURE).flatMap(([structure, countries]) => {
    // The 4 stands for the country code and check digits: F03F07F02 gives 4 + 12 = 16.
    const length = 4 + classLetters(structure).length;
    return countries.split(' ').map(countryCode => [countryCode, { countryCode, length, structure }] as const);
  }),
);

export function fitsStructure(iban: string, { length, structure }: IbanStructure): boolean {
  // The length must be compared first, so that each letter has a character at its index; a class
  // letter without a pattern makes the test fail.
  return (
    iban.length === length &&
    [...classLetters(structure)].every((letter, index) => CHARACTER_CLASSES[letter]?.test(iban[4 + index]))
  );
}

/** One class letter for each character: "U02F03" gives "UUFFF". */
function classLetters(structure: string): string {
  return structure.replace(/(.)(\d\d)/g, (_, letter: string, count: string) => letter.repeat(Number(count)));
}

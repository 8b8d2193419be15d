/** Patterns for whole texts. Remove the blanks first, and write account numbers and bank codes in capitals. */
export enum ValidationRegex {
  REGEX_EMAIL = '^([a-zA-Z0-9._%-]+@[a-zA-Z0-9.-]+.[a-zA-Z]{2,})$',
  REGEX_PHONE = '^(\\+|\\d)[0-9]{5,16}$',
  REGEX_INTERNATIONAL_IBAN = '^[A-Za-z]{2}[0-9]{2}[A-Z0-9]{4,30}$',
  REGEX_BIC_SWIFT = '^[A-Za-z]{6}[A-Za-z0-9]{2}([A-Z0-9]{3})?$',
}

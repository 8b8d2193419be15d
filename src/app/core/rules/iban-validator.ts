import { withoutBlanks } from './split-in-groups';

/** On a letter, the word stands before the number: "IBAN: BE71 0961 2345 6769". */
export function withoutIbanWord(text: string): string {
  return text.replace(/^\s*iban[^a-z\d]*(?=[a-z\d])/i, '');
}

export class IbanValidator {
  /** The check of ISO 13616: the text, its first four characters moved to the end, is 1 modulo 97. */
  static isValid(text: string | null | undefined): boolean {
    const iban = withoutBlanks(withoutIbanWord(text ?? '')).toUpperCase();
    if (!/^[A-Z]{2}\d{2}[A-Z0-9]{11,30}$/.test(iban)) {
      return false;
    }
    const digits = (iban.slice(4) + iban.slice(0, 4)).replace(/[A-Z]/g, letter => String(parseInt(letter, 36)));
    return BigInt(digits) % 97n === 1n;
  }
}

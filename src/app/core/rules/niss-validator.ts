/** Members born since 2000 have their check digits computed with a 2 before the number. */
const BORN_SINCE_2000 = 2_000_000_000;

/** The Belgian national number: nine digits of identity and two check digits. Separators don't count. */
export class NissValidator {
  static isValid(text: string | null | undefined): boolean {
    const digits = onlyDigits(text);
    const identity = Number(digits.slice(0, 9));
    const checkDigits = Number(digits.slice(9));
    return (
      digits.length === 11 && [identity, identity + BORN_SINCE_2000].some(number => checkDigits === 97 - (number % 97))
    );
  }

  /** A BIS number, given to people who aren't in the national register, has 20 or 40 added to its birth month. */
  static isBIS(text: string): boolean {
    if (!this.isValid(text)) {
      throw new Error('Not a valid NISS');
    }
    return '2345'.includes(onlyDigits(text)[2]);
  }
}

function onlyDigits(text: string | null | undefined): string {
  return (text ?? '').replace(/\D/g, '');
}

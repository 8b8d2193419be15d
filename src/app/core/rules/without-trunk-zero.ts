/**
 * People write "+32 (0)479 12 34 56", but the 0 is dialled only within Belgium: no number has it after the country's
 * code. Remove the blanks first.
 */
export function withoutTrunkZero(phoneNumber: string): string {
  return phoneNumber.replace(/^(\+32|0032)0/, '$1');
}

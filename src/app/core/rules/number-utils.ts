const EUROS = new Intl.NumberFormat('fr', { style: 'currency', currency: 'EUR' });

export class NumberUtils {
  /** Reads an amount that may carry a decimal comma; null for anything that is no number. */
  static toNumber(value: unknown): number | null {
    if (typeof value === 'number') {
      return value;
    }
    const text = typeof value === 'string' ? value.trim().replace(',', '.') : '';
    const number = text === '' ? NaN : Number(text);
    return Number.isNaN(number) ? null : number;
  }

  /** 12,50 € or 12 €; nothing without an amount. */
  static toCurrency(value: unknown): string {
    const amount = this.toNumber(value);
    return amount === null ? '' : EUROS.format(amount).replace(',00', '');
  }

  /** 45.5 € or 45 €: the number as it is, with a point and without rounding; nothing without an amount. */
  static toPlainAmount(amount: number | null | undefined): string {
    return amount === null || amount === undefined ? '' : `${amount} €`;
  }
}

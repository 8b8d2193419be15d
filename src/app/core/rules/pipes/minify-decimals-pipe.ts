import { Injectable, Pipe, type PipeTransform } from '@angular/core';
import { escapeMarkup } from '../escape-markup';

/** An amount as markup, its cents set smaller: 12.5 gives "12,", a small "50" and " €". */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'minifyDecimalsPipe' })
export class MinifyDecimalsPipe implements PipeTransform {
  transform(amount: number | string | null | undefined): string {
    const [whole, cents = ''] = escapeMarkup(amount).split('.');
    if (!whole) {
      return '';
    }
    const shownCents = cents.padEnd(2, '0');
    return shownCents === '00' ? `<h1>${whole} €</h1>` : `<h1>${whole},</h1><h2>${shownCents}</h2><h1> €</h1>`;
  }
}

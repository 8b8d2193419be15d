import { Injectable, Pipe, type PipeTransform } from '@angular/core';

/** An amount as markup, its cents set smaller: 12.5 gives "12,", a small "50" and " €". */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'minifyDecimalsPipe' })
export class MinifyDecimalsPipe implements PipeTransform {
  transform(amount: number | string | null | undefined): string {
    const [whole, cents = ''] = escapeMarkup(String(amount ?? '')).split('.');
    if (!whole) {
      return '';
    }
    const shownCents = cents.padEnd(2, '0');
    return shownCents === '00' ? `<h1>${whole} €</h1>` : `<h1>${whole},</h1><h2>${shownCents}</h2><h1> €</h1>`;
  }
}

/** The result is written into the page as markup, and the amount may be a text from outside. */
function escapeMarkup(text: string): string {
  return text.replace(/[&<>"']/g, character => `&#${character.charCodeAt(0)};`);
}

import { Injectable, Pipe, type PipeTransform, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';

/**
 * The text of a translation key; a text that is no key (a name, an amount, a text already translated) stays as it is.
 * A text that may hold markup goes through Angular's sanitiser: `[innerHTML]="data.title | text"`.
 */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'text' })
export class TextPipe implements PipeTransform {
  // This pipe is pure, unlike that of ngx-translate: there is one language, and it is loaded before the first screen.
  private readonly translateService = inject(TranslateService);

  transform(keyOrText: string | null | undefined, parameters?: Record<string, unknown>): string {
    // The script of a form can put anything in the place of a text.
    const text = keyOrText ? String(keyOrText) : '';
    const translation: unknown = text && this.translateService.instant(text, parameters);
    // A ready text such as "HOME" can be the name of a whole group of keys.
    return keepMarksOnTheirLine(typeof translation === 'string' ? translation : text);
  }
}

/** French puts a space beside these punctuation marks, and the line must not break there. */
function keepMarksOnTheirLine(text: string): string {
  return text.replace(/ (?=[?!:;»])/g, '\u00a0').replaceAll('« ', '«\u00a0');
}

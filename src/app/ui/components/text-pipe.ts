import { Pipe, type PipeTransform, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';

/**
 * The text of a translation key; a text that is no key (a name, an amount, a text already translated) stays as it is.
 * A text that may hold markup goes through the framework's sanitiser: `[innerHTML]="data.title | text"`.
 */
@Pipe({ name: 'text' })
export class TextPipe implements PipeTransform {
  // Pure, unlike the library's own pipe: there is one language, and it is loaded before the first screen.
  private readonly translateService = inject(TranslateService);

  transform(keyOrText: string | null | undefined, parameters?: Record<string, unknown>): string {
    if (!keyOrText) {
      return '';
    }
    const translation: unknown = this.translateService.instant(keyOrText, parameters);
    // A ready text such as "HOME" can be the name of a whole group of keys.
    return keepMarksOnTheirLine(typeof translation === 'string' ? translation : keyOrText);
  }
}

/** French sets a blank before these marks, where a line must not break. */
function keepMarksOnTheirLine(text: string): string {
  return text.replace(/ (?=[?!:;»])/g, '\u00a0');
}

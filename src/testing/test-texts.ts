import { TestBed } from '@angular/core/testing';
import { TranslateService, provideTranslateService } from '@ngx-translate/core';
import french from '../../public/assets/translation/fr.json';

const KEY = /^[A-Z][A-Z0-9_-]*(\.[A-Z0-9_-]+)+$/;

/** Gives the tests of this `describe` a function that translates with the app's French texts, and fails on a missing one. */
export function useFrench(): (keyOrText?: string | null, parameters?: Record<string, unknown>) => string {
  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [provideTranslateService({ lang: 'fr' })] });
    TestBed.inject(TranslateService).setTranslation('fr', french);
  });
  return (keyOrText, parameters) => {
    const text: string = keyOrText ? TestBed.inject(TranslateService).instant(keyOrText, parameters) : '';
    if (KEY.test(text) || text.includes('{{')) {
      throw new Error(`A text or a parameter is missing: ${text}`);
    }
    return text;
  };
}

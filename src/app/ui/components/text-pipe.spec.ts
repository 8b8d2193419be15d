import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { TextPipe } from './text-pipe';

describe('TextPipe', () => {
  it.each([undefined, '', [], ['Demande'], { toString: () => 'Demande' }])(
    'shows %j, which a script may have put in the place of a text, as the text that it is',
    given => {
      TestBed.configureTestingModule({ providers: [provideTranslateService()] });
      expect(TestBed.inject(TextPipe).transform(given as string)).toBe(String(given ?? ''));
    },
  );
});

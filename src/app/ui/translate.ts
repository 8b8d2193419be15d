import { inject } from '@angular/core';
import { TextPipe } from './components/text-pipe';

/** Builders take this function for texts with parameters. It does not escape them. */
export type Translate = (key: string, parameters?: Record<string, unknown>) => string;

export function injectTranslate(): Translate {
  const textPipe = inject(TextPipe);
  return (key, parameters) => textPipe.transform(key, parameters);
}

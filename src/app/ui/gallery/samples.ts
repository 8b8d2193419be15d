import type { InputSignalWithTransform, Type } from '@angular/core';

/** The inputs of a component, by name. */
type InputsOf<T> = {
  [Name in keyof T]?: T[Name] extends InputSignalWithTransform<unknown, infer Value> ? Value : never;
};

/** A page template with sample inputs, each of which fills the screen under an address of its own. */
export interface TemplateSamples<T = unknown> {
  template: Type<T>;
  samples: Record<string, InputsOf<T>>;
}

/** Checks the samples against the inputs of their template. */
export function samplesOf<T>(template: Type<T>, samples: Record<string, InputsOf<T>>): TemplateSamples {
  return { template, samples };
}

/** Families of components: the samples of "rows" stand in `rows-samples.ts`, are shown at "/gallery/rows" and tested. */
export const componentFamilies: Record<string, () => Promise<Type<unknown>>> = {
  choices: () => import('./choices-samples').then(file => file.ChoicesSamplesComponent),
  rows: () => import('./rows-samples').then(file => file.RowsSamplesComponent),
};

/** Page templates: `list-regular-samples.ts` exports `samplesOf(…)`; each sample is shown at "/gallery/list-regular/its-name". */
export const templates: Record<string, () => Promise<TemplateSamples>> = {};

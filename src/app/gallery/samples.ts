/*
 * Ties the names in gallery addresses to the code that must be loaded for them, and checks sample
 * inputs against the real inputs of a template. A page looks its name up in one of the two
 * records, calls the function it finds and waits for the import. `samplesOf` does its work at
 * compile time: it returns its arguments unchanged and drops the type parameter, so that templates
 * of different types fit in one record.
 */
import type { InputSignalWithTransform, Type } from '@angular/core';

/** The inputs of a component, by name. */
type InputsOf<T> = { [Name in keyof T]?: T[Name] extends () => infer Read ? Accepted<T[Name], Read> : never };
/**
 * Gives the type that may be written to an input, which can be wider than the type read from it:
 * an input with a transform may read a boolean and accept a string. Methods and plain signals give
 * never, so a sample cannot set them to a value.
 */
type Accepted<Input, Read> = Input extends InputSignalWithTransform<Read, infer Value> ? Value : never;

/** A page template with sample inputs, each of which fills the screen under an address of its own. */
export interface TemplateSamples<T = unknown> {
  template: Type<T>;
  /**
   * The key is the name of the sample, by which `TemplateSamplePage` picks the inputs.
   */
  samples: Record<string, InputsOf<T>>;
}

/** Checks the samples against the inputs of their template. */
export function samplesOf<T>(template: Type<T>, samples: Record<string, InputsOf<T>>): TemplateSamples {
  return { template, samples };
}

/** Families of components: the samples of "rows" stand in `rows-samples.ts`, are shown at "/gallery/rows" and tested. */
export const componentFamilies: Record<string, () => Promise<Type<unknown>>> = {
  // The import stands inside a function, so the code of a family is fetched when that function is
  // called and not when this module loads.
  cards: () => import('./cards-samples-component').then(file => file.CardsSamplesComponent),
  choices: () => import('./choices-samples-component').then(file => file.ChoicesSamplesComponent),
  'file-upload': () => import('./file-upload-samples-component').then(file => file.FileUploadSamplesComponent),
  notices: () => import('./notices-samples-component').then(file => file.NoticesSamplesComponent),
  rows: () => import('./rows-samples-component').then(file => file.RowsSamplesComponent),
};

/** Page templates: `list-regular-samples.ts` exports `samplesOf(…)`; each sample is shown at "/gallery/list-regular/its-name". */
export const templates: Record<string, () => Promise<TemplateSamples>> = {
  // Several entries import the same file and pick another export from it; the module is loaded
  // once and then reused.
  agencies: () => import('./list-samples').then(file => file.agencies),
  communication: () => import('./message-samples').then(file => file.communication),
  'content-contact': () => import('./form-samples').then(file => file.contentContact),
  'content-text': () => import('./form-samples').then(file => file.contentText),
  'cover-block': () => import('./explanation-samples').then(file => file.coverBlock),
  help: () => import('./message-samples').then(file => file.help),
  'info-deep-page': () => import('./explanation-samples').then(file => file.infoDeepPage),
  'info-picto': () => import('./message-samples').then(file => file.infoPicto),
  information: () => import('./explanation-samples').then(file => file.information),
  'list-double': () => import('./explanation-samples').then(file => file.listDouble),
  'list-large': () => import('./list-samples').then(file => file.listLarge),
  'list-radio': () => import('./form-samples').then(file => file.listRadio),
  'list-regular': () => import('./list-samples').then(file => file.listRegular),
  'long-list': () => import('./list-samples').then(file => file.longList),
  'multi-lists-regular': () => import('./list-samples').then(file => file.multiListsRegular),
  'personal-data-modify': () => import('./form-samples').then(file => file.personalDataModify),
  'refund-details': () => import('./list-samples').then(file => file.refundDetails),
  'system-form': () => import('./form-samples').then(file => file.systemForm),
  'system-form-radio': () => import('./form-samples').then(file => file.systemFormRadio),
  'system-lvl-two': () => import('./explanation-samples').then(file => file.systemLvlTwo),
  'text-area-form': () => import('./form-samples').then(file => file.textAreaForm),
  timeline: () => import('./explanation-samples').then(file => file.timeline),
  validation: () => import('./message-samples').then(file => file.validation),
};

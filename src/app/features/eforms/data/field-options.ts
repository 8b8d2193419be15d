import type { FormlyFieldConfig } from '@ngx-formly/core';
import { unwrap } from '@core/model/readers';
import { isRecord } from './stored-value';

/** The answers of each field that have been among its options. */
const listedAnswers = new WeakMap<FormlyFieldConfig, Set<unknown>>();

/** One choice of a select or radio field. Values are compared strictly: 1 is not "1". */
export interface FieldOption {
  value: unknown;
  label: string;
}

/** Anything but a list counts as no options. */
export function readOptions(options: unknown): FieldOption[] {
  return unwrap(options)
    .filter(isRecord)
    .map(({ value, label }) => ({ value, label: String(label ?? '') }));
}

/** A reader that gives the same list until something in it changes, because scripts also change options in place. */
export function followOptions(): (options: unknown) => readonly FieldOption[] {
  let last: FieldOption[] = [];
  return options => {
    const read = readOptions(options);
    const isSame = ({ value, label }: FieldOption, index: number) =>
      Object.is(value, last[index].value) && label === last[index].label;
    if (read.length !== last.length || !read.every(isSame)) {
      last = read;
    }
    return last;
  };
}

/**
 * True for an answer that has left the options, because another answer has changed them: the member sees an empty field.
 * What the fund fills in may never have been an option, and stays. This function itself remembers which answers were one,
 * so ask it about every field.
 */
export function hasOutdatedAnswer(field: FormlyFieldConfig): boolean {
  const answer: unknown = field.formControl?.value ?? '';
  const listed = listedAnswers.get(field) ?? new Set();
  if (unwrap(field.props?.options).some(option => option?.['value'] === answer)) {
    listedAnswers.set(field, listed.add(answer));
    return false;
  }
  return answer !== '' && listed.has(answer);
}

export function isIbanFieldValue({ validators }: FormlyFieldConfig): boolean {
  return Array.isArray(validators?.validation) && validators.validation.includes('iban');
}

import type { FormlyFieldConfig } from '@ngx-formly/core';
import { unwrap } from '@core/model/readers';
import { isRecord } from './stored-value';

const CHOICES: readonly unknown[] = ['enum', 'radio', 'select'];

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
 * True for an answer that is none of the options, so that the member sees an empty field: another answer may have changed
 * them. While a choice has no list at all, a script has still to give it one.
 */
export function hasUnlistedAnswer({ type, props, formControl }: FormlyFieldConfig): boolean {
  const answers: unknown[] = [formControl?.value ?? ''].flat().filter(answer => answer !== '');
  if (answers.length === 0 || !CHOICES.includes(type) || !Array.isArray(props?.options)) {
    return false;
  }
  const listed = readOptions(props.options).map(({ value }) => value);
  return !answers.every(answer => listed.includes(answer));
}

export function isIbanFieldValue({ validators }: FormlyFieldConfig): boolean {
  return Array.isArray(validators?.validation) && validators.validation.includes('iban');
}

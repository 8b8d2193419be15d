import type { AbstractControl } from '@angular/forms';
import type { FormlyFieldConfig } from '@ngx-formly/core';
import { unwrap } from '@core/model/readers';
import { isRecord } from './stored-value';

/** The field types whose answer is one of the options. */
const CHOICES: readonly unknown[] = ['select', 'enum', 'radio'];

const ANYTHING = /^/;
const NUMBER = /^[\d.]*$/;
const TICK = /^(true|false)?$/;

/** What the other field types can show. */
const SHOWN_ANSWERS: Partial<Record<string, RegExp>> = {
  input: ANYTHING,
  string: ANYTHING,
  textarea: ANYTHING,
  amount: NUMBER,
  integer: NUMBER,
  number: NUMBER,
  range: NUMBER,
  slider: NUMBER,
  boolean: TICK,
  checkbox: TICK,
  toggle: TICK,
  datetime: /^(\d\d?\/\d\d?\/\d{4})?$/,
};

/** Searches and uploads, which are all other types, hold a record. */
const RECORD = /^(\{|$)/;

/** The answers that the member has seen in a field of this control. */
const seenAnswers = new WeakMap<AbstractControl, Set<unknown>>();

/** Formly marks a field that is not shown with `_hide`, also below a hidden group. */
export type LiveField = FormlyFieldConfig & { _hide?: boolean };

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

/** Fields with the same key, which a form shows in turn, share one control. */
export function fieldsOfControl(field: FormlyFieldConfig): LiveField[] {
  return (field.formControl && Reflect.get(field.formControl, '_fields')) ?? [field];
}

/**
 * True for an answer that has left the options, because another answer has changed them: the member sees an empty field.
 * What the fund fills in may never have been an option, and stays. This function itself remembers which answers were one,
 * so ask it about every field. Of the fields that share a control, not each can show the answer of another.
 */
export function hasOutdatedAnswer(field: FormlyFieldConfig): boolean {
  const { formControl: control } = field;
  const fields = fieldsOfControl(field);
  if (!control || !fields.some(one => isChoice(one) || one.type !== field.type)) {
    return false;
  }
  const answer: unknown = control.value ?? '';
  const seen = seenAnswers.get(control) ?? new Set();
  if (fields.some(one => !one._hide && canShow(one, answer))) {
    seenAnswers.set(control, seen.add(answer));
    return false;
  }
  return answer !== '' && seen.has(answer);
}

function isChoice({ type }: FormlyFieldConfig): boolean {
  return CHOICES.includes(type);
}

function canShow({ type, props }: FormlyFieldConfig, answer: unknown): boolean {
  if (isChoice({ type })) {
    return unwrap(props?.options).some(option => option?.['value'] === answer);
  }
  return (SHOWN_ANSWERS[String(type)] ?? RECORD).test(String(answer));
}

export function isIbanFieldValue({ validators }: FormlyFieldConfig): boolean {
  return Array.isArray(validators?.validation) && validators.validation.includes('iban');
}

import type { AbstractControl } from '@angular/forms';
import type { FormlyFieldConfig } from '@ngx-formly/core';
import { unwrap } from '@core/model/readers';
import { isRecord } from './stored-value';

/** The field types whose answer is one of the options. */
const CHOICES: readonly unknown[] = ['select', 'enum', 'radio'];

/** The field types that can show the answer of any other. */
const TEXT_BOXES: readonly unknown[] = ['input', 'string', 'number', 'integer', 'textarea'];

/** The answers that the member has seen in a field of this control, and the types of the fields in which they were given. */
const seenAnswers = new WeakMap<AbstractControl, Map<unknown, unknown[]>>();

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
  const seen = seenAnswers.get(control) ?? new Map();
  const shown = fields.filter(({ _hide }) => !_hide);
  const givenIn = seen.get(answer) ?? shown.map(({ type }) => type);
  if (shown.some(one => canShow(one, answer, givenIn))) {
    seenAnswers.set(control, seen.set(answer, givenIn));
    return false;
  }
  return answer !== '' && seen.has(answer);
}

/** The member may give the answer of another question with the same key again, in a field of another type. */
export function rememberWhereGiven({ formControl, type }: FormlyFieldConfig, answer: unknown): void {
  seenAnswers.get(formControl!)?.set(answer, [type]);
}

function isChoice({ type }: FormlyFieldConfig): boolean {
  return CHOICES.includes(type);
}

function canShow({ type, props }: FormlyFieldConfig, answer: unknown, givenIn: readonly unknown[]): boolean {
  return isChoice({ type })
    ? unwrap(props?.options).some(option => option?.['value'] === answer)
    : TEXT_BOXES.includes(type) || givenIn.includes(type);
}

export function isIbanFieldValue({ validators }: FormlyFieldConfig): boolean {
  return Array.isArray(validators?.validation) && validators.validation.includes('iban');
}

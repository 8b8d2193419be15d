import type { FormlyFieldConfig } from '@ngx-formly/core';
import { unwrap } from '@core/model/readers';
import { isRecord } from './stored-value';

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

export function isIbanFieldValue({ validators }: FormlyFieldConfig): boolean {
  return Array.isArray(validators?.validation) && validators.validation.includes('iban');
}

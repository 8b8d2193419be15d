import type { FormlyFieldConfig } from '@ngx-formly/core';
import type { Dto } from '@core/model/readers';
import { keyPathOf } from '../library/secured-field';

/**
 * Writes a value that doesn't come from the field's own component. Formly copies a control's value into the model only
 * while the field is on screen, so a value set on the control of a hidden field, or of a field of another section,
 * would be lost.
 */
export function writeFieldValue(field: FormlyFieldConfig, value: unknown, { emitEvent = true } = {}): void {
  const path = fullPathOf(field);
  const root = rootOf(field);
  writeAt(root.model, path, value);
  field.formControl?.setValue(value, { emitEvent });
  field.options?.fieldChanges?.next({ field, type: 'valueChanges', value });
  field.options?.detectChanges?.(root);
}

/** The path is checked, since a script may have changed the key. */
function fullPathOf(field: FormlyFieldConfig): string[] {
  const ownPath = String(field.key ?? '') ? keyPathOf(field) : [];
  return field.parent ? [...fullPathOf(field.parent), ...ownPath] : ownPath;
}

function rootOf(field: FormlyFieldConfig): FormlyFieldConfig {
  return field.parent ? rootOf(field.parent) : field;
}

function writeAt(record: Dto, [name, ...rest]: string[], value: unknown): void {
  if (rest.length === 0) {
    record[name] = value;
    return;
  }
  if (!Object.hasOwn(record, name) || !record[name] || typeof record[name] !== 'object') {
    record[name] = /^\d+$/.test(rest[0]) ? [] : {};
  }
  writeAt(record[name], rest, value);
}

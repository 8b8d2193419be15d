import type { FormControl } from '@angular/forms';
import type { FormlyFieldConfig } from '@ngx-formly/core';
import { Observable } from 'rxjs';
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

/** False when the control holds another value than the model, which is what will be sent. */
export function isFieldValueWritten(field: FormlyFieldConfig): boolean {
  const written = fullPathOf(field).reduce<Dto | undefined>((record, name) => record?.[name], rootOf(field).model);
  return Object.is(written ?? null, field.formControl?.value ?? null);
}

/** Emits when code sets the control, also with `emitEvent: false`. */
export function silentChangesOf(control: FormControl): Observable<void> {
  return new Observable(observer => {
    const emit = () => observer.next();
    control.registerOnChange(emit);
    // Angular has no public way to remove the callback.
    return () => Reflect.get(control, '_unregisterOnChange')?.call(control, emit);
  });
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

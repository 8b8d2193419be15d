import { Injectable } from '@angular/core';
import type { FormlyFieldConfig } from '@ngx-formly/core';
import { hasOutdatedAnswer } from '../data/field-options';
import { findingsOf } from './rules';
import { deletionsOf } from './wrappers/sub-section-deletion';
import { writeFieldValue } from './write-field-value';

export type FieldsSnapshot = { field: FormlyFieldConfig; value: unknown; isTyped: boolean }[];

type Fields = readonly FormlyFieldConfig[] | undefined;

/** Locks, unlocks, judges, remembers and writes the fields below a field. It keeps nothing itself. */
@Injectable({ providedIn: 'root' })
export class FormFieldTreeService {
  /** Those in `open` stay unlocked, and so do the groups around them. */
  changeVisibleFieldsState(fields: Fields, disabled: boolean, open: readonly FormlyFieldConfig[] = []): void {
    for (const field of fields ?? []) {
      if (field && !field.hide) {
        const isOpen = this.getLeafFields([field]).some(leaf => open.includes(leaf));
        (field.props ??= {}).disabled = disabled && !isOpen;
        this.changeVisibleFieldsState(field.fieldGroup, disabled, open);
      }
    }
  }

  /** The fields that hold a value, depth first. */
  getLeafFields(fields: Fields, includeHidden = false): FormlyFieldConfig[] {
    return (fields ?? [])
      .filter(field => field && (includeHidden || field.hide !== true))
      .flatMap(field => {
        if (field.fieldGroup?.length) {
          return this.getLeafFields(field.fieldGroup, includeHidden);
        }
        return field.key && field.formControl ? [field] : [];
      });
  }

  /**
   * What keeps the form from being sent: the fields with an error, and the groups whose answers do not go together. What is
   * hidden, locked, or deleted by the member asks for nothing.
   */
  getWrongFields(fields: Fields): FormlyFieldConfig[] {
    return (fields ?? [])
      .filter(field => field && !field.hide)
      .flatMap(field => [
        ...((field.key || field.fieldGroup) && this.errorNamesOf(field).length > 0 ? [field] : []),
        ...this.getWrongFields(field.fieldGroup),
      ]);
  }

  errorNamesOf(field: FormlyFieldConfig): string[] {
    const names = field.fieldGroup ? this.errorNamesOfGroup(field) : errorNamesOfAnswer(field);
    return names.length > 0 && this.isDeleted(field) ? [] : names;
  }

  /** A group without answers holds a rule and perhaps its message, and is never locked. */
  private errorNamesOfGroup(group: FormlyFieldConfig): string[] {
    const names = findingsOf(group);
    const answers = names.length > 0 ? this.getLeafFields([group], true) : [];
    return answers.length === 0 || answers.some(({ formControl, hide }) => !hide && formControl?.enabled) ? names : [];
  }

  private isDeleted(field: FormlyFieldConfig | undefined): boolean {
    return !!field && (deletionsOf(this, field).length > 0 || this.isDeleted(field.parent));
  }

  snapshotFields(fields: Fields): FieldsSnapshot {
    return this.getLeafFields(fields).map(field => ({
      field,
      value: field.formControl?.value,
      isTyped: !!field.formControl?.dirty,
    }));
  }

  /**
   * The model gets the values back too, but the controls announce no change. What the member had typed still counts as
   * theirs: a wrong account number must not be locked in like one of the fund.
   */
  restoreSnapshot(snapshot: FieldsSnapshot): void {
    snapshot.forEach(({ field, value, isTyped }) => {
      writeFieldValue(field, value, { emitEvent: false });
      if (!isTyped) {
        field.formControl?.markAsPristine({ onlySelf: true });
      }
    });
  }

  /**
   * The member no longer sees these answers. Without one answer, the next may be outdated too. The rounds are limited,
   * because a script can write an answer again each time.
   */
  forgetOutdatedAnswers(fields: Fields, rounds = 10): void {
    const outdated = this.getLeafFields(fields).filter(hasOutdatedAnswer);
    outdated.forEach(field => writeFieldValue(field, undefined));
    if (outdated.length > 0 && rounds > 1) {
      this.forgetOutdatedAnswers(fields, rounds - 1);
    }
  }

  /** False when no field has the key. */
  updateField(field: FormlyFieldConfig, key: string, value: unknown): boolean {
    const target = this.findField(field, key);
    if (target) {
      writeFieldValue(target, value);
    }
    return !!target;
  }

  getFieldValue(field: FormlyFieldConfig, key: string): unknown {
    return this.findField(field, key)?.formControl?.value;
  }

  /** The last leaf with this key below the field, else below its parent. Hidden fields count. */
  findField(field: FormlyFieldConfig, key: string): FormlyFieldConfig | undefined {
    const lastBelow = (top?: FormlyFieldConfig) =>
      this.getLeafFields(top?.fieldGroup, true)
        .filter(leaf => leaf.key === key)
        .at(-1);
    return lastBelow(field) ?? lastBelow(field.parent);
  }
}

/** Angular checks a choice when its answer changes, but not when its options do. */
function errorNamesOfAnswer(field: FormlyFieldConfig): string[] {
  const { formControl, props } = field;
  const names = Object.keys(formControl?.errors ?? {});
  return hasOutdatedAnswer(field) && props?.required && formControl?.enabled ? [...names, 'required'] : names;
}

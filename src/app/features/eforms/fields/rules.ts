import { type AbstractControl, FormGroup, type ValidationErrors, type ValidatorFn } from '@angular/forms';
import type { FormlyExtension, FormlyFieldConfig } from '@ngx-formly/core';

type Findings = Map<ValidatorFn, ValidationErrors | null>;

/** What each rule of a field has found last. */
const findings = new WeakMap<FormlyFieldConfig, Findings>();

/**
 * Formly hands the rules of a group without a key to the whole form, where Angular cannot tell which group is wrong, nor
 * whether it is shown.
 */
export const rememberFindings: FormlyExtension = {
  onPopulate(field) {
    const rules: ValidatorFn[] = Reflect.get(field, '_validators');
    const found: Findings = new Map();
    findings.set(field, found);
    rules.forEach((rule, index) => {
      rules[index] = control => {
        const errors = rule(control);
        found.set(rule, errors);
        return errors;
      };
    });
  },
};

/** The names of the errors that a field's own rules have found. */
export function findingsOf(field: FormlyFieldConfig): string[] {
  return [...new Set([...(findings.get(field)?.values() ?? [])].flatMap(namesOf))];
}

/**
 * Angular asks the rules of an answer only when that answer changes, but a rule may look at other answers too. An error
 * that no rule has found stays, such as that of a date that cannot be read.
 */
export function askRulesAgain(fields: readonly FormlyFieldConfig[], form: FormGroup): void {
  for (const field of fields) {
    const control = field.formControl;
    const foundBefore = findingsOf(field);
    const shown = namesOf(control?.errors);
    if (control?.enabled && shown.every(name => foundBefore.includes(name))) {
      control.validator?.(control);
      if (shown.join() !== findingsOf(field).join()) {
        control.updateValueAndValidity({ emitEvent: false });
      }
    }
  }
  askRulesOfGroups(form);
}

/** These may also mark the answers in their group. */
function askRulesOfGroups(control: AbstractControl): void {
  if (control instanceof FormGroup) {
    Object.values(control.controls).forEach(askRulesOfGroups);
    control.validator?.(control);
  }
}

function namesOf(errors: ValidationErrors | null | undefined): string[] {
  return Object.keys(errors ?? {});
}

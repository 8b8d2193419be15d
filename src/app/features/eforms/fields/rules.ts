import {
  type AbstractControl,
  type AsyncValidatorFn,
  FormGroup,
  type ValidationErrors,
  type ValidatorFn,
} from '@angular/forms';
import type { FormlyExtension, FormlyFieldConfig } from '@ngx-formly/core';
import { from, tap } from 'rxjs';
import { fieldsOfControl } from '../data/field-options';

type Findings = Map<ValidatorFn | AsyncValidatorFn, ValidationErrors | null>;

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
    const laterRules: AsyncValidatorFn[] = field.fieldGroup ? Reflect.get(field, '_asyncValidators') : [];
    laterRules.forEach((rule, index) => {
      laterRules[index] = control => from(rule(control)).pipe(tap(errors => found.set(rule, errors)));
    });
  },
};

/** The names of the errors that a field's own rules have found. */
export function findingsOf(field: FormlyFieldConfig): string[] {
  return [...new Set([...(findings.get(field)?.values() ?? [])].flatMap(namesOf))];
}

/**
 * Angular asks the rules of an answer only when that answer changes, but a rule may look at other answers too. An error
 * that something else has set or cleared stays so, such as that of a date that cannot be read.
 */
export function askRulesAgain(fields: readonly FormlyFieldConfig[], form: AbstractControl): void {
  for (const field of fields) {
    const control = field.formControl;
    const errors = namesOf(control?.errors).join();
    // A field that was hidden while the form was built again has found nothing yet.
    const isOwnError = !findings.get(field)?.size || errors === findingsOfControl(field);
    if (control?.enabled && isOwnError) {
      control.validator?.(control);
      if (errors !== findingsOfControl(field)) {
        control.updateValueAndValidity({ emitEvent: false });
      }
    }
  }
  askRulesOfGroups(form);
}

/** Formly judges a control by the rules of those of its fields that are shown. */
function findingsOfControl(field: FormlyFieldConfig): string {
  const shown = fieldsOfControl(field).filter(({ _hide }) => !_hide);
  return [...new Set(shown.flatMap(findingsOf))].join();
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

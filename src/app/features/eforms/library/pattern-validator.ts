import type { ValidatorFn } from '@angular/forms';
import type { FormlyExtension, FormlyFieldConfig } from '@ngx-formly/core';
import { reporter } from './field-scripts';
import { runWithinBudget } from './interpreter/budget';
import { type AnyFunction, read } from './interpreter/guard';
import { ScriptRegExp } from './interpreter/regexp/script-regexp';

/** The forms library's own extension. It offers no public way to replace one of its standard validators. */
export interface ValidationExtension extends FormlyExtension {
  getPredefinedFieldValidation(field: FormlyFieldConfig): ValidatorFn;
}

/** Angular would hand the text of `props.pattern` to the engine, so its validator is shown a pattern of ours. */
export function withBoundedPatterns(original: ValidationExtension): ValidationExtension {
  const extension: ValidationExtension = Object.create(original);
  extension.getPredefinedFieldValidation = field => {
    // The library first sets its watchers on the real `props`, and from then on only reads.
    let isWatching = false;
    const shown = new Proxy(field, {
      get: (_, key) => (key === 'props' && isWatching ? withBoundedPattern(field) : Reflect.get(field, key)),
    });
    const validator = original.getPredefinedFieldValidation(shown);
    isWatching = true;
    return validator;
  };
  return extension;
}

function withBoundedPattern(field: FormlyFieldConfig): object {
  const given = field.props?.pattern;
  return Object.create(field.props ?? null, { pattern: { value: given && toBoundedPattern(field, given) } });
}

/** All that Angular asks of a pattern. One that fails counts as passed, like any validator. */
function toBoundedPattern(field: FormlyFieldConfig, given: unknown): object {
  const pattern = typeof given === 'string' ? anchored(given) : given;
  const matches = (value: unknown) => {
    const tester = typeof pattern === 'string' ? new ScriptRegExp(pattern) : pattern;
    return (read(tester, 'test') as AnyFunction).call(tester, value);
  };
  return {
    toString: () => String(pattern),
    test(value: unknown): unknown {
      try {
        return runWithinBudget(pattern, () => matches(value));
      } catch (failure) {
        reporter(field, 'props.pattern')(failure);
        return true;
      }
    },
  };
}

function anchored(text: string): string {
  return `${text.startsWith('^') ? '' : '^'}${text}${text.endsWith('$') ? '' : '$'}`;
}

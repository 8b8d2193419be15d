/*
 * The forms library keeps a lock when an expression throws, and from then on no field of the form hides, shows or
 * fills any more. So it is handed only functions that never throw.
 */
import { Logger } from '@core/logging/logger';
import type { FormlyFieldConfig } from '@ngx-formly/core';
import { catchError, isObservable, of } from 'rxjs';
import { type AnyFunction, checkData, isAdmitted, isObject, read, write } from './interpreter/guard';
import { compileScript } from './interpreter/interpreter';
import { type Row, isRecord } from './script-values';

/** Functions in `expressions` get the field, those in `expressionProperties` get (model, formState, field). */
export type ExpressionGroup = 'expressions' | 'expressionProperties';

export const MODEL_PREFIX = 'model.';

/** The forms library populates the fields again at each rebuild, and nothing must be wrapped twice. */
const wrappers = new WeakSet<object>();
const reportedPlaces = new WeakMap<object, Set<string>>();

/** What the forms library may be given for this expression: never a text, which it would compile with `Function`. */
export function toSafeExpression(
  field: FormlyFieldConfig,
  group: ExpressionGroup,
  path: string,
  given: unknown,
): unknown {
  if (typeof given !== 'string' && (typeof given !== 'function' || wrappers.has(given))) {
    return given;
  }
  const evaluate = typeof given === 'string' ? fromText(field, given) : (given as AnyFunction);
  const report = reporter(field, `${group}.${path}`);
  // The model is not yet connected to the field, so its value is looked up when it is needed.
  let last = path.startsWith(MODEL_PREFIX) ? undefined : { value: valueInDefinition(field, path) };
  return wrapper(function (...args) {
    try {
      const value = checkData(evaluate.apply(this, args));
      if (isObject(value) && value !== last?.value && !isObservable(value)) {
        // The forms library compares results by their JSON, which can throw.
        JSON.stringify(value);
      }
      last = { value };
    } catch (failure) {
      report(failure);
      last ??= { value: valueInDefinition(field, path) };
    }
    return last.value;
  });
}

/** A text that does not compile fails like any other expression. */
function fromText(field: FormlyFieldConfig, text: string): AnyFunction {
  let condition: AnyFunction | undefined;
  return () => {
    condition ??= compileScript(['model', 'formState', 'field'], `return ${text};`, { field });
    return condition(field.model, field.options?.formState, field);
  };
}

/** The forms library puts a field back into the form only when `hide` is exactly false. */
function valueInDefinition(field: FormlyFieldConfig, path: string): unknown {
  // The forms library has not yet made one member of `props` and its older name.
  const ownName = field.props ? 'props.' : 'templateOptions.';
  const value = follow(field, stepsOf(path.replace(/^(props|templateOptions)\./, ownName)));
  return path === 'hide' ? (value ?? false) : value;
}

/** Writes the result of an expression where a script could write it too, and throws anywhere else. */
export function writeResult(field: FormlyFieldConfig, path: string, value: unknown): void {
  const steps = stepsOf(path);
  if (!write(follow(field, steps.slice(0, -1)), steps[steps.length - 1], value)) {
    throw new TypeError('The target of the expression cannot be changed.');
  }
}

/** The path "props.options[0]['a.b']" has four steps. */
function stepsOf(path: string): string[] {
  return [...path.matchAll(/\[['"](.*?)['"]\]|[^.[\]]+/g)].map(([step, quoted]) => quoted ?? step);
}

function follow(field: FormlyFieldConfig, steps: string[]): unknown {
  return steps.reduce<unknown>((node, step) => (node == null ? undefined : read(node, step)), field);
}

/** A validator that fails counts as passed, so that the member can send the form: the gateway checks it again. */
export function wrapValidators(field: FormlyFieldConfig): void {
  for (const group of ['validators', 'asyncValidators'] as const) {
    const validators: Row = field[group] ?? {};
    const wrapAt = (holder: Row, key: string, name: string, passed: true | null) => {
      const validator = holder[key];
      if (typeof validator === 'function' && isAdmitted(validator) && !wrappers.has(validator)) {
        const pass = passer(reporter(field, `${group}.${name}`), passed);
        holder[key] = wrapper((group === 'validators' ? orPass : orPassLater)(validator as AnyFunction, pass));
      }
    };
    for (const [name, entry] of Object.entries(validators)) {
      if (Array.isArray(entry)) {
        // A validator without a name gives its errors, so it passes with null.
        entry.filter(isRecord).forEach(item => wrapAt(item, 'expression', name, null));
      } else if (isRecord(entry)) {
        wrapAt(entry, 'expression', name, true);
      } else {
        wrapAt(validators, name, name, true);
      }
    }
  }
}

type Pass = (failure: unknown) => unknown;

function passer(report: (failure: unknown) => void, passed: unknown): Pass {
  return failure => {
    report(failure);
    return passed;
  };
}

function orPass(validator: AnyFunction, pass: Pass): AnyFunction {
  return (...args) => {
    try {
      return validator(...args);
    } catch (failure) {
      return pass(failure);
    }
  };
}

function orPassLater(validator: AnyFunction, pass: Pass): AnyFunction {
  const start = orPass(validator, pass);
  return (...args) => {
    const result = start(...args);
    return isObservable(result)
      ? result.pipe(catchError(failure => of(pass(failure))))
      : Promise.resolve(result).catch(pass);
  };
}

function wrapper(made: AnyFunction): AnyFunction {
  wrappers.add(made);
  return made;
}

/** An expression runs at each change of the form, so each place is logged once. */
export function reporter(field: FormlyFieldConfig, place: string): (failure: unknown) => void {
  return failure => {
    const places = reportedPlaces.get(field) ?? new Set();
    if (!places.has(place)) {
      reportedPlaces.set(field, places.add(place));
      Logger.error(`E-forms script - ${nameOf(field)} - ${place}`, describe(failure));
    }
  };
}

export function nameOf(field: FormlyFieldConfig): string {
  return `field "${field.key ?? field.id ?? ''}"`;
}

/** A script can throw anything, also the member's answers, and only the words of an error belong in a log. */
function describe(failure: unknown): string {
  try {
    return failure instanceof Error || typeof failure === 'string' ? String(failure) : `a thrown ${typeof failure}`;
  } catch {
    return 'an unreadable error';
  }
}

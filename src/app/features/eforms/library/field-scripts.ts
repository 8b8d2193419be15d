/*
 * The forms library runs the expressions and validators of a form, and does not expect one to fail: after an error in an
 * expression, no field hides, shows or fills any more. It would also compile texts with `Function`. So two of its own
 * extensions are replaced by these, which report an error and go on, and leave texts to the interpreter.
 */
import { type AbstractControl, type ValidatorFn, Validators } from '@angular/forms';
import { Logger } from '@core/logging/logger';
import type { FormlyExtension, FormlyFieldConfig } from '@ngx-formly/core';
import { catchError, isObservable, of } from 'rxjs';
import { isScriptRunning } from './interpreter/budget';
import { type AnyFunction, isHiddenName, isObject, read, write } from './interpreter/guard';
import { compileScript } from './interpreter/interpreter';
import { copyMembers } from './interpreter/patterns';
import { keyPathOf } from './secured-field';

/** The forms library offers no public way to take over these methods. */
export interface ExpressionExtension extends FormlyExtension {
  /** The callback tells whether there was a new result. */
  parseExpressions(field: FormlyFieldConfig, path: string, given: unknown): { callback(isForced: boolean): boolean };
  evalExpr(field: FormlyFieldConfig, path: string, value: unknown): void;
}
export interface ValidationExtension extends FormlyExtension {
  initFieldValidation(field: FormlyFieldConfig, group: 'validators' | 'asyncValidators'): void;
  getPredefinedFieldValidation(field: FormlyFieldConfig): ValidatorFn;
  handleResult(field: FormlyFieldConfig, errors: unknown, validator: { name?: string; options?: unknown }): unknown;
}

type Report = (failure: unknown) => void;
type Pass = (failure: unknown) => null;
type AnyValidator = (control: AbstractControl) => unknown;

const MODEL_PREFIX = 'model.';
const DISABLED = 'props.disabled';
const MAX_RESULTS_PER_TURN = 50;

const reportedPlaces = new WeakMap<object, Set<string>>();

// ---- Expressions ----

export function withInterpretedExpressions(
  original: ExpressionExtension,
  afterTurn: (run: () => void) => void,
): ExpressionExtension {
  const extension: ExpressionExtension = Object.create(original);
  extension.parseExpressions = (field, path, given) => {
    const report = reporter(field, `expressions.${path}`);
    const evaluate = typeof given === 'string' ? fromText(field, given) : given;
    const { callback } = original.parseExpressions.call(
      extension,
      field,
      path,
      keepingLast(field, path, evaluate, report),
    );
    let results = 0;
    const callbackOrReport = (isForced: boolean) => {
      try {
        // Each result runs all expressions again, so one that gives the time, say, would go on for ever. What a running
        // script asks for is not counted: it may change a total many times, and has a limit of its own.
        if (results > MAX_RESULTS_PER_TURN) {
          throw new RangeError('The expression gives another result each time.');
        }
        const isNew = callback(isForced);
        if (isNew && !isForced && !isScriptRunning() && results++ === 0) {
          afterTurn(() => (results = 0));
        }
        return isNew;
      } catch (failure) {
        report(failure);
        return false;
      }
    };
    return { callback: callbackOrReport };
  };
  extension.evalExpr = (field, path, value) => {
    // The forms library goes through each result, and would not survive one that contains itself.
    JSON.stringify(value);
    if (path.startsWith(MODEL_PREFIX)) {
      const parent = field.fieldGroup ? field : field.parent;
      keyPathOf({ key: path.slice(MODEL_PREFIX.length), parent, model: field.model });
    }
    if (path.startsWith(MODEL_PREFIX) || path === DISABLED) {
      // Here the forms library does more than write: it also tells the controls.
      original.evalExpr.call(extension, field, path, value);
    } else {
      writeResult(field, path, value);
      field.options?.fieldChanges?.next({ field, type: 'expressionChanges', property: path, value });
    }
  };
  return extension;
}

/** A text that does not compile fails like any other expression. */
function fromText(field: FormlyFieldConfig, text: string): AnyFunction {
  let condition: AnyFunction | undefined;
  return () => {
    condition ??= compileScript(['model', 'formState', 'field'], `return ${text};`, { field }, field.options);
    return condition(field.model, field.options?.formState, field);
  };
}

/** The forms library joins these two results with the parent's, so a field without one would stay hidden or locked. */
function keepingLast(field: FormlyFieldConfig, path: string, evaluate: unknown, report: Report): unknown {
  if (typeof evaluate !== 'function' || !['hide', DISABLED].includes(path)) {
    return evaluate;
  }
  let last: unknown = !!(path === 'hide' ? field.hide : field.props?.disabled);
  return function (this: unknown, ...args: unknown[]) {
    try {
      last = evaluate.apply(this, args);
    } catch (failure) {
      report(failure);
    }
    return last;
  };
}

/** Writes where a script could write too, and throws anywhere else. The path "props.options[0]['a.b']" has four steps. */
function writeResult(field: FormlyFieldConfig, path: string, value: unknown): void {
  const steps = [...path.matchAll(/\[['"](.*?)['"]\]|[^.[\]]+/g)].map(([step, quoted]) => quoted ?? step);
  const target = steps.slice(0, -1).reduce<unknown>((node, step) => read(node, step), field);
  if (!write(target, steps[steps.length - 1], value)) {
    throw new TypeError('The target of the expression cannot be changed.');
  }
}

// ---- Validators ----

/** A validator that fails counts as passed, so that the member can send the form: the gateway checks it again. */
export function withForgivingValidators(original: ValidationExtension): ValidationExtension {
  const extension: ValidationExtension = Object.create(original);
  extension.initFieldValidation = (field, group) => {
    original.initFieldValidation.call(extension, field, group);
    const report = reporter(field, group);
    const pass = (failure: unknown) => (report(failure), null);
    const validators: AnyValidator[] = Reflect.get(field, `_${group}`);
    const forgiving = validators.map(validate => (group === 'validators' ? orPass : orPassLater)(validate, pass));
    validators.splice(0, forgiving.length, ...forgiving);
  };
  extension.handleResult = (field, errors, validator) => {
    // The validator runs as a method of this record, so it can change the name under which its error is stored.
    const name = String(validator.name);
    if (isHiddenName(name)) {
      throw new TypeError('An error may not have this name.');
    }
    const readable = isObject(errors) ? copyMembers({}, errors) : errors;
    if (isObject(readable)) {
      Object.entries(readable).forEach(([key, error]) => Reflect.set(readable, key, readableError(error)));
    }
    return original.handleResult.call(extension, field, readable, { name, options: readableError(validator.options) });
  };
  // Here only a pattern that is none can fail, and the field may still be required.
  extension.getPredefinedFieldValidation = field => {
    const validate = original.getPredefinedFieldValidation.call(extension, field);
    return control => {
      try {
        return validate(control);
      } catch (failure) {
        reporter(field, 'props.pattern')(failure);
        return field.props?.required ? Validators.required(control) : null;
      }
    };
  };
  return extension;
}

/**
 * The forms library copies the members of an error to the control at its path. A copy of a control would show what the
 * control hides, and a path that is no text could lead to a control of the script's own.
 */
function readableError(error: unknown): unknown {
  if (!isObject(error)) {
    return error;
  }
  const copy: { errorPath?: unknown } = copyMembers(Array.isArray(error) ? [] : {}, error);
  return copy.errorPath ? Object.assign(copy, { errorPath: String(copy.errorPath) }) : copy;
}

function orPass(validate: AnyValidator, pass: Pass): AnyValidator {
  return control => {
    try {
      return validate(control);
    } catch (failure) {
      return pass(failure);
    }
  };
}

function orPassLater(validate: AnyValidator, pass: Pass): AnyValidator {
  const start = orPass(validate, pass);
  return control => {
    const errors = start(control);
    return isObservable(errors)
      ? errors.pipe(catchError(failure => of(pass(failure))))
      : Promise.resolve(errors).catch(pass);
  };
}

// ---- Reports ----

/** An expression runs at each change of the form, so each place is logged once. */
function reporter(field: FormlyFieldConfig, place: string): Report {
  return failure => {
    const places = reportedPlaces.get(field) ?? new Set();
    if (!places.has(place)) {
      reportedPlaces.set(field, places.add(place));
      Logger.error(`E-forms script - field "${field.key ?? field.id ?? ''}" - ${place}`, describe(failure));
    }
  };
}

/** A script can throw anything, also the member's answers, and only the words of an error belong in a log. */
function describe(failure: unknown): string {
  try {
    return failure instanceof Error || typeof failure === 'string' ? String(failure) : `a thrown ${typeof failure}`;
  } catch {
    return 'an unreadable error';
  }
}

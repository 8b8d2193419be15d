/*
 * The forms library reads and writes along the paths that a field names (its key, the targets of its expressions) and
 * compiles texts with `Function`. It knows nothing of the interpreter's guard, and a script can change fields and put
 * any of its values into the model. So the members that steer the library are checked whenever they are set, and the
 * library meets no field on which they are not.
 */
import { Logger } from '@core/logging/logger';
import type { FormlyFieldConfig } from '@ngx-formly/core';
import { type ExpressionGroup, nameOf, toSafeExpression } from './field-scripts';
import { admitInstancesOf, isAdmitted, isHiddenName, isInternalName, isObject } from './interpreter/guard';
import type { Row } from './script-values';

/** Besides the hidden names and those of `Object.prototype`: the ways from a control or a stream into Angular. */
const FORBIDDEN_STEPS = 'prototype controls getError observers currentObservers destroyRef pendingTasks'.split(' ');
/** The path of an expression, unlike a key, is also followed through functions. */
const FUNCTION_STEPS = ['call', 'apply', 'bind'];

const securedFields = new WeakSet<object>();

/** Catches a `fieldGroup` that is given later. It cannot be the field's own: the library takes that for a group. */
const FIELD_PROTOTYPE = Object.defineProperty({}, 'fieldGroup', {
  set(this: FormlyFieldConfig, list: unknown) {
    secureGroup(this, list);
  },
});
admitInstancesOf(FIELD_PROTOTYPE);

export function secureField(field: FormlyFieldConfig): void {
  if (securedFields.has(field)) {
    return;
  }
  if (!isPlainField(field)) {
    throw new TypeError('A field must be a plain record.');
  }
  const { key, fieldGroup, hideExpression, expressions, expressionProperties } = field;
  Object.setPrototypeOf(field, FIELD_PROTOTYPE);
  secureKey(field, key);
  if (Object.hasOwn(field, 'fieldGroup')) {
    secureGroup(field, fieldGroup);
  }
  secureExpressions(field, 'expressions');
  secureExpressions(field, 'expressionProperties');
  secureHideExpression(field);
  // In this order a later `hide` replaces an earlier one, as in the forms library.
  Object.assign(field, { hideExpression, expressions, expressionProperties });
  securedFields.add(field);
}

/** A getter of a script could give one answer to a check and another to the forms library. */
function isPlainField(field: object): boolean {
  const members = Object.values(Object.getOwnPropertyDescriptors(field));
  return (
    Object.getPrototypeOf(field) === Object.prototype &&
    !isAdmitted(field) &&
    !members.some(({ get, set }) => isAdmitted(get) || isAdmitted(set))
  );
}

/** A member that cannot be deleted or redefined, so that every write passes `set`. */
function pin(
  field: object,
  name: string,
  enumerable: boolean,
  get: () => unknown,
  set: (value: unknown) => void,
): void {
  Object.defineProperty(field, name, { enumerable, configurable: false, get, set });
}

function secureKey(field: FormlyFieldConfig, given: unknown): void {
  let key: unknown;
  const get = () => {
    // The forms library reads the key just before it puts the keys of the parents in front of it.
    if (field.parent && !securedFields.has(field.parent)) {
      throw new TypeError('The parent of a field must be a field of the form.');
    }
    return key;
  };
  const set = (value: unknown) => {
    const fixed = Array.isArray(value)
      ? Object.freeze(Array.from(value, String))
      : isObject(value)
        ? String(value)
        : value;
    if (isAllowedPath(field, String(fixed))) {
      key = fixed;
    }
  };
  pin(field, 'key', given !== undefined, get, set);
  set(given);
}

function secureGroup(field: FormlyFieldConfig, given: unknown): void {
  let list: unknown;
  const set = (value: unknown) => {
    list = value === list ? list : Array.isArray(value) ? securingList(value) : undefined;
  };
  pin(field, 'fieldGroup', true, () => list, set);
  set(given);
}

/** The list itself stays in the hands of scripts, so each field is secured when it is taken out. */
function securingList(fields: unknown[]): unknown[] {
  return new Proxy(fields, {
    get(_, key) {
      if (key !== 'length' && key in Array.prototype) {
        return Reflect.get(Array.prototype, key);
      }
      const value = Reflect.get(fields, key);
      if (isObject(value)) {
        secureField(value);
      }
      return value;
    },
  });
}

function secureExpressions(field: FormlyFieldConfig, group: ExpressionGroup): void {
  const expressions = new Proxy<Row>(
    {},
    {
      set(target, path, value) {
        if (typeof path === 'string' && isAllowedPath(field, path, path.startsWith('model.') ? [] : FUNCTION_STEPS)) {
          target[path] = toSafeExpression(field, group, path, value);
        }
        return true;
      },
    },
  );
  const addAll = (given: unknown) => void (given !== expressions && Object.assign(expressions, given));
  pin(field, group, true, () => expressions, addAll);
}

/** The forms library would replace a setter of ours on this member, so the condition moves to `expressions.hide`. */
function secureHideExpression(field: FormlyFieldConfig): void {
  const set = (given: unknown) => {
    if (given || field.expressions?.['hide']) {
      const evaluate =
        typeof given === 'function'
          ? () => given.call({ field }, field.model, field.options?.formState, field)
          : () => !!given;
      Object.assign(field, { expressions: { hide: typeof given === 'string' && given ? given : evaluate } });
    }
  };
  pin(field, 'hideExpression', false, () => undefined, set);
}

function isAllowedPath(field: FormlyFieldConfig, path: string, alsoForbidden: string[] = []): boolean {
  // In a key, the forms library first turns "a[b]c" into "a.bc".
  const steps = `${path}.${path.replace(/\[(\w+)\]/g, '.$1')}`.split(/[.,[\]'"|]/);
  const forbidden = steps.find(
    step =>
      isHiddenName(step) || step in Object.prototype || FORBIDDEN_STEPS.includes(step) || alsoForbidden.includes(step),
  );
  if (forbidden) {
    Logger.error(
      `E-forms script - ${nameOf(field)}`,
      `The path "${path}" is ignored: it leads through "${forbidden}".`,
    );
  }
  return !forbidden;
}

/**
 * Takes out of a definition what scripts cannot create either: members that pose as the forms library's or Angular's
 * own, and event handlers among the attributes of a page node.
 */
export function dropForbiddenMembers(node: unknown, name = ''): void {
  if (isObject(node) && (Array.isArray(node) || Object.getPrototypeOf(node) === Object.prototype)) {
    for (const [key, value] of Object.entries(node)) {
      if (isInternalName(key) || (name === 'attributes' && /^on/i.test(key))) {
        Reflect.deleteProperty(node, key);
      } else {
        dropForbiddenMembers(value, key);
      }
    }
  }
}

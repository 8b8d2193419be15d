/*
 * The forms library reads and writes along the paths that a field names (its key, the targets of its expressions) and
 * compiles texts with `Function`. It knows nothing of the interpreter's guard, and a script can change fields and put
 * any of its values into the model. So the members that steer the library are checked whenever they are set, and the
 * library meets no field on which they are not.
 */
import { FormControl } from '@angular/forms';
import { Logger } from '@core/logging/logger';
import type { FormlyFieldConfig } from '@ngx-formly/core';
import { type ExpressionGroup, nameOf, toSafeExpression } from './field-scripts';
import { spendOnForm } from './interpreter/budget';
import { admitInstancesOf, guard, isAdmitted, isHiddenName, isInternalName, isObject } from './interpreter/guard';
import { canOvergrowList } from './interpreter/sizes';
import type { Row } from './script-values';

/** Besides the hidden names and those of `Object.prototype`. */
const FORBIDDEN_STEPS = [
  // These lead from a control or a stream into Angular.
  ...'controls getError observers currentObservers destroyRef pendingTasks'.split(' '),
  // These lead to what all forms share.
  ...'prototype eFormsServiceFactory'.split(' '),
  // The named groups of a regular expression can pose as hidden members.
  'groups',
];
const MAX_DEPTH = 100;
const MAX_PATH_LENGTH = 1000;
const STEPS_PER_WATCHER = 5;

const securedFields = new WeakSet<object>();
const securedRoots = new WeakSet<object>();
const securedControls = new WeakSet<object>();
const watchedHolders = new WeakSet<object>();
const fieldsWithGroup = new WeakSet<object>();

/** Every field gets a pinned `fieldGroup`, but the forms library takes a field that owns this member for a group. */
const FIELD_PROTOTYPE = Object.defineProperty({}, 'hasOwnProperty', {
  value(this: object, name: PropertyKey): boolean {
    return name === 'fieldGroup' ? fieldsWithGroup.has(this) : Object.hasOwn(this, name);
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
  secureGroup(field, fieldGroup);
  secureExpressions(field, 'expressions');
  secureExpressions(field, 'expressionProperties');
  secureHideExpression(field);
  payForWatchers(field);
  // In this order a later `hide` replaces an earlier one, as in the forms library.
  Object.assign(field, { hideExpression, expressions, expressionProperties });
  securedFields.add(field);
}

/** The forms library writes into the model of a root, which a key could have replaced by a built-in method. */
export function secureRoot(root: FormlyFieldConfig): void {
  if (!securedRoots.has(root)) {
    pinChecked(root, 'model', guard);
    pinChecked(root, 'options', given => payForWatchers(guard(given)));
    securedRoots.add(root);
  }
}

/** The forms library watches each member of `props` and `formState`, however deep, and reads this list for each. */
function payForWatchers<T>(holder: T): T {
  if (isObject(holder) && !watchedHolders.has(holder)) {
    const watchers = {};
    const get = () => (spendOnForm(STEPS_PER_WATCHER), watchers);
    pin(holder, '_observers', false, get, () => undefined);
    watchedHolders.add(holder);
  }
  return holder;
}

/** A key can end at a built-in method. As a view it keeps its limits wherever the forms library stores it next. */
export function secureControl(control: unknown): void {
  if (control instanceof FormControl && !securedControls.has(control)) {
    pinChecked(control, 'value', given => (typeof given === 'function' ? guard(given) : given));
    securedControls.add(control);
  }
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

function pinChecked(holder: object, name: string, check: (given: unknown) => unknown): void {
  let value = check(Reflect.get(holder, name));
  const set = (given: unknown) => void (value = check(given));
  pin(holder, name, true, () => value, set);
}

function secureKey(field: FormlyFieldConfig, given: unknown): void {
  let key: unknown;
  const get = () => {
    checkAncestry(field);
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

/** The forms library reads a key just before it climbs to the root, for the keys of the parents and for the model. */
function checkAncestry(field: FormlyFieldConfig): void {
  let top = field;
  for (let depth = 0; top.parent; depth++) {
    top = top.parent;
    if (!securedFields.has(top) || depth > MAX_DEPTH) {
      throw new TypeError('The parent of a field must be another field of the form.');
    }
  }
  if (!securedRoots.has(top) && 'model' in top) {
    throw new TypeError('Only the root of a form may have a model of its own.');
  }
}

function secureGroup(field: FormlyFieldConfig, given: unknown): void {
  let list: unknown;
  const set = (value: unknown) => {
    list = value === list ? list : Array.isArray(value) ? securingList(value) : undefined;
    fieldsWithGroup.add(field);
  };
  const isGroup = Object.hasOwn(field, 'fieldGroup');
  pin(field, 'fieldGroup', isGroup, () => list, set);
  if (isGroup) {
    set(given);
  }
}

/** The list itself stays in the hands of scripts, so each field is secured, and paid for, when it is taken out. */
function securingList(fields: unknown[]): unknown[] {
  return new Proxy(fields, {
    get(_, key) {
      if (key !== 'length' && key in Array.prototype) {
        return Reflect.get(Array.prototype, key);
      }
      const value = Reflect.get(fields, key);
      if (isObject(value)) {
        spendOnForm();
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
        if (typeof path === 'string' && isAllowedPath(field, path)) {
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

function isAllowedPath(field: FormlyFieldConfig, path: string): boolean {
  if (path.length > MAX_PATH_LENGTH) {
    Logger.error(`E-forms script - ${nameOf(field)}`, 'A path is ignored: it is too long.');
    return false;
  }
  // In a key, the forms library first turns "a[b]c" into "a.bc".
  const steps = `${path}.${path.replace(/\[(\w+)\]/g, '.$1')}`.split(/[.,[\]'"|]/);
  const forbidden = steps.find(
    step => isHiddenName(step) || step in Object.prototype || FORBIDDEN_STEPS.includes(step) || canOvergrowList(step),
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
 * own, and among the attributes of a page node the event handlers and a pattern, which the browser would run.
 */
export function dropForbiddenMembers(node: unknown, name = ''): void {
  if (isObject(node) && (Array.isArray(node) || Object.getPrototypeOf(node) === Object.prototype)) {
    for (const [key, value] of Object.entries(node)) {
      spendOnForm();
      if (isInternalName(key) || (name === 'attributes' && /^(on|pattern$)/i.test(key))) {
        Reflect.deleteProperty(node, key);
      } else {
        dropForbiddenMembers(value, key);
      }
    }
  }
}

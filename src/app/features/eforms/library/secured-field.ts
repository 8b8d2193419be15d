/*
 * The forms library reads and writes along the key of a field, and takes any record in a list of fields for a field. None
 * of that passes the guard, and a script can change fields and data at any moment. So both are checked each time the
 * library takes them.
 */
import { FormGroup } from '@angular/forms';
import type { FormlyFieldConfig } from '@ngx-formly/core';
import { guardGroup } from './guarded-group';
import {
  FIXED_MEMBERS,
  admitInstancesOf,
  guard,
  isBuiltInMember,
  isHiddenName,
  isInternalName,
  isObject,
} from './interpreter/guard';

const OUTSIDE = Symbol('outside the data');
/** Says that it holds every observer already, so the forms library adds none. */
const NO_OBSERVERS = Object.assign([], { indexOf: () => 0 });

const securedFields = new WeakSet<object>();

/** Every field gets a `fieldGroup`, but the forms library takes a field that owns this member for a group. */
const FIELD_PROTOTYPE = Object.defineProperty({}, 'hasOwnProperty', {
  value(this: FormlyFieldConfig, name: PropertyKey): boolean {
    return name === 'fieldGroup' ? !!this.fieldGroup : Object.hasOwn(this, name);
  },
});
admitInstancesOf(FIELD_PROTOTYPE);

/** For each field that the forms library builds. All but the root were secured when it took them out of their list. */
export function checkBuiltField(field: FormlyFieldConfig): void {
  const { parent, form, model, options } = field;
  if (!parent) {
    secureField(field, { form, options });
    Object.assign(field, { model });
  }
  if (!securedFields.has(field) || !(parent || (form instanceof FormGroup && field.model === model))) {
    throw new TypeError('A field must stand in a form.');
  }
  guardGroup(form);
}

function secureField(field: object, given: FormlyFieldConfig = {}): void {
  if (securedFields.has(field)) {
    return;
  }
  const members = Object.getOwnPropertyDescriptors(field) as Record<string, PropertyDescriptor>;
  // A getter could give one answer to a check and another to the forms library.
  const isOrdinary = Object.values(members).every(({ writable }) => writable);
  if (!isOrdinary || Object.getPrototypeOf(field) !== Object.prototype) {
    throw new TypeError('A field must be a plain record.');
  }
  Object.setPrototypeOf(field, FIELD_PROTOTYPE);
  // The forms library sets them itself. What is not enumerable, no script can write.
  for (const name of FIXED_MEMBERS) {
    const value: unknown = Reflect.get(given, name);
    // The forms library only ever defines the parent, and would assign one that a script leads it to.
    const writable = name !== 'parent';
    Object.defineProperty(field, name, { value, writable, enumerable: false, configurable: true });
  }
  // The forms library also draws a form that was refused, and empties the model of a form that it resets.
  let model: unknown;
  const setModel = (given: unknown) => void (model = isPlain(given) ? given : {});
  Object.defineProperty(field, 'model', { get: () => model, set: setModel, enumerable: false, configurable: true });
  // The forms library asks this hidden member for the path, and makes up one of its own only when the key differs.
  Object.defineProperty(field, '_keyPath', {
    get: () => ({ key: (field as FormlyFieldConfig).key, path: keyPathOf(field) }),
  });
  let key = plainKey(Reflect.get(field, 'key'));
  const setKey = (given: unknown) => void (key = plainKey(given));
  Object.defineProperty(field, 'key', { get: () => key, set: setKey, enumerable: true, configurable: false });
  guardObservers(field);
  let group = securingList(members['fieldGroup']?.value);
  const set = (list: unknown) => void (group = securingList(list));
  Object.defineProperty(field, 'fieldGroup', { get: () => group, set, enumerable: true, configurable: false });
  securedFields.add(field);
}

/** No script may run when the key is read: it could change the data after they were checked, or give another path. */
function plainKey(given: unknown): unknown {
  const steps = Array.isArray(given) ? Object.values(given) : [given];
  if (steps.some(isObject)) {
    throw new TypeError('A key must be a text or a list of texts.');
  }
  return Array.isArray(given) ? Object.freeze(steps.map(String)) : given;
}

function stepsOf({ key }: FormlyFieldConfig): string[] {
  const text = String(key ?? '').replace(/\[(\w+)\]/g, '.$1');
  return Array.isArray(key) ? key.map(String) : text ? text.split('.') : [];
}

/**
 * The steps from the model of the parent to the answer. To find a group's own model, the forms library comes here. It
 * writes along all keys from the root, which can lead elsewhere after a script has changed the groups on the way.
 */
export function keyPathOf(field: FormlyFieldConfig): string[] {
  const path = stepsOf(field);
  let root = field;
  let wholePath = path;
  while (root.parent) {
    root = root.parent;
    wholePath = [...stepsOf(root), ...wholePath];
  }
  for (const answer of [follow((field.parent ?? field).model, path), follow(root.model, wholePath)]) {
    // A total may be NaN, which `===` never finds equal.
    if (answer === OUTSIDE || typeof answer === 'function' || !Object.is(guard(answer), answer)) {
      throw new TypeError(`The key "${path.join('.')}" leads out of the data of the form.`);
    }
  }
  return path;
}

function isPlain(node: unknown): boolean {
  return !isObject(node) || Array.isArray(node) || [Object.prototype, null].includes(Object.getPrototypeOf(node));
}

/**
 * Gives what stands at the end of a path that leads through records and lists alone, and OUTSIDE for any other. An
 * accessor may run a script, which could change the data while the forms library is on its way.
 */
function follow(start: unknown, path: string[]): unknown {
  let node = start;
  for (const step of path) {
    // The forms library puts a record in the place of an empty answer, whose text has members such as "link".
    const holder = Object(node || {});
    if (isBuiltInMember(holder, step)) {
      return OUTSIDE;
    }
    if (holder === node && isPlain(node) && step in holder && !Object.hasOwn(holder, step)) {
      // The forms library would take what a record inherits, such as its "constructor", for the answer.
      Object.defineProperty(holder, step, { value: undefined, writable: true, enumerable: true, configurable: true });
    }
    const own = Object.getOwnPropertyDescriptor(holder, step);
    if (!isPlain(node) || isHiddenName(step) || (own ? !('value' in own) : step in holder)) {
      return OUTSIDE;
    }
    // A list of fields is a proxy, which gives each field secured.
    node = Reflect.get(holder, step);
  }
  return node;
}

/**
 * In the place of each member that the forms library observes, it puts an accessor. Of the `props` of a field and the state
 * of a form it would do that however deep, but on the way there a script could lead it elsewhere. It also keeps observers
 * by their joined names, so "a.b" would be the member "b" of "a" too. So it observes their own members only.
 */
export function guardObservers(holder: object): void {
  if (!Object.hasOwn(holder, '_observers')) {
    const get = (known: Record<string, unknown>, path: string) => {
      const [first, member, ...deeper] = path.split('.');
      const isWatched =
        !['props', 'formState'].includes(first) || (deeper.length === 0 && !isInternalName(member ?? ''));
      const isInRecord = member === undefined || isPlain(Reflect.get(holder, first));
      return isWatched && isInRecord ? known[path] : { onChange: NO_OBSERVERS };
    };
    Object.defineProperty(holder, '_observers', { value: new Proxy({}, { get }) });
  }
}

/** The list itself stays in the hands of scripts, so each field is secured when it is taken out. */
function securingList(given: unknown): unknown[] | undefined {
  if (!Array.isArray(given)) {
    return undefined;
  }
  return new Proxy<unknown[]>(given, {
    get(fields, key) {
      const value: unknown = Reflect.get(fields, key);
      if (isObject(value) && !(key in Array.prototype)) {
        secureField(value);
      }
      return value;
    },
  });
}

/**
 * Takes out of a definition what scripts cannot create either: members that pose as the forms library's or Angular's
 * own, and the event handlers among the attributes of a page node, however deep they stand there.
 */
export function dropForbiddenMembers(node: unknown, isInAttributes = false): void {
  if (isObject(node) && (Array.isArray(node) || Object.getPrototypeOf(node) === Object.prototype)) {
    for (const [key, value] of Object.entries(node)) {
      if (isInternalName(key) || (isInAttributes && /^on/i.test(key))) {
        Reflect.deleteProperty(node, key);
      } else {
        dropForbiddenMembers(value, isInAttributes || key === 'attributes');
      }
    }
  }
}

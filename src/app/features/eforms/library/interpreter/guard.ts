/*
 * The border between scripts and the app. The interpreter touches no object but through the functions of this file.
 *
 * 1. Every value that reaches a script passes `guard`, which decides by kind. Data passes as it is. Whatever is not
 *    listed is absent: the script sees `undefined`.
 * 2. What the whole app shares (built-in functions, prototypes, namespaces, the library's services) is only ever seen
 *    through a read-only view. A view stays a view wherever a script puts it, so no other code can be made to write to
 *    the original, and whoever calls it, its arguments and its result pass `guard`.
 * 3. Hidden members can be neither read, listed, written nor created.
 * 4. Of form controls and streams, scripts get the public members only, with the methods bound to their owner.
 * 5. The built-ins that read or write members by name (`Object`, `JSON`, `getError`) are replaced by ours.
 */
import { AbstractControl, type ValidationErrors } from '@angular/forms';
import { Observable, Subscription, map } from 'rxjs';
import { spend } from './budget';

export type AnyFunction = (this: unknown, ...args: unknown[]) => unknown;
type Members = Record<PropertyKey, unknown>;

const words = (text: string) => text.trim().split(/\s+/);
const host = globalThis as unknown as Members;

const CONSTRUCTORS = words(`
  Array Boolean Date Map Number Promise RegExp Set String WeakMap WeakSet WeakRef Symbol BigInt
  Error AggregateError EvalError RangeError ReferenceError SyntaxError TypeError URIError
  ArrayBuffer DataView Int8Array Uint8Array Uint8ClampedArray Int16Array Uint16Array Int32Array Uint32Array
  Float32Array Float64Array BigInt64Array BigUint64Array`);
const OTHER_GLOBALS = words(`
  Object JSON Math Intl undefined NaN Infinity parseInt parseFloat isNaN isFinite
  encodeURI encodeURIComponent decodeURI decodeURIComponent escape unescape`);

/** What the forms library keeps on a field or its options, and Angular or zone.js on a control or any other object. */
const INTERNAL_NAMES = new Set(
  words(`
  _componentRefs _elementRefs _proxyInstance _injector _viewContainerRef parentForm _observers _expressions _keyPath
  _fields _localFields _validators _asyncValidators _hiddenFieldsForCheck _detectChanges _initialModel
  _rawValidators _rawAsyncValidators _forEachChild _reduceChildren _find _lView createEmbeddedViewImpl destroyRef
  pendingTasks`),
);
const INTERNAL_PREFIX = /^(ɵ|__(proto|lookup|define|zone|ng|NG))/;
/** The forms library finds these through a field, and a script must not lead it elsewhere. */
export const FIXED_MEMBERS: ReadonlySet<PropertyKey> = new Set<PropertyKey>(
  words('parent form formControl model options get'),
);

const CONTROL_MEMBERS = new Set<PropertyKey>(
  words(`
  value defaultValue status valid invalid pending enabled disabled errors pristine dirty touched untouched updateOn
  valueChanges statusChanges parent root controls length validator asyncValidator get contains getRawValue getError
  hasError setValue patchValue reset setErrors enable disable updateValueAndValidity removeControl
  markAsTouched markAllAsTouched markAsUntouched markAsDirty markAllAsDirty markAsPristine markAsPending
  setValidators addValidators removeValidators hasValidator clearValidators
  setAsyncValidators addAsyncValidators removeAsyncValidators hasAsyncValidator clearAsyncValidators`),
);
const STREAM_MEMBERS = new Set<PropertyKey>(
  words('subscribe pipe forEach toPromise asObservable next emit complete value getValue unsubscribe add closed'),
);

/** `RegExp.$1` and its kin hold the last text that anything in the app has matched, which may be a token. */
const HIDDEN_ON_FUNCTIONS =
  /^(caller|arguments|\$.|input|lastMatch|lastParen|(left|right)Context|(capture|prepare)StackTrace)$/;
/** They compile code, make a pattern that nobody has checked, or read members by any name. */
const ABSENT_FUNCTIONS = new Set<unknown>([
  Function,
  host['eval'],
  host['Iterator'],
  RegExp.prototype.compile,
  RegExp.prototype[Symbol.matchAll],
  RegExp.prototype[Symbol.replace],
]);

const constructors = new Set<unknown>([
  ...CONSTRUCTORS.map(name => host[name]),
  ...Object.getOwnPropertyNames(Intl).map(name => (Intl as unknown as Members)[name]),
]);
const iteratorPrototype: object = Object.getPrototypeOf(Object.getPrototypeOf([].values()));

/** Objects that scripts may hold as they are: their own functions, their receivers and the views. */
const admitted = new WeakSet<object>();
/** Prototypes whose objects are data. */
const dataPrototypes = new WeakSet<object>([...constructors].flatMap(made => (made as AnyFunction)?.prototype ?? []));
/** From what a script may only see through a view to that view, and back. */
const views = new WeakMap<object, object>();
const originals = new WeakMap<object, object>();
/** The methods that scripts have got of each control, stream or service, so that they get the same ones again. */
const boundMethods = new WeakMap<object, Map<unknown, unknown>>();

// ---- Values ----

export function guard(value: unknown): unknown {
  if (!isObject(value) || admitted.has(value)) {
    return value;
  }
  const view = views.get(value);
  if (view) {
    return view;
  }
  if (typeof value === 'function') {
    // The constructors of generators and async functions inherit from `Function`.
    const isAbsent = ABSENT_FUNCTIONS.has(value) || Object.getPrototypeOf(value) === Function;
    return isAbsent ? undefined : sharedView(value);
  }
  if (isHostPrototype(value)) {
    return sharedView(value);
  }
  if (value instanceof Event) {
    return createView(value, key => readEvent(value, key));
  }
  return isData(value) || publicMembers(value) ? value : undefined;
}

export function isObject(value: unknown): value is object {
  return typeof value === 'function' || (typeof value === 'object' && value !== null);
}

function isHostPrototype(value: object): boolean {
  const owner = Object.hasOwn(value, 'constructor') && value.constructor;
  return typeof owner === 'function' && owner.prototype === value && !admitted.has(owner);
}

function isData(value: object): boolean {
  if (Array.isArray(value)) {
    // A list of page nodes or component references is absent as a whole.
    const first = Object.getOwnPropertyDescriptor(value, 0)?.value;
    return typeof first !== 'object' || first === null || Array.isArray(first) || guard(first) !== undefined;
  }
  const prototype = Object.getPrototypeOf(value);
  if (prototype === Object.prototype) {
    // The forms library's proxy of a component poses as a record, but answers with the component's constructor.
    const isRecord = Object.hasOwn(value, 'constructor') || value.constructor === Object;
    return isRecord && !Object.hasOwn(value, Symbol.toStringTag);
  }
  return (
    prototype === null ||
    dataPrototypes.has(prototype) ||
    value instanceof Date ||
    value instanceof Error ||
    value instanceof Blob ||
    Object.prototype.isPrototypeOf.call(iteratorPrototype, value)
  );
}

function publicMembers(value: unknown): Set<PropertyKey> | undefined {
  if (value instanceof AbstractControl) {
    return CONTROL_MEMBERS;
  }
  return value instanceof Observable || value instanceof Subscription ? STREAM_MEMBERS : undefined;
}

/** Lets scripts hold this very object: a function of their own, or their receiver. */
export function admit<T extends object>(value: T): T {
  admitted.add(value);
  return value;
}

/** Makes data of the objects that have this prototype. */
export function admitInstancesOf(prototype: unknown): void {
  if (isObject(prototype)) {
    dataPrototypes.add(prototype);
  }
}

/** Lets scripts call the methods of a service and read its members, and change none of them. */
export function expose(service: object): void {
  createView(service, key => (isHidden(service, key) ? undefined : readBound(service, key)));
}

// ---- Members ----

export function isInternalName(name: string): boolean {
  return INTERNAL_NAMES.has(name) || INTERNAL_PREFIX.test(name);
}

/** The forms library copies a field's `attributes` onto a page node, where "onclick" would be code. */
export function isHiddenName(key: PropertyKey): boolean {
  return typeof key === 'string' && (key === 'attributes' || isInternalName(key));
}

function isHidden(target: unknown, key: PropertyKey): boolean {
  const isOfBuiltIn = typeof target === 'function' && !admitted.has(target);
  return isHiddenName(key) || (isOfBuiltIn && HIDDEN_ON_FUNCTIONS.test(String(key)));
}

/** On a field of the forms library they are not enumerable. Elsewhere, data may well have members of these names. */
function isFixed(target: object, key: PropertyKey): boolean {
  return FIXED_MEMBERS.has(key) && Object.getOwnPropertyDescriptor(target, key)?.enumerable === false;
}

/** Converts once, so that a key cannot give one text to the check and another to the access. */
export function toKey(value: unknown): PropertyKey {
  return typeof value === 'number' || typeof value === 'symbol' ? value : String(value);
}

export function read(target: unknown, key: PropertyKey, receiver: unknown = target): unknown {
  if (target == null) {
    throw new TypeError(`Cannot read properties of ${target} (reading '${String(key)}')`);
  }
  const members = publicMembers(target);
  if (members) {
    return members.has(key) ? readBound(target, key) : undefined;
  }
  if (isHidden(target, key)) {
    return undefined;
  }
  return guard(receiver === target ? (target as Members)[key] : Reflect.get(target, key, receiver));
}

/** False where the language itself ignores the write, as on a frozen record. */
export function write(target: unknown, key: PropertyKey, value: unknown): boolean {
  if (target == null) {
    throw new TypeError(`Cannot set properties of ${target} (setting '${String(key)}')`);
  }
  return isObject(target) && !isFixed(target, key) && Reflect.set(changeable(target, key), key, value);
}

/** Gives an object a member of its own, as a literal or a class does. */
export function define(target: object, key: PropertyKey, descriptor: PropertyDescriptor): void {
  Object.defineProperty(changeable(target, key), key, { configurable: true, ...descriptor });
}

export function defineValue(target: object, key: PropertyKey, value: unknown): void {
  define(target, key, { value, writable: true, enumerable: true });
}

export function remove(target: unknown, key: PropertyKey): boolean {
  const owner = toObject(target);
  return !isFixed(owner, key) && Reflect.deleteProperty(changeable(owner, key), key);
}

export function has(target: unknown, key: PropertyKey): boolean {
  return key in (target as object) && isVisible(target, key);
}

export function ownKeys(target: unknown): string[] {
  return visibleKeys(target, Object.keys(target as object));
}

/** The keys of `for…in`. */
export function allKeys(target: unknown): string[] {
  const keys: string[] = [];
  for (const key in target as object) {
    keys.push(key);
  }
  return visibleKeys(target, keys);
}

function visibleKeys(target: unknown, keys: string[]): string[] {
  return keys.filter(key => isVisible(target, key));
}

export function* iterate(values: unknown): Generator<unknown, void> {
  for (const value of values as Iterable<unknown>) {
    spend();
    yield guard(value);
  }
}

function isVisible(target: unknown, key: PropertyKey): boolean {
  return publicMembers(target)?.has(key) ?? !isHidden(target, key);
}

function changeable(target: object, key: PropertyKey = ''): object {
  // To replace "$<name>", the engine reads any member by name of what the `exec` of a pattern gives.
  const isMatcher = key === 'exec' && target instanceof RegExp;
  const isRefused = isMatcher || originals.has(target) || publicMembers(target) || isHidden(target, key);
  return isRefused ? refuseChange(target, key) : target;
}

/** Also a trap of views, where a new prototype may stand in the place of the key. */
function refuseChange(_target: object, key?: unknown): never {
  throw new TypeError(`A script may not change ${key && !isObject(key) ? `'${String(key)}' of ` : ''}this object.`);
}

function toObject(value: unknown): object {
  if (value == null) {
    throw new TypeError('Cannot convert undefined or null to object');
  }
  return Object(value);
}

// ---- Classes ----

export function isInstance(value: unknown, type: unknown): boolean {
  return value instanceof ((originals.get(type as object) ?? type) as AnyFunction);
}

/** The prototype that a script's class inherits from. Only its own classes and the built-in ones can be extended. */
export function prototypeToExtend(parent: unknown): object | null {
  const original = originals.get(parent as object);
  if (typeof parent !== 'function' || (original && !constructors.has(original))) {
    throw new TypeError('A class can only extend a class of the script or of the language.');
  }
  return ((original ?? parent) as AnyFunction).prototype;
}

// ---- Views ----

/** The proxy stands on an empty object, so that nothing but these traps leads to the original. */
function createView(original: object, get: (key: PropertyKey) => unknown): object {
  const blank = typeof original === 'function' ? function () {}.bind(null) : {};
  const view: object = new Proxy(blank, {
    // The species of a class that extends a built-in one is that class itself.
    get: (_, key, receiver) => (key === Symbol.species && get(key) ? guard(receiver) : get(key)),
    has: (_, key) => get(key) !== undefined,
    apply: (_, self, args) => call(original as AnyFunction, self, args),
    construct: (_, args, newTarget) =>
      construct(original as AnyFunction, args, newTarget === view ? original : newTarget),
    // An object that merely inherits from a view may get members of its own.
    set: (target, key, value, receiver) =>
      receiver === view ? refuseChange(view, key) : Reflect.set(target, key, value, receiver),
    defineProperty: refuseChange,
    deleteProperty: refuseChange,
    setPrototypeOf: refuseChange,
    preventExtensions: refuseChange,
  });
  originals.set(view, original);
  views.set(original, admit(view));
  return view;
}

function call(original: AnyFunction, self: unknown, args: unknown[]): unknown {
  return guard(withAllowedGroups(Reflect.apply(original, guard(self), args.map(guard))));
}

function construct(type: AnyFunction, args: unknown[], newTarget: object): object {
  if (!constructors.has(type)) {
    throw new TypeError('A script may not create objects of this class.');
  }
  return guard(withAllowedGroups(Reflect.construct(type, args.map(guard), newTarget as AnyFunction))) as object;
}

function sharedView(value: object): object {
  return views.get(value) ?? createView(value, key => readShared(value, key));
}

/** Whatever hangs on a shared object is shared too. */
function readShared(owner: object, key: PropertyKey): unknown {
  const value = isHidden(owner, key) ? undefined : (owner as Members)[key];
  const isPrototype = key === 'prototype' && typeof value === 'object' && value !== null;
  return isPrototype ? sharedView(value) : isObject(value) && typeof value !== 'function' ? undefined : guard(value);
}

/** A method is bound, because on an object of the script's making it could be led to read or write anything. */
function readBound(owner: object, key: PropertyKey): unknown {
  const value = (owner as Members)[key];
  if (owner instanceof AbstractControl && key === 'errors') {
    return readErrors(owner);
  }
  if (key === 'controls') {
    // A copy, since whatever a script put among them would pass for a control.
    return Object.assign(Array.isArray(value) ? [] : {}, value);
  }
  if (typeof value !== 'function' || admitted.has(value) || key === 'value') {
    return guard(value);
  }
  if (key === 'constructor') {
    return undefined;
  }
  const methods = boundMethods.get(owner) ?? new Map<unknown, unknown>();
  if (!methods.has(value)) {
    const isValidator = owner instanceof AbstractControl && (key === 'validator' || key === 'asyncValidator');
    const method = value === AbstractControl.prototype.getError ? getError : value;
    methods.set(value, guard(isValidator ? withPlainErrors(value as AnyFunction) : method.bind(owner)));
    boundMethods.set(owner, methods);
  }
  return methods.get(value);
}

/** Ionic puts the browser's own event into `detail`, so a script gets a copy of that record. */
function readEvent(event: Event, key: PropertyKey): unknown {
  const value = isHidden(event, key) ? undefined : readBound(event, key);
  const isRecord = isObject(value) && !admitted.has(value) && Object.getPrototypeOf(value) === Object.prototype;
  return isRecord ? Object.fromEntries(entries(value)) : value;
}

// ---- Built-ins of our own ----

/**
 * The forms library and Angular put errors together by copying members, and a copy of a control, say, would show what
 * the control hides. So a script gets only plain data. `JSON` could not pick them out, because it would first hand the
 * copy to a `toJSON` of the script.
 */
export function readErrors({ errors }: AbstractControl): ValidationErrors | null {
  return plainErrors(errors) as ValidationErrors | null;
}

function withPlainErrors(validate: AnyFunction): AnyFunction {
  return control => {
    const errors = validate(control);
    return errors instanceof Observable ? errors.pipe(map(plainErrors)) : plainErrors(errors);
  };
}

function plainErrors(errors: unknown): unknown {
  if (typeof errors === 'function' || publicMembers(errors)) {
    return undefined;
  }
  if (Array.isArray(errors)) {
    return Array.from(errors, plainErrors);
  }
  if (!isObject(errors) || ![Object.prototype, null].includes(Object.getPrototypeOf(errors))) {
    return errors;
  }
  const members = entries(errors).map(([name, error]) => [name, plainErrors(error)]);
  return Object.fromEntries(members.filter(([, error]) => error !== undefined));
}

function getError(this: AbstractControl, code: unknown, path?: string): unknown {
  const control = path ? this.get(path) : this;
  const errors = control && readErrors(control);
  return errors && read(errors, toKey(code));
}

function entries(source: unknown): [string, unknown][] {
  return ownKeys(source).map(key => [key, read(source, key)]);
}

function assign(target: unknown, ...sources: unknown[]): object {
  const result = toObject(target);
  for (const [key, value] of sources.flatMap(source => entries(source ?? {}))) {
    if (!write(result, key, value)) {
      refuseChange(result, key);
    }
  }
  return result;
}

function fromEntries(pairs: unknown): object {
  const record = {};
  for (const pair of iterate(pairs)) {
    defineValue(record, toKey(read(pair, 0)), read(pair, 1));
  }
  return record;
}

function create(prototype: object | null, descriptors?: unknown): object {
  if (descriptors !== undefined) {
    throw new TypeError('A script may not use property descriptors.');
  }
  admitInstancesOf(prototype);
  return Object.create(prototype);
}

/** `JSON.stringify` that writes only what a script could read itself, and of a control or stream no more than "{}". */
export function stringify(root: unknown, replacer?: unknown, space?: string | number): string | undefined {
  const wanted = Array.isArray(replacer) ? [...iterate(replacer)].map(String) : undefined;
  function replace(this: unknown, key: string, written: unknown): unknown {
    const given = read(this, key) === undefined ? undefined : guard(written);
    const isAsked = typeof replacer === 'function' && isVisible(this, key);
    const value: unknown = isAsked ? replacer.call(this, key, given) : given;
    if (publicMembers(value)) {
      // The engine would hand the replacer the very errors and controls of which `read` gives a copy.
      return {};
    }
    const isRecord = isObject(value) && typeof value !== 'function' && !Array.isArray(value);
    return wanted && isRecord ? Object.fromEntries(wanted.map(name => [name, read(value, name)])) : value;
  }
  return JSON.stringify(root, replace, space);
}

function parse(text: string, reviver?: unknown): unknown {
  const value: unknown = JSON.parse(text, (key, part) => (isHiddenName(key) ? undefined : part));
  return typeof reviver === 'function' ? revive({ '': value }, '', reviver as AnyFunction) : value;
}

/** The parser itself would walk through all members of any object that a reviver puts among the records. */
function revive(holder: object, key: string, reviver: AnyFunction): unknown {
  const value = read(holder, key);
  for (const name of isObject(value) ? ownKeys(value) : []) {
    const part = revive(value as object, name, reviver);
    if (part === undefined) {
      remove(value, name);
    } else {
      write(value, name, part);
    }
  }
  return reviver.call(holder, key, value);
}

/** The named groups of a pattern become members of its matches, and the engine names them without asking the guard. */
export function withAllowedGroups<T>(made: T): T {
  if (made instanceof RegExp) {
    const { source, flags } = new RegExp(made);
    // The empty alternative matches at once, and the match then lists all groups.
    const { groups } = new RegExp(`|${source}`, flags).exec('') ?? {};
    if (Object.keys(groups ?? {}).some(isHiddenName)) {
      throw new SyntaxError('A script may not give a group this name.');
    }
  }
  return made;
}

function match(this: unknown, given: unknown): unknown {
  const pattern = given instanceof RegExp ? given : withAllowedGroups(new RegExp(given as string));
  return RegExp.prototype[Symbol.match].call(pattern, String(this));
}

function matchAll(this: unknown, given: unknown): unknown {
  const pattern = new RegExp(given as string, given instanceof RegExp ? undefined : 'g');
  return String(this).matchAll(withAllowedGroups(pattern));
}

const OBJECT_FUNCTIONS: Members = {
  name: 'Object',
  prototype: Object.prototype,
  keys: ownKeys,
  values: (source: unknown) => entries(source).map(([, value]) => value),
  entries,
  assign,
  fromEntries,
  create,
  getOwnPropertyNames: (source: unknown) => visibleKeys(source, Object.getOwnPropertyNames(source)),
  hasOwn: (source: object, key: unknown) => Object.hasOwn(source, toKey(key)) && isVisible(source, toKey(key)),
  freeze: (value: unknown) => (isObject(value) ? Object.freeze(changeable(value)) : value),
  seal: (value: unknown) => (isObject(value) ? Object.seal(changeable(value)) : value),
  isFrozen: Object.isFrozen,
  isSealed: Object.isSealed,
  is: Object.is,
};
const JSON_FUNCTIONS: Members = { parse, stringify };
const SILENT_CONSOLE: Members = Object.fromEntries(
  words('log info warn error debug trace table dir assert count group groupCollapsed groupEnd time timeEnd').map(
    name => [name, () => undefined],
  ),
);

constructors.add(Object);
createView(Object, key => readShared(OBJECT_FUNCTIONS, key));
createView(JSON, key => readShared(JSON_FUNCTIONS, key));
[Math, Intl, SILENT_CONSOLE, Array.prototype[Symbol.unscopables]].forEach(sharedView);
views.set(String.prototype.match, sharedView(match));
views.set(String.prototype.matchAll, sharedView(matchAll));

/** The names that a script finds without declaring them. */
export const GLOBALS: ReadonlyMap<string, unknown> = new Map([
  ...[...CONSTRUCTORS, ...OTHER_GLOBALS].map(name => [name, guard(host[name])] as const),
  ['console', guard(SILENT_CONSOLE)],
]);

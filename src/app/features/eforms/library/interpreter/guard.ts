/*
 * The border between scripts and the app. The interpreter touches no object but through the functions of this file.
 *
 * Every value that reaches a script passes `guard`, which decides by kind: data passes as it is, and whatever is not
 * listed is absent, so that the script sees `undefined`. Three rules say what it can do:
 *
 * 1. A function of the app does not exist for a script. It has its own functions, those of the language, which a walk from
 *    the global names finds, and those that the app names: with `allow`, or as the public methods of a service (`expose`),
 *    a control, a stream or an event. These are bound to their owner.
 * 2. Lists, patterns, functions, dates, promises and the like keep their built-in members. Other code trusts these, and
 *    would hand functions of its own to whatever stood in their place.
 * 3. Hidden members can be neither read, listed, written nor created. So the built-ins that read or write members by name
 *    (`Object`, `JSON`, `getError`) are replaced by ours.
 *
 * What the whole app shares (the language, the library's services) is only ever seen through a read-only view. A view stays
 * a view wherever a script puts it, so no other code can be made to write to the original, and whoever calls it, its
 * arguments and its result pass `guard`.
 */
import { AbstractControl, type ValidationErrors } from '@angular/forms';
import { Observable, Subscription, map } from 'rxjs';
import { spend } from './budget';

export type AnyFunction = (this: unknown, ...args: unknown[]) => unknown;
type Members = Record<PropertyKey, unknown>;

const words = (text: string) => text.trim().split(/\s+/);
const host = globalThis as unknown as Members;

const GLOBAL_NAMES = words(`
  Array Boolean Date Map Number Promise RegExp Set String WeakMap WeakSet WeakRef Symbol BigInt
  Error AggregateError EvalError RangeError ReferenceError SyntaxError TypeError URIError
  ArrayBuffer DataView Int8Array Uint8Array Uint8ClampedArray Int16Array Uint16Array Int32Array Uint32Array
  Float32Array Float64Array BigInt64Array BigUint64Array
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
  host['Iterator'],
  RegExp.prototype.compile,
  RegExp.prototype[Symbol.matchAll],
  RegExp.prototype[Symbol.replace],
]);
/** What gives functions that the engine makes anew each time, and their names. No walk through the language finds them. */
const MADE_FUNCTIONS = new Map<unknown, string[]>([
  [Intl.Collator, ['compare']],
  [Intl.DateTimeFormat, ['format']],
  [Intl.NumberFormat, ['format']],
  [Reflect.get(Promise, 'withResolvers'), ['resolve', 'reject']],
]);

/** Objects that scripts may hold as they are: their own functions, their receivers and the views. */
const admitted = new WeakSet<object>();
/** The prototypes of the classes and functions of scripts. Their objects are data. */
const scriptPrototypes = new WeakSet<object>();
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
  if (view || typeof value === 'function') {
    return view;
  }
  if (value instanceof Event) {
    return createView(value, key => readEvent(value, key));
  }
  return isData(value) || publicMembers(value) ? value : undefined;
}

export function isObject(value: unknown): value is object {
  return typeof value === 'function' || (typeof value === 'object' && value !== null);
}

function isData(value: object): boolean {
  if (Array.isArray(value)) {
    // A list of page nodes or component references is absent as a whole.
    const first = Object.getOwnPropertyDescriptor(value, 0)?.value;
    return typeof first !== 'object' || first === null || Array.isArray(first) || guard(first) !== undefined;
  }
  const prototype = Object.getPrototypeOf(value);
  if (prototype === Object.prototype) {
    // The prototype of a class poses as a record, and so does the forms library's proxy of a component.
    const hasOwn = Object.hasOwn(value, 'constructor');
    const maker: unknown = hasOwn ? Object.getOwnPropertyDescriptor(value, 'constructor')?.value : value.constructor;
    return maker === Object || typeof maker !== 'function' || guard(maker) !== undefined;
  }
  return (
    prototype === null ||
    scriptPrototypes.has(prototype) ||
    views.has(prototype) ||
    value instanceof Date ||
    value instanceof Error ||
    value instanceof Blob
  );
}

function publicMembers(value: unknown): Set<PropertyKey> | undefined {
  // Most objects are records, and this is asked at each access.
  if (!isObject(value) || Object.getPrototypeOf(value) === Object.prototype) {
    return undefined;
  }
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
    scriptPrototypes.add(prototype);
  }
}

/** Names a function of the app that scripts may call. */
export function allow<T>(run: T): T {
  if (typeof run === 'function' && guard(run) === undefined) {
    createView(run, key => readShared(run, key));
  }
  return run;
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
  const isRefused =
    originals.has(target) || publicMembers(target) || isHidden(target, key) || isBuiltInMember(target, key);
  return isRefused ? refuseChange(target, key) : target;
}

/** Whether the object has this member from the language and must keep it. Records and errors may replace theirs. */
export function isBuiltInMember(target: object, key: PropertyKey): boolean {
  let prototype: object | null = Object.getPrototypeOf(target);
  while (prototype && prototype !== Object.prototype && !views.has(prototype)) {
    prototype = Object.getPrototypeOf(prototype);
  }
  const isFree = !prototype || prototype === Object.prototype || key === 'length' || key === 'name';
  return !isFree && key in prototype! && prototype !== Error.prototype && !(prototype instanceof Error);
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

/** The prototype that a script's class inherits from. An object of another built-in class must keep its members. */
export function prototypeToExtend(parent: unknown): object | null {
  const type = (originals.get(parent as object) ?? parent) as AnyFunction;
  const isError = type === Error || type?.prototype instanceof Error;
  if (typeof parent !== 'function' || (type !== parent && !isError)) {
    throw new TypeError('A class can only extend a class of the script or an error.');
  }
  return type.prototype;
}

// ---- Views ----

/** The proxy stands on an empty object, so that nothing but these traps leads to the original. */
function createView(original: object, get: (key: PropertyKey) => unknown): object {
  const blank = typeof original === 'function' ? function () {}.bind(null) : {};
  const view: object = new Proxy(blank, {
    get: (_, key) => get(key),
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
  return given(original, Reflect.apply(original, guard(self), args.map(guard)));
}

function construct(type: AnyFunction, args: unknown[], newTarget: object): object {
  const values = type === host['Promise'] ? args.map(withSettlers) : args.map(guard);
  return given(type, Reflect.construct(type, values, newTarget as AnyFunction)) as object;
}

/** What a script gets from a function that it has called. */
function given(maker: AnyFunction, result: unknown): unknown {
  if (maker === Function.prototype.bind) {
    allow(result);
  }
  MADE_FUNCTIONS.get(maker)?.forEach(name => allow(Reflect.get(result as object, name)));
  return guard(withAllowedGroups(result));
}

function withSettlers(executor: unknown): unknown {
  return typeof executor === 'function' ? (...settlers: unknown[]) => executor(...settlers.map(allow)) : executor;
}

/** Whatever hangs on a shared object is shared too, or absent. */
function readShared(owner: object, key: PropertyKey): unknown {
  const value = isHidden(owner, key) ? undefined : (owner as Members)[key];
  return isObject(value) ? views.get(value) : value;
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
    methods.set(value, guard(allow(isValidator ? withPlainErrors(value as AnyFunction) : method.bind(owner))));
    boundMethods.set(owner, methods);
  }
  return methods.get(value);
}

/** Ionic puts the browser's own event into `detail`, so a script gets a copy of that record. */
function readEvent(event: Event, key: PropertyKey): unknown {
  if (key === 'target') {
    return readBox(event.target);
  }
  const value = isHidden(event, key) ? undefined : readBound(event, key);
  const isRecord = isObject(value) && !admitted.has(value) && Object.getPrototypeOf(value) === Object.prototype;
  return isRecord ? Object.fromEntries(entries(value)) : value;
}

/** In place of the page node, a handler gets what the member has put into this box of the form. */
function readBox(target: EventTarget | null): object | undefined {
  const isBox = target instanceof HTMLInputElement && target.closest('formly-form');
  return isBox ? { value: target.value, checked: target.checked } : undefined;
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

/** `JSON.parse` that leaves out the members that a script could not create. */
export function parse(text: string, reviver?: unknown): unknown {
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

/** Shows scripts a part of the language, and whatever it leads to, through views. No getter runs meanwhile. */
function share(value: unknown, members: unknown = value): void {
  // The constructors of generators and async functions inherit from `Function`.
  if (
    !isObject(value) ||
    views.has(value) ||
    ABSENT_FUNCTIONS.has(value) ||
    Object.getPrototypeOf(value) === Function
  ) {
    return;
  }
  const owner = members as object;
  createView(value, key => readShared(owner, key));
  const names = Reflect.ownKeys(owner).filter(key => !isHidden(owner, key));
  names.forEach(key => share(Object.getOwnPropertyDescriptor(owner, key)?.value));
  share(Object.getPrototypeOf(owner));
}

// Those of our own come first, before the walk meets the ones that they replace.
share(Object, OBJECT_FUNCTIONS);
share(JSON, JSON_FUNCTIONS);
share(match);
share(matchAll);
views.set(String.prototype.match, views.get(match)!);
views.set(String.prototype.matchAll, views.get(matchAll)!);
[...GLOBAL_NAMES.map(name => host[name]), SILENT_CONSOLE].forEach(value => share(value));
// No name leads to the prototypes of iterators. Older engines have no `map` here.
const list = [].values();
const mapped = (Reflect.get(list, 'map') as AnyFunction | undefined)?.call(list, Boolean) ?? list;
[list, mapped, new Map().keys(), new Set().keys(), ''[Symbol.iterator](), ''.matchAll(/a/g)].forEach(iterator =>
  share(Object.getPrototypeOf(iterator)),
);

/** The names that a script finds without declaring them. */
export const GLOBALS: ReadonlyMap<string, unknown> = new Map([
  ...GLOBAL_NAMES.map(name => [name, guard(host[name])] as const),
  ['console', guard(SILENT_CONSOLE)],
]);

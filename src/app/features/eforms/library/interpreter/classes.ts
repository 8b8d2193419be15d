/*
 * Turns a parsed class into a function that makes a real class each time it is evaluated. The
 * syntax is compiled once; each evaluation then creates a frame, the constructor, the links to the
 * parent and the members, in that order. Hidden constants in the frame carry the home object and
 * the parent's construction to `super.name` and `super()`, which read them when they run. Methods
 * are defined at once, while fields wait: those of instances until an instance exists, static ones
 * until the class has its name.
 */
import type { Class, MethodDefinition, Property, PropertyDefinition, StaticBlock } from 'acorn';
import { compileBody, compileFunction, describer } from './functions';
import { type AnyFunction, admitInstancesOf, define, defineValue, guard, prototypeToExtend } from './guard';
import { compileKey } from './patterns';
import type { Evaluate, Frame, Scope } from './scope';

/** Hidden variables; no script can spell their names. */
const HOME = 'super.home';
const CONSTRUCT_PARENT = 'super()';

type Member = MethodDefinition | PropertyDefinition | StaticBlock;
/** Gives an instance, or the class itself, one of its fields. A static block runs as if it were a static field. */
type InitField = (target: object) => void;

export function compileClass(node: Class, outer: Scope): Evaluate {
  const scope = outer.child(true);
  const members = node.body.body;
  const privateNames = members.flatMap(member =>
    member.type !== 'StaticBlock' && member.key.type === 'PrivateIdentifier' ? [`#${member.key.name}`] : [],
  );
  const declare = (name: string) => scope.declare(name, 'const');
  const setPrivateNames = privateNames.map(declare);
  const [setName, setHome, setConstructParent] = [node.id?.name ?? '', HOME, CONSTRUCT_PARENT].map(declare);
  const evaluateParent = node.superClass && scope.expression(node.superClass);
  const createConstructor = compileConstructor(node, scope);
  const parts = members
    .filter(member => !isConstructor(member))
    .map(member => ({ isStatic: member.type === 'StaticBlock' || member.static, add: compileMember(member, scope) }));

  return outerFrame => {
    const frame = scope.createFrame(outerFrame);
    // Fresh symbols for each evaluation keep two classes made by the same expression from reading
    // each other's private members.
    setPrivateNames.forEach(set => set(frame, Symbol()));
    const parent = evaluateParent?.(frame) as AnyFunction;
    const fields: InitField[] = [];
    const staticFields: InitField[] = [];
    // `fields` is still empty here and is filled by the loop below. Static fields run after that
    // loop, so `static one = new this()` already gets an instance with all its fields.
    const withFields = (instance: object) => (fields.forEach(init => init(instance)), instance);
    const constructParent = (args: unknown[], newTarget: AnyFunction) =>
      withFields(constructInstance(parent, args, newTarget));
    const made = createConstructor(frame, withFields, constructParent);
    if (evaluateParent) {
      // The first link gives instances the parent's methods, the second gives the class the
      // parent's static members.
      Object.setPrototypeOf(made.prototype, prototypeToExtend(parent));
      Object.setPrototypeOf(made, parent);
    }
    // Keeps the prototype the same object as the home stored on the next line and the one that
    // `constructInstance` compares.
    Object.defineProperty(made, 'prototype', { writable: false });
    setHome(frame, made.prototype);
    setConstructParent(frame, constructParent);
    for (const { isStatic, add } of parts) {
      const init = add(frame, isStatic ? made : made.prototype);
      if (init) {
        (isStatic ? staticFields : fields).push(init);
      }
    }
    // Comes after the members, whose computed keys are evaluated before the class has its name,
    // and before the static fields, which may use that name.
    setName(frame, made);
    staticFields.forEach(init => init(made));
    return made;
  };
}

/** A parent that returned some other object would have the class define its fields there, past that object's setters. */
function constructInstance(parent: AnyFunction, args: unknown[], newTarget: AnyFunction): object {
  // Passing `newTarget` on makes the topmost parent create the final kind of object. With C
  // extends B extends A, `new C()` has A create an object that inherits from C.prototype, and the
  // check at each level compares with that.
  const instance = Reflect.construct(parent, args, newTarget);
  if (Object.getPrototypeOf(instance) !== newTarget.prototype) {
    throw new TypeError('The constructor of a parent class may not return another object.');
  }
  return instance;
}

function isConstructor(member: Member): member is MethodDefinition & { kind: 'constructor' } {
  return member.type === 'MethodDefinition' && member.kind === 'constructor';
}

function compileConstructor(node: Class, scope: Scope) {
  const own = node.body.body.find(isConstructor)?.value;
  const invoke =
    own && compileBody(own.params, own.body.body, scope, node.superClass ? 'derived constructor' : 'function');
  const describe = describer(node.id?.name, own?.params ?? []);
  return (
    frame: Frame,
    withFields: (instance: object) => object,
    constructParent: (args: unknown[], newTarget: AnyFunction) => object,
  ) =>
    describe(function (...args) {
      // Needs an ordinary function, since an arrow function has no `new.target` of its own.
      const newTarget = new.target as AnyFunction | undefined;
      if (!newTarget) {
        throw new TypeError("A class cannot be invoked without 'new'");
      }
      admitInstancesOf(Object.getPrototypeOf(this));
      // A base class gives the instance its fields before the body runs. A derived class starts
      // its body without `this`; `super()` has the parent build the instance, adds the fields and
      // only then sets `this`. Without a constructor of its own, the arguments go straight to the
      // parent.
      if (!node.superClass) {
        return invoke ? invoke(frame, withFields(this as object), args, newTarget) : withFields(this as object);
      }
      return invoke ? invoke(frame, undefined, args, newTarget) : constructParent(args, newTarget);
    });
}

/** A method is defined at once; a field or a static block gives what must run later. */
function compileMember(member: Member, outer: Scope): (frame: Frame, home: object) => InitField | void {
  if (member.type === 'MethodDefinition') {
    return compileMethod(member, outer, false);
  }
  const { scope, enter } = homeScope(outer);
  const invoke = compileBody([], member.type === 'StaticBlock' ? member.body : (member.value ?? []), scope, 'function');
  const evaluateKey = member.type === 'StaticBlock' ? undefined : compileKey(member.key, member.computed, outer);
  // The key is evaluated once, with the class, but the value anew for each target, which is its
  // `this`. A field without a value is still defined, as undefined, while a static block has no
  // key and its result is dropped.
  return (frame, home) => {
    const key = evaluateKey?.(frame);
    return target => {
      const value = invoke(enter(frame, home), target, []);
      if (key !== undefined) {
        defineValue(target, key, value);
      }
    };
  };
}

/** A method, getter or setter of a class or of a record. */
export function compileMethod(node: MethodDefinition | Property, outer: Scope, enumerable: boolean) {
  const { scope, enter } = homeScope(outer);
  // A computed key belongs to the code around the method, so it is compiled outside the home
  // scope: a `super` in it means the surrounding object.
  const key = compileKey(node.key, node.computed, outer);
  const create = compileFunction(node.value as MethodDefinition['value'], scope);
  const isAccessor = node.kind === 'get' || node.kind === 'set';
  return (frame: Frame, home: object): void => {
    const name = key(frame);
    const method = create(enter(frame, home));
    define(
      home,
      name,
      isAccessor ? { [node.kind]: method, enumerable } : { value: method, writable: true, enumerable },
    );
  };
}

/** A scope that remembers the object on which a method stands, for `super`. */
function homeScope(outer: Scope) {
  // The inner variable hides that of the class, whose home is the prototype. So in a static method
  // `super` starts from the class itself.
  const scope = outer.child();
  const setHome = scope.declare(HOME, 'const');
  const enter = (parent: Frame, home: object) => {
    const frame = scope.createFrame(parent);
    setHome(frame, home);
    return frame;
  };
  return { scope, enter };
}

/** The object in which `super.name` is looked up. */
export function compileSuper(scope: Scope): Evaluate {
  // The lookup starts one step above the home, not above `this`; otherwise an inherited method
  // that uses `super` would find itself again. The prototype is read at each use.
  const home = scope.reader(HOME);
  return frame => guard(Object.getPrototypeOf(home(frame)));
}

/**
 * `this` is set only after the parent has returned and the fields are in place, so the arguments
 * are evaluated before it exists.
 */
export function compileSuperCall(args: Evaluate<unknown[]>, scope: Scope): Evaluate {
  const constructParent = scope.reader(CONSTRUCT_PARENT) as Evaluate<AnyFunction>;
  const newTarget = scope.reader('new.target');
  const setThis = scope.initializer('this');
  return frame => {
    const instance = constructParent(frame)(args(frame), newTarget(frame));
    setThis(frame, instance);
    return instance;
  };
}

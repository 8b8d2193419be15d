/*
 * Turns the target of an assignment or declaration into a function that stores a value for a given
 * frame. Names and nested patterns are resolved once, while compiling, and the mode is handed down
 * unchanged. At run time an outer pattern takes its source apart through the helpers of `guard`
 * and passes each part to the function of the inner one.
 */
import type { AnyNode, ArrayPattern, MemberExpression, Node, ObjectPattern } from 'acorn';
import { defineValue, iterate, ownKeys, read, toKey, write } from './guard';
import type { Assign, Evaluate, Scope } from './scope';

/** Whether a pattern gives new variables their first value or writes to what exists: the method of `Scope` to use. */
type Mode = 'initializer' | 'writer';

export function compilePattern(pattern: Node, scope: Scope, mode: Mode): Assign {
  const node = pattern as AnyNode;
  switch (node.type) {
    case 'Identifier':
      return scope[mode](node.name);
    case 'MemberExpression': {
      const { object, key, store } = compileMemberTarget(node, scope);
      return (frame, value) => store(object(frame), key(frame), value);
    }
    case 'AssignmentPattern': {
      const assign = compilePattern(node.left, scope, mode);
      const fallback = scope.expression(node.right);
      // Only undefined takes the fallback, which is not evaluated otherwise: with `x = 5` a null
      // stays null.
      return (frame, value) => assign(frame, value === undefined ? fallback(frame) : value);
    }
    case 'ObjectPattern':
      return compileObjectPattern(node, scope, mode);
    case 'ArrayPattern':
      return compileListPattern(node.elements, scope, mode);
    default:
      throw new SyntaxError(`Cannot assign to a ${node.type}.`);
  }
}

/** The key of a member or property. A private name such as `#total` is a variable that holds a symbol. */
export function compileKey(key: Node, isComputed: boolean, scope: Scope): Evaluate<PropertyKey> {
  const node = key as AnyNode;
  if (node.type === 'Identifier' && !isComputed) {
    return () => node.name;
  }
  // Literal keys, such as the 1 in `{ 1: a }`, also come through here although they are not
  // computed.
  const value = node.type === 'PrivateIdentifier' ? scope.reader(`#${node.name}`) : scope.expression(node);
  return frame => toKey(value(frame));
}

/**
 * For `super.x` the member is written on `this`. Object and key stay separate from the store, so a
 * caller can evaluate them once.
 */
export function compileMemberTarget(node: MemberExpression, scope: Scope) {
  return {
    object: node.object.type === 'Super' ? scope.reader('this') : scope.expression(node.object),
    key: compileKey(node.property, node.computed, scope),
    store(object: unknown, key: PropertyKey, value: unknown): void {
      // A refused write is an error in strict code only; elsewhere it is silently dropped.
      if (!write(object, key, value) && scope.isStrict) {
        throw new TypeError(`Cannot assign to '${String(key)}'`);
      }
    },
  };
}

/**
 * Changes and returns the target itself. A source of null or undefined adds nothing.
 */
export function copyMembers(target: object, source: unknown, except: PropertyKey[] = []): object {
  const skipped = new Set(except.map(String));
  for (const key of ownKeys(source ?? {}).filter(name => !skipped.has(name))) {
    defineValue(target, key, read(source, key));
  }
  return target;
}

function compileObjectPattern(node: ObjectPattern, scope: Scope, mode: Mode): Assign {
  const parts = node.properties.map(property =>
    property.type === 'RestElement'
      ? { assign: compilePattern(property.argument, scope, mode) }
      : {
          key: compileKey(property.key, property.computed, scope),
          assign: compilePattern(property.value, scope, mode),
        },
  );
  return (frame, source) => {
    if (source == null) {
      throw new TypeError(`Cannot destructure ${source}`);
    }
    // The keys read so far, which a rest element leaves out: `{ a, ...others }` on `{ a: 1, b: 2
    // }` takes 'a', so `others` gets `{ b: 2 }`.
    const taken: PropertyKey[] = [];
    // Key, read and store follow each other for one part at a time, so a later key or default can
    // use a variable set by an earlier part.
    for (const { key, assign } of parts) {
      if (key) {
        taken.push(key(frame));
      }
      assign(frame, key ? read(source, taken[taken.length - 1]) : copyMembers({}, source, taken));
    }
  };
}

function compileListPattern(elements: ArrayPattern['elements'], scope: Scope, mode: Mode): Assign {
  const parts = elements.map(element => ({
    isRest: element?.type === 'RestElement',
    assign: element && compilePattern(element.type === 'RestElement' ? element.argument : element, scope, mode),
  }));
  return (frame, source) => {
    const values = iterate(source);
    try {
      for (const { isRest, assign } of parts) {
        // A hole has no `assign` but must still use up a value: `[a, , b]` on 1, 2, 3 gives b the
        // 3.
        const value = isRest ? [...values] : values.next().value;
        assign?.(frame, value);
      }
    } finally {
      // Closes the source even if a default or a store throws, or if the pattern is shorter than
      // the source.
      values.return();
    }
  };
}

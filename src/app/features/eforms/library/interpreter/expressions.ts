/*
 * Turns a parsed expression into a function that takes a frame and gives the value. The syntax is
 * examined once, and from then on only the nested closures run, each evaluating its parts in the
 * order that the language prescribes for its effects. Members are read, stored and removed through
 * helpers, and the results of calls go through `guard`, so none of this touches a script's objects
 * directly. Optional chains pass a private marker upwards until their end, and assignments share a
 * place that fixes object and key once.
 */
import type * as Tree from 'acorn';
import { compileClass, compileMethod, compileSuper, compileSuperCall } from './classes';
import { compileFunction, compileFunctionExpression } from './functions';
import { defineValue, guard, iterate, read, remove, withAllowedGroups } from './guard';
import { BINARY, DECIDES, type Operand, UNARY } from './operators';
import { compileKey, compileMemberTarget, compilePattern, copyMembers } from './patterns';
import type { Evaluate, Frame, Scope } from './scope';

/** Passed along a chain after a `?.` has met nothing; the end of the chain turns it into `undefined`. */
const SKIPPED = Symbol('skipped');

export function compileExpression(node: Tree.Expression, scope: Scope): Evaluate {
  switch (node.type) {
    case 'Literal':
      return compileLiteral(node);
    case 'Identifier':
      return scope.reader(node.name);
    case 'ThisExpression':
      return scope.reader('this');
    case 'MetaProperty':
      return scope.reader('new.target');
    case 'TemplateLiteral':
      return compileTemplate(node, scope);
    case 'ArrayExpression':
      return compileList(node.elements, scope);
    case 'ObjectExpression':
      return compileRecord(node, scope);
    case 'FunctionExpression':
      return compileFunctionExpression(node, scope);
    case 'ArrowFunctionExpression':
      return compileFunction(node, scope);
    case 'ClassExpression':
      return compileClass(node, scope);
    case 'MemberExpression':
      return compileMember(node, scope);
    case 'ChainExpression':
      // The parser wraps the whole of `a?.b.c` in one node, so the marker is turned into undefined
      // once, at the outermost point.
      return endOfChain(scope.expression(node.expression));
    case 'CallExpression':
      return node.callee.type === 'Super'
        ? compileSuperCall(compileList(node.arguments, scope), scope)
        : compileCall(node.callee, compileList(node.arguments, scope), node.optional, scope);
    case 'TaggedTemplateExpression':
      return compileCall(node.tag, compileTagArguments(node.quasi, scope), false, scope);
    case 'NewExpression':
      return compileNew(node, scope);
    case 'UnaryExpression':
      return compileUnary(node, scope);
    case 'BinaryExpression':
      return compileBinary(node, scope);
    case 'LogicalExpression':
      return compileLogical(node, scope);
    case 'ConditionalExpression': {
      const [test, yes, no] = [node.test, node.consequent, node.alternate].map(part => scope.expression(part));
      return frame => (test(frame) ? yes(frame) : no(frame));
    }
    case 'SequenceExpression': {
      const parts = compileList(node.expressions, scope);
      return frame => parts(frame).at(-1);
    }
    case 'AssignmentExpression':
      return compileAssignment(node, scope);
    case 'UpdateExpression':
      return compileUpdate(node, scope);
    default:
      // Whatever has no case above is refused while compiling, not when the expression would run.
      throw new SyntaxError(`Scripts may not use a ${node.type}.`);
  }
}

function compileLiteral({ regex, value }: Tree.Literal): Evaluate {
  if (regex) {
    // The pattern is prepared at the first evaluation and kept. Each evaluation then gives a new
    // copy, because a literal in a loop must not share its `lastIndex` between turns.
    let pattern: RegExp | undefined;
    return () => new RegExp((pattern ??= withAllowedGroups(new RegExp(regex.pattern, regex.flags))));
  }
  return () => value;
}

function compileTemplate({ quasis, expressions }: Tree.TemplateLiteral, scope: Scope): Evaluate {
  const parts = expressions.map(part => scope.expression(part));
  const texts = quasis.map(({ value }) => value.cooked);
  // There is always one text more than there are values. For `a${1}b${2}c` the text grows from "a"
  // to "a1b" to "a1b2c".
  return frame => parts.reduce((text, part, index) => `${text}${part(frame)}${texts[index + 1]}`, texts[0]);
}

function compileTagArguments({ quasis, expressions }: Tree.TemplateLiteral, scope: Scope): Evaluate<unknown[]> {
  const raw = Object.freeze(quasis.map(({ value }) => value.raw));
  const cooked = quasis.map(({ value }) => value.cooked ?? undefined);
  // Made once for each place in the script, so a tag gets the same frozen list at every call and
  // can use it as a key. A text with an invalid escape is undefined here but still present in
  // `raw`.
  const texts = Object.freeze(Object.defineProperty(cooked, 'raw', { value: raw }));
  const values = compileList(expressions, scope);
  return frame => [texts, ...values(frame)];
}

/** The elements of a list or the arguments of a call. */
function compileList(nodes: (Tree.Expression | Tree.SpreadElement | null)[], scope: Scope): Evaluate<unknown[]> {
  const parts = nodes.map(node => ({
    isSpread: node?.type === 'SpreadElement',
    evaluate: node && scope.expression(node.type === 'SpreadElement' ? node.argument : node),
  }));
  return frame => {
    const list: unknown[] = [];
    for (const { isSpread, evaluate } of parts) {
      if (!evaluate) {
        // Leaves a real hole: [1, , 2] has length 3, but no member 1.
        list.length++;
      } else if (isSpread) {
        for (const value of iterate(evaluate(frame))) {
          list.push(value);
        }
      } else {
        list.push(evaluate(frame));
      }
    }
    return list;
  };
}

function compileRecord(node: Tree.ObjectExpression, scope: Scope): Evaluate {
  const parts = node.properties.map(property => compileProperty(property, scope));
  return frame => {
    const record = {};
    // The parts are added in the order of the source, so a later member replaces an earlier one of
    // the same name, also across a spread.
    parts.forEach(add => add(frame, record));
    return record;
  };
}

function compileProperty(node: Tree.Property | Tree.SpreadElement, scope: Scope): (frame: Frame, on: object) => void {
  if (node.type === 'SpreadElement') {
    const source = scope.expression(node.argument);
    return (frame, record) => copyMembers(record, source(frame));
  }
  if (node.method || node.kind !== 'init') {
    return compileMethod(node, scope, true);
  }
  const key = compileKey(node.key, node.computed, scope);
  const value = scope.expression(node.value);
  // The key is evaluated before the value. The member is defined rather than assigned.
  return (frame, record) => defineValue(record, key(frame), value(frame));
}

/** A member in two steps, because a call needs the object too. */
function compileMemberAccess(node: Tree.MemberExpression, scope: Scope) {
  const { object, key } = compileMemberTarget(node, scope);
  const parent = node.object.type === 'Super' ? compileSuper(scope) : undefined;
  const member = (frame: Frame, owner: unknown) => {
    // In `a?.b.c` with an empty `a`, the inner access gives the marker and the outer one hands it
    // on. The key is not evaluated in either case, so its effects do not happen.
    if (owner === SKIPPED || (node.optional && owner == null)) {
      return SKIPPED;
    }
    // With `super`, the member is looked up in the parent, but the last argument stays `this`, so
    // that a getter there works on the current instance.
    return read(parent ? parent(frame) : owner, key(frame), owner);
  };
  return { object, member };
}

function compileMember(node: Tree.MemberExpression, scope: Scope): Evaluate {
  const { object, member } = compileMemberAccess(node, scope);
  return frame => member(frame, object(frame));
}

function endOfChain(chain: Evaluate): Evaluate {
  return frame => {
    const value = chain(frame);
    return value === SKIPPED ? undefined : value;
  };
}

/** A chain in brackets, as in `(a?.b)()`, ends before the call, but the call still gets `a` as its `this`. */
function compileCall(callee: Tree.Expression, args: Evaluate<unknown[]>, isOptional: boolean, scope: Scope): Evaluate {
  // The brackets are taken off only to find the owner. Whether they were there is still visible
  // below, where `inner` differs from `callee`.
  const inner = callee.type === 'ChainExpression' ? callee.expression : callee;
  const { object, member } =
    inner.type === 'MemberExpression'
      ? compileMemberAccess(inner, scope)
      : { object: () => undefined, member: scope.expression(callee) };
  return frame => {
    const owner = object(frame);
    const called = member(frame, owner);
    // In `a?.b()` with an empty `a`, the call is skipped along with its arguments. In `(a?.b)()`
    // the chain has already ended, so the marker goes on to the test for a function and causes the
    // TypeError. A `?.` before the call itself skips in both forms.
    if ((called === SKIPPED && inner === callee) || (isOptional && (called == null || called === SKIPPED))) {
      return SKIPPED;
    }
    // The arguments come before the test, as in the language: in `a.b(f())`, `f` runs even if
    // `a.b` is no function.
    const values = args(frame);
    if (typeof called !== 'function') {
      throw new TypeError(`${nameOf(inner)} is not a function`);
    }
    // `owner` becomes `this`; for a call of a plain name it is undefined.
    return guard(Reflect.apply(called, owner, values));
  };
}

function compileNew(node: Tree.NewExpression, scope: Scope): Evaluate {
  const callee = scope.expression(node.callee);
  const args = compileList(node.arguments, scope);
  return frame => {
    const type = callee(frame);
    if (typeof type !== 'function') {
      throw new TypeError(`${nameOf(node.callee)} is not a constructor`);
    }
    return guard(Reflect.construct(type, args(frame)));
  };
}

/**
 * Gives the last name only: `a.b.c()` reports "c", and `a[0]()` reports "The value".
 */
function nameOf(node: Tree.AnyNode): string {
  if (node.type === 'MemberExpression' && !node.computed) {
    return nameOf(node.property);
  }
  return node.type === 'Identifier' ? node.name : 'The value';
}

function compileUnary({ operator, argument }: Tree.UnaryExpression, scope: Scope): Evaluate {
  if (operator === 'delete') {
    // The chain is unwrapped because the deletion must see the marker itself, not the undefined
    // that its end would make of it.
    return compileDelete(argument.type === 'ChainExpression' ? argument.expression : argument, scope);
  }
  const operand = scope.expression(argument);
  if (operator === 'typeof' && argument.type === 'Identifier') {
    // `typeof` of a name that does not exist gives "undefined" instead of an error. This is asked
    // at each evaluation, because a name can appear later.
    const exists = scope.exists(argument.name);
    return frame => (exists() ? typeof operand(frame) : 'undefined');
  }
  const operate = UNARY[operator];
  return frame => operate(operand(frame) as Operand);
}

function compileDelete(node: Tree.Expression, scope: Scope): Evaluate {
  if (node.type === 'Identifier') {
    return scope.remover(node.name);
  }
  if (node.type !== 'MemberExpression') {
    const operand = scope.expression(node);
    // What is neither a name nor a member cannot be deleted, but it is still evaluated for its
    // effects, and the answer is true.
    return frame => (operand(frame), true);
  }
  const { object, key } = compileMemberTarget(node, scope);
  return frame => {
    const owner = object(frame);
    // `delete a?.b` with an empty `a` gives true without evaluating the key.
    return owner === SKIPPED || (node.optional && owner == null) || remove(owner, key(frame));
  };
}

function compileBinary(node: Tree.BinaryExpression, scope: Scope): Evaluate {
  // In `#name in value` the left side is no expression but a private name, so its key is what gets
  // compared.
  const left =
    node.left.type === 'PrivateIdentifier' ? compileKey(node.left, false, scope) : scope.expression(node.left);
  const right = scope.expression(node.right);
  const operate = BINARY[node.operator];
  return frame => operate(left(frame) as Operand, right(frame) as Operand);
}

function compileLogical(node: Tree.LogicalExpression, scope: Scope): Evaluate {
  const left = scope.expression(node.left);
  const right = scope.expression(node.right);
  const decides = DECIDES[node.operator];
  return frame => {
    // The right side runs only if the left value does not settle the result, which is then that
    // value itself and not a boolean.
    const value = left(frame);
    return decides(value) ? value : right(frame);
  };
}

/** The left side of an assignment, whose object and key are evaluated once and before the right side. */
interface Place {
  get(): unknown;
  set(value: unknown): void;
}

function compilePlace(node: Tree.Pattern | Tree.Expression, scope: Scope): Evaluate<Place> {
  if (node.type === 'MemberExpression') {
    const { object, key, store } = compileMemberTarget(node, scope);
    // Object and key are fixed before anything is read or written. So `list[i++] += 1` raises `i`
    // once and writes to the same element that it read.
    return frame => {
      const owner = object(frame);
      const name = key(frame);
      return { get: () => read(owner, name), set: value => store(owner, name, value) };
    };
  }
  // A destructuring pattern has no value to read. That is enough, because the language allows it
  // only with a plain `=`.
  const get = node.type === 'Identifier' ? scope.reader(node.name) : undefined;
  const set = compilePattern(node, scope, 'writer');
  return frame => ({ get: () => get?.(frame), set: value => set(frame, value) });
}

function compileAssignment(node: Tree.AssignmentExpression, scope: Scope): Evaluate {
  const findPlace = compilePlace(node.left, scope);
  const right = scope.expression(node.right);
  // Cuts off the equals sign: "+=" leaves "+", "&&=" leaves "&&", and "=" leaves nothing, so
  // neither a decision nor an operation is found for it.
  const operator = node.operator.slice(0, -1);
  const decides = DECIDES[operator as Tree.LogicalOperator] as ((left: unknown) => boolean) | undefined;
  const operate = operator && !decides ? BINARY[operator as Tree.BinaryOperator] : undefined;
  return frame => {
    const place = findPlace(frame);
    // A plain assignment must not read the old value, since that could run a getter or fail for no
    // reason.
    const current = operator ? place.get() : undefined;
    // If the old value settles a logical assignment, neither the right side nor a setter runs.
    if (decides?.(current)) {
      return current;
    }
    // The old value is taken before the right side runs: in `x += f()`, a change that `f` makes to
    // `x` is overwritten.
    const value = operate ? operate(current as Operand, right(frame) as Operand) : right(frame);
    place.set(value);
    return value;
  };
}

function compileUpdate({ argument, operator, prefix }: Tree.UpdateExpression, scope: Scope): Evaluate {
  const findPlace = compilePlace(argument, scope);
  return frame => {
    const place = findPlace(frame);
    let value = place.get() as Operand;
    // The language's own operators convert the value, so bigints work as well. For the text "5",
    // `before` is the number 5 and the stored value 6, so the postfix form does not give back the
    // text.
    const before = operator === '++' ? value++ : value--;
    place.set(value);
    return prefix ? value : before;
  };
}

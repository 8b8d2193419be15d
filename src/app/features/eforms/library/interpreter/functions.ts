import type { Function as FunctionNode, Node, Pattern } from 'acorn';
import { runCall } from './budget';
import { type AnyFunction, admit, admitInstancesOf, guard } from './guard';
import { compilePattern } from './patterns';
import type { Assign, Evaluate, Execute, Frame, Scope } from './scope';
import { asksForStrictMode, blockNames, hoistedNames, namesIn } from './syntax';

/** What `this` is where the language would hand out the window. */
const NO_WINDOW = Object.freeze({});

/** Runs a function's body in a new frame below `closure`, the frame in which the function was created. */
export type Invoke = (closure: Frame | undefined, self: unknown, args: unknown[], newTarget?: unknown) => unknown;

/** An arrow has no `this` of its own, and the constructor of a derived class gets it from `super()`. */
type BodyKind = 'function' | 'arrow' | 'derived constructor';

/** The body is a list of statements, or the one expression that an arrow or a field of a class has. */
export function compileBody(params: Pattern[], body: Node[] | Node, outer: Scope, kind: BodyKind): Invoke {
  const statements = Array.isArray(body) ? body : [];
  const scope = outer.child(asksForStrictMode(statements));
  params.flatMap(namesIn).forEach(name => scope.declare(name, 'var'));
  blockNames(statements).forEach(([name, variableKind]) => scope.declare(name, variableKind));
  hoistedNames(statements).forEach(name => scope.declare(name, 'var'));
  const bindCall = kind === 'arrow' ? undefined : compileCallVariables(scope, kind);
  const bindParameters = params.map((param, position) => compileParameter(param, position, scope));
  const run = Array.isArray(body) ? returned(scope.statements(body)) : scope.expression(body);
  const readThis = kind === 'derived constructor' ? scope.reader('this') : undefined;

  return (closure, self, args, newTarget) =>
    runCall(() => {
      const frame = scope.createFrame(closure);
      const values = args.map(guard);
      bindCall?.(frame, self, values, newTarget);
      for (const bind of bindParameters) {
        bind(frame, values);
      }
      const result = run(frame);
      return readThis ? (result ?? readThis(frame)) : result;
    });
}

function returned(execute: Execute): Evaluate {
  return frame => execute(frame)?.value;
}

function compileCallVariables(scope: Scope, kind: BodyKind) {
  const names = ['this', 'arguments', 'new.target'];
  const [setThis, setArguments, setNewTarget] = names.map(name => scope.declare(name, 'let'));
  return (frame: Frame, self: unknown, args: unknown[], newTarget: unknown) => {
    if (kind === 'function') {
      setThis(frame, guard(self) ?? (scope.isStrict ? undefined : NO_WINDOW));
    }
    setArguments(frame, toArguments(...args));
    setNewTarget(frame, guard(newTarget));
  };
}

function toArguments(..._values: unknown[]): IArguments {
  // eslint-disable-next-line prefer-rest-params -- Only the language itself can make this kind of object.
  return arguments;
}

function compileParameter(param: Pattern, position: number, scope: Scope): (frame: Frame, args: unknown[]) => void {
  const isRest = param.type === 'RestElement';
  const assign: Assign = compilePattern(isRest ? param.argument : param, scope, 'initializer');
  return (frame, args) => assign(frame, isRest ? args.slice(position) : args[position]);
}

export function compileFunction(node: FunctionNode, scope: Scope): Evaluate<AnyFunction> {
  const isArrow = node.type === 'ArrowFunctionExpression';
  const body = node.body.type === 'BlockStatement' ? node.body.body : node.body;
  const invoke = compileBody(node.params, body, scope, isArrow ? 'arrow' : 'function');
  const describe = describer(node.id?.name, node.params);
  if (isArrow) {
    return frame => describe((...args) => invoke(frame, undefined, args));
  }
  return frame =>
    describe(function (...args) {
      if (new.target) {
        admitInstancesOf(Object.getPrototypeOf(this));
      }
      return invoke(frame, this, args, new.target);
    });
}

/** A function expression with a name can call itself by that name. */
export function compileFunctionExpression(node: FunctionNode, outer: Scope): Evaluate {
  if (!node.id) {
    return compileFunction(node, outer);
  }
  const scope = outer.child();
  const setName = scope.declare(node.id.name, 'fixed');
  const create = compileFunction(node, scope);
  return parent => {
    const frame = scope.createFrame(parent);
    const made = create(frame);
    setName(frame, made);
    return made;
  };
}

/** Gives a function of the interpreter the `name` and `length` that the script's text asks for. */
export function describer(name: string | undefined, params: Pattern[]): (made: AnyFunction) => AnyFunction {
  const firstOptional = params.findIndex(({ type }) => type === 'AssignmentPattern' || type === 'RestElement');
  const members = { name: { value: name ?? '' }, length: { value: firstOptional < 0 ? params.length : firstOptional } };
  return made => admit(Object.defineProperties(made, members));
}

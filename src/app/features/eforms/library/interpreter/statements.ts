/*
 * Compiles statement nodes into closures once; running a script then only means calling those
 * closures with a frame. A closure gives nothing when it ends normally, or a `Jump` for `return`,
 * `break` and `continue`, which the enclosing closures hand upwards until one of them consumes it,
 * while thrown values travel as real exceptions. Scopes exist while compiling and frames while
 * running, so code compiled against a new scope must be run with a frame made for that scope.
 * Loops pay for each turn, and once the budget is spent neither `catch` nor `finally` of a script
 * runs.
 */
import type * as Tree from 'acorn';
import { isBudgetSpent, spend } from './budget';
import { compileClass } from './classes';
import { compileFunction } from './functions';
import { allKeys, guard, iterate } from './guard';
import { compilePattern } from './patterns';
import type { Assign, Evaluate, Execute, Frame, Jump, Scope } from './scope';
import { blockNames, namesIn } from './syntax';

/**
 * Also serves as an expression that gives undefined, for `return;` and for `let x;`.
 */
const NOTHING: Execute = () => undefined;

/** The statements of a function or block whose names `scope` already declares. Its functions exist from the start. */
export function compileStatements(nodes: Tree.Node[], scope: Scope): Execute {
  const createFunctions = compileHoisting(nodes, scope);
  const steps = nodes.map(node => compileStatement(node, scope));
  return frame => {
    // Must come before the first step, so that a statement can call a function that is declared
    // further down.
    createFunctions(frame);
    return runFrom(0, steps, frame);
  };
}

/**
 * `first` lets a switch start at the matching case and fall through to the later ones. A jump is
 * an object and so truthy, even that of a bare `return;`.
 */
function runFrom(first: number, steps: Execute[], frame: Frame): Jump | void {
  for (let index = first; index < steps.length; index++) {
    const jump = steps[index](frame);
    if (jump) {
      return jump;
    }
  }
}

function functionsIn(nodes: Tree.Node[]): Tree.FunctionDeclaration[] {
  return nodes.filter((node): node is Tree.FunctionDeclaration => node.type === 'FunctionDeclaration');
}

/**
 * Compiles each function once, but creates it anew whenever the block is entered, so that it
 * closes over the current frame. Of two functions with the same name the later one stays.
 */
function compileHoisting(nodes: Tree.Node[], scope: Scope): Evaluate<void> {
  const functions = functionsIn(nodes).map(node => ({
    set: scope.initializer(node.id.name),
    create: compileFunction(node, scope),
  }));
  return frame => {
    for (const { set, create } of functions) {
      set(frame, create(frame));
    }
  };
}

/** `labels` are those that stand directly before the statement; a loop needs them for `continue`. */
function compileStatement(statement: Tree.Node, scope: Scope, labels: string[] = []): Execute {
  const node = statement as Tree.Statement;
  switch (node.type) {
    case 'ExpressionStatement': {
      const evaluate = scope.expression(node.expression);
      // `void` drops the value of the expression. Without it, `runFrom` would take a truthy result
      // for a jump and stop.
      return frame => void evaluate(frame);
    }
    case 'VariableDeclaration':
      return compileDeclaration(node, scope);
    case 'FunctionDeclaration':
      // The function itself was already created by `compileHoisting`; at its own place at most a
      // copy to the outside is left to do.
      return compileFunctionStatement(node.id.name, scope);
    case 'ClassDeclaration':
      return assigning(scope.initializer(node.id.name), compileClass(node, scope));
    case 'ReturnStatement': {
      const evaluate = node.argument ? scope.expression(node.argument) : NOTHING;
      return frame => ({ kind: 'return', value: evaluate(frame) });
    }
    case 'BreakStatement':
    case 'ContinueStatement': {
      // One object can serve all runs, as it holds nothing that depends on the frame; a `return`
      // needs a new one for its value.
      const jump: Jump = { kind: node.type === 'BreakStatement' ? 'break' : 'continue', label: node.label?.name };
      return () => jump;
    }
    case 'ThrowStatement': {
      const evaluate = scope.expression(node.argument);
      return frame => {
        throw evaluate(frame);
      };
    }
    case 'BlockStatement':
      return compileBlock(node.body, scope);
    case 'IfStatement': {
      const test = scope.expression(node.test);
      // A branch counts as a block, so that the function in `if (x) function f() {}` gets a scope.
      // A branch that declares nothing costs no frame.
      const yes = compileBlock([node.consequent], scope);
      const no = node.alternate ? compileBlock([node.alternate], scope) : NOTHING;
      return frame => (test(frame) ? yes(frame) : no(frame));
    }
    case 'LabeledStatement':
      // For `a: b: for (…)` the loop gets the labels a and b, so that `continue a` reaches it,
      // while `break a` ends at the wrapper made here for a.
      return endingAtBreak(compileStatement(node.body, scope, [...labels, node.label.name]), node.label.name);
    case 'SwitchStatement':
      return endingAtBreak(compileSwitch(node, scope));
    case 'WhileStatement':
    case 'DoWhileStatement':
    case 'ForStatement':
      return endingAtBreak(compileLoop(node, scope, labels));
    case 'ForInStatement':
    case 'ForOfStatement':
      return endingAtBreak(compileEach(node, scope, labels));
    case 'TryStatement':
      return compileTry(node, scope);
    case 'EmptyStatement':
    case 'DebuggerStatement':
      return NOTHING;
    default:
      // Thrown while compiling, not when the statement would be reached.
      throw new SyntaxError(`Scripts may not use a ${node.type}.`);
  }
}

function assigning(assign: Assign, evaluate: Evaluate): Execute {
  return frame => assign(frame, evaluate(frame));
}

function compileDeclaration({ kind, declarations }: Tree.VariableDeclaration, scope: Scope): Execute {
  // `var x = 1; var x;` leaves x at 1, so a `var` without a value is no step. `let x;` is one: in
  // a loop it sets x to undefined again each time.
  const steps = declarations
    .filter(({ init }) => init || kind !== 'var')
    .map(({ id, init }) =>
      assigning(compilePattern(id, scope, 'initializer'), init ? scope.expression(init) : NOTHING),
    );
  return frame => runFrom(0, steps, frame);
}

/** In non-strict code, a function declared in a block is known outside it too, once its declaration was passed. */
function compileFunctionStatement(name: string, scope: Scope): Execute {
  const outer = scope.parent;
  // The copy to the outside needs a name declared in the block, which `blockScope` enters as
  // 'let', and a `var` of that name as what the parent scope finds. If that is a `let` or `const`
  // instead, it is left alone.
  if (scope.isStrict || scope.find(name)?.kind !== 'let' || outer?.find(name)?.kind !== 'var') {
    return NOTHING;
  }
  const get = scope.reader(name);
  const set = outer.initializer(name);
  // The block declares at least this function, so it has a frame of its own, whose parent is the
  // one that `outer` describes.
  return frame => set(frame.parent as Frame, get(frame));
}

/** A block that declares nothing needs no frame of its own. */
function blockScope(nodes: Tree.Node[], outer: Scope): { scope: Scope; enter: Evaluate<Frame> } {
  const names = [...blockNames(nodes), ...functionsIn(nodes).map(({ id }) => [id.name, 'let'] as const)];
  if (names.length === 0) {
    return { scope: outer, enter: frame => frame };
  }
  const scope = outer.child();
  names.forEach(([name, kind]) => scope.declare(name, kind));
  return { scope, enter: frame => scope.createFrame(frame) };
}

function compileBlock(nodes: Tree.Node[], outer: Scope): Execute {
  const { scope, enter } = blockScope(nodes, outer);
  // A lone declaration of a function never gets here, since its name has led to a new scope; it
  // goes on to `compileStatements`, which creates it.
  if (scope === outer && nodes.length === 1) {
    return compileStatement(nodes[0], scope);
  }
  const run = compileStatements(nodes, scope);
  return frame => run(enter(frame));
}

/**
 * Consumes only the `break` that is meant for this statement. Without `label` that is the plain
 * `break`, as its label is undefined too.
 */
function endingAtBreak(run: Execute, label?: string): Execute {
  return frame => {
    const jump = run(frame);
    return jump?.kind === 'break' && jump.label === label ? undefined : jump;
  };
}

function compileSwitch(node: Tree.SwitchStatement, outer: Scope): Execute {
  const statements = node.cases.flatMap(({ consequent }) => consequent);
  const { scope, enter } = blockScope(statements, outer);
  // Belongs to the outer scope, because the names declared in the cases do not exist yet when the
  // value is computed.
  const discriminant = outer.expression(node.discriminant);
  const createFunctions = compileHoisting(statements, scope);
  const tests = node.cases.map(({ test }) => test && scope.expression(test));
  const cases = node.cases.map(({ consequent }): Execute => {
    const steps = consequent.map(statement => compileStatement(statement, scope));
    return frame => runFrom(0, steps, frame);
  });
  // A `default` has no test; the result is -1 when there is none.
  const defaultCase = tests.findIndex(test => !test);
  return outerFrame => {
    const value = discriminant(outerFrame);
    const frame = enter(outerFrame);
    createFunctions(frame);
    // Tests run in order up to the first strict match, passing over `default` wherever it stands.
    // With `switch (3) { case 1: a(); default: b(); case 2: c() }` nothing matches, so `first` is
    // 1, and b and c run.
    const matching = tests.findIndex(test => test && test(frame) === value);
    const first = matching < 0 ? defaultCase : matching;
    return first < 0 ? undefined : runFrom(first, cases, frame);
  };
}

/** One turn of a loop. It gives a jump only when that ends the loop. */
function compileTurn(body: Tree.Node, scope: Scope, labels: string[]): Execute {
  const run = compileStatement(body, scope);
  return frame => {
    // Paid before the body, so that a loop with an empty body, like `for (;;);`, uses up the
    // budget too.
    spend();
    const jump = run(frame);
    // A `continue` with the label of an outer loop is handed on: it ends this loop and is then
    // consumed by the turn of the outer one.
    return jump?.kind === 'continue' && (!jump.label || labels.includes(jump.label)) ? undefined : jump;
  };
}

type Loop = Tree.ForStatement | Tree.WhileStatement | Tree.DoWhileStatement;

function compileLoop(node: Loop, outer: Scope, labels: string[]): Execute {
  // Both are undefined for `while` and `do`, which thus run as a `for` with only a test.
  const { init, update } = node as Partial<Tree.ForStatement>;
  const { scope, enter } = blockScope(init ? [init] : [], outer);
  const begin =
    init && (init.type === 'VariableDeclaration' ? compileDeclaration(init, scope) : scope.expression(init));
  const test = node.test ? scope.expression(node.test) : () => true;
  const advance = update && scope.expression(update);
  const turn = compileTurn(node.body, scope, labels);
  return outerFrame => {
    let frame = enter(outerFrame);
    begin?.(frame);
    // `do` skips the test before its first turn. Later tests see the frame after the update.
    for (let goesOn = node.type === 'DoWhileStatement' || test(frame); goesOn; goesOn = test(frame)) {
      const jump = turn(frame);
      if (jump) {
        return jump;
      }
      // Each turn has its own copy of the variables of `for (let …)`, which closures keep.
      frame = scope === outer ? frame : { values: frame.values.slice(), parent: outerFrame };
      // Works on the new copy, so the closures of the turn before keep their value: in `for (let i
      // = 0; i < 2; i++)` they see 0 and 1.
      advance?.(frame);
    }
    return undefined;
  };
}

function compileEach(node: Tree.ForInStatement | Tree.ForOfStatement, outer: Scope, labels: string[]): Execute {
  const { left } = node;
  const { scope, enter } = blockScope([left], outer);
  const source = outer.expression(node.right);
  // A declared variable is set for the first time in the new frame of each turn; any other target
  // is written like an ordinary assignment.
  const assign =
    left.type === 'VariableDeclaration'
      ? compilePattern(left.declarations[0].id, scope, 'initializer')
      : compilePattern(left, scope, 'writer');
  const turn = compileTurn(node.body, scope, labels);
  const valuesOf = node.type === 'ForOfStatement' ? iterate : remainingKeys;
  return outerFrame => {
    for (const value of valuesOf(source(outerFrame))) {
      const frame = enter(outerFrame);
      assign(frame, value);
      const jump = turn(frame);
      if (jump) {
        // Leaving the `for…of` from inside also closes the iterator, as `break` in a script
        // should.
        return jump;
      }
    }
    return undefined;
  };
}

/** A key that an earlier turn has deleted is passed over. */
function* remainingKeys(source: unknown): Generator<string> {
  for (const key of allKeys(source)) {
    // `in` throws on a primitive, hence `Object(…)`: "0" is found in the wrapped text "ab".
    if (key in Object(source)) {
      yield key;
    }
  }
}

function compileTry({ block, handler, finalizer }: Tree.TryStatement, scope: Scope): Execute {
  const attempt = compileBlock(block.body, scope);
  const run = handler ? catching(attempt, compileCatch(handler, scope)) : attempt;
  if (!finalizer) {
    return run;
  }
  const finish = compileBlock(finalizer.body, scope);
  return frame => {
    // `finish` runs either in the `catch` or after the whole `try`, never twice, even when it
    // throws itself.
    let jump: Jump | void;
    try {
      jump = run(frame);
    } catch (error) {
      // With the budget spent, a `finally` could otherwise keep the script going. Before that, a
      // jump out of it, like `return`, replaces the error.
      const overriding = isBudgetSpent() ? undefined : finish(frame);
      if (overriding) {
        return overriding;
      }
      throw error;
    }
    // `try { return 1 } finally { return 2 }` gives 2. Without a jump in `finally` the earlier one
    // stands, with the value computed before `finally` ran.
    return finish(frame) ?? jump;
  };
}

type Handle = (frame: Frame, error: unknown) => Jump | void;

function catching(run: Execute, handle: Handle): Execute {
  return frame => {
    try {
      return run(frame);
    } catch (error) {
      // An exhausted script must not catch its own end and go on.
      if (isBudgetSpent()) {
        throw error;
      }
      return handle(frame, guard(error));
    }
  };
}

function compileCatch({ param, body }: Tree.CatchClause, outer: Scope): Handle {
  // Made even for `catch {}`, so that it always matches the frame created below. The body gets
  // another one if it declares names.
  const scope = outer.child();
  namesIn(param ?? null).forEach(name => scope.declare(name, 'let'));
  const assign = param && compilePattern(param, scope, 'initializer');
  const run = compileBlock(body.body, scope);
  return (outerFrame, error) => {
    const frame = scope.createFrame(outerFrame);
    assign?.(frame, error);
    return run(frame);
  };
}

/*
 * Runs the body of an ECMAScript function without `eval` or `Function`. Acorn parses it (syntax.ts), and each node of the
 * tree is turned into a closure once: statements.ts, expressions.ts with operators.ts and patterns.ts, functions.ts and
 * classes.ts. To run the script is to call these closures with a frame, which holds the values of variables (scope.ts).
 * What a script can reach is decided in guard.ts, and how long it may run in budget.ts.
 */
import { compileExpression } from './expressions';
import { type Invoke, compileBody, describer } from './functions';
import { type AnyFunction, admit } from './guard';
import { Scope } from './scope';
import { compileStatements } from './statements';
import { type ScriptTree, parseScript } from './syntax';

interface Script {
  tree: ScriptTree;
  invoke?: Invoke;
}

/** What the scripts of one form share. */
const newForm = () => ({
  scope: new Scope({ expression: compileExpression, statements: compileStatements }),
  /** Form definitions repeat the same functions many times. */
  scripts: new Map<string, Script>(),
});

/** By the key of the form. Scripts can outlive their form, and the next one may be about somebody else. */
const forms = new WeakMap<object, ReturnType<typeof newForm>>();

/**
 * An ordinary function that runs `body` with `receiver` as `this`, whoever calls it. Any object can stand for the form.
 * A syntax error or a refused construct is thrown here; a run-time error goes to whoever calls the function.
 */
export function compileScript(
  argumentNames: readonly string[],
  body: string,
  receiver: object,
  formKey: object = receiver,
): AnyFunction {
  const form = forms.get(formKey) ?? newForm();
  forms.set(formKey, form);
  const { scope, scripts } = form;
  const source = JSON.stringify([argumentNames, body]);
  const script = scripts.get(source) ?? { tree: parseScript(argumentNames, body) };
  scripts.set(source, script);
  admit(receiver);
  const describe = describer('anonymous', script.tree.params);
  return describe((...args) => {
    script.invoke ??= compileBody(script.tree.params, script.tree.body, scope, 'function');
    return script.invoke(undefined, receiver, args);
  });
}

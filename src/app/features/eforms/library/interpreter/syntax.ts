/*
 * Parses the two parts of a script with acorn, refuses what the interpreter does not support, and
 * finds the names that a tree declares. `parseScript` walks the whole tree once, parameters
 * included, so the code that compiles it meets none of the refused constructs. The name functions
 * only read the tree: `hoistedNames` goes down into nested statements, `blockNames` stays with the
 * given ones, and both take patterns apart with `namesIn`.
 */
import { type AnyNode, type Node, type Pattern, parse } from 'acorn';

export interface ScriptTree {
  params: Pattern[];
  body: Node[];
}

/** Parameters and body are parsed apart: a joined text would accept a body like `}); evil(); (function(){`. */
export function parseScript(argumentNames: readonly string[], body: string): ScriptTree {
  const tree = {
    params: parseParameters(argumentNames.join(',')),
    body: parse(body, { ecmaVersion: 'latest', sourceType: 'script', allowReturnOutsideFunction: true }).body,
  };
  [...tree.params, ...tree.body].forEach(refuseUnsupported);
  return tree;
}

function parseParameters(names: string): Pattern[] {
  // The line break ends a `//` comment at the end of the names, which would otherwise swallow the
  // closing bracket.
  const head = `(function(${names}\n)`;
  const [statement, ...others] = parse(`${head}{})`, { ecmaVersion: 'latest', sourceType: 'script' }).body;
  const made = statement.type === 'ExpressionStatement' ? statement.expression : undefined;
  // Names like `a){}); f(); (function(b` give several statements. The body must also start right
  // after the head: an earlier brace would mean that the names had closed the list themselves.
  if (others.length > 0 || made?.type !== 'FunctionExpression' || made.body.start !== head.length) {
    throw new SyntaxError('The parameters of the script are not a list of parameters.');
  }
  return made.params;
}

function refuseUnsupported(node: Node): void {
  const construct = unsupportedConstruct(node as AnyNode);
  if (construct) {
    throw new SyntaxError(`Scripts may not use ${construct}.`);
  }
  childrenOf(node).forEach(refuseUnsupported);
}

function unsupportedConstruct(node: AnyNode): string | undefined {
  // In a text parsed as a script, `await` can only stand in an async function, so refusing the
  // function covers it.
  if ('async' in node && node.async) {
    return 'async/await';
  }
  if ('generator' in node && node.generator) {
    return 'generators';
  }
  // Covers `using` as well as `await using`.
  if (node.type === 'VariableDeclaration' && node.kind.endsWith('using')) {
    return '"using"';
  }
  return node.type === 'WithStatement' ? '"with"' : node.type === 'ImportExpression' ? 'import()' : undefined;
}

/**
 * Finds children without knowing the node types: lists are spread by one level, and a value counts
 * as a node if it has a text as `type`. Holes in lists are null and drop out.
 */
function childrenOf(node: Node): AnyNode[] {
  return Object.values(node)
    .flat()
    .filter(child => typeof child?.type === 'string');
}

/**
 * Gives what a pattern binds, not the keys it reads: `{ a: [b = 1, , ...c] }` gives b and c. A
 * member such as `x.y` binds nothing.
 */
export function namesIn(pattern: Node | null): string[] {
  const node = pattern as AnyNode | null;
  switch (node?.type) {
    case 'Identifier':
      return [node.name];
    case 'VariableDeclaration':
      return node.declarations.flatMap(({ id }) => namesIn(id));
    case 'ObjectPattern':
      return node.properties.flatMap(property => namesIn(property.type === 'Property' ? property.value : property));
    case 'ArrayPattern':
      return node.elements.flatMap(namesIn);
    case 'AssignmentPattern':
      return namesIn(node.left);
    case 'RestElement':
      return namesIn(node.argument);
    default:
      return [];
  }
}

/** The names that belong to the whole function wherever they are declared: those of `var` and of functions. */
export function hoistedNames(nodes: Node[]): string[] {
  return (nodes as AnyNode[]).flatMap(node => {
    if (node.type === 'FunctionDeclaration') {
      return namesIn(node.id);
    }
    if (node.type === 'VariableDeclaration') {
      return node.kind === 'var' ? namesIn(node) : [];
    }
    // Goes into statements, cases and `catch`, but not into expressions or other functions, whose
    // `var` is their own. A name declared twice appears twice.
    return /(Statement|SwitchCase|CatchClause)$/.test(node.type) ? hoistedNames(childrenOf(node)) : [];
  });
}

/** The names that `let`, `const` and `class` declare directly in these statements. */
export function blockNames(nodes: Node[]): [name: string, kind: 'let' | 'const'][] {
  // Functions are left to the caller. A class counts as 'let', whatever else the block declares.
  return (nodes as AnyNode[]).flatMap(node => {
    const isLexical = node.type === 'VariableDeclaration' && node.kind !== 'var';
    const names = node.type === 'ClassDeclaration' ? namesIn(node.id) : isLexical ? namesIn(node) : [];
    const kind = isLexical && node.kind === 'const' ? 'const' : 'let';
    return names.map((name): [string, typeof kind] => [name, kind]);
  });
}

export function asksForStrictMode(body: Node[]): boolean {
  // Acorn sets `directive` only on the texts at the very start of a body, so a later 'use strict'
  // has no effect.
  return body.some(node => 'directive' in node && node.directive === 'use strict');
}

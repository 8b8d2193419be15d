import type { BinaryOperator, LogicalOperator } from 'acorn';
import { has, isInstance, toKey } from './guard';

/** The operands are any values, which the engine converts as the language says. The type only quiets the compiler. */
export type Operand = number;

type Operation = (left: Operand, right: Operand) => unknown;

export const BINARY: Record<BinaryOperator, Operation> = {
  // eslint-disable-next-line eqeqeq
  '==': (left, right) => left == right,
  // eslint-disable-next-line eqeqeq
  '!=': (left, right) => left != right,
  '===': (left, right) => left === right,
  '!==': (left, right) => left !== right,
  '<': (left, right) => left < right,
  '<=': (left, right) => left <= right,
  '>': (left, right) => left > right,
  '>=': (left, right) => left >= right,
  '<<': (left, right) => left << right,
  '>>': (left, right) => left >> right,
  '>>>': (left, right) => left >>> right,
  '+': (left, right) => left + right,
  '-': (left, right) => left - right,
  '*': (left, right) => left * right,
  '/': (left, right) => left / right,
  '%': (left, right) => left % right,
  '**': (left, right) => left ** right,
  '|': (left, right) => left | right,
  '^': (left, right) => left ^ right,
  '&': (left, right) => left & right,
  in: (left, right) => has(right, toKey(left)),
  instanceof: isInstance,
};

export const UNARY: Record<string, (operand: Operand) => unknown> = {
  '-': operand => -operand,
  '+': operand => +operand,
  '!': operand => !operand,
  '~': operand => ~operand,
  typeof: operand => typeof operand,
  void: () => undefined,
};

/** Whether the left side already decides, so that the right one is not evaluated. */
export const DECIDES: Record<LogicalOperator, (left: unknown) => boolean> = {
  '&&': left => !left,
  '||': left => !!left,
  '??': left => left != null,
};

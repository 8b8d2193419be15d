import type { BinaryOperator, LogicalOperator } from 'acorn';
import { has, isInstance, toKey } from './guard';

/** The operands are any values, which the engine converts as the language says. The type only quiets the compiler. */
export type Operand = number;

/** One operation on a huge `BigInt` takes minutes and cannot be interrupted. */
const MAX_BITS = 1024n;
const MAX_BIG_INTEGER = 1n << MAX_BITS;

function bounded(value: Operand, limit = MAX_BIG_INTEGER): Operand {
  if (typeof value === 'bigint' && (value > limit || value < -limit)) {
    throw new RangeError('The script uses a number that is too large.');
  }
  return value;
}

export const BINARY: Record<BinaryOperator, (left: Operand, right: Operand) => unknown> = {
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
  '<<': (left, right) => bounded(left << right),
  '>>': (left, right) => left >> right,
  '>>>': (left, right) => left >>> right,
  '+': (left, right) => left + right,
  '-': (left, right) => left - right,
  '*': (left, right) => bounded(left * right),
  '/': (left, right) => left / right,
  '%': (left, right) => left % right,
  '**': (left, right) => bounded(bounded(left) ** bounded(right, MAX_BITS)),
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

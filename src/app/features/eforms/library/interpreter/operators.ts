import type { BinaryOperator, LogicalOperator } from 'acorn';
import { has, isInstance, toKey } from './guard';
import { MAX_BITS, checkSize } from './sizes';

/** The operands are any values, which the engine converts as the language says. The type only quiets the compiler. */
export type Operand = number;

function power(base: Operand, exponent: Operand): Operand {
  // Negating twice converts an object as the operator would, and keeps a `BigInt` what it is.
  const [left, right] = [checkSize(-(-base)), -(-exponent)];
  if (typeof right === 'bigint' && right > MAX_BITS) {
    throw new RangeError('The script uses a number that is too large.');
  }
  return left ** right;
}

type Operation = (left: Operand, right: Operand) => unknown;

const BINARY: Record<BinaryOperator, Operation> = {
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
  '**': power,
  '|': (left, right) => left | right,
  '^': (left, right) => left ^ right,
  '&': (left, right) => left & right,
  in: (left, right) => has(right, toKey(left)),
  instanceof: isInstance,
};

export function binaryOperation(operator: BinaryOperator): Operation {
  const operate = BINARY[operator];
  return (left, right) => checkSize(operate(checkSize(left), checkSize(right)));
}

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

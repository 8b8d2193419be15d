/*
 * Reads a payment method from the gateway's text, and gives undefined for a text that is no value
 * of the enum.
 */
import { memberOf } from '../readers';

export enum PaymentType {
  bankDirectDebit = 'bankDirectDebit',
  bankTransfer = 'bankTransfer',
}

export function getTypeOfPayment(text: unknown): PaymentType | undefined {
  return memberOf(PaymentType, text);
}

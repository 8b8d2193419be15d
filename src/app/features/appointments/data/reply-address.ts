import { isEmailAddress } from '@core/rules/email-address';

/** The fund answers to the address in the member's file, so the form takes that one, or one that can be saved there. */
export function isReplyAddress(typed: string, ownAddress: string): boolean {
  const address = typed.trim();
  const isOwn = !!address && address === ownAddress.trim().toLowerCase();
  return isOwn || isEmailAddress(address);
}

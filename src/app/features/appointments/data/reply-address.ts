import { ValidationRegex } from '@core/rules/validation-regex';

const SAVABLE = new RegExp(ValidationRegex.REGEX_EMAIL);
/** `REGEX_EMAIL` takes any character for the last point, a blank too. */
const WITH_POINT_AND_NO_BLANK = /^\S+@\S+\.\S+$/;

/** The fund answers to the address in the member's file, so the form takes that one, or one that can be saved there. */
export function isReplyAddress(typed: string, ownAddress: string): boolean {
  const address = typed.trim();
  const isOwn = !!address && address === ownAddress.trim().toLowerCase();
  return isOwn || (SAVABLE.test(address) && WITH_POINT_AND_NO_BLANK.test(address));
}

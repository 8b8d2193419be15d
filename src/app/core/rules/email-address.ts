import { ValidationRegex } from './validation-regex';

const SAVABLE = new RegExp(ValidationRegex.REGEX_EMAIL);
/** `REGEX_EMAIL` takes any character for the last point, a blank too. */
const WITH_POINT_AND_NO_BLANK = /^\S+@\S+\.\S+$/;

/** Whether the fund can save this address. Remove the blanks around it first: phones write one after each word. */
export function isEmailAddress(text: string): boolean {
  return SAVABLE.test(text) && WITH_POINT_AND_NO_BLANK.test(text);
}

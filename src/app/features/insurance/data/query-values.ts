export const DAY = /^\d{2}\/\d{2}\/\d{4}$/;
export const POLICY_NUMBER = /^\d{7}$/;
export const COMMUNICATION = /^\d{12}$/;

/** A value of the URL, when it has the expected form. */
export function textMatching(form: RegExp, value: unknown): string | undefined {
  return typeof value === 'string' && form.test(value) ? value : undefined;
}

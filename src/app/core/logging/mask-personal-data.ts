/** The fields and query parameters whose values are secret. Any prefix matches too, as in "firebaseToken". */
const SECRET_NAMES = String.raw`[\w-]*token|[\w-]*password|pwd|pin(?:code)?|[\w-]*secret|authorization|x-ibm-client-\w+`;

/** In a URL a value may directly follow an escape such as %22 or %20, whose digits are not part of the value. */
const AFTER_ENCODED_SIGN = String.raw`(?<=%[\dA-Fa-f]{2})`;

/**
 * The patterns that must never appear in a log line, a telemetry item or an analytics event, each with its replacement.
 */
const SECRETS: readonly (readonly [RegExp, string])[] = [
  [/\bBearer(?:\s|%20)+[^\s"',\\}&]+/gi, 'Bearer ***'],
  // Secret fields in JSON: a string, an object ({"data":"…"}) or a number. JSON nested in a JSON string has its quotes
  // escaped once more at each level; `\2` matches the backslashes before a quote at the field's level. The line may
  // have been truncated, so nothing is required after the value. Without their bound, a long run of backslashes would
  // take the square of its length.
  [
    new RegExp(
      String.raw`((\\{0,63})"(?:${SECRET_NAMES}|itsmeAccount)\2"\s*:\s*)` +
        String.raw`(?:\2"(?:[^"\\]|\2\\(?:\2"|\2\\|[^"\\]))*(?:\2")?|\{[^}]*\}?|\d+)`,
      'gi',
    ),
    '$1$2"***$2"',
  ],
  // URLs and form bodies, including a URL nested in another one. The sign-in links carry their tokens as "code" and
  // "refreshtoken".
  [
    new RegExp(
      String.raw`((?:(?<![\w-])(?:${SECRET_NAMES})|(?:^|[?&;#]|%3F|%26)(?:code|state|_drkey))(?:=|%3D))[^&#\s"'\\]*`,
      'gi',
    ),
    '$1***',
  ],
  // Account numbers: two letters, two digits and at least eleven further characters, in groups or not.
  [
    new RegExp(
      String.raw`(?:${AFTER_ENCODED_SIGN}|(?<![A-Za-z\d]))[A-Z]{2}\d{2}(?=(?:(?: |\+|%20)?[A-Z\d]){11})` +
        String.raw`(?:(?: |\+|%20)?[A-Z\d]{4}){2,7}(?:(?: |\+|%20)?[A-Z\d]{1,3})?(?![A-Za-z\d])`,
      'g',
    ),
    '***IBAN***',
  ],
  // National numbers: a run of exactly eleven digits, or the same with its usual separators.
  [
    new RegExp(String.raw`(?:${AFTER_ENCODED_SIGN}|(?<!\d))(?:\d{11}|\d{2}\.\d{2}\.\d{2}-\d{3}\.\d{2})(?!\d)`, 'g'),
    '***NISS***',
  ],
];

export function maskPersonalData(text: string): string {
  return SECRETS.reduce((masked, [pattern, replacement]) => masked.replace(pattern, replacement), text);
}

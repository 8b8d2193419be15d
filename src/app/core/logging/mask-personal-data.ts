/** Fields and query parameters whose values are secret, whatever stands before the last word ("firebaseToken"). */
const SECRET_NAMES = String.raw`[\w-]*token|[\w-]*password|pwd|pin(?:code)?|[\w-]*secret|authorization|x-ibm-client-\w+`;

/** Values in an address may follow an encoded sign (%22, %20) directly, whose digits are none of theirs. */
const AFTER_ENCODED_SIGN = String.raw`(?<=%[\dA-Fa-f]{2})`;

/** What may never leave the phone in a log line, a telemetry item or an analytics event, and what stands there instead. */
const SECRETS: readonly (readonly [RegExp, string])[] = [
  [/\bBearer(?:\s|%20)+[^\s"',\\}&]+/gi, 'Bearer ***'],
  // Secret fields of JSON texts: a text, a record ({"data":"…"}) or a number. A JSON text inside another one has its
  // quotes escaped, again at each level; `\2` is what stands before a quote at the level of the field. The text may
  // have been cut off, so nothing is expected after the value.
  [
    new RegExp(
      String.raw`((\\*)"(?:${SECRET_NAMES}|itsmeAccount)\2"\s*:\s*)` +
        String.raw`(?:\2"(?:[^"\\]|\2\\(?:\2"|\2\\|[^"\\]))*(?:\2")?|\{[^}]*\}?|\d+)`,
      'gi',
    ),
    '$1$2"***$2"',
  ],
  // Addresses and form bodies, also an address inside another one. The sign-in links carry their tokens as "code" and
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

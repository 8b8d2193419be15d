/** What may never leave the phone in a log line, a telemetry item or an analytics event, and what stands there instead. */
const SECRETS: readonly (readonly [RegExp, string])[] = [
  [/\bBearer\s+[^\s"',\\}]+/gi, 'Bearer ***'],
  // Values of secret fields in JSON texts, also in JSON texts that stand inside another one (\").
  [
    /(\\*"(?:access_?token|refresh_?token|token|push_?token|pwd|password|pincode|authorization|x-ibm-client-\w+|code|state)\\*"\s*:\s*)(\\*")(?:(?!\2).)*\2/gi,
    '$1$2***$2',
  ],
  // The same in the query of an address.
  [/([?&;](?:code|state|refresh_?token|access_?token|token|password|pwd|_drkey)=)[^&#\s"'\\]*/gi, '$1***'],
  // Account numbers: two letters, two digits and at least eleven further characters, in groups or not.
  [/\b[A-Z]{2}\d{2}(?: ?[A-Z0-9]{4}){2,7}(?: ?[A-Z0-9]{1,3})?\b/g, '***IBAN***'],
  // National numbers: a run of exactly eleven digits, or the same with its usual separators.
  [/(?<!\d)\d{11}(?!\d)/g, '***NISS***'],
  [/(?<!\d)\d{2}\.\d{2}\.\d{2}-\d{3}\.\d{2}(?!\d)/g, '***NISS***'],
];

export function maskPersonalData(text: string): string {
  return SECRETS.reduce((masked, [pattern, replacement]) => masked.replace(pattern, replacement), text);
}

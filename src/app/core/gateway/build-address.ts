type QueryValue = string | number | boolean | readonly (string | number)[] | null | undefined;

/**
 * Builds every gateway address:
 * `buildAddress(configuration.DATA_POWER_URL, ['v1', 'members', niss, 'refunds', refundId], { source: 'APPM' })`.
 *
 * Segments and query values are encoded each, because identifiers may hold "/", "+" or "=". The query stands in the
 * address itself, in the order given: the cached answers and the demo mode go by the address text. A query value that
 * is null or undefined is left out; a list is joined with ",".
 */
export function buildAddress(
  base: string,
  segments: readonly (string | number)[],
  query: Readonly<Record<string, QueryValue>> = {},
): string {
  const path = segments.map(encodeSegment).join('/');
  const parameters = Object.entries(query).flatMap(([name, value]) =>
    value == null ? [] : [`${encodeURIComponent(name)}=${encodeQueryValue(value)}`],
  );
  return parameters.length > 0 ? `${base}${path}?${parameters.join('&')}` : base + path;
}

function encodeSegment(segment: string | number): string {
  const text = String(segment);
  // No encoding keeps a browser from resolving these two: they would lead to another address of the gateway.
  if (text === '.' || text === '..') {
    throw new Error('buildAddress - a path segment may not be "." or ".."');
  }
  return encodeURIComponent(text);
}

function encodeQueryValue(value: NonNullable<QueryValue>): string {
  return typeof value === 'object' ? value.map(encodeURIComponent).join(',') : encodeURIComponent(value);
}

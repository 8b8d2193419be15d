type QueryValue = string | number | boolean | readonly (string | number)[] | null | undefined;

/**
 * Builds every gateway URL:
 * `buildAddress(configuration.DATA_POWER_URL, ['v1', 'members', niss, 'refunds', refundId], { source: 'APPM' })`.
 *
 * Each segment and query value is encoded, because identifiers may contain "/", "+" or "=". The query is written into
 * the URL itself, in the given order, because the cache and the demo mode match on the URL string. A query value that
 * is null or undefined is left out, and a list is joined with ",".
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
  // A browser resolves "." and ".." even when they are encoded, so they would lead to another gateway endpoint.
  if (text === '.' || text === '..') {
    throw new Error('buildAddress - a path segment may not be "." or ".."');
  }
  return encodeURIComponent(text);
}

function encodeQueryValue(value: NonNullable<QueryValue>): string {
  return typeof value === 'object' ? value.map(encodeURIComponent).join(',') : encodeURIComponent(value);
}

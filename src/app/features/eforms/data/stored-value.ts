import type { Dto } from '@core/model/readers';

/**
 * Search, upload and amount fields keep their value as a JSON text. Null for anything that is not JSON. Texts that look
 * like dates stay texts: a file may be named "2024-05-15".
 */
export function tryToParseValue(value: unknown): unknown {
  try {
    return JSON.parse(value as string);
  } catch {
    return null;
  }
}

export function readStoredRecord(value: unknown): Dto | undefined {
  const parsed = tryToParseValue(value);
  return isRecord(parsed) ? parsed : undefined;
}

export function isRecord(value: unknown): value is Dto {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

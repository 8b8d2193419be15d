import { HttpHeaders } from '@angular/common/http';

/**
 * The JSON text of any value, for log lines. `JSON.stringify` alone writes "{}" for an `Error` and fails on a
 * record that contains itself; this never fails. Headers of requests and answers are left out: they carry tokens.
 */
export function toJson(value: unknown): string {
  const parents: { entry: object; written: object }[] = [];
  const replacer = function (this: unknown, _key: string, entry: unknown): unknown {
    if (typeof entry === 'bigint') {
      return String(entry);
    }
    if (entry instanceof HttpHeaders) {
      return undefined;
    }
    if (typeof entry !== 'object' || entry === null) {
      return entry;
    }
    while (parents.length > 0 && parents.at(-1)?.written !== this) {
      parents.pop();
    }
    if (parents.some(parent => parent.entry === entry)) {
      return '[circular]';
    }
    const written = entry instanceof Error ? { ...entry, name: entry.name, message: entry.message } : entry;
    parents.push({ entry, written });
    return written;
  };
  try {
    return JSON.stringify(value, replacer) ?? String(value);
  } catch (failure) {
    return `[unreadable: ${String(failure)}]`;
  }
}

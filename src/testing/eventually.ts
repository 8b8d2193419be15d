/** Repeats a check until it passes. Vitest's own limit of one second is too short for a busy machine. */
export function eventually<T>(check: () => T | Promise<T>): Promise<T> {
  return vi.waitFor(check, { timeout: 15_000 });
}

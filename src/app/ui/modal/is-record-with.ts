/** Accepts a record that has this field: `openStepAndWait(step, isRecordWith<ButtonActionData>('action'))`. */
export function isRecordWith<T extends object>(field: keyof T): (value: unknown) => value is T {
  return (value): value is T => typeof value === 'object' && value !== null && field in value;
}

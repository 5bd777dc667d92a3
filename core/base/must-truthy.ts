/**
 * Narrows a value to its truthy type, or throws; 0 and NaN fail too.
 */
export function mustTruthy<T>(
  value: T,
  name: string,
): Exclude<T, false | 0 | '' | null | undefined> {
  if (!value) throw new Error(`${name} must be truthy value.`);
  return value as Exclude<T, false | 0 | '' | null | undefined>;
}

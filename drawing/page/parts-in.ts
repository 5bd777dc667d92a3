type Type<T> = abstract new (...values: never[]) => T;

/** All parts of this type in a message, or in a list of messages. */
export function partsIn<T>(value: unknown, type: Type<T>): T[] {
  if (value instanceof type) return [value];
  // Strokes are long lists of numbers.
  if (Array.isArray(value)) {
    return typeof value[0] === 'number' ? [] : value.flatMap((each) => partsIn(each, type));
  }
  const isMessage = typeof value === 'object' && value !== null && 'values' in value;
  return isMessage ? partsIn(value.values, type) : [];
}

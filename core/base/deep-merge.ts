type Fields = Record<string, unknown>;

/**
 * Merges records from left to right into a new one: lists are joined, records merged, plain values
 * replaced. A value that is absent or null takes nothing away.
 */
export function deepMerge<T extends object>(...records: readonly T[]): T {
  const result: Fields = {};
  for (const record of records) {
    for (const [key, value] of Object.entries(record)) {
      result[key] = mergeValue(result[key], value);
    }
  }
  return result as T;
}

function mergeValue(before: unknown, value: unknown): unknown {
  if (before === undefined || before === null) return value;
  if (value === undefined || value === null || typeof value === 'function') return before;
  if (Array.isArray(value))
    return Array.isArray(before) ? [...before, ...value] : [before, ...value];
  return isPlainRecord(before) && isPlainRecord(value) ? deepMerge(before, value) : value;
}

/** Blobs, dates and the like would fall apart if they were merged field by field. */
function isPlainRecord(value: unknown): value is Fields {
  if (typeof value !== 'object' || value === null) return false;
  const prototype: unknown = Object.getPrototypeOf(value);
  return prototype === Object.prototype || prototype === null;
}

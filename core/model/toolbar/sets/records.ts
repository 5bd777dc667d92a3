/** Whether both have the same fields with the same values. */
export function sameFields(a: object, b: object): boolean {
  const other = new Map(Object.entries(b));
  const fields = Object.entries(a);
  return (
    fields.length === other.size &&
    fields.every(([key, value]) => other.has(key) && other.get(key) === value)
  );
}

/** The record, with its fields taken from the stored one where that has them. */
export function withStored<Rec extends object>(record: Rec, stored: object): Rec {
  const own = new Map<string, unknown>(Object.entries(stored));
  const fields = Object.entries(record).map(([key, value]) => {
    const storedValue = own.get(key);
    return [key, typeof storedValue === typeof value ? storedValue : value];
  });
  return Object.fromEntries(fields) as Rec;
}

/** The records of a JSON list; none when the text is no such list. */
export function parseRecords(json: string): Record<string, unknown>[] | undefined {
  try {
    const list: unknown = JSON.parse(json);
    return Array.isArray(list) ? list.filter(isRecord) : undefined;
  } catch {
    return undefined;
  }
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null;

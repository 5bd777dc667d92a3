/** The record with only those fields that have a value, so that it can be laid over a fuller one. */
export function withoutMissingFields<Rec extends object>(record: Rec): Rec {
  const result = {} as Rec;
  for (const name in record) {
    const value = record[name];
    if (value !== undefined && value !== null) result[name] = value;
  }
  // Engines read a copy faster than what was put together field by field.
  return { ...result };
}

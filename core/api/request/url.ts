/** What a query or a form can hold; a list travels as one value, joined by commas. */
export type FieldValue = string | number | boolean | readonly string[] | null | undefined;
export type Fields = Record<string, FieldValue>;

/** The service reads a missing field as empty, so 0, false and empty values are never sent. */
export const textOf = (value: FieldValue): string => (value ? String(value) : '');

export function buildUrl(base: string, path: string, query?: Fields): string {
  if (!query) return base + path;
  const pairs = Object.entries(query)
    .filter(([, value]) => textOf(value))
    .map(([name, value]) => `${name}=${encodeURIComponent(textOf(value))}`);
  return `${base}${path}?${pairs.join('&')}`;
}

/** Writes each value into the path as one segment, whatever characters it holds. */
export function path(texts: TemplateStringsArray, ...values: (string | number)[]): string {
  return String.raw({ raw: texts }, ...values.map(encodeURIComponent));
}

/** How a value is written as text. */
export interface TextForm<Value> {
  /** Throws when the text was not written in this form. */
  read(text: string): Value;
  write(value: Value): string;
}

export const plainText: TextForm<string> = { read: (text) => text, write: (text) => text };

/** Only the text of the unusual value counts as that; any other is the usual one. */
export const flag = (usual: boolean): TextForm<boolean> => ({
  read: (text) => (text === String(!usual) ? !usual : usual),
  write: String,
});

/** One of the values of a table. */
export const oneOf = <Value extends string>(table: Record<string, Value>): TextForm<Value> => ({
  read(text) {
    const value = Object.values(table).find((value) => value === text);
    if (value === undefined) throw new TypeError();
    return value;
  },
  write: (value) => value,
});

export const commaSeparated: TextForm<readonly string[]> = {
  read: (text) => (text === '' ? [] : text.split(',')),
  write: (values) => values.join(','),
};

export const list = <Item>(): TextForm<readonly Item[]> => json(Array.isArray);

/** What a record must have to count as one can be asked for. */
export const record = <Value extends object>(
  isComplete: (value: Partial<Value>) => boolean = () => true,
): TextForm<Value> =>
  json(
    (value) =>
      typeof value === 'object' && value !== null && !Array.isArray(value) && isComplete(value),
  );

const json = <Value>(isOfForm: (value: unknown) => boolean): TextForm<Value> => ({
  read(text) {
    const value: unknown = JSON.parse(text);
    if (!isOfForm(value)) throw new TypeError();
    return value as Value;
  },
  write: (value) => JSON.stringify(value),
});

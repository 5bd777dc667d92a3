/** The beginning of a name that has to leave room for more text. */
export const cutName = (name: string, length: number): string =>
  name.length > length ? `${name.slice(0, length)}...` : name;

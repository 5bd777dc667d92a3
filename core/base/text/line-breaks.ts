/** Breaks a text into lines of the given lengths; the last line takes whatever is left. */
export function getTextLineBroken(text: string, lengths: readonly number[]): string {
  let rest = text;
  const lines = lengths.slice(0, -1).map((length) => {
    const line = rest.slice(0, length);
    rest = rest.slice(length);
    return line;
  });
  return [...lines, rest].join('\n');
}

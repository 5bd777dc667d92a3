const escaped = (character: string) => character.replace(/[\\^$.*+?()[\]{}|/]/, '\\$&');

/**
 * A pattern for names that hold the characters of a search text in their order. Between two of them
 * may stand anything but the second, which matches the same names as anything at all would. But it
 * leaves nothing to try again: people choose names, and a long one of equal characters would
 * otherwise keep the search busy for minutes.
 */
export function fuzzyMatchReg(search: string): RegExp {
  const [first = '', ...others] = Array.from(search.trim(), escaped);
  const rest = others.map((next) => `[^${next}\\n\\r\\u2028\\u2029]*${next}`);
  return new RegExp(first + rest.join(''), 'iu');
}

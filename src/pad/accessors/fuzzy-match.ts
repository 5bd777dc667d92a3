const escaped = (character: string) => character.replace(/[\\^$.*+?()[\]{}|/]/, '\\$&');

/**
 * The source of a pattern for names that hold these characters in their order. Between two of them
 * may stand anything but the second, which matches the same names as anything at all would. But it
 * leaves nothing to try again: people choose names, and a long one of equal characters would
 * otherwise keep the search busy for minutes.
 */
function inOrder(characters: string): string {
  const [first = '', ...others] = Array.from(characters, escaped);
  const rest = others.map((next) => `[^${next}\\n\\r\\u2028\\u2029]*${next}`);
  return first + rest.join('');
}

export const fuzzyMatchReg = (search: string) => new RegExp(inOrder(search.trim()), 'iu');

/** For texts that are compared as they stand, with case and blanks. */
export const exactFuzzyMatchReg = (search: string) => new RegExp(inOrder(search), 'u');

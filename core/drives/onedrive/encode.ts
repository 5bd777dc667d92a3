/** Names stand between colons in paths, where some signs have a meaning. */
export const encodeName = (name: string): string => encodeURIComponent(name).replace(/'/g, '%27');

/** In a search, a quote inside the quoted text is written twice. */
export const encodeKeyword = (keyword: string): string =>
  encodeURIComponent(keyword.replaceAll("'", "''"));

/**
 * One value of the query of the link that begins with `start`, wherever in the text it stands; the
 * empty text when there is none.
 */
export function linkValue(text: string, start: string, key: string): string {
  const at = text.indexOf(start);
  return at < 0 ? '' : (new URL(text.slice(at)).searchParams.get(key) ?? '');
}

/** Shortens a name in its middle, to so many of its characters. */
export function truncate(text: string | null | undefined, length = 16): string {
  if (!text || text.length <= length) return text ?? '';
  const start = Math.ceil(length / 2);
  return `${text.slice(0, start)}...${text.slice(text.length - (length - start))}`;
}

/** The one piece of a text that another has in place of it. */
export interface Piece {
  readonly start: number;
  readonly end: number;
  readonly words: string;
}

export function pieceBetween(before: string, after: string): Piece {
  const most = Math.min(before.length, after.length);
  let start = 0;
  while (start < most && before[start] === after[start]) start += 1;
  // Some signs are two letters to the machine, which stay together.
  if (/[\uD800-\uDBFF]$/.test(before.slice(0, start))) start -= 1;
  let same = 0;
  while (same < most - start && before.at(-1 - same) === after.at(-1 - same)) same += 1;
  if (same > 0 && /^[\uDC00-\uDFFF]/.test(before.slice(-same))) same -= 1;
  // Of "two three" the word "two " may be gone or "wo t": words are taken whole.
  const longer = before.length > after.length ? before : after;
  const length = longer.length - same - start;
  while (start + same === most && start > 0 && /\S/.test(longer[start - 1] ?? '')) {
    if (longer[start - 1] !== longer[start - 1 + length]) break;
    start -= 1;
    same += 1;
  }
  return { start, end: before.length - same, words: after.slice(start, after.length - same) };
}

/** Makes the change between two texts on one that others have changed meanwhile: both changes stay. */
export function mergedText(present: string, from: string, to: string): string {
  if (present === from || present === to) return to;
  const [theirs, own] = [pieceBetween(from, present), pieceBetween(from, to)];
  const put = (start: number, end: number) =>
    present.slice(0, start) + own.words + present.slice(end);
  const growth = present.length - from.length;
  if (own.start >= theirs.end) return put(own.start + growth, own.end + growth);
  if (own.end <= theirs.start) return put(own.start, own.end);
  const [start, end] = [Math.min(own.start, theirs.start), Math.max(own.end, theirs.end)];
  return from.slice(0, start) + theirs.words + own.words + from.slice(end);
}

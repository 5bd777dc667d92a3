/** The one piece of a text that another has in place of it. */
export interface Piece {
  readonly start: number;
  readonly end: number;
  readonly words: string;
}

export function pieceBetween(before: string, after: string): Piece {
  const most = Math.min(before.length, after.length);
  const pieceAt = (start: number, same: number): Piece => ({
    start,
    end: before.length - same,
    words: after.slice(start, after.length - same),
  });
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
  if (start + same < most) return pieceAt(start, same);
  let first = start;
  const isRepeated = () => longer[first - 1] === longer[first - 1 + length];
  while (/\S/.test(longer[first - 1] ?? ' ') && isRepeated()) first -= 1;
  return /\S/.test(longer[first - 1] ?? ' ')
    ? pieceAt(start, same)
    : pieceAt(first, same + start - first);
}

/**
 * Makes the change between two texts on one that others have changed meanwhile: both changes stay. Where
 * both have replaced the same words, theirs stand first, and each one's are whole.
 */
export function mergedText(present: string, from: string, to: string): string {
  if (present === from) return to;
  const [theirs, own] = [pieceBetween(from, present), pieceBetween(from, to)];
  if (!areAtOneWord(from, theirs, own)) {
    // Whoever is in the middle of a word goes on there, whatever others put behind it.
    const goesOn = ({ words }: Piece) => isLetter(from[own.start - 1]) && isLetter(words[0]);
    const isFirst = own.end <= theirs.start && goesOn(own) && !goesOn(theirs);
    const growth = own.start < theirs.end || isFirst ? 0 : present.length - from.length;
    return present.slice(0, own.start + growth) + own.words + present.slice(own.end + growth);
  }
  let [start, end] = [Math.min(own.start, theirs.start), Math.max(own.end, theirs.end)];
  while (isLetter(from[start - 1]) && isLetter(from[start])) start -= 1;
  while (isLetter(from[end - 1]) && isLetter(from[end])) end += 1;
  const around = from.slice(start, end);
  const whole = (piece: Piece) => {
    const [before, after] = [around.slice(0, piece.start - start), around.slice(piece.end - start)];
    const isPart = isLetter(before.at(-1)) || isLetter(after[0]);
    return isPart ? lastWord(before) + piece.words + firstWord(after) : piece.words;
  };
  return from.slice(0, start) + whole(theirs) + whole(own) + from.slice(end);
}

/** Signs of languages that don't part words stand each for itself. */
const isLetter = (sign = ' ') => /[^\s\p{sc=Han}\p{sc=Hiragana}\p{sc=Katakana}]/u.test(sign);

function areAtOneWord(text: string, a: Piece, b: Piece): boolean {
  if (a.start < b.end && b.start < a.end) return true;
  const between = text.slice(Math.min(a.end, b.end), Math.max(a.start, b.start));
  const isReplacing = ({ start, end }: Piece) => end > start;
  return isReplacing(a) && isReplacing(b) && [...between].every(isLetter);
}

/** With the spaces that part it from the next one. */
function firstWord(text: string): string {
  let end = 0;
  while (isLetter(text[end])) end += 1;
  while (/\s/.test(text[end] ?? '')) end += 1;
  return text.slice(0, end);
}

function lastWord(text: string): string {
  let start = text.length;
  while (isLetter(text[start - 1])) start -= 1;
  while (/\s/.test(text[start - 1] ?? '')) start -= 1;
  return text.slice(start);
}

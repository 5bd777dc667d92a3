/**
 * Spaces, signs of languages that don't part words, each with the marks that close it, and words. Those
 * that are joined may be parted behind their joints, as fields do it, but no number from its minus.
 */
const PIECES =
  /\s+|[\p{sc=Han}\p{sc=Hiragana}\p{sc=Katakana}][、。，．！？；：）」』】》”]*|(?:-(?=\p{N}))?(?:[^\s\p{sc=Han}\p{sc=Hiragana}\p{sc=Katakana}\-–—?…]+|[-–—?…]+(?![\p{L}\p{N}]))+(?:[-–—?…]+(?=[\p{L}\p{N}]))?|[-–—?…]+/gu;

const segmenter = new Intl.Segmenter(undefined, { granularity: 'grapheme' });
/** Each is a letter of its own, which the segmenter takes long to find out. */
const PLAIN = /^[ -~…、。\u3041-\u3096\u30a1-\u30fa\u4e00-\u9fff\uff01-\uff60]*$/;

const lettersIn = (text: string) =>
  PLAIN.test(text) ? text.split('') : Array.from(segmenter.segment(text), ({ segment }) => segment);

interface Piece {
  readonly length: number;
  readonly width: number;
}

type Width = (text: string) => number;

/** A text without line breaks of its own. However long it is, each line is measured a few times only. */
export class Paragraph {
  readonly text: string;
  readonly #widthOf: Width;
  readonly #width: number;
  #pieces: readonly Piece[] | undefined;
  /** Of pieces that are too wide for a line, by where they begin. */
  readonly #letters = new Map<number, readonly Piece[]>();

  constructor(text: string, widthOf: Width) {
    this.text = text;
    this.#widthOf = widthOf;
    this.#width = widthOf(text);
  }

  /** Breaks it into lines that are no wider than this, if a letter is not. */
  lines(width: number): readonly string[] {
    if (this.#width <= width) return [this.text];
    const { ends, reaches, stops } = this.#breaks(width);
    const last = ends.length - 1;
    const lines: string[] = [];
    let [guess, stop] = [0, 0];
    for (let start = 0; start < last; ) {
      const from = ends[start] ?? 0;
      const least = (ends[start + 1] ?? 0) - from;
      const edge = (reaches[start] ?? 0) + width;
      while ((stops[stop] ?? last) <= start && stop < stops.length) stop += 1;
      const most = stops[stop] ?? last;
      while (guess < most && (reaches[guess + 1] ?? 0) <= edge) guess += 1;
      const end = lastThat(
        (tried) => {
          // Spaces may stand beyond the end of a line.
          const line = this.text.slice(from, ends[tried]).trimEnd();
          return line.length <= least || this.#widthOf(line) <= width;
        },
        { least: start + 1, most, guess },
      );
      const line = this.text.slice(from, ends[end]);
      lines.push(end < last ? line.trimEnd() : line);
      start = end;
    }
    return lines;
  }

  /** Of all words that are wider than the first of these and no wider than the second one; or 0. */
  widestWord(above: number, most: number): number {
    if (this.#width <= above) return 0;
    const isMeant = ({ width }: Piece) => width > above && width <= most;
    return this.#words.reduce(
      (widest, piece) => Math.max(widest, isMeant(piece) ? piece.width : 0),
      0,
    );
  }

  get #words(): readonly Piece[] {
    this.#pieces ??= this.#measured(this.text.match(PIECES) ?? []);
    return this.#pieces;
  }

  /**
   * The places where a line may end, about how wide the text is up to each, and before which of them a
   * line must end: a word that is too wide for any begins a new one.
   */
  #breaks(width: number) {
    const [ends, reaches] = [[0], [0]];
    const stops: number[] = [];
    let [end, reach] = [0, 0];
    for (const piece of this.#words) {
      const isWord = /\S/.test(this.text[end] ?? '');
      if (piece.width > width && isWord) stops.push(ends.length - 1);
      for (const part of piece.width <= width ? [piece] : this.#lettersOf(piece, end)) {
        end += part.length;
        reach += part.width;
        ends.push(end);
        reaches.push(reach);
      }
    }
    return { ends, reaches, stops };
  }

  #lettersOf({ length }: Piece, start: number): readonly Piece[] {
    const text = this.text.slice(start, start + length);
    const letters = this.#letters.get(start) ?? this.#measured(lettersIn(text));
    this.#letters.set(start, letters);
    return letters;
  }

  #measured(texts: readonly string[]): readonly Piece[] {
    const widths = new Map<string, number>();
    return texts.map((text) => {
      const width = widths.get(text) ?? this.#widthOf(text);
      widths.set(text, width);
      return { length: text.length, width };
    });
  }
}

interface Span {
  readonly least: number;
  readonly most: number;
  /** The nearer it is, the sooner the number is found. */
  readonly guess?: number;
}

/** The last number for which something holds that holds for the least one, and for none after it. */
function lastThat(
  holds: (number: number) => boolean,
  { least, most, guess = least }: Span,
): number {
  let [low, high] = [least, most + 1];
  let next = guess;
  for (let step = 1; high - low > 1; step *= 2) {
    const tried = Math.min(Math.max(next, low + 1), high - 1);
    const isIn = holds(tried);
    if (isIn) low = tried;
    else high = tried;
    const middle = (low + high) >>> 1;
    next = isIn ? Math.min(low + step, middle) : Math.max(high - step, middle);
  }
  return low;
}

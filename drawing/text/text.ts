import type * as pb from '#protocol';
import { estimateWidth } from './letter-widths';

/** The width of a text in one line. */
export type Measure = (text: string, size: number, family: string) => number;

/** As a part of the text's size. */
export const LINE_HEIGHT = 1.25;
const USUAL_SIZE = 24;
const SMALLEST_SIZE = 4;

export interface TextLayout {
  readonly lines: readonly string[];
  readonly size: number;
  readonly width: number;
  readonly height: number;
}

/** Breaks a text into lines; a width of 0 lets them run on. */
export function layOut(text: pb.Text, width: number, measure: Measure = estimateWidth): TextLayout {
  return layOutAt(text.getFontSize() || USUAL_SIZE, text, width, measure);
}

/** The same for a frame that does not grow: where the text is too long for it, it gets smaller. */
export function fitInto(
  text: pb.Text,
  { width, height }: { readonly width: number; readonly height: number },
  measure: Measure = estimateWidth,
): TextLayout {
  let layout = layOut(text, width, measure);
  while (layout.height > height && layout.size > SMALLEST_SIZE) {
    layout = layOutAt(layout.size * 0.9, text, width, measure);
  }
  return layout;
}

function layOutAt(size: number, text: pb.Text, width: number, measure: Measure): TextLayout {
  const widthOf = (line: string) => measure(line, size, text.getFontFamily());
  const lines = text
    .getContent()
    .split('\n')
    .flatMap((line) => breakLine(line, width || Infinity, widthOf));
  return {
    lines,
    size,
    width: width || Math.max(...lines.map(widthOf)),
    height: lines.length * size * LINE_HEIGHT,
  };
}

/** Words, signs of languages that don't part words, each with the marks that close it, and spaces. */
const PIECES =
  /\s+|[\p{sc=Han}\p{sc=Hiragana}\p{sc=Katakana}][、。，．！？；：）」』】》”]*|[^\s\p{sc=Han}\p{sc=Hiragana}\p{sc=Katakana}]+/gu;

const letters = new Intl.Segmenter(undefined, { granularity: 'grapheme' });

function breakLine(text: string, width: number, widthOf: (text: string) => number): string[] {
  const lines: string[] = [];
  let line = '';
  const add = (piece: string) => {
    if (line !== '' && piece.trim() !== '' && widthOf(line + piece) > width) {
      lines.push(line.trimEnd());
      line = '';
    }
    line += piece;
  };
  for (const [piece] of text.matchAll(PIECES)) {
    if (widthOf(piece) <= width) add(piece);
    else for (const { segment } of letters.segment(piece)) add(segment);
  }
  return [...lines, line];
}

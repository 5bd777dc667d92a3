import type * as pb from '#protocol';
import { LONGEST_TEXT, MOST_LINES } from '../limits';
import { estimateWidth } from './letter-widths';
import { Paragraph } from './paragraph';

/** The width of a text in one line. */
export type Measure = (text: string, size: number, family: string) => number;

/** As a part of the text's size. */
export const LINE_HEIGHT = 1.25;
const USUAL_SIZE = 24;
const SMALLEST_SIZE = 4;
/** What a text has of its size after each step in which it is made to fit. */
const SHRINKING = 0.9;
/** What a text keeps of its size at least for the sake of a long word. */
const LEAST_PART = 0.5;
/** Fields measure a little otherwise. */
const SLACK = 0.99;
/** As a part of the text's size: some pictures are made of several. */
const WIDEST_LETTER = 5;
/** The same of a line that runs on. */
const LONGEST_LINE = 200;

export interface TextLayout {
  readonly lines: readonly string[];
  readonly size: number;
  readonly width: number;
  readonly height: number;
}

/** Whether there is more of it than a page shows. */
export const isTooLong = (content: string): boolean =>
  content.length > LONGEST_TEXT || content.split('\n', MOST_LINES + 1).length > MOST_LINES;

/** Breaks a text into lines; a width of 0 lets them run on as long as anybody would read them. */
export const layOut = (text: pb.Text, width: number, measure: Measure = estimateWidth) =>
  layOutAt(1, measured(text, measure), width);

/**
 * The same for a frame that does not grow: where the text is too long for it, or a word, it gets smaller.
 * A word that would have to be much smaller, such as a link, is broken instead.
 */
export function fitInto(
  text: pb.Text,
  { width, height }: { readonly width: number; readonly height: number },
  measure: Measure = estimateWidth,
): TextLayout {
  const given = measured(text, measure);
  const isDone = (layout: TextLayout) => layout.height <= height || layout.size <= SMALLEST_SIZE;
  const part = partForWords(given, width);
  let layout = layOutAt(part, given, width);
  let steps = isDone(layout) ? 0 : Math.max(stepsToFit(given, width, height), stepsTo(part));
  for (; !isDone(layout); steps += 1) {
    layout = layOutAt(SHRINKING ** steps, given, width);
  }
  return layout;
}

interface MeasuredText {
  readonly size: number;
  readonly paragraphs: readonly Paragraph[];
  readonly widthOf: (line: string) => number;
}

function measured(text: pb.Text, measure: Measure): MeasuredText {
  const given = text.getFontSize();
  const size = given > 0 && given < Infinity ? given : USUAL_SIZE;
  const widthOf = (line: string) => measure(line, size, text.getFontFamily());
  const content = text.getContent();
  const shown = content.length > LONGEST_TEXT ? `${content.slice(0, LONGEST_TEXT)}…` : content;
  return {
    size,
    paragraphs: shown.split('\n', MOST_LINES + 1).map((line) => new Paragraph(line, widthOf)),
    widthOf,
  };
}

function partForWords({ paragraphs }: MeasuredText, width: number): number {
  const widestOf = (paragraph: Paragraph) => paragraph.widestWord(width, width / LEAST_PART);
  const widest = paragraphs.reduce((most, each) => Math.max(most, widestOf(each)), 0);
  return widest > 0 ? (width / widest) * SLACK : 1;
}

const stepsTo = (part: number) => Math.ceil(Math.log(part) / Math.log(SHRINKING));

/** With fewer, the letters alone would need more room than there is. */
function stepsToFit({ size, paragraphs, widthOf }: MeasuredText, width: number, height: number) {
  const ink = paragraphs.reduce((sum, { text }) => sum + widthOf(text.replace(/\s+/g, '')), 0);
  const lineHeight = size * LINE_HEIGHT;
  const highest = Math.min(1, height / (paragraphs.length * lineHeight));
  // A letter that is wider than its line stands out of it.
  const widest = Math.max(width || Infinity, WIDEST_LETTER * size * highest);
  const part = Math.min(highest, Math.sqrt((widest * height) / (ink * lineHeight)));
  // Without any room, no size is small enough.
  const steps = part > 0 ? stepsTo(part) - 2 : Infinity;
  return Math.max(1, Math.min(steps, stepsTo(SMALLEST_SIZE / size)));
}

/** Lays a text out at a part of its size. */
function layOutAt(part: number, text: MeasuredText, width: number): TextLayout {
  const { paragraphs, widthOf } = text;
  const size = text.size * part;
  const room = width === 0 ? LONGEST_LINE * text.size : width / part;
  const all = paragraphs.flatMap((paragraph) => paragraph.lines(room));
  const lines = all.length > MOST_LINES ? [...all.slice(0, MOST_LINES - 1), '…'] : all;
  return {
    lines,
    size,
    width: width || part * lines.reduce((widest, line) => Math.max(widest, widthOf(line)), 0),
    height: lines.length * size * LINE_HEIGHT,
  };
}

import {
  boundsOf,
  type Content,
  type Item,
  layOut,
  type Mark,
  marksOf,
  type PageContent,
  scaleOf,
  sizeOf,
} from '#drawing';
import * as pb from '#protocol';
import { measureText } from './ink/measure-text';
import type { PaintedItem } from './messages';
import { grown } from './rects';

/** Letters and rounded ends reach a little beyond what they belong to. */
const OVERHANG = 4;
/** The same of a line that is round between two of its points, as a part of the way between them. */
const BULGE = 0.21;

/** As they look on a page of this colour. */
export const paintedItems = (items: readonly Item[], ground: string): PaintedItem[] =>
  packed(items.map((item) => paintedItem(item, ground)));

export function paintedItem(item: Item, ground: string): PaintedItem {
  const { content, heard, key } = item;
  const marks = marksOf(item, measureText, ground);
  return {
    key,
    layerId: content.getLayerId(),
    // At equal places objects lie below strokes.
    rank: [content.getOrder(), content instanceof pb.Magnet ? 0 : 1, heard],
    box: grown(boundsOf(item), OVERHANG + overhangOf(content, marks)),
    marks,
  };
}

function overhangOf(content: Content, [mark]: readonly Mark[]): number {
  if (mark?.kind === 'stroke') return BULGE * longestWay(mark.points);
  const text = mark?.kind === 'text' && content instanceof pb.Magnet && content.getText();
  if (!text) return 0;
  // Its frame is as wide as the usual letters would be.
  const { width } = layOut(text, text.getWidth(), measureText);
  return Math.max(0, width - sizeOf(content)[0]) * scaleOf(content);
}

function longestWay(points: ArrayLike<number>): number {
  let longest = 0;
  for (let at = 2; at + 1 < points.length; at += 2) {
    const x = (points[at] ?? 0) - (points[at - 2] ?? 0);
    const y = (points[at + 1] ?? 0) - (points[at - 1] ?? 0);
    longest = Math.max(longest, x * x + y * y);
  }
  return Math.sqrt(longest);
}

/**
 * Puts the points of all strokes into one list of plain numbers: workers get it far sooner than
 * thousands of lists, which would also take several times the memory.
 */
function packed(items: readonly PaintedItem[]): PaintedItem[] {
  const pointsOf = (mark: Mark) => (mark.kind === 'stroke' ? mark.points : []);
  const marks = items.flatMap((item) => item.marks);
  const all = new Float32Array(marks.reduce((sum, mark) => sum + pointsOf(mark).length, 0));
  let end = 0;
  const pack = (mark: Mark): Mark => {
    if (mark.kind !== 'stroke') return mark;
    const start = end;
    end += mark.points.length;
    all.set(mark.points, start);
    return { ...mark, points: all.subarray(start, end) };
  };
  return items.map((item) => ({ ...item, marks: item.marks.map(pack) }));
}

/** The visible ones, the lowest first. */
export const paintedLayers = ({ layers }: PageContent): string[] =>
  layers.filter((layer) => layer.getIsVisible()).map((layer) => layer.getId());

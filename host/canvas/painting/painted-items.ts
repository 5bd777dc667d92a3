import { boundsOf, type Item, type Mark, marksOf, type PageContent } from '#drawing';
import * as pb from '#protocol';
import { measureText } from './ink/measure-text';
import type { PaintedItem } from './messages';
import { grown } from './rects';

/** Letters and rounded ends reach a little beyond what they belong to. */
const OVERHANG = 4;

/** As they look on a page of this colour. */
export const paintedItems = (items: readonly Item[], ground: string): PaintedItem[] =>
  packed(items.map((item) => paintedItem(item, ground)));

function paintedItem(item: Item, ground: string): PaintedItem {
  const { content, heard, key } = item;
  return {
    key,
    layerId: content.getLayerId(),
    // At equal places objects lie below strokes.
    rank: [content.getOrder(), content instanceof pb.Magnet ? 0 : 1, heard],
    box: grown(boundsOf(item), OVERHANG),
    marks: marksOf(item, measureText, ground),
  };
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

import { boundsOf, type Item, type Mark, marksOf, type PageContent } from '#drawing';
import * as pb from '#protocol';
import { measureText } from './ink/measure-text';
import type { PaintedItem } from './messages';
import { grown } from './rects';

/** Letters and rounded ends reach a little beyond what they belong to. */
const OVERHANG = 4;

/** As it looks on a page of this colour. */
export function paintedItem(item: Item, ground: string): PaintedItem {
  const { content, heard, key } = item;
  return {
    key,
    layerId: content.getLayerId(),
    // At equal places objects lie below strokes.
    rank: [content.getOrder(), content instanceof pb.Magnet ? 0 : 1, heard],
    box: grown(boundsOf(item), OVERHANG),
    marks: marksOf(item, measureText, ground).map(packed),
  };
}

/** Workers get thousands of numbers far sooner in this form. */
const packed = (mark: Mark): Mark =>
  mark.kind === 'stroke' ? { ...mark, points: Float32Array.from(mark.points) } : mark;

/** The visible ones, the lowest first. */
export const paintedLayers = ({ layers }: PageContent): string[] =>
  layers.filter((layer) => layer.getIsVisible()).map((layer) => layer.getId());

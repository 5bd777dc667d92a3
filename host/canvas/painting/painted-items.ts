import { boundsOf, type Item, marksOf, type PageContent } from '#drawing';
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
    marks: marksOf(item, measureText, ground),
  };
}

/** The visible ones, the lowest first. */
export const paintedLayers = ({ layers }: PageContent): string[] =>
  layers.filter((layer) => layer.getIsVisible()).map((layer) => layer.getId());

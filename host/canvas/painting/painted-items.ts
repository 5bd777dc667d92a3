import { boundsOf, type Item, marksOf, type PageContent } from '#drawing';
import * as pb from '#protocol';
import { fontOf } from './ink';
import type { PaintedItem } from './messages';
import { grown } from './view';

/** Letters and rounded ends reach a little beyond what they belong to. */
const OVERHANG = 4;

export function paintedItem(item: Item): PaintedItem {
  const { content, heard, key } = item;
  return {
    key,
    layerId: content.getLayerId(),
    // At equal places objects lie below strokes.
    rank: [content.getOrder(), content instanceof pb.Magnet ? 0 : 1, heard],
    box: grown(boundsOf(item), OVERHANG),
    marks: marksOf(item, measureText),
  };
}

/** The visible ones, the lowest first. */
export const paintedLayers = ({ layers }: PageContent): string[] =>
  layers.filter((layer) => layer.getIsVisible()).map((layer) => layer.getId());

const MEASURED_SIZE = 100;
let ruler: CanvasRenderingContext2D | null | undefined;

function measureText(text: string, size: number, family: string): number {
  ruler ??= document.createElement('canvas').getContext('2d');
  if (!ruler) return 0;
  ruler.textRendering = 'geometricPrecision';
  ruler.font = `${MEASURED_SIZE}px ${fontOf(family)}`;
  return (ruler.measureText(text).width * size) / MEASURED_SIZE;
}

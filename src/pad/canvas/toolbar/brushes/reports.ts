import { type DiyBrush, RudderStackReporter } from '#core';

/** The reports know a brush by its place in the toolbar. */
export function reportBrush(
  event: 'createBrush' | 'deleteBrush' | 'editBrush',
  { brush_type, color, thickness }: DiyBrush,
  place: number,
): void {
  RudderStackReporter.brushReporter[event]({
    id: place,
    type: brush_type,
    color,
    stroke: thickness,
  });
}

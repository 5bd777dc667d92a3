import type { PageFrame } from '#core';
import type { CanvasFrame } from '#native/canvas/module';

/** A frame as the canvas takes it. */
export const toCanvasFrame = (frame: PageFrame): CanvasFrame => ({
  frameId: frame.frameId,
  left: frame.left,
  top: frame.top,
  right: frame.right,
  bottom: frame.bottom,
  skip: frame.skip,
  isOverview: frame.isOverview(),
});

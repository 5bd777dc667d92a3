import * as pb from '#protocol';
import { type Rect, sizeOf } from './geometry';

const { Kind } = pb.Shape;

const edges = (left: number, top: number, right = -left, bottom = -top): Rect => ({
  left,
  top,
  right,
  bottom,
});

/** The largest part of a shape in which a text looks well, in parts of its size from the centre. */
const FRAMES: Readonly<Record<number, Rect>> = {
  [Kind.ELLIPSE]: edges(-0.36, -0.36),
  [Kind.POLYGON3]: edges(-0.25, 0, 0.25, 0.5),
  [Kind.POLYGON4]: edges(-0.25, -0.25),
  [Kind.RIGHTTRIANGLE]: edges(-0.5, 0, 0, 0.5),
  [Kind.PARALLELOGRAM]: edges(-0.3, -0.5),
  [Kind.TRAPEZOID]: edges(-0.3, -0.5),
  [Kind.STAR]: edges(-0.2, -0.12, 0.2, 0.24),
  [Kind.BARREL]: edges(-0.5, -0.3, 0.5, 0.5),
};
const WHOLE = edges(-0.5, -0.5);

/** The part of a note or shape that its text may fill, from the centre of the object. */
export function textFrameOf(magnet: pb.Magnet): Rect {
  const [width, height] = sizeOf(magnet);
  const margin = Math.min(width, height) / 12;
  const { left, top, right, bottom } = FRAMES[magnet.getShape()?.getKind() ?? 0] ?? WHOLE;
  return {
    left: left * width + margin,
    top: top * height + margin,
    right: right * width - margin,
    bottom: bottom * height - margin,
  };
}

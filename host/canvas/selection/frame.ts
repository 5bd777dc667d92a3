import { boundsOfAll, type Item, type Point, type Rect, rectAround } from '#drawing';
import * as pb from '#protocol';

/** In points of the view, so that the frame does not touch what it holds. */
export const FRAME_GAP = 4;

/** A rectangle on the page that may be turned. */
export interface Frame {
  readonly centre: Point;
  readonly width: number;
  readonly height: number;
  /** In degrees clockwise. */
  readonly angle: number;
}

const turned = ([x, y]: Point, angle: number): Point => {
  const radians = (angle * Math.PI) / 180;
  const [cos, sin] = [Math.cos(radians), Math.sin(radians)];
  return [x * cos - y * sin, x * sin + y * cos];
};

/** From the centre of the frame and along its sides to a place on the page. */
export function outOf({ centre, angle }: Frame, point: Point): Point {
  const [x, y] = turned(point, angle);
  return [centre[0] + x, centre[1] + y];
}

/** The other way. */
export const into = ({ centre, angle }: Frame, [x, y]: Point): Point =>
  turned([x - centre[0], y - centre[1]], -angle);

export const cornersOf = (frame: Frame): readonly Point[] => {
  const [x, y] = [frame.width / 2, frame.height / 2];
  const corners: readonly Point[] = [
    [x, y],
    [-x, y],
    [-x, -y],
    [x, -y],
  ];
  return corners.map((corner) => outOf(frame, corner));
};

/** The upright rectangle around a frame. */
export const areaOf = (frame: Frame): Rect => rectAround(cornersOf(frame).flat());

export function isWithin(frame: Frame, point: Point, reach: number): boolean {
  const [x, y] = into(frame, point);
  return Math.abs(x) <= frame.width / 2 + reach && Math.abs(y) <= frame.height / 2 + reach;
}

/** One object has a frame that turns with it; several things stand in an upright one. */
export function frameAround(items: readonly Item[]): Frame {
  const [first] = items;
  const content = items.length === 1 ? first?.content : undefined;
  const angle = content instanceof pb.Magnet && !content.getConnector() ? content.getRotation() : 0;
  const upright = content instanceof pb.Magnet ? content.clone().setRotation(0) : undefined;
  const bounds = boundsOfAll(
    first && upright && angle !== 0 ? [{ ...first, content: upright }] : items,
  );
  return {
    centre: [(bounds.left + bounds.right) / 2, (bounds.top + bounds.bottom) / 2],
    width: bounds.right - bounds.left,
    height: bounds.bottom - bounds.top,
    angle,
  };
}

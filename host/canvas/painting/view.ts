import type { Rect } from '#drawing';
import type { Camera } from '../viewport/camera';

/** A part of a page in pixels from its origin, at a scale of so many pixels for each unit. */
export interface View {
  readonly scale: number;
  readonly left: number;
  readonly top: number;
  readonly width: number;
  readonly height: number;
}

/** What a canvas shows. It stands at whole pixels, so that everything on it stays sharp. */
export function viewFrom(
  camera: Camera,
  canvas: { readonly density: number; readonly width: number; readonly height: number },
): View {
  const scale = camera.zoom * canvas.density;
  return {
    scale,
    left: Math.round(camera.x * scale),
    top: Math.round(camera.y * scale),
    width: canvas.width,
    height: canvas.height,
  };
}

export function viewOf({ left, top, right, bottom }: Rect, scale: number): View {
  const [x, y] = [Math.floor(left * scale), Math.floor(top * scale)];
  return {
    scale,
    left: x,
    top: y,
    width: Math.ceil(right * scale) - x,
    height: Math.ceil(bottom * scale) - y,
  };
}

/** The part of the page that is to be seen. */
export const areaOf = ({ scale, left, top, width, height }: View): Rect => ({
  left: left / scale,
  top: top / scale,
  right: (left + width) / scale,
  bottom: (top + height) / scale,
});

/** Where that part lies at another scale, in pixels from the page's origin. */
export function pixelsAt({ scale, left, top, width, height }: View, seenAt: number): Rect {
  const factor = seenAt / scale;
  return {
    left: left * factor,
    top: top * factor,
    right: (left + width) * factor,
    bottom: (top + height) * factor,
  };
}

export function around(areas: Iterable<Rect>): Rect {
  let [left, top, right, bottom] = [Infinity, Infinity, -Infinity, -Infinity];
  for (const area of areas) {
    left = Math.min(left, area.left);
    top = Math.min(top, area.top);
    right = Math.max(right, area.right);
    bottom = Math.max(bottom, area.bottom);
  }
  return left < right ? { left, top, right, bottom } : { left: 0, top: 0, right: 0, bottom: 0 };
}

/** What two areas share; it is empty, without a width or a height, if they lie apart. */
export function common(a: Rect, b: Rect): Rect {
  const left = Math.max(a.left, b.left);
  const top = Math.max(a.top, b.top);
  return {
    left,
    top,
    right: Math.max(left, Math.min(a.right, b.right)),
    bottom: Math.max(top, Math.min(a.bottom, b.bottom)),
  };
}

export const isWithin = (area: Rect, other: Rect): boolean =>
  !meet(area, area) ||
  (area.left >= other.left &&
    area.top >= other.top &&
    area.right <= other.right &&
    area.bottom <= other.bottom);

export const grown = ({ left, top, right, bottom }: Rect, margin: number): Rect => ({
  left: left - margin,
  top: top - margin,
  right: right + margin,
  bottom: bottom + margin,
});

export const meet = (a: Rect, b: Rect): boolean =>
  a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom;

/** Sets a canvas that shows this view to the page's units. */
export const enter = (context: CanvasRenderingContext2D, { scale, left, top }: View): void =>
  context.setTransform(scale, 0, 0, scale, -left, -top);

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

/**
 * What is shown in the middle often comes to stand at half a pixel. All devices must take the same one then,
 * though whoever drew it knows more digits than are stored: so it isn't at the half that they change over.
 */
export const wholePixel = (place: number) => Math.round(place + 0.1);

/** What a canvas shows. It stands at whole pixels, so that everything on it stays sharp. */
export function viewFrom(
  camera: Camera,
  canvas: { readonly density: number; readonly width: number; readonly height: number },
): View {
  const scale = camera.zoom * canvas.density;
  return {
    scale,
    left: wholePixel(camera.x * scale),
    top: wholePixel(camera.y * scale),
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

/** Where an area of the page lies in a view, in its pixels. */
export const inPixels = (area: Rect, { scale, left, top }: View): Rect => ({
  left: area.left * scale - left,
  top: area.top * scale - top,
  right: area.right * scale - left,
  bottom: area.bottom * scale - top,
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

/** Sets a canvas that shows this view to the page's units. */
export const enter = (
  context: CanvasRenderingContext2D | OffscreenCanvasRenderingContext2D,
  { scale, left, top }: View,
): void => context.setTransform(scale, 0, 0, scale, -left, -top);

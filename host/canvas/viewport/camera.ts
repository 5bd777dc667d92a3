import type { Point, Rect } from '#drawing';

/** The page's point in the view's upper left corner, and how large the page appears; 1 is 100 %. */
export interface Camera {
  readonly x: number;
  readonly y: number;
  readonly zoom: number;
}

export const LEAST_ZOOM = 0.1;
export const GREATEST_ZOOM = 3;

export const withinLimits = (zoom: number) => Math.min(Math.max(zoom, LEAST_ZOOM), GREATEST_ZOOM);

export const toPage = ({ x, y, zoom }: Camera, [left, top]: Point): Point => [
  x + left / zoom,
  y + top / zoom,
];

export const toView = (camera: Camera, [x, y]: Point): Point => [
  (x - camera.x) * camera.zoom,
  (y - camera.y) * camera.zoom,
];

/** The part of the page that appears in a part of the view. */
export function areaSeen(camera: Camera, part: Rect): Rect {
  const [left, top] = toPage(camera, [part.left, part.top]);
  const [right, bottom] = toPage(camera, [part.right, part.bottom]);
  return { left, top, right, bottom };
}

/** Shows a point of the page at a point of the view. */
export const placed = ([x, y]: Point, [left, top]: Point, zoom: number): Camera => ({
  x: x - left / zoom,
  y: y - top / zoom,
  zoom,
});

/** Moves the page by points of the view, as a finger does. */
export const panned = ({ x, y, zoom }: Camera, [right, down]: Point): Camera => ({
  x: x - right / zoom,
  y: y - down / zoom,
  zoom,
});

/** Zooms while what stands at a point of the view stays there. */
export const zoomedAbout = (camera: Camera, at: Point, zoom: number): Camera =>
  placed(toPage(camera, at), at, withinLimits(zoom));

/** Shows an area of the page whole, as large as it can be, in the middle of a part of the view. */
export function fitted(area: Rect, part: Rect): Camera {
  const zoom = Math.min(
    (part.right - part.left) / (area.right - area.left),
    (part.bottom - part.top) / (area.bottom - area.top),
  );
  return placed(middle(area), middle(part), withinLimits(Number.isFinite(zoom) ? zoom : 1));
}

export const middle = ({ left, top, right, bottom }: Rect): Point => [
  (left + right) / 2,
  (top + bottom) / 2,
];

import {
  boundsOf,
  boundsOfAll,
  type Content,
  type Item,
  keyOf,
  type Point,
  type Rect,
  reshaped,
  STILL,
} from '#drawing';
import { wayOntoBoard } from '../../editing/bounds';
import { copiesOf } from '../../editing/copies';
import { meet, shifted } from '../../painting/rects';
import type { Desk } from '../../tools/desk';
import { middle } from '../../viewport/camera';

/** In points of the view: a copy must not hide what it was made of. */
const BESIDE = 24;

/** Puts copies on top of the active layer, the lowest first, and selects them. */
export function addCopies(desk: Desk, contents: readonly Content[]): void {
  const place = desk.page.newPlace();
  if (!place || contents.length === 0) return;
  const by = wayFor(desk, contents.map(asItem));
  const copies = copiesOf(contents).map((copy, index) =>
    reshaped(copy, { ...STILL, by })
      .setLayerId(place.layerId)
      .setOrder(place.order + index),
  );
  desk.page.change(copies.map((to) => ({ to })));
  desk.selection.choose(copies.map(keyOf));
}

const asItem = (content: Content): Item => ({ key: keyOf(content), content, heard: 0 });

/** Copies stand beside what they were made of and beside other copies, but always in sight. */
function wayFor({ page, viewport, bounds }: Desk, originals: readonly Item[]): Point {
  const area = boundsOfAll(originals);
  const seen = viewport.seenClearly;
  const [there, here] = [middle(area), middle(seen)];
  const start: Point = meet(area, seen) ? [0, 0] : [here[0] - there[0], here[1] - there[1]];
  const step = BESIDE / viewport.camera.zoom;
  const [first] = originals;
  const corner = first ? boundsOf(first) : area;
  let way = start;
  while (page.content.items.some((item) => isAt(boundsOf(item), shifted(corner, way), step / 4))) {
    way = [way[0] + step, way[1] + step];
  }
  const [x, y] = wayOntoBoard(bounds, shifted(area, way));
  return [way[0] + x, way[1] + y];
}

const isAt = (a: Rect, b: Rect, reach: number) =>
  Math.abs(a.left - b.left) < reach && Math.abs(a.top - b.top) < reach;

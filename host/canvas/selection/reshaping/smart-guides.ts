import { boundsOf, type Point, type Rect } from '#drawing';
import * as pb from '#protocol';
import { around, meet, shifted } from '../../painting/rects';
import type { Desk } from '../../tools/desk';
import { toView } from '../../viewport/camera';

/** In points of the view: from so near, what is moved is drawn into line with other objects. */
const REACH = 5;
const SAME = 0.01;

type Sides = readonly [start: number, middle: number, end: number];
type Axis = (rect: Rect) => Sides;

const across: Axis = ({ left, right }) => [left, (left + right) / 2, right];
const down: Axis = ({ top, bottom }) => [top, (top + bottom) / 2, bottom];

/** Helps to put things in line with what stands around them, and shows with what. */
export class SmartGuides {
  readonly #desk: Desk;
  /** Around what is moved, as it was taken up. */
  readonly #area: Rect;
  readonly #others: readonly Rect[];
  readonly #lines = document.createElementNS('http://www.w3.org/2000/svg', 'path');

  constructor(desk: Desk, area: Rect, moved: readonly string[]) {
    const seen = desk.viewport.seenClearly;
    this.#desk = desk;
    this.#area = area;
    const own = new Set(moved);
    const isUseful = desk.selection.items.some(({ content }) => isObject(content));
    this.#others =
      desk.hasGuides && isUseful
        ? desk.page.content
            .stacked()
            .filter(({ key, content }) => isObject(content) && !own.has(key))
            .map(boundsOf)
            .filter((other) => meet(other, seen))
        : [];
    this.#lines.classList.add('guide');
  }

  /** The way to the place that is meant, where one is near. */
  pull(by: Point): Point {
    const area = shifted(this.#area, by);
    const way: Point = [by[0] + this.#pullAlong(across, area), by[1] + this.#pullAlong(down, area)];
    this.#show(shifted(this.#area, way));
    return way;
  }

  hide(): void {
    this.#lines.remove();
  }

  #pullAlong(axis: Axis, area: Rect): number {
    const own = axis(area);
    let nearest = REACH / this.#desk.viewport.camera.zoom;
    let pull = 0;
    for (const side of this.#others.flatMap(axis)) {
      for (const place of own) {
        if (Math.abs(side - place) >= nearest) continue;
        nearest = Math.abs(side - place);
        pull = side - place;
      }
    }
    return pull;
  }

  #show(area: Rect) {
    const { camera } = this.#desk.viewport;
    const line = (from: Point, to: Point) => `M${toView(camera, from)}L${toView(camera, to)}`;
    const lines = [
      ...this.#shared(across, area).map(([x, { top, bottom }]) => line([x, top], [x, bottom])),
      ...this.#shared(down, area).map(([y, { left, right }]) => line([left, y], [right, y])),
    ];
    this.#lines.setAttribute('d', lines.join(''));
    this.#desk.sketch.append(this.#lines);
  }

  /** Where sides or middles are in line, with all that are. Equal sides need no line beside the middle. */
  #shared(axis: Axis, area: Rect): (readonly [number, Rect])[] {
    const [start, middle, end] = axis(area).map((place) => {
      const inLine = this.#others.filter((other) =>
        axis(other).some((side) => Math.abs(side - place) < SAME),
      );
      return inLine.length > 0 ? [[place, around([area, ...inLine])] as const] : [];
    });
    return middle?.length ? middle : [...(start ?? []), ...(end ?? [])];
  }
}

/** Lines and ink are put where they are needed, not in rows. */
const isObject = (content: unknown) => content instanceof pb.Magnet && !content.hasConnector();

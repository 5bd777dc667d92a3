import { type Mark, type Rect, rectAround } from '#drawing';
import { around, common } from '../rects';
import { enter, type View } from '../view';
import { paint } from './ink';

type Stroke = Extract<Mark, { kind: 'stroke' }>;

/** In points. So many are put on the paper at once, and so many last ones may still move. */
const PORTION = 400;
const OPEN = 100;
/** So many are drawn again where two portions meet, so that the line goes on without a bend. */
const OVERLAP = 4;

/** Ink that lets something shine through would be darker where portions meet. */
const isOpaque = ({ color }: Stroke) => /^#.{6}$/.test(color);

const part = (mark: Stroke, start: number, end: number): Stroke => ({
  ...mark,
  points: mark.points.slice(2 * Math.max(start, 0), 2 * end),
  pressures: mark.pressures.slice(Math.max(start, 0), end),
});

/** A stroke while it is drawn. However long it gets, only its end is painted anew in each frame. */
export class LongInk {
  #paper: OffscreenCanvasRenderingContext2D | undefined;
  /** How many points are on the paper, where they lie in pixels, and what they are. */
  #count = 0;
  #area: Rect | undefined;
  #look = '';

  /** On a canvas that is set to the page's units. */
  draw(context: CanvasRenderingContext2D, mark: Stroke, view: View): void {
    const count = mark.points.length / 2;
    if (count <= PORTION + OPEN || !isOpaque(mark)) {
      paint(context, [mark], view.scale);
      return;
    }
    if (this.#look !== this.#lookOf(mark, view)) this.#begin(view);
    while (count - this.#count > PORTION + OPEN) this.#put(mark, view);
    this.#look = this.#lookOf(mark, view);
    this.#lay(context, view);
    paint(context, [part(mark, this.#count - OVERLAP, count)], view.scale);
  }

  close(): void {
    // Some browsers keep the memory of canvases that are long gone.
    if (this.#paper) this.#paper.canvas.width = 0;
    this.#paper = undefined;
  }

  #lookOf({ points, color, width }: Stroke, view: View): string {
    const last = 2 * this.#count - 2;
    const places = [points[0], points[1], points[last], points[last + 1]];
    return [...Object.values(view), ...places, color, width].join();
  }

  #begin({ width, height }: View) {
    this.#paper ??= new OffscreenCanvas(1, 1).getContext('2d') ?? undefined;
    if (this.#paper) Object.assign(this.#paper.canvas, { width, height });
    this.#count = 0;
    this.#area = undefined;
  }

  #put(mark: Stroke, view: View) {
    const portion = part(mark, this.#count - OVERLAP, this.#count + PORTION);
    this.#count += PORTION;
    if (!this.#paper) return;
    enter(this.#paper, view);
    paint(this.#paper, [portion], view.scale);
    const { left, top, right, bottom } = rectAround(Array.from(portion.points), 2 * mark.width);
    const [x, y] = [view.left, view.top];
    const area = {
      left: left * view.scale - x,
      top: top * view.scale - y,
      right: right * view.scale - x,
      bottom: bottom * view.scale - y,
    };
    this.#area = this.#area ? around([this.#area, area]) : area;
  }

  /** Only where there is ink: the rest would take as long. */
  #lay(context: CanvasRenderingContext2D, { width, height }: View) {
    if (!this.#paper || !this.#area) return;
    const { left, top, right, bottom } = common(this.#area, {
      left: 0,
      top: 0,
      right: width,
      bottom: height,
    });
    const [x, y] = [Math.floor(left), Math.floor(top)];
    const size = [Math.ceil(right) - x, Math.ceil(bottom) - y] as const;
    if (size[0] <= 0 || size[1] <= 0) return;
    context.save();
    context.resetTransform();
    context.drawImage(this.#paper.canvas, x, y, ...size, x, y, ...size);
    context.restore();
  }
}

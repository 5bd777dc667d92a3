import { type Mark, type Rect, rectAround } from '#drawing';
import { around, common } from '../rects';
import { areaOf, enter, inPixels, type View } from '../view';
import { paint } from './ink';

/** The end of a stroke may still move a little. */
const OPEN_MARKS = 2;

/** A stroke while it is drawn. However long it gets, only its end is painted anew in each frame. */
export class LongInk {
  #paper: OffscreenCanvasRenderingContext2D | undefined;
  /** How many marks are on the paper, where they lie in pixels, and how they look. */
  #count = 0;
  #area: Rect | undefined;
  #look = '';

  /** On a canvas that shows a part of the view, and is set to the page's units. */
  draw(context: CanvasRenderingContext2D, marks: readonly Mark[], view: View, part = view): void {
    if (marks.length > OPEN_MARKS) {
      if (this.#look !== this.#lookOf(marks, view)) this.#begin(view);
      while (this.#count < marks.length - OPEN_MARKS) this.#put(marks[this.#count], view);
      this.#look = this.#lookOf(marks, view);
      this.#lay(context, view, part);
    }
    paint(context, marks.slice(this.#count), view.scale);
  }

  close(): void {
    // Some browsers keep the memory of canvases that are long gone.
    if (this.#paper) this.#paper.canvas.width = 0;
    this.#paper = undefined;
  }

  #lookOf(marks: readonly Mark[], view: View): string {
    const ends = [marks[0], marks[this.#count - 1]].map((mark) =>
      mark?.kind === 'stroke' ? [mark.points[0], mark.points.at(-1), mark.color, mark.width] : [],
    );
    return [...Object.values(view), ...ends].join();
  }

  #begin({ width, height }: View) {
    this.#paper ??= new OffscreenCanvas(1, 1).getContext('2d') ?? undefined;
    if (this.#paper) Object.assign(this.#paper.canvas, { width, height });
    this.#count = 0;
    this.#area = undefined;
  }

  #put(mark: Mark | undefined, view: View) {
    this.#count += 1;
    if (!this.#paper || mark?.kind !== 'stroke') return;
    enter(this.#paper, view);
    paint(this.#paper, [mark], view.scale);
    const area = inPixels(rectAround(Array.from(mark.points), 2 * mark.width), view);
    this.#area = this.#area ? around([this.#area, area]) : area;
  }

  /** Only where there is ink: the rest would take as long. */
  #lay(context: CanvasRenderingContext2D, view: View, part: View) {
    if (!this.#paper || !this.#area) return;
    const { left, top, right, bottom } = common(this.#area, inPixels(areaOf(part), view));
    const [x, y] = [Math.floor(left), Math.floor(top)];
    const size = [Math.ceil(right) - x, Math.ceil(bottom) - y] as const;
    if (size[0] <= 0 || size[1] <= 0) return;
    const place = [x + view.left - part.left, y + view.top - part.top] as const;
    context.save();
    context.resetTransform();
    context.drawImage(this.#paper.canvas, x, y, ...size, ...place, ...size);
    context.restore();
  }
}

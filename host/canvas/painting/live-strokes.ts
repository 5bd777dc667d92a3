import { type Content, keyOf, type Mark, type Rect } from '#drawing';
import { LongInk } from './ink/long-ink';
import { paintedItem } from './painted-items';
import { meet } from './rects';
import { tileFrame } from './tiles/places';
import type { Sheet } from './tiles/sheet';
import { areaOf, enter, type View } from './view';

interface LiveStroke {
  /** Under which the page will have it. */
  readonly itemKey: string;
  readonly marks: readonly Mark[];
  readonly ink: LongInk;
  readonly area: Rect;
  /** The page's change with which it came to stand there, once it does. */
  readonly version?: number;
  readonly isOver?: boolean;
}

/**
 * Strokes and objects above the page: what is being drawn, and what is not yet painted into its tiles.
 */
export class LiveStrokes {
  readonly #strokes = new Map<string, LiveStroke>();

  /** The parts of the page that they touch. */
  get areas(): readonly Rect[] {
    return [...this.#strokes.values()].map(({ area }) => area);
  }

  set(key: string, content: Content, ground: string): void {
    const item = paintedItem({ key: keyOf(content), content, heard: 0 }, ground);
    const ink = this.#strokes.get(key)?.ink ?? new LongInk();
    this.#strokes.set(key, { itemKey: item.key, marks: item.marks, ink, area: item.box });
  }

  end(key: string): void {
    this.#change(key, { isOver: true });
  }

  /** The page has this item since that change. */
  land(itemKey: string, version: number): void {
    for (const [key, stroke] of this.#strokes) {
      if (stroke.itemKey === itemKey) this.#change(key, { version });
    }
  }

  clear(): void {
    for (const key of this.#strokes.keys()) this.#delete(key);
  }

  /** Forgets those that are over, once the page shows them or will never have them. */
  settle(sheet: Sheet | undefined): void {
    for (const [key, stroke] of this.#strokes) {
      const isDone =
        stroke.version === undefined ? stroke.isOver : unpainted(stroke, sheet)?.length === 0;
      if (isDone) this.#delete(key);
    }
  }

  /** While nobody looks, none has to stand in for what the page has already. */
  settleUnseen(): void {
    for (const [key, { isOver, version }] of this.#strokes) {
      if (isOver || version !== undefined) this.#delete(key);
    }
  }

  /** Draws what is to be seen of them in a part of the view. */
  draw(context: CanvasRenderingContext2D, view: View, part: View, sheet: Sheet | undefined): void {
    const seen = areaOf(part);
    for (const stroke of this.#strokes.values()) {
      if (!meet(stroke.area, seen)) continue;
      context.save();
      const tiles = stroke.version === undefined ? undefined : unpainted(stroke, sheet);
      if (sheet && tiles) {
        // A marker would be darker where a tile has it already.
        context.resetTransform();
        context.beginPath();
        for (const tile of tiles) {
          const { left, top, right, bottom } = tileFrame(tile, sheet.look.scale, view.scale);
          context.rect(left - part.left, top - part.top, right - left, bottom - top);
        }
        context.clip();
      }
      enter(context, part);
      stroke.ink.draw(context, stroke.marks, view, part);
      context.restore();
    }
  }

  #delete(key: string) {
    this.#strokes.get(key)?.ink.close();
    this.#strokes.delete(key);
  }

  #change(key: string, news: Partial<LiveStroke>) {
    const stroke = this.#strokes.get(key);
    if (stroke) this.#strokes.set(key, { ...stroke, ...news });
  }
}

/** The tiles that were painted before the stroke came to stand on the page. */
const unpainted = ({ area, version = 0 }: LiveStroke, sheet: Sheet | undefined) =>
  sheet?.tilesIn(area).filter(({ painting }) => (painting?.version ?? 0) < version);

import { boundsOf, type Item, keyOf, type Mark, marksOf, type Rect } from '#drawing';
import type * as pb from '#protocol';
import { paint } from './ink';
import type { Sheet } from './sheet';
import { tileFrame } from './tiles';
import { enter, type View } from './view';

interface LiveStroke {
  /** Under which the page will have it. */
  readonly itemKey: string;
  readonly marks: readonly Mark[];
  readonly area: Rect;
  /** The page's change with which it came to stand there, once it does. */
  readonly version?: number;
  readonly isOver?: boolean;
}

/** Strokes above the page: what is being drawn, and what is not yet painted into its tiles. */
export class LiveStrokes {
  readonly #strokes = new Map<string, LiveStroke>();

  set(key: string, stroke: pb.DrawPath.Stroke): void {
    const item: Item = { key: keyOf(stroke), content: stroke, heard: 0 };
    this.#strokes.set(key, { itemKey: item.key, marks: marksOf(item), area: boundsOf(item) });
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
    this.#strokes.clear();
  }

  draw(context: CanvasRenderingContext2D, view: View, sheet: Sheet | undefined): void {
    for (const [key, stroke] of this.#strokes) {
      const { version, isOver, marks } = stroke;
      if (version === undefined) {
        if (isOver) this.#strokes.delete(key);
        else drawMarks(context, marks, view);
        continue;
      }
      const tiles = sheet?.tilesIn(stroke.area) ?? [];
      const old = tiles.filter(({ painting }) => (painting?.version ?? 0) < version);
      if (sheet && old.length === 0) {
        this.#strokes.delete(key);
        continue;
      }
      // A marker would be darker where a tile has it already.
      context.save();
      context.resetTransform();
      context.beginPath();
      if (sheet) for (const tile of old) context.rect(...tileFrame(tile, sheet.look.scale, view));
      context.clip();
      drawMarks(context, marks, view);
      context.restore();
    }
  }

  #change(key: string, news: Partial<LiveStroke>) {
    const stroke = this.#strokes.get(key);
    if (stroke) this.#strokes.set(key, { ...stroke, ...news });
  }
}

function drawMarks(context: CanvasRenderingContext2D, marks: readonly Mark[], view: View) {
  enter(context, view);
  paint(context, marks, view.scale);
}

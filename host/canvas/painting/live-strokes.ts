import { type Content, keyOf, type Mark, type Rect } from '#drawing';
import * as pb from '#protocol';
import { LongInk } from './ink/long-ink';
import { paintedItem } from './painted-items';
import { around, grown, meet } from './rects';
import { tileFrame } from './tiles/places';
import type { Sheet, Tile } from './tiles/sheet';
import { areaOf, enter, type View } from './view';

interface LiveStroke {
  /** Under which the page will have it. */
  readonly itemKey: string;
  readonly content: Content;
  readonly marks: readonly Mark[];
  readonly ink: LongInk;
  readonly area: Rect;
  /** Where there is something of it: less than the whole area, which is large when a line crosses the page. */
  readonly pieces: readonly Rect[];
  /** The page's change with which it came to stand there, once it does. */
  readonly version?: number;
  readonly isOver?: boolean;
  /** How many tiles show it by now in its place. */
  readonly tileCount: number;
}

/**
 * Strokes and objects above the page: what is being drawn, and what is not yet painted into its tiles.
 */
export class LiveStrokes {
  readonly #strokes = new Map<string, LiveStroke>();
  #changed: Rect[] = [];

  /** The parts of the page that they touch. */
  get areas(): readonly Rect[] {
    return [...this.#strokes.values()].flatMap(({ pieces }) => pieces);
  }

  /** Where they look otherwise than when this was last asked. */
  takeChanged(): readonly Rect[] {
    const changed = this.#changed;
    this.#changed = [];
    for (const { content, pieces } of this.#strokes.values()) {
      // Fonts may have come for it.
      if (!isInk(content)) changed.push(...pieces);
    }
    return changed;
  }

  set(key: string, content: Content, ground: string): void {
    const { key: itemKey, marks, box: area } = itemOf(content, ground);
    const former = this.#strokes.get(key);
    const isAlike = former?.marks[0]?.kind === marks[0]?.kind;
    const growth = isAlike ? growthOf(former?.content, content) : undefined;
    const before = former?.pieces ?? [];
    const pieces = growth ? withPiece(before, growth) : [area];
    this.#changed.push(...(growth ? [growth] : [...before, area]));
    const ink = former?.ink ?? new LongInk();
    this.#strokes.set(key, { itemKey, content, marks, ink, area, pieces, tileCount: 0 });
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
      const tiles = stroke.version === undefined ? undefined : sheet?.tilesIn(stroke.area);
      const tileCount = tiles?.filter((tile) => shows(tile, stroke)).length ?? 0;
      const isDone = stroke.version === undefined ? stroke.isOver : tileCount === tiles?.length;
      if (isDone) this.#delete(key);
      else if (tileCount !== stroke.tileCount) {
        this.#changed.push(...stroke.pieces);
        this.#change(key, { tileCount });
      }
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
      if (sheet && stroke.version !== undefined) {
        // A marker would be darker where a tile has it already.
        context.resetTransform();
        context.beginPath();
        for (const tile of sheet.tilesIn(stroke.area)) {
          if (shows(tile, stroke)) continue;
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
    const stroke = this.#strokes.get(key);
    this.#changed.push(...(stroke?.pieces ?? []));
    stroke?.ink.close();
    this.#strokes.delete(key);
  }

  #change(key: string, news: Partial<LiveStroke>) {
    const stroke = this.#strokes.get(key);
    if (stroke) this.#strokes.set(key, { ...stroke, ...news });
  }
}

const shows = ({ painting }: Tile, { version = 0 }: LiveStroke): boolean =>
  (painting?.version ?? 0) >= version;

const itemOf = (content: Content, ground = '') =>
  paintedItem({ key: keyOf(content), content, heard: 0 }, ground);

const sideOf = ({ left, top, right, bottom }: Rect) => Math.max(right - left, bottom - top);

/** Some are taken as one: all are looked through in each frame, and a long stroke has hundreds. */
function withPiece(pieces: readonly Rect[], piece: Rect): readonly Rect[] {
  const last = around([...pieces.slice(-1), piece]);
  return sideOf(last) < 4 * sideOf(piece) ? [...pieces.slice(0, -1), last] : [...pieces, piece];
}

const isInk = (content: Content | undefined) => content instanceof pb.DrawPath.Stroke;

/** So many points before the first new one, a line may bend otherwise for it. */
const BENT = 4;

/** What is new of a line that has only gone on. */
function growthOf(former: Content | undefined, now: Content): Rect | undefined {
  if (!isInk(former) || !isInk(now)) return undefined;
  if (former.getColor() !== now.getColor() || former.getWidth() !== now.getWidth())
    return undefined;
  const [points, pressures] = [now.getPointsXYList(), now.getPressuresList()];
  const known = Math.min(
    firstDifference(former.getPointsXYList(), points) >> 1,
    pressures.length > 0 ? firstDifference(former.getPressuresList(), pressures) : Infinity,
  );
  if (known <= BENT) return undefined;
  const start = 2 * (known - BENT);
  const end = [...former.getPointsXYList().slice(start), ...points.slice(start)];
  return grown(itemOf(now.clone().setPointsXYList(end)).box, 2 * now.getWidth());
}

function firstDifference(a: readonly number[], b: readonly number[]): number {
  let at = 0;
  while (at < a.length && a[at] === b[at]) at += 1;
  return at;
}

import type { Rect } from '#drawing';
import type { Background, Painting } from '../messages';
import { Plate } from '../plate';
import { grown, meet, meetingAny } from '../rects';
import { areaOf, type View } from '../view';
import type { Paints, Urgency } from '../workers';
import { areaOfTile, countIn, type Place, placesIn, tileFrame, tileView } from './places';

/** What is kept of a sheet, at some megabyte for each tile, unless more of them are in sight. */
const MOST_TILES = 36;

/** Pixels beyond the edges for which tiles are ready before the page is moved there. */
const AHEAD = 256;

/** Several sheets may show the same one. */
export interface Tile extends Place {
  /** Its part of the page. */
  readonly area: Rect;
  /** Without a painting if that has failed: nothing else waits for it then. */
  isDone?: boolean;
  painting?: Painting | undefined;
  plate?: Plate;
  /** The scale at which the plate is laid. */
  laidAt?: number;
  sheets: number;
}

export interface Look {
  /** Pixels for each unit of the page. */
  readonly scale: number;
  readonly background: Background;
  /** Keys of what is not to be seen. */
  readonly without: readonly string[];
}

/**
 * The page as it is to look, in tiles that arrive by and by. When the page changes, another sheet
 * takes its place, with the tiles that still hold, so that all that changes is seen to change at once.
 */
export class Sheet {
  readonly look: Look;
  readonly #workers: Paints;
  readonly #arrived: () => void;
  readonly #tiles = new Map<string, Tile>();

  constructor(look: Look, workers: Paints, arrived: () => void) {
    this.look = look;
    this.#workers = workers;
    this.#arrived = arrived;
  }

  /** Takes over the tiles of a sheet of the same scale. Those that have changed are ordered anew. */
  follow(former: Sheet, changed: readonly Rect[], view: View): void {
    const seen = areaOf(view);
    const hasChanged = meetingAny(changed);
    for (const tile of former.#tiles.values()) {
      if (!hasChanged(tile.area)) this.#hold(tile);
      else if (meet(tile.area, seen)) this.#order(tile, 'now');
    }
  }

  /** Orders what is missing in sight and close to it, and lets go what is far from it when there is too much. */
  want(view: View): void {
    const seen = areaOf(view);
    const near = grown(seen, AHEAD / this.look.scale);
    for (const [area, urgency] of [
      [seen, 'now'],
      [near, 'soon'],
    ] as const) {
      for (const place of placesIn(area, this.look.scale)) {
        if (!this.#tiles.has(keyOf(place))) this.#order(place, urgency);
      }
    }
    const surplus = this.#tiles.size - MOST_TILES;
    if (surplus <= 0) return;
    const [x, y] = [(seen.left + seen.right) / 2, (seen.top + seen.bottom) / 2];
    const distance = ({ area }: Tile) => Math.hypot(area.left - x, area.top - y);
    // Those that are close would be ordered again at once.
    const far = [...this.#tiles.values()].filter(({ area }) => !meet(area, near));
    far.sort((a, b) => distance(b) - distance(a));
    for (const tile of far.slice(0, surplus)) this.#drop(tile);
  }

  /** Nothing that was ordered in sight is still on its way. */
  isComplete(view: View): boolean {
    return this.tilesIn(areaOf(view)).every(({ isDone }) => isDone);
  }

  /** No part of the view is without a tile. */
  covers(view: View): boolean {
    const seen = areaOf(view);
    const painted = this.tilesIn(seen).filter(({ painting }) => painting);
    return painted.length >= countIn(seen, this.look.scale);
  }

  tilesIn(area: Rect): Tile[] {
    return [...this.#tiles.values()].filter((tile) => meet(tile.area, area));
  }

  /** Lays the tiles that are there, stretched if the page is seen at another scale. */
  lay(place: HTMLElement, scale: number, { beneath = false } = {}): void {
    for (const tile of this.#tiles.values()) {
      if (!tile.painting) continue;
      tile.plate ??= new Plate(tile.painting.picture, { alpha: false });
      const { element } = tile.plate;
      if (element.parentNode !== place)
        place.insertBefore(element, beneath ? place.firstChild : null);
      else if (tile.laidAt === scale) continue;
      tile.plate.lay(tileFrame(tile, this.look.scale, scale));
      tile.laidAt = scale;
    }
  }

  /** Parts that were painted before all their images were there. */
  get unfinished(): Rect[] {
    return [...this.#tiles.values()]
      .filter(({ painting }) => painting?.isUnfinished)
      .map(({ area }) => area);
  }

  close(): void {
    for (const tile of this.#tiles.values()) this.#drop(tile);
  }

  #order({ column, row }: Place, urgency: Urgency) {
    const { scale, background, without } = this.look;
    const area = areaOfTile({ column, row }, scale);
    const tile: Tile = { column, row, area, sheets: 0 };
    this.#hold(tile);
    this.#workers.paint(
      { ...tileView(tile, scale), background, without },
      urgency,
      () => tile.sheets > 0,
      (painting) => {
        if (tile.sheets === 0) return painting?.picture.close();
        tile.painting = painting;
        tile.isDone = true;
        this.#arrived();
      },
    );
  }

  #hold(tile: Tile) {
    tile.sheets += 1;
    this.#tiles.set(keyOf(tile), tile);
  }

  #drop(tile: Tile) {
    this.#tiles.delete(keyOf(tile));
    tile.sheets -= 1;
    if (tile.sheets > 0) return;
    tile.plate?.remove();
    tile.painting?.picture.close();
  }
}

const keyOf = ({ column, row }: Place) => `${column} ${row}`;

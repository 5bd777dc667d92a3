/*
 * Finds the text object under a tap and opens the link in it that lies nearest, if one is within
 * reach.
 */
import { hits, type Point, type Rect, scaleOf, seenFrom } from '#drawing';
import * as pb from '#protocol';
import { linksOn } from '../../text/links';
import { holdsText } from '../../text/object-text';
import type { Desk } from '../desk';
import type { Touch } from '../tool';
import { TapTool } from './tap-tool';

/**
 * Zero inside the rectangle; outside it, the straight way to the nearest side or corner.
 */
const distance = ([x, y]: Point, { left, top, right, bottom }: Rect): number =>
  Math.hypot(Math.max(left - x, 0, x - right), Math.max(top - y, 0, y - bottom));

/** Opens the link in a text on which somebody taps who does not change it. */
export class Link extends TapTool {
  readonly #desk: Desk;
  readonly #open: (url: string) => void;

  constructor(desk: Desk, open: (url: string) => void) {
    super();
    this.#desk = desk;
    this.#open = open;
  }

  tap({ point, reach }: Touch): void {
    const items = this.#desk.page.content.stacked();
    // The object itself must be hit more closely than the link, and the last one in the stack
    // wins.
    const magnet = items.findLast((item) => hits(item, point, reach / 4))?.content;
    if (!(magnet instanceof pb.Magnet) || !holdsText(magnet)) return;
    const tapped = seenFrom(magnet, point);
    // The tap was turned into the object's own units, so the distance is scaled back to compare it
    // with reach, which is in the page's.
    const near = linksOn(magnet)
      .map(({ url, place }) => ({ url, miss: distance(tapped, place) * scaleOf(magnet) }))
      .filter(({ miss }) => miss <= reach)
      .sort((one, other) => one.miss - other.miss);
    if (near[0]) this.#open(near[0].url);
  }
}

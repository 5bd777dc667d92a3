/*
 * Turns one drag into a connector object. The start of the touch fixes a template and a starting
 * point, and every later step builds a fresh magnet from both, so nothing adds up from one step to
 * the next. The held object shows each of these, and gives back the last one at the end to be
 * selected.
 */
import { magnetKey, type Point } from '#drawing';
import * as pb from '#protocol';
import { onBoard } from '../editing/bounds';
import type { Desk } from './desk';
import { HeldObject } from './held-object';
import { inkOn, newObject } from './new-objects';
import type { Tool, Touch } from './tool';

const { SINGLE, DOUBLE } = pb.ToolbarConfigs.ArrowStyle;
const WIDTH = 4;
/** In points of the view: something shorter was no line. */
const SHORTEST = 8;

const endAt = (end: pb.Connector.End | undefined, x: number, y: number) =>
  (end?.clone() ?? new pb.Connector.End()).setOffset(new pb.Point().setX(x).setY(y));

/** The same line between other places. */
export function lineBetween(magnet: pb.Magnet, from: Point, to: Point): pb.Magnet {
  const [x, y] = [(from[0] + to[0]) / 2, (from[1] + to[1]) / 2];
  // Ends are offsets from the middle in the magnet's own units, hence the division; a scale of 0
  // counts as 1. From [400, 300] to [500, 100] at scale 2 the middle is [450, 200] and the ends
  // are [-25, 50] and [25, -50].
  const scale = magnet.getScale() || 1;
  const connector = (magnet.getConnector() ?? new pb.Connector()).clone();
  connector
    .setStart(endAt(connector.getStart(), (from[0] - x) / scale, (from[1] - y) / scale))
    .setEnd(endAt(connector.getEnd(), (to[0] - x) / scale, (to[1] - y) / scale));
  return magnet.clone().setPositionX(x).setPositionY(y).setRotation(0).setConnector(connector);
}

/** Draws a straight line with the heads that were chosen last. */
export class Line implements Tool {
  readonly #desk: Desk;
  readonly #held: HeldObject;
  #start: Point = [0, 0];
  #line: pb.Magnet | undefined;

  constructor(desk: Desk) {
    this.#desk = desk;
    this.#held = new HeldObject(desk);
  }

  begin({ point }: Touch): boolean {
    const place = this.#desk.page.newPlace();
    // The touch is taken even without a place, so the page does not move under it; #line stays
    // undefined and move shows nothing.
    if (!place) return true;
    const { toolbar } = this.#desk;
    const heads = toolbar.getLineArrowStyle();
    const connector = new pb.Connector()
      .setColor(toolbar.getLineColor() || inkOn(this.#desk))
      .setWidth(WIDTH)
      .setStart(new pb.Connector.End().setHasArrow(heads === DOUBLE))
      .setEnd(new pb.Connector.End().setHasArrow(heads === DOUBLE || heads === SINGLE));
    this.#start = point;
    this.#line = newObject(this.#desk, place, point).setConnector(connector);
    return true;
  }

  move(touches: readonly Touch[]): void {
    const now = touches.at(-1);
    if (!now || !this.#line) return;
    const point = onBoard(this.#desk.bounds, now.point);
    const [x, y] = [point[0] - this.#start[0], point[1] - this.#start[1]];
    // At zoom 0.5 a drag of 14 units measures 7 points and is passed over.
    if (Math.hypot(x, y) * this.#desk.viewport.camera.zoom < SHORTEST) return;
    this.#held.show(lineBetween(this.#line, this.#start, point));
  }

  end(): void {
    const line = this.#held.end();
    if (line) this.#desk.selection.choose([magnetKey(line.getMagnetId())]);
  }

  cancel(): void {
    this.#held.cancel();
  }
}

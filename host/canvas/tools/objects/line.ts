/*
 * Draws a connector whose two ends may each be held by an object. The start is joined once, when
 * the touch begins; the other end is looked for again at every step, so it can change from one
 * object to another. Each step clones the template made at the beginning, and the held object
 * keeps what was shown last until the end puts it on the page.
 */
import { lineBetween, magnetKey, type Point } from '#drawing';
import * as pb from '#protocol';
import { onBoard } from '../../editing/bounds';
import type { Desk } from '../desk';
import type { Tool, Touch } from '../tool';
import { HeldObject } from './held-object';
import { type Joint, Joints } from './joint';
import { newObject } from './new-objects';

const { SINGLE, DOUBLE } = pb.ToolbarConfigs.ArrowStyle;
const WIDTH = 4;
/** In points of the view: something shorter was no line. */
const SHORTEST = 8;
const EIGHTH = Math.PI / 4;

/** Draws a straight line with the heads that were chosen last. Its ends stick to objects. */
export class Line implements Tool {
  readonly #desk: Desk;
  readonly #held: HeldObject;
  readonly #joints: Joints;
  #start: Joint = { at: [0, 0], holder: '0' };
  #line: pb.Magnet | undefined;

  constructor(desk: Desk) {
    this.#desk = desk;
    this.#held = new HeldObject(desk);
    this.#joints = new Joints(desk);
  }

  begin(touch: Touch): boolean {
    const place = this.#desk.page.newPlace();
    if (!place) return true;
    const { toolbar } = this.#desk;
    const heads = toolbar.getLineArrowStyle();
    this.#start = this.#joints.find(touch);
    const connector = new pb.Connector()
      .setColor(toolbar.getLineColor())
      .setWidth(WIDTH)
      .setStart(endOn(this.#start).setHasArrow(heads === DOUBLE))
      .setEnd(new pb.Connector.End().setHasArrow(heads === DOUBLE || heads === SINGLE));
    this.#line = newObject(this.#desk, place, touch.point).setConnector(connector);
    return true;
  }

  move(touches: readonly Touch[]): void {
    const now = touches.at(-1);
    const line = this.#line?.clone();
    // Also covers a touch for which there was no place: then there is no template to clone.
    if (!now || !line) return;
    const point = onBoard(this.#desk.bounds, now.point);
    // With shift the direction counts and nothing holds the end, even if an object lies under it.
    const end = now.withShift
      ? { at: atEvenAngle(this.#start.at, point), holder: '0' }
      : this.#joints.find({ ...now, point });
    const [x, y] = [end.at[0] - this.#start.at[0], end.at[1] - this.#start.at[1]];
    if (Math.hypot(x, y) * this.#desk.viewport.camera.zoom < SHORTEST) return;
    this.#joints.show(end);
    // Has to be set at each step, also to "0", or the line would stay tied to an object it has
    // left. It goes to the clone, not to the template.
    line.getConnector()?.getEnd()?.setMagnetId(end.holder);
    this.#held.show(lineBetween(line, this.#start.at, end.at));
  }

  end(): void {
    this.#joints.hide();
    const line = this.#held.end();
    // A tap ends what was selected.
    this.#desk.selection.choose(line ? [magnetKey(line.getMagnetId())] : []);
  }

  cancel(): void {
    this.#joints.hide();
    this.#held.cancel();
  }
}

const endOn = ({ holder }: Joint) => new pb.Connector.End().setMagnetId(holder);

/** Level, upright or halfway between. */
function atEvenAngle([x, y]: Point, to: Point): Point {
  // From [0, 0] to [10, 8] the angle is about 39 degrees and becomes 45. The length is the part of
  // the drag that runs in that direction, about 12.7, so the end comes to [9, 9].
  const angle = Math.round(Math.atan2(to[1] - y, to[0] - x) / EIGHTH) * EIGHTH;
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
  const length = (to[0] - x) * cos + (to[1] - y) * sin;
  return [x + cos * length, y + sin * length];
}
